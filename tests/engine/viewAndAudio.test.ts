/*
 * Checks how the view fits into windows of many shapes, and how a sound source plays, pauses and
 * is copied. The manifest and the sound come from files given to the headless device, so the
 * assets must be initialised after it runs. The sounds that the device has started then show what
 * the source really did.
 */
import { beforeAll, expect, it } from 'vitest';
import { AudioSource, assets, game, instantiate, Node, view } from '../../src/engine';
import { device, play, run } from '../../src/engine/headless';

beforeAll(async () => {
  const files = { 'sound/hum': { kind: 'sound', url: 'hum.ogg' } };
  run({ files: { '/content/manifest.json': JSON.stringify({ files }), '/content/hum.ogg': '' } });
  await assets.init('/content/');
});

// For the phone with a notch, the width decides: 844 / 1600 = 0.5275 pixels a unit. The height of
// 390 is then 739.3 units, which leaves 9.7 above and below 720, and the notch of 47 pixels takes
// 89.1 units from the safe width.
it.each([
  ['the design itself', [1600, 720, 0], 1600, 1600, 0],
  ['wider: more is seen', [1700, 720, 0], 1700, 1700, 0],
  ['very wide: bars at the sides, which take up the notch', [2160, 720, 100], 1800, 1800, 0],
  ['16:9: grounds go on above and below', [1280, 720, 0], 1600, 1600, 90],
  ['4:3: they go on as far as they reach', [1024, 768, 0], 1600, 1600, 240],
  ['higher still: bars beyond them', [800, 800, 0], 1600, 1600, 240],
  ['a phone with a notch', [844, 390, 47], 1600, 1510.9, 9.7],
  ['a notch half in the bars', [2000, 720, 300], 1800, 1700, 0],
  ['a phone with a home line, which lies under the design', [844, 390, 94, 21], 1647, 1463.6, 41],
  ['a tablet with a home line, which has room below the design', [1024, 768, 0, 20], 1600, 1600, 240],
])('fits the view to the window: %s', (_name, [width, height, notch, homeLine], visible, safe, bleed) => {
  view.fit(width!, height!, notch, false, homeLine);
  expect(view.height).toBe(720);
  expect(view.bleed).toBeCloseTo(bleed, 0);
  expect(view.width).toBe(visible);
  expect(view.safeWidth).toBeCloseTo(safe, 0);
});

it('goes on after a pause, keeps playing when asked again, and shares nothing with a copy', async () => {
  const node = new Node();
  game.root.addChild(node);
  const source = node.addComponent(AudioSource);
  source.clip = await assets.load('sound/hum', 'sound');
  source.loop = true;
  source.play();
  await play(0.25);
  source.pause();
  await play(5);
  source.play();
  source.play();
  await play(0.25);
  // The five seconds of pause do not count, and the second play neither starts over nor adds a
  // sound.
  expect(source.currentTime).toBeCloseTo(0.5);
  expect(device().sounds).toHaveLength(1);

  const copy = instantiate(node).getComponent(AudioSource)!;
  expect(copy.clip).toBe(source.clip);
  // A copy takes over the settings, but not the state of playing.
  expect({ loop: copy.loop, playing: copy.playing }).toEqual({ loop: true, playing: false });
  copy.stop();
  expect(source.playing).toBe(true);

  source.playOnce(source.clip, 0.3);
  source.playOnce(source.clip, 0.3);
  source.stop();
  // Stopping also ends the sounds that were played once over the clip.
  expect(device().sounds.filter(({ playing }) => playing)).toEqual([]);
});
