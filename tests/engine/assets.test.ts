/*
 * Loads assets through a small manifest held in memory and checks sharing, release, failure and
 * repeated loading. A path is looked up in the manifest or among the added prefabs, its file is
 * read from the device, and a prefab brings its pictures along. The assets are set up once for the
 * whole file, so what one test has loaded is still there for the next, and the order of the tests
 * matters.
 */
import { deflate } from 'pako';
import { beforeAll, expect, it, vi } from 'vitest';
import { assets, Component, instantiate, isValid, type Label, prefab, register, Sprite } from '../../src/engine';
import { device, play, run } from '../../src/engine/headless';

class MailForm extends Component {
  titleLabel: Label | null = null;
}
register('MailForm', MailForm);

const mailForm = prefab(MailForm, { size: [1600, 720], sprite: 'image/panel' }, (ui) => [
  ui.label('titleLabel', { text: '邮件' }),
  ui.plain({ name: 'icon', sprite: 'image/icon', size: [30, 30] }),
  ui.plain({ name: 'lost', sprite: 'image/lost' }),
]);

/**
 * The entries are chosen as traps: config/b stands before config/a, config/broken is of another
 * kind, and configuration/c merely begins like the folder config. The two animation entries share
 * one packed file, which holds the text of each under its path.
 */
const files = {
  'image/panel': { kind: 'atlasFrame', url: 'page.png', atlas: 'page.png', rect: [0, 0, 40, 60], border: [5, 5, 5, 5] },
  'image/icon': { kind: 'atlasFrame', url: 'page.png', atlas: 'page.png', rect: [40, 0, 20, 20] },
  'image/lost': { kind: 'picture', url: 'lost.png' },
  'config/b': { kind: 'json', url: 'b.json' },
  'config/a': { kind: 'json', url: 'a.json' },
  'config/broken': { kind: 'text', url: 'missing.txt' },
  'configuration/c': { kind: 'json', url: 'a.json' },
  'animation/star/star': { kind: 'json', url: 'texts.bin', isShared: true },
  'animation/star/still': { kind: 'json', url: 'texts.bin', isShared: true },
};

const star = { IDLE1: { frames: ['image/icon', 'image/panel'], fps: 10, loop: true } };

beforeAll(async () => {
  run({
    files: {
      '/content/manifest.json': JSON.stringify({ files }),
      '/content/page.png': new Uint8Array([0x89, 0x50, 0x4e, 0x47]),
      '/content/a.json': '{"id":1}',
      '/content/b.json': '{"id":2}',
      '/content/texts.bin': deflate(
        JSON.stringify({ 'animation/star/star': JSON.stringify(star), 'animation/star/still': '{}' }),
      ),
    },
  });
  await assets.init('/content/');
  // The path of the module becomes the path of the prefab: the leading dots give way to "prefabs"
  // and the ending is dropped.
  assets.addPrefabs({ '../form/mail/MailForm.prefab.ts': async () => ({ default: mailForm }) });
  assets.alias('prefabs/form/mail/SystemMailForm', 'prefabs/form/mail/MailForm');
});

it('finds a prefab by the name of its file, which no other may have', () => {
  expect(assets.findPrefab('MailForm')).toBe('prefabs/form/mail/MailForm');
  const double = { '../form/chat/MailForm.prefab.ts': async () => ({ default: mailForm }) };
  // The names of prefab files must be unique across folders, or a search by name alone would be
  // ambiguous; the error names both paths.
  expect(() => assets.addPrefabs(double)).toThrow('"prefabs/form/mail/MailForm" and "prefabs/form/chat/MailForm"');
});

it('loads once for all who ask, and afresh after a release', async () => {
  // Both requests start before either has finished, and the ending "/spriteFrame" leads to the
  // same asset, so one object must serve both.
  const [first, second] = await Promise.all([
    assets.load('image/icon/spriteFrame', 'spriteFrame'),
    assets.load('image/icon', 'spriteFrame'),
  ]);
  expect(second).toBe(first);
  expect([first.width, first.height]).toEqual([10, 10]);
  expect(assets.byId(first.uuid)).toBe(first);

  assets.release(first);
  expect(isValid(first)).toBe(false);
  expect(assets.byId(first.uuid)).toBeNull();
  const fresh = await assets.load('image/icon', 'spriteFrame');
  expect(fresh.uuid).not.toBe(first.uuid);
  // Releasing the old object a second time must not remove the fresh one that now stands under the
  // same path.
  assets.release(first);
  expect(assets.byId(fresh.uuid)).toBe(fresh);
});

it('fails for a missing file and tries again at the next load', async () => {
  await expect(assets.load('config/broken', 'text')).rejects.toThrow('missing.txt');
  await expect(assets.load('config/broken', 'text')).rejects.toThrow('missing.txt');
  // A path that the manifest lacks is refused as well, with the path in the message.
  await expect(assets.load('no/such/path', 'json')).rejects.toThrow('no/such/path');
});

