/*
 * Plays the native updater to HotUpdateForm and checks what the form makes of its reports. Opening
 * the form hooks it to the manager; report then sends it one outcome at a time, so a form must be
 * open first. Results are read from the events collected, the stored search paths, the native ones
 * and the count of restarts. The manager, the native platform and the list of events are made anew
 * before each test, while the listeners are set once and write to whichever list is current.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { HotUpdateEvent } from '../../../src/define/client';
import { type HotUpdateManager, type HotUpdateReport, platform, store, TextAsset } from '../../../src/engine';
import { device, tap } from '../../../src/engine/headless';
import { HotUpdateForm, verifyCallback, versionCompareHandle } from '../../../src/form/welcome/HotUpdateForm';
import { openStage } from '../../core/stage';

const MANIFEST = new TextAsset('project', '{}');
const manifest = (version: string, searchPaths: string[] = []) => ({ version, searchPaths });
let manager: HotUpdateManager;
let events: [name: string, report: unknown][] = [];

/**
 * Does nothing when no one listens to the manager. Progress is left out because it needs figures
 * besides its kind.
 */
const report = (kind: Exclude<HotUpdateReport['kind'], 'progress'>) => manager.onReport?.({ kind });
/**
 * Looked up at each call, since the platform's native part is replaced before every test.
 */
const native = () => platform.native!.hotUpdate!;

beforeAll(async () => {
  for (const name of ['log', 'warn'] as const) vi.spyOn(console, name).mockReturnValue();
  await openStage();
  // Registered once for the whole run; doing it before each test would record every event several
  // times.
  for (const name of Object.values(HotUpdateEvent)) {
    EventListener.on(name, (value: unknown) => events.push([name, value]), {});
  }
});

beforeEach(() => {
  formMgr.destroyAllForm();
  // The text "null" parses to null, so no paths saved by an earlier test are carried over.
  store.set('HotUpdateSearchPaths', 'null');
  events = [];
  manager = {
    initialised: false,
    localManifest: manifest('2.0.9', ['a', 'b']),
    remoteManifest: manifest('2.0.10'),
    totalBytes: 4096,
    totalFiles: 3,
    onReport: null,
    verify: null,
    loadLocalManifest: vi.fn(),
    check: vi.fn(),
    update: vi.fn(),
    retryFailed: vi.fn(),
  };
  const hotUpdate = {
    writableFolder: '/files/',
    searchPaths: ['c'],
    // Every file looks the same, with md5 m and size 7; the last test of verifyCallback counts on
    // these two values.
    describeFile: () => ({ md5: 'm', size: 7 }),
    // Hands out the manager of the current test, so a test may still alter it before it opens the
    // form.
    createManager: () => manager,
  };
  platform.native = { call: () => {}, onMessage: null, hotUpdate };
});

it('downloads a new version, and starts it', async () => {
  const form = (await formMgr.openForm(HotUpdateForm, MANIFEST))!;
  report('newVersionFound');
  expect(manager.update).toHaveBeenCalledOnce();
  // 1536 of 4096 bytes is 0.375. The label counts whole units of 1024 bytes, 1.5 shown as 1 and
  // 4096 as 4; counting files would give 1/3.
  manager.onReport!({ kind: 'progress', bytes: 1536, totalBytes: 4096, files: 1, totalFiles: 3 });
  expect({ progress: form.hotProgressBar.progress, text: form.progressLabel.text }).toEqual({
    progress: 0.375,
    text: '1/4',
  });
  report('finished');
  // The manifest's a and b each go to the front in turn, so b ends up before a, and both before
  // the c that was there.
  expect(native().searchPaths).toEqual(['b', 'a', 'c']);
  expect(JSON.parse(store.get('HotUpdateSearchPaths')!)).toEqual(['b', 'a', 'c']);
  // An absolute count, which holds because no earlier test here restarts the device. The later
  // tests compare with a count taken at their start.
  expect(device().restarts).toBe(1);
  expect(events).toEqual([
    ['startHotUpdate', { isNewVersion: true, localVersion: '2.0.9', remoteVersion: '2.0.10' }],
    ['finishHotUpdate', { isNewVersion: true, localVersion: '2.0.10', remoteVersion: '2.0.10' }],
  ]);
});

