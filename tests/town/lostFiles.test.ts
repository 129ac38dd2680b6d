/** What the town shows after its files were lost on a bad line. */
import { afterEach, expect, test, vi } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { FormPath } from '../../src/define/client';
import { assets, FileGone, Node, Sprite } from '../../src/engine';
import { device, drawnNames, play } from '../../src/engine/headless';
import { enterTown } from '../../src/gallery/enterTown';
import { TownAssets } from '../../src/scene/town/parts';
import { amiss, message, pressStart, startPage } from '../net/wholeGame';
import { openAs, openLoggedOut, type Session } from '../play/openAs';

/**
 * The path that the last test shows and the part of a URL by which losePictures recognises a
 * request.
 */
const PICTURE = 'chapter/chapter_2';
/**
 * Browsers reject a failed fetch with a TypeError like this one. The last test expects the two
 * errors to be treated differently: after OFFLINE the waits stop growing at 30 s, after BROKEN
 * they go on doubling.
 */
const OFFLINE = new TypeError('Failed to fetch');

afterEach(() => vi.restoreAllMocks());

const BROKEN = new Error('The browser does not show this picture.');

/** For so many seconds no picture comes. Returns when `PICTURE` is asked for, in seconds from now. */
function losePictures(seconds: number, error: Error): number[] {
  const backend = device();
  // The real reader is bound before the spy replaces it. Looked up later, it would be the mock,
  // which would then call itself without end.
  const [start, read] = [backend.now(), backend.readPicture.bind(backend)];
  const asked: number[] = [];
  vi.spyOn(backend, 'readPicture').mockImplementation(async (url) => {
    const time = (backend.now() - start) / 1000;
    // A request is noted before it can fail, so the list holds failures and successes alike,
    // rounded to whole seconds.
    if (url.includes(PICTURE)) asked.push(Math.round(time));
    if (time < seconds) throw error;
    return read(url);
  });
  // The array is still empty here and fills as requests come in, so callers must keep this very
  // array and read it later.
  return asked;
}

/** The line breaks for 8 s as soon as this screen is asked for. */
function breakAt(screen: string, { line }: Session): void {
  const { clock } = device();
  const [load, loadCode] = [assets.load.bind(assets), assets.loadCode.bind(assets)];
  // Zero also means that the line has not broken yet. Once it is set, a repeated load of the
  // screen can't cut the line a second time.
  let end = 0;
  vi.spyOn(assets, 'load').mockImplementation((path: string, ...how: []) => {
    if (path === screen && !end) {
      end = clock.now() + 8000;
      line.cut(8);
      losePictures(8, OFFLINE);
    }
    return load(path, ...how);
  });
  // The clock is read when the script is asked for, not when loadCode is called, so a retry with
  // the same wrapped script succeeds once the 8 s are over.
  vi.spyOn(assets, 'loadCode').mockImplementation((script) =>
    loadCode(() => (clock.now() < end ? Promise.reject(OFFLINE) : script())),
  );
}

test.each([
  ['the buttons load', 'TownForm', 'demo', '出海冒险'],
  ['the messages load', 'SystemMessageForm', 'demo', '出海冒险'],
  ["a newcomer's first talk loads", 'NpcForm', 'fresh', '村长'],
])(
  'if the line breaks as %s, the town has all that opens there by itself soon after it is back',
  async (_, name, account, way) => {
    const me = await startPage(() => openLoggedOut(account));
    breakAt(assets.findPrefab(name), me);
    await pressStart(me);
    await me.until(() => me.texts().includes(way) && formMgr.checkFormIsShowing(FormPath.SYSTEM_MESSAGE_FROM));
    // The texts can be there without the pictures, so the chat button must also have got its
    // frame.
    expect(me.find('chatBtn').getComponent(Sprite)?.frame).toBeTruthy();
  },
);

test('if the line breaks as the town appears, the player, his pet and his name are there soon after it is back', async () => {
  const me = await openAs();
  losePictures(8, OFFLINE);
  await me.finish(enterTown());
  // With the waits listed in the last test, a picture asked for at once fails at 0, 1, 3 and 7 s
  // and comes at 15 s, so 16 s are just enough.
  await me.wait(16);
  expect(drawnNames()).toEqual(expect.arrayContaining(['CurrentPetView', 'EQUIP_NODE2', 'RoleNameNode']));
});

/** Starts the game while nobody can load this asset. */
async function startWithout(lost: string, error: Error): Promise<Session> {
  const load = assets.load.bind(assets);
  return startPage(async () => {
    const me = await openLoggedOut();
    // The spy is set after the logged-out page has opened, so that opening still loads everything.
    // From then on this path fails for good, and the rest loads as usual.
    vi.spyOn(assets, 'load').mockImplementation((path: string, ...how: []) =>
      path === lost ? Promise.reject(error) : load(path, ...how),
    );
    return me;
  });
}

test.each([
  ['the login', 'image/form/welcome/motto'],
  ['the town', 'image/form/town/adventure'],
  ['both', 'image/form/base/plate'],
])("a picture of %s that can't be read keeps the player waiting for half a minute", async (_, picture) => {
  const start = device().now();
  const me = await startWithout(picture, BROKEN);
  await pressStart(me);
  await me.until(() => !amiss(me).length);
  const seconds = (device().now() - start) / 1000;
  expect(seconds).toBeGreaterThan(30);
  // The picture never comes, so waiting has to end by giving up. A picture used by both screens
  // must not cost half a minute twice, which would exceed 55 s.
  expect(seconds).toBeLessThan(55);
});

test("if the code of the town's buttons is missing, the player is asked to restart", async () => {
  const me = await startWithout(FormPath.TOWN_FORM, OFFLINE);
  await pressStart(me);
  await me.until(() => message(me));
  expect(message(me)).toBe('加载配置出错，请重新启动游戏');
});

test.each([
  ['the line has lost is asked for until the player leaves', OFFLINE, [0, 1, 3, 7, 15, 31, 61, 91]],
  ["can't be read is asked for less and less", BROKEN, [0, 1, 3, 7, 15, 31, 63]],
  ["the server doesn't have is asked for once", new FileGone(), [0]],
])('a picture that %s', async (_, error, times) => {
  await openAs();
  const asked = losePictures(Number.POSITIVE_INFINITY, error);
  const art = new TownAssets();
  void art.showPicture(new Node().addComponent(Sprite), PICTURE);
  await play(100);
  art.release();
  // Without the release the next requests would fall into these 40 s: at 121 s for the lost line
  // and at 127 s for the unreadable picture.
  await play(40);
  expect(asked).toEqual(times);
});
