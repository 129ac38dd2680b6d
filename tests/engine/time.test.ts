/*
 * Checks the game's time: the pace of frames, timers and tweens of nodes, the pause, and timers
 * that run in real time. The headless clock advances only as the tests play it, so seconds pass at
 * once and frames can be counted. The device, its clock and the game are shared by all tests, and
 * each begins with a resumed game and one fresh node under the root. A test that changes the
 * length of a frame has to set it back.
 */
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { tween } from '../../src/engine/anim/tween';
import { Component } from '../../src/engine/core/component';
import { game } from '../../src/engine/core/loop';
import { Node } from '../../src/engine/core/node';
import { timers } from '../../src/engine/core/timers';
import { device, play, run } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';

/**
 * Keeps the dt of each update: the number of entries tells the frames, their sum the time that
 * passed.
 */
class Watch extends Component {
  readonly deltas: number[] = [];
  override update(dt: number): void {
    this.deltas.push(dt);
  }
}

let node: Node;

beforeAll(() => {
  run();
});

beforeEach(() => {
  game.resume();
  // Destroying a node takes it out of the list of children, so the loop goes over a copy.
  for (const old of [...game.root.children]) old.destroy();
  node = new Node('subject');
  game.root.addChild(node);
});

describe('frames', () => {
  it.each([60, 75, 144, 240])('come 60 times a second on a display of %i Hz', async (hertz) => {
    const clock = device().clock as TestClock;
    const { deltas } = node.addComponent(Watch);
    clock.frameMs = 1000 / hertz;
    await play(5);
    clock.frameMs = 1000 / 60;
    // Five seconds at 60 frames make 300, whatever the display does. One frame more or less is
    // allowed, as the display's beat need not meet the last one.
    expect(Math.abs(deltas.length - 300)).toBeLessThanOrEqual(1);
    expect(deltas.reduce((sum, dt) => sum + dt)).toBeCloseTo(5, 1);
  });

  it('bound the step after a gap, but tell its real length', async () => {
    const clock = device().clock as TestClock;
    const { deltas } = node.addComponent(Watch);
    clock.frameMs = 3000;
    await play(7);
    clock.frameMs = 1000 / 60;
    // A frame of 3 seconds reaches the components as a step of 0.1, while realDelta keeps the full
    // 3.
    expect(deltas.at(-1)).toBe(0.1);
    expect(game.realDelta).toBeCloseTo(3);
    await play(4);
  });

  it('tell how long the device slept though its timers and frames slept too, and nothing of a clock put back', async () => {
    const clock = device().clock as TestClock;
    const lengths: number[] = [];
    for (const hours of [8, -8]) {
      await play(1);
      // Only the date jumps, and no frame is played in between, just as after a sleep. Eight hours
      // ahead must be told as 28,800 seconds; eight hours back must count as an ordinary frame.
      clock.setDate(clock.date() + hours * 3_600_000);
      await play(1 / 60);
      lengths.push(game.realDelta);
    }
    expect(lengths).toEqual([expect.closeTo(8 * 3600, 0), expect.closeTo(1 / 60)]);
  });
});

describe('node timers and tweens', () => {
  it('play a sequence to its end on time', async () => {
    const ended = vi.fn();
    // The steps take 0.5 + 2.5 + 0.5 = 3.5 seconds. The test looks at 0.5, at 3.48, when the call
    // must still be due, and at 3.5.
    tween(node).to(0.5, { x: 100 }).delay(2.5).to(0.5, { x: 0, opacity: 0 }, 'sineOut').call(ended).start();
    await play(0.5);
    expect(node.x).toBe(100);
    await play(2.98);
    expect(ended).not.toHaveBeenCalled();
    await play(0.02);
    expect(ended).toHaveBeenCalledOnce();
    expect({ x: node.x, opacity: node.opacity }).toEqual({ x: 0, opacity: 0 });
  });

  it('let overlapping shakes come home', async () => {
    node.x = 7;
    // The steps add up to nothing: 8 - 16 + 8 = 0. As they are relative, a second shake that
    // starts amid the first adds its own moves, and both together end at 7 again.
    const shake = () => tween(node).by(0.05, { x: 8 }).by(0.1, { x: -16 }, 'quadInOut').by(0.05, { x: 8 }).start();
    shake();
    await play(0.08);
    shake();
    expect(node.x).not.toBeCloseTo(7);
    await play(0.3);
    expect(node.x).toBeCloseTo(7, 9);
  });

  it('repeat without end until stopped, also when nothing in them takes time', async () => {
    const rounds = vi.fn();
    // A round of the swing takes one second, so ten seconds give 10 calls. The idle one takes no
    // time and must not loop within a frame: it gets one round a frame, 30 in half a second, which
    // makes 40.
    const swing = tween(node).to(0.5, { y: 10 }).to(0.5, { y: 0 }).call(rounds).forever().start();
    const idle = tween(node).call(rounds).forever();
    await play(10);
    expect(rounds).toHaveBeenCalledTimes(10);
    swing.stop();
    idle.start();
    await play(0.5);
    expect(rounds).toHaveBeenCalledTimes(40);
    idle.stop();
  });

  it.each<[string, (subject: Node) => void, boolean]>([
    ['run while inactive', (subject) => (subject.active = false), true],
    ['stand still while detached', (subject) => subject.remove(), false],
    ['stand still while held', (subject) => (subject.stopsOnPause = true), false],
    ['end with the node', (subject) => subject.destroy(), false],
  ])('%s', async (_, change, runs) => {
    const fired = vi.fn();
    // The timer and the tween's last step both call fired, hence 2. Half the time has passed
    // before the change, so x stands at 30 for a node that is held, detached or destroyed.
    node.after(1, fired);
    tween(node).to(1, { x: 60 }).call(fired).start();
    await play(0.5);
    game.pause();
    change(node);
    await play(1);
    expect(fired).toHaveBeenCalledTimes(runs ? 2 : 0);
    expect(node.x).toBeCloseTo(runs ? 60 : 30);

    game.resume();
    game.root.addChild(node);
    // The remaining half second is made up after the return, except for a destroyed node, whose
    // timers are gone.
    await play(0.6);
    expect(fired).toHaveBeenCalledTimes(node.isValid ? 2 : 0);
  });

  it('can be cancelled, also from one another', async () => {
    const fired = vi.fn();
    const cancel = node.after(0.2, fired);
    node.after(0.1, () => cancel());
    await play(0.5);
    expect(fired).not.toHaveBeenCalled();
  });
});

describe('pause', () => {
  it('holds updates of the marked subtree alone', async () => {
    const battle = new Node('battle');
    battle.stopsOnPause = true;
    node.addChild(battle);
    const held = battle.addComponent(Watch);
    const free = node.addComponent(Watch);
    game.pause();
    await play(0.5);
    expect({ heldFrames: held.deltas.length, freeFrames: free.deltas.length }).toEqual({
      heldFrames: 0,
      freeFrames: 30,
    });
    game.resume();
    await play(0.5);
    expect(held.deltas.length).toBe(30);
  });
});

describe('real-time timers', () => {
  it('run through a pause, repeat at their pace, and can be cancelled', async () => {
    const once = vi.fn();
    const ticks = vi.fn();
    game.pause();
    timers.after(100, once);
    // The returned function is called at once, which cancels this second timer, so once may be
    // called only by the first.
    timers.after(100, once)();
    const stop = timers.every(250, ticks);
    await play(1);
    stop();
    await play(1);
    expect({ onceCalls: once.mock.calls.length, tickCalls: ticks.mock.calls.length }).toEqual({
      onceCalls: 1,
      tickCalls: 4,
    });
  });
});
