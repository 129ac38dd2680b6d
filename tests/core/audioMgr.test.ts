import { beforeAll, beforeEach, expect, it } from 'vitest';
import { AudioMgr } from '../../src/core/AudioMgr';
import { assets } from '../../src/engine';
import { device, play, run } from '../../src/engine/headless';

const NAMES = ['town', 'battle', 'click', 'door'];
let mgr = new AudioMgr();

beforeAll(async () => {
  const files = Object.fromEntries(NAMES.map((name) => [name, { kind: 'sound', url: name }]));
  const sounds = Object.fromEntries(NAMES.map((name) => [`/content/${name}`, new Uint8Array(64)]));
  run({ files: { '/content/manifest.json': JSON.stringify({ files }), ...sounds } });
  await assets.init('/content/');
});

beforeEach(() => {
  device().sounds.length = 0;
  mgr = new AudioMgr();
  mgr.init();
});

const heard = () => device().sounds.map(({ url }) => url.replace('/content/', ''));

it.each([
  { name: 'the music asked for last', ask: () => [mgr.startMusic('battle'), mgr.startMusic('town')], music: ['town'] },
  { name: 'no music after a stop', ask: () => [mgr.startMusic('battle'), mgr.stopMusic()], music: [] },
  { name: 'no missing music', ask: () => [mgr.startMusic('none')], music: [] },
])('plays $name', async ({ ask, music }) => {
  ask();
  await play(0.1);
  expect(heard()).toEqual(music);
});

it('starts one effect a frame, the newest first, and the same one once', async () => {
  for (const path of ['click', 'click', 'door', 'click']) mgr.playSound(path);
  const byFrame: string[][] = [];
  for (let i = 0; i < 3; i++) {
    mgr.update();
    await play(0);
    byFrame.push(heard());
  }
  expect(byFrame).toEqual([['door'], ['door', 'click'], ['door', 'click']]);
});
