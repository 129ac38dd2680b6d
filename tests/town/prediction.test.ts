/*
 * Checks how the client moves its own player before the server has answered, and how it corrects
 * itself afterwards. Steps are applied to a small street at once and kept with a serial number,
 * sn. A frame from the server names the last sn it has seen, and the tests compare the position
 * that results from it with the one predicted. The last test does the same with LockStepSystem,
 * which stores inputs instead of resulting states.
 */
import { expect, test } from 'vitest';
import { PLAYER_ANI_TYPE } from '../../src/define';
import { LockStepSystem } from '../../src/scene/town/LockStepSystem';
import { StateSystem } from '../../src/scene/town/StateSystem';

const { IDLE, RUN } = PLAYER_ANI_TYPE;
const ME = 1;
const at = (positionX: number, positionY = 160, direction = 0) => ({ positionX, positionY, direction });
const run = (directionX: number, directionY = 0) => ({ directionX, directionY, dt: 1, type: RUN });

/** 400 wide, with road in rows 2 to 5 of all columns but the one from 200 to 240. */
function townWith(own = at(100)): StateSystem {
  const system = Object.assign(new StateSystem(), { width: 400 });
  // 0 is road and 1 is not. With cells of 40 by 40, rows 2 to 5 are the heights from 80 to 240,
  // and column 5 begins at x 200.
  const cell = (row: number, column: number) => (row >= 2 && row <= 5 && column !== 5 ? 0 : 1);
  const rows = Array.from({ length: 8 }, (_, row) => Array.from({ length: 10 }, (_cell, column) => cell(row, column)));
  system.setTownRoadData(rows, 40, 40);
  system.resetEntityStates({ [ME]: own });
  system.setLastEntityStateData({ [ME]: own });
  return system;
}

// A direction of 100 moves 10 along the street but only 5 across it, and results are rounded down:
// -71 leads from 100 to 92.9, so 92, and from 160 to 156.45, so 156. At the edges of the road the
// position is clamped, but a step from 195 to 205 would enter the gap, so neither coordinate
// changes and only the direction does.
test.each([
  ['right', at(100), run(100), at(110, 160, 100)],
  ['up', at(100), run(0, 100), at(100, 165, 0)],
  ['up and right', at(100), run(70, 70), at(107, 163, 70)],
  ['down and left, rounded down', at(100), run(-71, -71), at(92, 156, -71)],
  ['against the far side', at(100, 238), run(0, 100), at(100, 240)],
  ['against the near side', at(100, 82), run(0, -100), at(100, 80)],
  ['against the left end', at(4), run(-100), at(0, 160, -100)],
  ['off the road, which only turns', at(195), run(100, 100), at(195, 160, 100)],
  ['beyond the last column', at(395), run(100), at(395, 160, 100)],
])('a step %s', (_name, from, input, to) => {
  expect(townWith(from).applyInput(ME, input)).toEqual(to);
});

test('nobody moves while he stands, and a frame brings in no strangers', () => {
  const system = townWith();
  expect(system.applyInput(ME, { ...run(100), type: IDLE })).toBeUndefined();
  // Player 2 is not among the known states, so his entry is dropped instead of creating him.
  system.compromiseServerState(0, [{ uin: 2, entityStateData: at(50) }]);
  expect(system.getEntityStateDataList()).toEqual({ [ME]: at(100) });
});

test('the prediction stands until the server has seen its steps, and then the server is right', () => {
  const system = townWith();
  const step = () => system.applyInput(ME, run(100))!;
  const answer = (sn: number, x: number) => {
    system.compromiseServerState(sn, [{ uin: ME, entityStateData: at(x) }]);
    return system.getEntityStateDataByUin(ME)!.positionX;
  };
  for (const sn of [1, 2]) system.pendingCommand({ uin: ME, sn, entityStateData: step() });
  // Steps 1 and 2 led to 110 and 120. This one leads to 130 without being registered as pending,
  // as happens between two sendings.
  step();
  expect(answer(1, 110), 'with the step that was not sent').toBe(130);
  step();
  // The step before had led to 140. The repeated answer for step 1 sets him back to 130, where the
  // previous answer had left him.
  expect(answer(1, 110), 'as it stood at the frame before').toBe(130);
  // Step 2 was the last one pending, so nothing is left to defend the prediction and the server's
  // 60 replaces it.
  expect(answer(2, 60)).toBe(60);
  expect(system.inputEntityStateData).toEqual([]);
});

test('the lock-step variant replays the inputs that are not acknowledged', () => {
  const system = Object.assign(new LockStepSystem(), { width: 125 });
  system.resetEntityStates({ [ME]: { type: IDLE, positionX: 100, positionY: 0, directionX: 0, directionY: 0 } });
  for (const sn of [1, 2, 3]) system.pendingCommand({ uin: ME, sn, input: run(100, -100) });
  // The server's input for step 1 gives 110 and -5. Replaying 2 and 3 would give 130 and -15, and
  // the width of 125 limits x. The frame comes first here and the sn second, the reverse of
  // StateSystem.
  system.compromiseServerState([{ uin: ME, input: run(100, -100) }], 1);
  expect(system.states[ME]).toMatchObject({ positionX: 125, positionY: -15 });
});