it('reads a file with many texts once, and anew after a failure', async () => {
  // Only the first read fails, later ones reach the device. No earlier test may have loaded from
  // texts.bin, or there would be no read left to fail.
  const readBytes = vi.spyOn(device(), 'readBytes').mockRejectedValueOnce(new Error('offline'));
  const load = () => assets.load('animation/star/still', 'json');
  await expect(load()).rejects.toThrow('offline');
  expect((await load()).json).toEqual({});
  expect((await assets.load('animation/star/star', 'json')).json).toEqual(star);
  // One failed read and one good one: the second text comes out of the file that was already read
  // for the first.
  expect(readBytes).toHaveBeenCalledTimes(2);
});

it('loads the assets of one kind in a folder in the order of their names', async () => {
  const found = await assets.loadDir('config/', 'json');
  // Sorted by name and not by manifest order, without the text entry and without configuration/c.
  expect(found.map(({ name, json }) => ({ name, json }))).toEqual([
    { name: 'a', json: { id: 1 } },
    { name: 'b', json: { id: 2 } },
  ]);
  await expect(assets.loadDir('nowhere', 'json')).rejects.toThrow('nowhere');
});

it.each([
  { paths: [], progress: [] },
  { paths: ['config/a', 'config/broken', 'no/such/path'], progress: [1, 2, 3] },
])('preloads $paths.length paths and ends once, later than the call', async ({ paths, progress }) => {
  const onProgress = vi.fn();
  const onEnd = vi.fn();
  void assets.preload(paths, onProgress, onEnd);
  // Even an empty list ends later than the call, so a caller can rely on its own following lines
  // running first.
  expect(onEnd).not.toHaveBeenCalled();
  await play(0.1);
  // Failed paths count as done too: two of the three cannot be loaded, yet the progress reaches 3
  // of 3 and the end is reported.
  expect(onProgress.mock.calls).toEqual(progress.map((done) => [done, paths.length]));
  expect(onEnd).toHaveBeenCalledOnce();
});

it('opens a prefab with its pictures, without the missing ones', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Loaded under the alias, which has no prefab of its own.
  const loaded = await assets.load('prefabs/form/mail/SystemMailForm', 'prefab');
  // A missing picture costs one warning and leaves its sprite without a frame; it does not make
  // the whole prefab fail.
  expect(warn.mock.calls.map(([text]) => text)).toEqual([expect.stringContaining('image/lost')]);

  const node = instantiate(loaded);
  expect(node.getComponent(MailForm)).not.toBeNull();
  expect({ width: node.width, kind: node.getComponent(Sprite)?.kind }).toEqual({ width: 1600, kind: 'sliced' });
  expect(node.child('icon')?.getComponent(Sprite)?.frame?.path).toBe('image/icon');
  expect(node.child('lost')?.getComponent(Sprite)?.frame).toBeNull();
  expect(instantiate(loaded)).not.toBe(node);
});

it('asks again for a picture that the line has lost, when the prefab is loaded the next time', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const load = async () => instantiate(await assets.load('prefabs/form/mail/MailForm', 'prefab'));
  expect((await load()).child('lost')?.getComponent(Sprite)?.frame).toBeNull();
  const { picture } = await assets.load('image/icon', 'spriteFrame');
  // The next read of a picture succeeds with the icon's picture. The prefab has been loaded
  // before, so this passes only if the missing picture is asked for again.
  vi.spyOn(device(), 'readPicture').mockResolvedValueOnce(picture);
  expect((await load()).child('lost')?.getComponent(Sprite)?.frame?.path).toBe('image/lost');
});

it('gives up a script that hangs for a minute, and tells that it is lost', async () => {
  const onLost = vi.spyOn(assets, 'onLost');
  // The catch is attached at once, so the rejection is already handled when it comes during the
  // stepped time below.
  const loading = assets.loadCode(() => new Promise(() => {})).catch(() => 'failed');
  // 59 seconds are still within the limit; with the 2 more it is passed at 61.
  await play(59);
  expect(onLost).not.toHaveBeenCalled();
  await play(2);
  expect(await loading).toBe('failed');
  expect(onLost).toHaveBeenCalledExactlyOnceWith('code');
});

it('opens a table of clips as a prefab that can play them', async () => {
  // The same path was read as json above; asked for as a prefab, it gives a node whose sprite
  // already shows the first picture of the clip.
  const node = instantiate(await assets.load('animation/star/star', 'prefab'));
  expect(node.getComponent(Sprite)?.frame?.path).toBe('image/icon');
  expect(node.getComponent('FrameAnimation')).toMatchObject({ clips: { IDLE1: { fps: 10 } } });
});
