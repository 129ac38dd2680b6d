/*
 * Plays skeleton figures and clips of pictures in stepped time and compares the pose or the
 * picture with values worked out by hand. A small figure with two parts is read anew by each
 * skeleton test, and a fresh node under the root carries the component, so that the loop advances
 * it. The times matter: they are chosen to land on or between the keys of the animations.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { FrameAnimation, game, Node, Skeleton, Sprite, SpriteFrame } from '../../src/engine';
import { readSkeleton, type SkeletonFile } from '../../src/engine/anim/skeletonData';
import type { Picture } from '../../src/engine/backend';
import { play, run } from '../../src/engine/headless';

const picture = (id: string, width = 10, height = 10): Picture => {
  return { width, height, textureId: id, atlasId: null, handle: null, prepare: () => null };
};

const chef: SkeletonFile = {
  regions: { body: [0, 0, 40, 80], hat: [40, 0, 20, 20] },
  bones: [{ name: 'root' }, { name: 'hip', parent: 'root', x: 10, rotation: 90 }],
  slots: [
    { name: 'body', bone: 'hip', attachment: 'body', color: 'ff000080' },
    { name: 'hat', bone: 'root' },
  ],
  skins: [{ name: 'default', attachments: { body: { body: { x: 5, width: 40, height: 80 } }, hat: { hat: {} } } }],
  animations: {
    IDLE1: {
      bones: {
        hip: { translate: [{}, { time: 0.5, x: 20 }], rotate: [{ curve: 'stepped' }, { time: 0.5, value: 90 }] },
      },
      slots: {
        hat: {
          attachment: [{ time: 0.25, name: 'hat' }],
          rgba: [{ color: 'ffffffff' }, { time: 0.5, color: 'ffffff00' }],
        },
      },
    },
    ATTACK1: { bones: { hip: { scale: [{}, { time: 0.2, x: 2, y: 2 }], shear: [{}] } }, events: {} } as never,
  },
};

/**
 * The picture is made half as large as its region, so the body of 40 by 80 is drawn at scale 2.
 * Its id holds the x of the region, which makes "at 0" the body and "at 40" the hat.
 */
const read = () =>
  readSkeleton('spine/chef', chef, null, (x, _y, width, height) => picture(`at ${x}`, width / 2, height / 2));

let node: Node;
beforeAll(() => {
  run();
});
beforeEach(() => {
  // Before the first test there is no node yet.
  node?.destroy();
  node = new Node('figure');
  game.root.addChild(node);
});

it('plays a figure: durations, passes, pause and end', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const skeleton = node.addComponent(Skeleton);
  expect(skeleton.play('IDLE1', true)).toBe(false);
  skeleton.data = read();
  // The keys for shear and events in ATTACK1 are not supported; they are named in a single
  // warning, and the rest of the figure stays usable.
  expect(warn).toHaveBeenCalledExactlyOnceWith('spine/chef: left out bone keys "shear", "events" keys');
  expect(skeleton.names).toEqual(['IDLE1', 'ATTACK1']);
  expect(skeleton.find('IDLE1')?.duration).toBe(0.5);

  const passes: string[] = [];
  expect(skeleton.play('IDLE1', true, () => passes.push('idle'))).toBe(true);
  await play(1.5);
  // A pass lasts 0.5, up to the last key, so 1.5 gives three calls.
  expect(passes).toEqual(['idle', 'idle', 'idle']);
  // An unknown name changes nothing: the idle animation runs on and completes its fourth pass
  // below.
  expect(skeleton.play('FLY1', true)).toBe(false);
  skeleton.paused = true;
  await play(1);
  skeleton.paused = false;
  await play(0.5);
  // The paused second adds no pass; only the 0.5 after it does.
  expect(passes).toHaveLength(4);

  skeleton.play('ATTACK1', false, () => passes.push('attack'));
  await play(1);
  expect(passes.slice(4)).toEqual(['attack']);
  // An animation that does not loop calls back once and is still named as playing after its end;
  // only taking the data away clears it.
  expect(skeleton.playing).toBe('ATTACK1');
  skeleton.data = null;
  expect(skeleton.playing).toBeNull();
});

