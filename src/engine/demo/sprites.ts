import { assets } from '../assets/assets';
import { backend } from '../backend';
import { Component } from '../core/component';
import { game } from '../core/loop';
import { Node } from '../core/node';
import { type Motion, PlainSprites } from '../render/plainSprites';
import { Sprite } from '../ui/sprite';

const COUNT = 2000;
const FRAMES = 600;
/** The sprites are small, so that the graphics card has little to do: only the script's time is measured. */
const SCALE = 0.2;
const PICTURES = ['image/form/base/grade_0', 'image/form/base/grade_1', 'image/form/base/grade_2'];

const circling: Motion = (i, time) => {
  const turn = time / 2 + i;
  return { x: 800 + Math.cos(turn) * (50 + (i % 700)), y: 360 + Math.sin(turn) * (20 + (i % 330)), angle: turn * 40 };
};

/** Moves its node's children, and remembers when that began. */
class Swarm extends Component {
  begun = 0;
  beforeFrame = (): void => {};
  private time = 0;

  override update(dt: number): void {
    this.beforeFrame();
    this.begun = backend.now();
    this.time += dt;
    this.node.children.forEach((node, i) => {
      const { x, y, angle } = circling(i, this.time);
      node.x = x;
      node.y = 720 - y;
      node.angle = -angle;
    });
  }
}

export async function sprites(stage: Node): Promise<Swarm> {
  const frames = await Promise.all(PICTURES.map((path) => assets.load(path, 'spriteFrame')));
  const swarm = new Node('swarm');
  swarm.setPosition(-800, -360);
  for (let i = 0; i < COUNT; i++) {
    const node = new Node();
    node.addComponent(Sprite).frame = frames[i % frames.length]!;
    node.setScale(SCALE);
    swarm.addChild(node);
  }
  const component = swarm.addComponent(Swarm);
  stage.addChild(swarm, 0);
  return component;
}

/** Script time of a frame, median in ms: the engine's whole frame, and the same sprites moved in plain pixi.js. */
export async function measureSprites(stage: Node): Promise<{ ours: number; plain: number }> {
  const swarm = await sprites(stage);
  const frames = await Promise.all(PICTURES.map((path) => assets.load(path, 'spriteFrame')));
  const yardstick = await PlainSprites.open(
    frames.map(({ picture }) => picture),
    COUNT,
    SCALE,
    circling,
  );
  const ours: number[] = [];
  const plain: number[] = [];
  const drawPlain = () => {
    const begun = backend.now();
    yardstick.draw(begun / 1000);
    plain.push(backend.now() - begun);
  };
  // The second measurement in a frame is faster, since the processor is awake by then. So the two take turns.
  const isPlainFirst = () => ours.length % 2 === 0;
  swarm.beforeFrame = () => isPlainFirst() && drawPlain();
  await new Promise<void>((resolve) => {
    const measure = () => {
      const time = backend.now() - swarm.begun;
      if (!isPlainFirst()) drawPlain();
      ours.push(time);
      if (ours.length < FRAMES) return;
      game.off('after-draw', measure);
      resolve();
    };
    game.on('after-draw', measure);
  });
  yardstick.close();
  swarm.node.destroy();
  return { ours: median(ours), plain: median(plain) };
}

/** Browsers round their clocks to 0.1 ms, so frames are averaged by tens. The first half compiles and uploads. */
function median(times: number[]): number {
  const blocks: number[] = [];
  for (let i = times.length / 2; i < times.length; i += 10) {
    blocks.push(times.slice(i, i + 10).reduce((sum, time) => sum + time, 0) / 10);
  }
  return blocks.sort((a, b) => a - b)[blocks.length >> 1]!;
}