it('puts its own folder first when the manifest names none', async () => {
  Object.assign(manager, { localManifest: manifest('1') });
  await formMgr.openForm(HotUpdateForm, MANIFEST);
  report('newVersionFound');
  report('finished');
  expect(native().searchPaths).toEqual(['/files/game-remote-asset/', 'c']);
});

// With the form closed, finishing only saves the paths: the running game keeps its own ['c'] and
// is not restarted under the player.
it('goes on while the player is in the game already, and counts from his next start', async () => {
  const restarts = device().restarts;
  const form = (await formMgr.openForm(HotUpdateForm, MANIFEST))!;
  report('newVersionFound');
  form.close();
  report('finished');
  expect(JSON.parse(store.get('HotUpdateSearchPaths')!)).toEqual(['b', 'a', 'c']);
  expect({ now: native().searchPaths, restarts: device().restarts }).toEqual({ now: ['c'], restarts });
});

it('tries a failed download three more times, then says so once and stays out of the way', async () => {
  const restarts = device().restarts;
  const form = (await formMgr.openForm(HotUpdateForm, MANIFEST))!;
  report('newVersionFound');
  // The two kinds of failure draw on the same allowance, and none of these three is told to the
  // player yet: the one event so far is the start.
  for (const kind of ['decompressionError', 'updateFailed', 'decompressionError'] as const) report(kind);
  expect(events).toHaveLength(1);
  // Six failures in all give three retries and a single failure event. The finish reported
  // afterwards must not restart the game; only the player's tap does.
  for (let i = 0; i < 3; i++) report('decompressionError');
  report('finished');
  expect(manager.retryFailed).toHaveBeenCalledTimes(3);
  expect(events.slice(1)).toEqual([['hotUpdateFail', form.descLabel.text]]);
  expect(device().restarts).toBe(restarts);
  tap(form.restartGameBtn.node);
  expect(device().restarts).toBe(restarts + 1);
});

it.each([
  ['upToDate', 'notifyLasterVersion', false],
  ['manifestParseFailed', 'hotUpdateFail', true],
  ['noLocalManifest', 'hotUpdateFail', true],
] as const)('ends a check with %s', async (kind, event, staysOpen) => {
  await formMgr.openForm(HotUpdateForm, MANIFEST);
  report(kind);
  expect(events.map(([name]) => name)).toEqual([event]);
  expect(formMgr.checkFormIsShowing(HotUpdateForm.prefabPath)).toBe(staysOpen);
});

// The failure is announced while the form is being opened, without any report, and no form comes
// back.
it('lets the player log in where nothing can be updated', async () => {
  platform.native = null;
  expect(await formMgr.openForm(HotUpdateForm, MANIFEST)).toBeNull();
  expect(events).toEqual([['hotUpdateFail', '更新失败native为空']]);
});

// Parts are compared as numbers, so 9 comes before 10, and the first difference decides: 2.1.0 is
// above 2.0.10. A remote version with an extra part counts as newer. In the last row the extra
// part is the installed one and has no partner, which gives NaN; toBe accepts NaN as equal to
// itself.
it.each([
  ['2.0.9', '2.0.10', -1],
  ['2.0.10', '2.0.10', 0],
  ['2.0.1', '2.0.1.1', -1],
  ['2.1.0', '2.0.10', 1],
  ['2.0.1.1', '2.0.1', Number.NaN],
])('compares the installed %s with %s', (installed, remote, result) => {
  expect(versionCompareHandle(installed, remote)).toBe(result);
});

// A size is checked only if the entry names one. The right md5 with size 8 fails, as the file has
// 7.
it('takes only files that are what the manifest names', () => {
  const taken = [{ md5: 'm' }, { md5: 'm', size: 7 }, { md5: 'm', size: 8 }, { md5: 'n' }];
  expect(taken.map((entry) => verifyCallback('/f', entry))).toEqual([true, true, false, false]);
});
