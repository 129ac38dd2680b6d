/*
 * Checks how a battle keeps in step with the frames of a server. LockStep takes the frames from an
 * array that the test fills, and the log notes after how many steps each command or piece of news
 * took effect. Six steps run before the first frame is needed and each frame allows twelve more,
 * so the frame at index n is applied after 6 + 12 * n steps. FrameStepper is tested apart from
 * this: it decides which drawn frames run a step.
 */
import { expect, test } from 'vitest';
import type { SynchroBattleData } from '../../src/protocols/records';
import { FrameStepper } from '../../src/scene/battle/scenes/FrameStepper';
import { LockStep } from '../../src/scene/battle/scenes/LockStep';

const command = (id: number): SynchroBattleData => ({ type: 1, uin: 1, id, x: 0, y: 0 });

function watched(stale: SynchroBattleData[][] = []) {
  const frames = [...stale];
  /** What happened, each with the steps that had run before it. */
  const log: string[] = [];
  // note is declared further down, which works because apply reads it when a command is applied
  // and not while LockStep is constructed.
  const lockStep = new LockStep(frames, { apply: ({ id }) => note(`command ${id}`), step() {} });
  const note = (what: string) => void log.push(`${what} after ${lockStep.synchroCurrentStep}`);
  /** Ticks `count` times. @returns the number of steps that each tick has run */
  const ticks = (count: number) =>
    Array.from({ length: count }, () => {
      const before = lockStep.synchroCurrentStep;
      lockStep.tick();
      return lockStep.synchroCurrentStep - before;
    });
  return { frames, log, lockStep, note, ticks };
}

test('six steps run without a frame, then the battle stalls; frames from before the start do not count', () => {
  const { lockStep, ticks, frames, log } = watched([[command(9)]]);
  lockStep.start();
  expect(ticks(8)).toEqual([1, 1, 1, 1, 1, 1, 0, 0]);
  frames.push([]);
  expect(ticks(13)).toEqual([...Array(12).fill(1), 0]);
  expect(log).toEqual([]);
});

test('a client that is behind catches up a frame in two ticks, and applies commands where all others did', () => {
  const { lockStep, ticks, frames, log } = watched();
  lockStep.start();
  frames.push([command(1), command(2)], [], [command(3)]);
  // With frames waiting, a tick runs on to the next frame's boundary: 6, then 1 + 11 = 12 steps
  // for a frame. After the last frame is taken at step 30, it is one step a tick again.
  expect(ticks(7)).toEqual([6, 1, 11, 1, 11, 1, 1]);
  expect(log).toEqual(['command 1 after 6', 'command 2 after 6', 'command 3 after 30']);
});

test('a client that draws too slowly never falls back for good', () => {
  const { lockStep, ticks, frames, log } = watched();
  lockStep.start();
  // Ten frames arrive from the server between two frames that the client draws.
  for (let drawn = 0; drawn < 30; drawn++) {
    frames.push(...Array.from({ length: 9 }, () => []), [command(drawn)]);
    ticks(1);
  }
  expect(frames.length).toBeLessThanOrEqual(5);
  // Command 28 is in the last of 29 * 10 frames, at index 289, so it is due after 6 + 12 * 289 =
  // 3474 steps.
  expect(log[28]).toBe(`command 28 after ${6 + 12 * (29 * 10 - 1)}`);
});

test.each([0, 7, 40])('news between two frames takes effect with the later one, %i ticks into the battle', (ahead) => {
  const { lockStep, ticks, frames, log, note } = watched([[]]);
  lockStep.withNextFrame(() => note('early leave'));
  lockStep.start();
  frames.push([], []);
  ticks(ahead);
  // Two frames have arrived, so this news waits for the third, at 6 + 12 * 2 = 30, and runs before
  // that frame's command. How far the client has ticked makes no difference.
  lockStep.withNextFrame(() => note('leave'));
  frames.push([command(1)]);
  ticks(50);
  expect(log).toEqual(['early leave after 6', 'leave after 30', 'command 1 after 30']);
});

test.each([
  ['sixty frames', Array(60).fill(1 / 60), 60],
  ['thirty frames: half speed', Array(30).fill(1 / 30), 30],
  ['a fast display', Array(144).fill(1 / 144), 60],
  ['a fast display after a long stall', [30, ...Array(144).fill(1 / 144)], 67],
])('the steps of a second with %s', (_name, frames, steps) => {
  // isDue allows at most one step per drawn frame, so thirty frames give thirty steps. The stall
  // of 30 seconds is not made up for: it adds seven steps to the usual sixty.
  const stepper = new FrameStepper();
  expect(frames.filter((dt) => stepper.isDue(dt))).toHaveLength(steps);
});
