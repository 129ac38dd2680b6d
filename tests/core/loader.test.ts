/*
 * Checks how the loader counts, reuses, drops and reports resources. A new Loader is made before
 * each test, and `load` and `count` use whichever one is current, so counts start from nothing.
 * The engine's assets and the stage are shared by the tests.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { Loader } from '../../src/core/loader';
import { MODEL_TYPE } from '../../src/define';
import { assets } from '../../src/engine';
import { openStage } from './stage';

const PATH = 'image/a/spriteFrame';
let loader = new Loader();
const load = async () => (await loader.loadRes(PATH, 'spriteFrame'))!;
const count = () => loader.resources.get(PATH)?.count;

beforeAll(() => openStage({}, ['image/a']));

beforeEach(() => {
  loader = new Loader();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

// The second load finds the asset and leaves the count at 1. Two loads started together after the
// release both count as fresh, giving 2, so one release without an amount leaves the asset valid.
it('counts fresh loads, not uses, and loads afresh after a release', async () => {
  const first = await load();
  expect({ asset: await load(), count: count() }).toEqual({ asset: first, count: 1 });
  loader.releaseResource(PATH, 1000);
  expect({ isValid: first.isValid, count: count() }).toEqual({ isValid: false, count: undefined });

  const [second] = await Promise.all([load(), load()]);
  expect({ isOldAsset: second === first, count: count() }).toEqual({ isOldAsset: false, count: 2 });
  loader.releaseResource(PATH);
  expect(second.isValid).toBe(true);
});

it('loads again what was dropped behind its back', async () => {
  const dropped = await load();
  // This invalidates the asset without telling the loader, whose entry still has count 1. The next
  // load must notice, load again and raise the count to 2 under the same uuid.
  assets.release(dropped);
  expect((await load()).isValid).toBe(true);
  expect(loader.resources.get(PATH)).toEqual({ uuid: dropped.uuid, count: 2 });
});

it('calls back at once for what is there, and never for what is missing', async () => {
  await load();
  const callback = vi.fn();
  loader.loadAsset(PATH, 'spriteFrame', 'tag', callback);
  expect(callback).toHaveBeenCalledExactlyOnceWith('tag', await load(), 1);
  loader.loadAsset('image/none', 'spriteFrame', 'tag', callback);
  // Awaiting a failed load of the same path gives the one started above time to fail too, before
  // the callback's calls are counted.
  await expect(loader.loadRes('image/none', 'spriteFrame')).rejects.toThrow('image/none');
  expect(callback).toHaveBeenCalledOnce();
  expect(loader.loadRes('', 'spriteFrame')).toBeNull();
});

it('names the model whose kind has no figures', async () => {
  await expect(loader.loadEntityModelSpine('0x00000001', MODEL_TYPE.STAR)).rejects.toThrow(
    `${MODEL_TYPE.STAR},0x00000001`,
  );
  expect(await loader.loadEntityModelSpine('0x00000001', MODEL_TYPE.CARD)).toBeNull();
});

// The callback throws after loadAsset has returned, so no caller can catch it. The test polls
// console.error for the path together with that same error.
it('tells of an error in the callback of a late load', async () => {
  const error = new Error('no such cell');
  loader.loadAsset(PATH, 'spriteFrame', 'tag', () => {
    throw error;
  });
  await expect.poll(() => vi.mocked(console.error).mock.calls).toContainEqual([expect.stringContaining(PATH), error]);
});
