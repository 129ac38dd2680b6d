/*
 * Drives the audio manager on a headless device whose clock moves only as far as `play` takes it.
 * The device's `readSound` is replaced so that a test can slow down single files or cut the line,
 * and every sound begun ends up in `device().sounds`, where the results are read. Music is tested
 * by lists of steps, effects by counting what starts in each frame. Each test gets a new manager,
 * but device and assets are shared and are set back in between.
 */
import { beforeAll, beforeEach, expect, it } from 'vitest';
import { AudioMgr } from '../../src/core/AudioMgr';
import { assets, audio, game, timers } from '../../src/engine';
import { device, play, run } from '../../src/engine/headless';

const EFFECTS = ['click', 'door', 'hit', 'shot', 'coin', 'gong', 'horn', 'bell'];
/** The seconds between which the music repeats. The file is longer than that. */
const LOOP = [0.1, 8.1];
let mgr = new AudioMgr();
/** How many milliseconds it takes to load a file, by its name. */
let waits: Record<string, number> = {};
/** The moment at which the line is back. */
let lostUntil = 0;

beforeAll(async () => {
  const music = { kind: 'sound', loop: LOOP };
  const files = {
    town: { ...music, url: 'town' },
    battle: { ...music, url: 'battle' },
    ...Object.fromEntries(EFFECTS.map((name) => [name, { kind: 'sound', url: name }])),
  };
  const sounds = Object.fromEntries(Object.keys(files).map((name) => [`/content/${name}`, new Uint8Array(64)]));
  run({ files: { '/content/manifest.json': JSON.stringify({ files }), ...sounds } });
  // Bound to the device, because the replacement below calls it as a plain function.
  const readSound = device().readSound.bind(device());
  device().readSound = async (url, loop) => {
    await timers.delay(waits[url.replace('/content/', '')] ?? 0);
    // Asked after the wait, so a file that was requested in time still fails if the line is down
    // when it should arrive.
    if (device().now() < lostUntil) throw new TypeError('Failed to fetch');
    return readSound(url, loop);
  };
  await assets.init('/content/');
});

beforeEach(async () => {
  waits = {};
  for (const name of ['town', 'battle', ...EFFECTS]) {
    const loading = assets.load(name, 'sound');
    // Time has to pass between the request and the await: the delay above ends only while the
    // clock is played, so awaiting at once would never finish.
    await play(0.01);
    assets.release(await loading);
  }
  // The list keeps finished sounds too, and without this a test would count those of the one
  // before.
  device().sounds.length = 0;
  mgr = new AudioMgr();
  mgr.init();
});

const nameOf = ({ url }: { url: string }) => url.replace('/content/', '');
const heard = () => device().sounds.map(nameOf);
const playing = () => device().sounds.filter((sound) => sound.playing);

/**
 * Returns a function, so the step runs only when its turn comes. The promise is not awaited, which
 * lets the next step happen while the file is still loading.
 */
const start = (path: string) => () => void mgr.startMusic(path);
const stop = () => mgr.stopMusic();
const pause = () => mgr.pauseMusic();
const goOn = () => mgr.palyMusic();
const loseLine = () => {
  lostUntil = device().now() + 8000;
};

