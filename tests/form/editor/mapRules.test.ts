/*
 * Checks the rules behind the map editor as plain functions, without a session or a screen. They
 * cover how lists are numbered anew after an insert or a move, how a point on the timeline or in a
 * lane becomes a place and a delay, and how a cell changes its ground or position. The tables give
 * the input first and the expected outcome last.
 */
import { describe, expect, it } from 'vitest';
import type { ModelInfo } from '../../../src/config/records/card';
import { BATTLE_CARD_TYPE, MAP_GRID_STATUS, MODEL_TYPE } from '../../../src/define';
import { newCell, withCell, withGround } from '../../../src/form/editor/map/cells';
import { editEntry, newEntry } from '../../../src/form/editor/map/enemies';
import { insertByPosition, moveToPosition } from '../../../src/form/editor/map/positions';
import { entryAtCell, waveAtFrame } from '../../../src/form/editor/map/timeline';

const { LAND, WATER, MOVE } = MAP_GRID_STATUS;

describe('positions', () => {
  // Each item carries its own index, and `read` prints both, so "a0 x1 b2" shows the order and the
  // numbering at once.
  const abc = () => [...'abc'].map((name, at) => ({ name, at }));
  const read = (list: ReturnType<typeof abc>) => list.map(({ name, at }) => name + at).join(' ');

  // The item goes in front of the first one whose number is not below the wanted one: 1.5 passes
  // a0 and b1 and lands before c. Values outside the list end up at its ends, and the rest is
  // renumbered.
  it.each([
    [-4, 'x0 a1 b2 c3'],
    [1, 'a0 x1 b2 c3'],
    [1.5, 'a0 b1 x2 c3'],
    [9, 'a0 b1 c2 x3'],
  ])('an item that wants %s', (at, expected) => {
    const list = abc();
    insertByPosition(list, { name: 'x', at }, 'at');
    expect(read(list)).toBe(expected);
  });

  // The target counts in the list before the move. From 0 to 2 puts a in front of c, which makes
  // it 1 once its own place is gone; 3 is needed to make it last.
  it.each([
    [0, 2, 'b0 a1 c2'],
    [0, 3, 'b0 c1 a2'],
    [2, 0, 'c0 a1 b2'],
    [1, 1, 'a0 b1 c2'],
  ])('a move from %i to %i', (from, to, expected) => {
    const list = abc();
    moveToPosition(list, list[from]!, 'at', to);
    expect(read(list)).toBe(expected);
  });

  it('an entry that is edited to -1 takes over its numbers, and stays who and where it is', () => {
    const list = ['a', 'b'].map((enemyID, i) => ({ ...newEntry(i, 0), enemyID, type: BATTLE_CARD_TYPE.ENEMY }));
    editEntry(list, { ...list[1]!, enemyID: 'c', out: 1, count: 7, delay: 30 }, -1);
    expect(list[1]).toMatchObject({ singleEnemyIndex: 1, enemyID: 'b', out: 0, count: 7, delay: 30 });
  });
});

describe('the timeline', () => {
  // Durations are used up from the left, and a frame equal to an arrival goes before that wave.
  // For 150 the first 100 is taken off, which leaves place 1 and a duration of 50.
  it.each([
    [[], 600, 0, 600],
    [[100, 100], 100, 0, 100],
    [[100, 100], 150, 1, 50],
    [[100, 100], 200, 1, 100],
    [[100, 100], 300, 2, 100],
  ])('among waves of %j, one at frame %i', (durations, frame, position, duration) => {
    const waves = durations.map((one) => ({ duration: one }));
    expect(waveAtFrame(waves, frame)).toEqual({ position, duration });
  });

  // The delay counts from the entries in front: 505 less 200 is 305 and gives 300, while 136 less
  // 100 is 36 and gives 100. The lane begins at -258, hence the shift in the call.
  it.each([
    [[], 30, 0, 100],
    [[], 400, 0, 400],
    [[100, 100], 135, 0, 100],
    [[100, 100], 136, 1, 100],
    [[100, 100], 505, 2, 300],
  ])('among entries delayed by %j, a tap %i along the lane', (delays, distance, position, delay) => {
    const entries = delays.map((one) => ({ delay: one }));
    expect(entryAtCell(entries, distance - 258)).toEqual({ position, delay });
  });
});

describe('cells', () => {
  const ground = (modelID: string, pos = 0) => ({ modelID, modelType: MODEL_TYPE.GRID, pos }) as ModelInfo;
  const cell = newCell({ column: 3, row: 2 }, LAND, '0x11000001');

  it('a moving cell keeps its way while it moves, and loses it with any other ground', () => {
    const moving = withGround(cell, ground('0x50000010', 6))!;
    expect(moving).toMatchObject({ mapGridType: MOVE, moveGridInfo: { startColumn: 3, endRow: 2, speedValue: 1 } });
    // Gives the cell a way of its own, so that the next check can tell a kept way from a fresh
    // one, which would end in row 2.
    moving.moveGridInfo!.endRow = 5;
    expect(withGround(moving, ground('0x50000012', 6))!.moveGridInfo).toMatchObject({
      endRow: 5,
      modelID: '0x50000012',
    });
    // The strict comparison also fails on a leftover `moveGridInfo` key that holds undefined.
    expect(withGround(moving, ground('0x50000011', 1))).toStrictEqual(newCell(cell, LAND, '0x50000011'));
    expect(withGround(moving, ground('0x50000002'))).toStrictEqual(newCell(cell, WATER));
    expect(withGround(moving, ground('0x50000099'))).toBeNull();
  });

  it('an entry that moves leaves its place, but never takes that of another', () => {
    const other = newCell({ column: 4, row: 2 }, WATER);
    expect(withCell([cell, other], cell, { ...cell, column: 5 })).toEqual([{ ...cell, column: 5 }, other]);
    // Column 4 of that row belongs to the other cell, so the answer is null and not a list with
    // one of the two lost.
    expect(withCell([cell, other], cell, { ...cell, column: 4 })).toBeNull();
  });
});