it('starts the next animation from the end of a pass', async () => {
  const skeleton = node.addComponent(Skeleton);
  skeleton.data = read();
  // The callback starts another animation while the pass is being ended; the rest of that step
  // must not put ATTACK1 back.
  skeleton.play('ATTACK1', true, () => skeleton.play('IDLE1', true));
  await play(0.3);
  expect(skeleton.playing).toBe('IDLE1');
});

it('places the parts of a figure', async () => {
  const skeleton = node.addComponent(Skeleton);
  skeleton.data = read();
  // Only the first count entries of the list of parts belong to the pose.
  const parts = () =>
    skeleton.pose!.parts.slice(0, skeleton.pose!.count).map(({ picture: { textureId }, matrix, color }) => ({
      textureId,
      at: [matrix.tx, matrix.ty].map((value) => +value.toFixed(3)),
      axis: [matrix.a, matrix.b].map((value) => +value.toFixed(3)),
      alpha: +color[3]!.toFixed(2),
    }));
  // The bone turns the part's offset upwards; the picture is drawn at twice its own size.
  const body = { textureId: 'at 0', at: [10, 5], axis: [0, 2], alpha: 0.5 };
  // The hat has no attachment in its slot at rest, so the body is the only part. Its offset of 5
  // is turned by 90 degrees and added to the bone at x 10, which gives [10, 5]; the alpha 80 in
  // hex is about 0.5.
  expect(parts()).toEqual([body]);
  skeleton.play('IDLE1', false);
  await play(0.25);
  // Halfway to the key at 0.5 the bone has moved by 10 of 20, while the stepped rotation still
  // holds its first value. The hat appears exactly at this time, with its alpha halfway from 1 to
  // 0.
  expect(parts()).toEqual([
    { ...body, at: [20, 5] },
    { textureId: 'at 40', at: [0, 0], axis: [1, 0], alpha: 0.5 },
  ]);
  await play(0.25);
  // The rotation jumps to 90 + 90 = 180 degrees, so the offset points left: 10 + 20 - 5 = 25.
  expect(parts()[0]).toEqual({ ...body, at: [25, 0], axis: [-2, 0] });
});

it('plays clips of pictures, and holds a stunned figure without starting it anew', async () => {
  const frames = ['0', '1', '2', '3'].map((id) => new SpriteFrame(id, picture(id)));
  const sprite = node.addComponent(Sprite);
  const animation = node.addComponent(FrameAnimation);
  animation.clips = { IDLE1: { frames, fps: 8, loop: true }, DIE1: { frames: frames.slice(2), fps: 4, loop: false } };
  const idle = animation.state('IDLE1')!;
  expect({ duration: idle.duration, isPlaying: idle.isPlaying, unknownClip: animation.state('FLY1') }).toEqual({
    duration: 0.5,
    isPlaying: false,
    unknownClip: null,
  });

  animation.play();
  await play(0.25);
  // At 8 pictures a second, 0.25 is two pictures on. The same time after the pause completes the
  // 0.5 of the clip and wraps to picture 0.
  expect(sprite.frame?.path).toBe('2');
  idle.pause();
  await play(1);
  expect(sprite.frame?.path).toBe('2');
  // A paused clip still counts as playing, so code that starts a clip only when it is not playing
  // leaves a held figure alone.
  expect({ isPlaying: idle.isPlaying, isPaused: idle.isPaused }).toEqual({ isPlaying: true, isPaused: true });
  idle.resume();
  await play(0.25);
  expect(sprite.frame?.path).toBe('0');

  animation.crossFade('DIE1');
  await play(1);
  // DIE1 has two pictures at 4 a second and ends after 0.5; it keeps its last picture, and neither
  // clip counts as playing.
  expect({
    picture: sprite.frame?.path,
    isIdlePlaying: idle.isPlaying,
    isDiePlaying: animation.state('DIE1')?.isPlaying,
  }).toEqual({ picture: '3', isIdlePlaying: false, isDiePlaying: false });
});