// Numbers are seconds to play, and functions act at once. Music begins at mark 0.1, so after 1
// second it stands at 1.1. The loop is 8 seconds long: 19 seconds are two rounds and 3 more,
// giving 3.1. Ten seconds before a pause and one after it make 11, or 3 into the second round,
// again 3.1. `late` makes that file take 2 seconds.
it.each([
  { name: 'the music asked for last', steps: [start('battle'), start('town'), 1], music: ['town', 1.1] },
  {
    name: 'the newer wish, though the older one comes later',
    late: 'battle',
    steps: [start('battle'), start('town'), 3],
    music: ['town', 3.1],
  },
  { name: 'nothing after a stop', steps: [start('battle'), stop, 1], music: [] },
  {
    name: 'what it played, if the next tune is lost',
    steps: [start('town'), 1, start('none'), 1],
    music: ['town', 2.1],
  },
  { name: 'what the line had lost, soon after it is back', steps: [loseLine, start('town'), 16], music: ['town', 1.1] },
  { name: 'nothing that was stopped, when the volume changes', steps: [start('town'), 1, stop, goOn, 1], music: [] },
  { name: 'music round between its marks', steps: [start('town'), 8 + 8 + 3], music: ['town', 3.1] },
  { name: 'on after a pause', steps: [start('town'), 10, pause, 5, goOn, 1], music: ['town', 3.1] },
  {
    name: 'on after another tune',
    steps: [start('town'), 2, start('battle'), 3, start('town'), 1],
    music: ['town', 3.1],
  },
  {
    name: 'on after a battle left from its pause',
    steps: [start('town'), 2, stop, start('battle'), 3, pause, stop, start('town'), 1, goOn, 1],
    music: ['town', 4.1],
  },
  {
    name: 'what came during a pause, once that is over',
    late: 'battle',
    steps: [start('battle'), pause, 5, goOn, 1],
    music: ['battle', 1.1],
  },
  {
    name: 'a tune from its own place after the pause of another',
    late: 'battle',
    steps: [start('town'), 5, start('battle'), pause, 5, goOn, 1],
    music: ['battle', 1.1],
  },
  {
    name: 'on without a jump, if it began in a pause',
    steps: [start('town'), 5, pause, start('battle'), 2, goOn, 1],
    music: ['battle', 3.1],
  },
  { name: 'nothing during a pause', late: 'battle', steps: [start('battle'), pause, 5], music: [] },
])('plays $name', async ({ late, steps, music }) => {
  if (late) waits[late] = 2000;
  for (const step of steps) await (typeof step === 'number' ? play(step) : step());
  // Rounded to tenths, since frames do not add up to exact seconds. If two tunes sounded at once,
  // both would be listed and the comparison would fail.
  expect(playing().flatMap((sound) => [nameOf(sound), Math.round(10 * sound.currentTime) / 10])).toEqual(music);
});

it('lets one tune fade into the next, which takes up the volume that was set meanwhile', async () => {
  void mgr.startMusic('town');
  await play(1);
  mgr.musicVolume = 0.2;
  void mgr.startMusic('battle');
  await play(1);
  // One second is longer than the fade, so the old tune has ended by now, and the new one has the
  // volume set before it began.
  expect(device().sounds).toMatchObject([
    { playing: false, fade: 0.6 },
    { playing: true, volume: 0.2 },
  ]);
});

/** Plays these effects anew in each frame, and returns how many sounds were heard. */
async function playFrames(frames: number, ...names: string[]): Promise<number> {
  for (let i = 0; i < frames; i++) {
    for (const name of names) mgr.playSound(name);
    mgr.update();
    await play(1 / 60);
  }
  return device().sounds.length;
}

// The repeated click is dropped, which leaves the door as the newest wish. It sounds in the first
// frame, the click in the second, and the third has nothing left to start.
it('starts one effect a frame, the newest first, and the same one once', async () => {
  for (const path of ['click', 'click', 'door', 'click']) mgr.playSound(path);
  const byFrame: string[][] = [];
  for (let i = 0; i < 3; i++) {
    await playFrames(1);
    byFrame.push(heard());
  }
  expect(byFrame).toEqual([['door'], ['door', 'click'], ['door', 'click']]);
});

it('does not buzz with the shots of a busy battle, and is quiet soon after it', async () => {
  expect(await playFrames(60, 'shot')).toBeLessThanOrEqual(12);
  device().sounds.length = 0;
  // Eight effects in each of 60 frames are 480 wishes, of which at most one a frame may start.
  expect(await playFrames(60, ...EFFECTS)).toBeLessThanOrEqual(60);
  expect(playing().length).toBeLessThanOrEqual(audio.maxChannels);
  device().sounds.length = 0;
  // No new wishes are made here, so whatever is heard was still waiting from the frames before.
  expect(await playFrames(60)).toBeLessThan(EFFECTS.length);
});

it('drops effects that come too late to belong to anything', async () => {
  waits.gong = 1500;
  await playFrames(1, 'gong');
  mgr.playSound('door');
  // The door is asked for, but no update runs before the page is hidden. The gong finishes loading
  // during those 2 seconds, so both are stale when the first visible frame is drawn.
  Object.assign(device().clock, { isHidden: true });
  await play(2);
  Object.assign(device().clock, { isHidden: false });
  game.once('after-draw', () => mgr.update());
  await play(1 / 30);
  await playFrames(5);
  expect(heard()).toEqual([]);
  // Five frames last about 83 ms, far less than the gong's 1500, so it can be heard only because
  // the earlier load was kept.
  await playFrames(5, 'gong');
  expect(heard()).toEqual(['gong']);
});
