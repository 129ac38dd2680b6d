/*
 * Checks the editor's rules for actions, collision boxes and scripts directly on plain records,
 * without opening a screen. Script tests go through one helper, which makes a script of the wanted
 * type, types texts into numbered boxes, and hands back the record and the captions with their
 * values. So a test can compare what is stored with what is shown, and the two may differ.
 */
import { expect, test } from 'vitest';
import { blankAction } from '../../../src/config/blankAction';
import { EXECUTE_SCRIPT_TYPE, TOUCH_SCRIPT_TYPE } from '../../../src/define';
import { nextAction, recountFrames } from '../../../src/form/editor/models/actions';
import { lineOf, newBox, takeLine } from '../../../src/form/editor/models/boxes';
import { ScriptParameters } from '../../../src/form/editor/models/ScriptParameters';
import { SCRIPT_KIND, SCRIPT_KINDS, untypedScript, withType } from '../../../src/form/editor/models/scripts';

const { TOUCH, EXECUTE, ELSE } = SCRIPT_KIND;
const { onScriptCheckCDTimes, onScriptCheckTargetDie, onScriptCheckChildNode } = TOUCH_SCRIPT_TYPE;
const { onScriptPlayMusic, onScriptRandomToAction } = EXECUTE_SCRIPT_TYPE;

/**
 * The type must belong to the kind; otherwise the row is undefined, which the non-null mark hides
 * from the type check.
 */
const rowOf = (kind: SCRIPT_KIND, type: number) => SCRIPT_KINDS[kind].types.find((row) => row.scriptType === type)!;

/** Makes a new script and types texts into its boxes. Returns the script and what the boxes then show. */
function typed(kind: SCRIPT_KIND, type: number, ...edits: [box: number, text: string][]) {
  const script = withType(untypedScript(), kind, rowOf(kind, type));
  const parameters = new ScriptParameters(script, kind);
  for (const [box, text] of edits) parameters.edit(box, text);
  return { script, boxes: parameters.cells.map(({ caption, value }) => `${caption}=${value}`) };
}

test('an added action follows the highest one and has its numbers, but neither its boxes nor its scripts', () => {
  const last = { ...blankAction(), actionID: 5, replaceID: 3, speedXParaValue: -90, attackCollisionCube: newBox() };
  // The highest id stands in the middle, so neither the last entry nor the length of the list
  // gives the expected 6, which is 5 + 1.
  const actions = [{ ...blankAction(), actionID: 1 }, last, { ...blankAction(), actionID: 2 }];
  expect(nextAction(actions)).toEqual({ ...blankAction(), actionID: 6, actionName: 'NON', speedXParaValue: -90 });
  expect(nextAction([]).actionID).toBe(0);
});

test('an action without an animation keeps its frames', () => {
  const actions = ['WALK', 'LOST'].map((actionName) => ({ ...blankAction(), actionName, totalFrame: 9 }));
  const framesOf = (name: string) => (name === 'WALK' ? 37 : 0);
  // The first call sets WALK from 9 to 37 and reports a change; the second finds 37 already there
  // and reports none. LOST has 0 frames by the lookup, which must not replace its 9.
  expect([recountFrames(actions, framesOf), recountFrames(actions, framesOf)]).toEqual([true, false]);
  expect(actions.map(({ totalFrame }) => totalFrame)).toEqual([37, 9]);
});

test('a box takes a line of six numbers, and nothing of any other line', () => {
  const box = newBox();
  // The first line is taken. The others have three numbers, a letter, and seven numbers, and must
  // leave the box exactly as it was.
  for (const line of ['-10|20|-5|-10|0|10', '1|2|3', '1|2|3|4|5|x', '1|2|3|4|5|6|7']) takeLine(box, line);
  // The line goes in pairs of bottom and top for x, y and z. The pair -5|-10 stays in its typed
  // order, although its top is the smaller number.
  expect(box).toMatchObject({ bottom: { x: -10, y: -5, z: 0 }, top: { x: 20, y: -10, z: 10 } });
  expect(lineOf(box)).toBe('-10|20|-5|-10|0|10');
});

test('a script keeps its parameters as long as it keeps its type', () => {
  // 'soon' is no number, so the second box goes on showing 30, while the first takes the 12.
  const { script, boxes } = typed(TOUCH, onScriptCheckCDTimes, [0, '12'], [1, 'soon']);
  expect(boxes).toEqual(['攻击间隔=12', '减速攻击间隔=30', '攻击类型=0', '减速攻击类型=0']);
  expect(withType(script, TOUCH, rowOf(TOUCH, onScriptCheckCDTimes)).cdTime).toBe(12);
  expect(withType(script, TOUCH, rowOf(TOUCH, onScriptCheckChildNode))).not.toHaveProperty('cdTime');
});

// Box 0 holds the count of a list and the boxes after it hold the elements. With a count of 3, a
// text in box 3 is therefore the third element, and the two before it are filled with '0'.
test.each<[string, SCRIPT_KIND, number, [number, string][], object]>([
  ['an id stays a text', TOUCH, onScriptCheckChildNode, [[0, '0x00000011']], { modelID: '0x00000011' }],
  [
    'a sound is stored alone',
    EXECUTE,
    onScriptPlayMusic,
    [
      [0, '2'],
      [1, '3002'],
    ],
    { randomCount: 2, arrMusicIDs: ['3002'] },
  ],
  [
    'gaps are filled',
    TOUCH,
    onScriptCheckTargetDie,
    [
      [0, '3'],
      [3, '0x1'],
    ],
    { arrEntityIDList: ['0', '0', '0x1'] },
  ],
  [
    'a lower count drops nothing',
    EXECUTE,
    onScriptPlayMusic,
    [
      [0, '2'],
      [2, 'b'],
      [0, '1'],
    ],
    { randomCount: 1, arrMusicIDs: ['0', 'b'] },
  ],
  [
    'actions are what the boxes show',
    EXECUTE,
    onScriptRandomToAction,
    [
      [0, '2'],
      [1, '5'],
      [2, 'x'],
    ],
    { arrActionIDs: [5, 0] },
  ],
  [
    'the same count again empties no box',
    EXECUTE,
    onScriptRandomToAction,
    [
      [0, '2'],
      [1, '5'],
      [0, '2'],
      [2, '6'],
    ],
    { arrActionIDs: [5, 6] },
  ],
  [
    'no wild count is taken',
    EXECUTE,
    onScriptPlayMusic,
    [
      [0, '2'],
      [0, '1000000'],
      [0, '-1'],
      [0, '1.5'],
    ],
    { randomCount: 2 },
  ],
])('parameters: %s', (_name, kind, type, edits, expected) => {
  // Fields that a row doesn't name are ignored, but a named list must agree in length too, so a
  // filled or dropped element would be noticed.
  expect(typed(kind, type, ...edits).script).toMatchObject(expected);
});

test('the elements of a list get boxes, but not in an else script', () => {
  const { script, boxes } = typed(EXECUTE, onScriptPlayMusic, [0, '2'], [1, '3002']);
  expect(boxes).toEqual(['设随机数量=2', '音效ID1=3002', '音效ID2=0']);
  // Built again from the stored script, the parameters have one element box, since one sound was
  // stored despite the count of 2. Its caption then counts from 0, not from 1.
  expect(new ScriptParameters(script, EXECUTE).cells.map(({ caption }) => caption)).toEqual(['设随机数量', '音效ID0']);
  expect(typed(ELSE, onScriptPlayMusic, [0, '2']).boxes).toEqual(['设随机数量=2']);
});
