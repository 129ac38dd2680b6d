/*
 * Drives every trigger in TOUCH_SCRIPT_TYPE through a table of small situations, then tests two
 * behaviours that a single yes or no cannot show. For each row a card is put on cell (3, 1) of a
 * new battle, the row's optional setting rearranges the card or its surroundings, and holds asks
 * the named trigger whether its condition is met. The small helpers build those settings and can
 * be chained, so a row reads as one line. CASES is typed by the keys of TOUCH_SCRIPT_TYPE, so a
 * trigger without an entry fails type checking. The tests after the table call the collision
 * trigger several times on one battle, and check what landing on a target cell does to the model
 * itself.
 */
import { describe, expect, it } from 'vitest';
import { MODEL_ATTRIBUTE, MODEL_ID, MODEL_TYPE, type TOUCH_SCRIPT_TYPE } from '../../src/define';
import { DIST_SPECIAL_BULLETS } from '../../src/define/battle';
import type { TouchScripts } from '../../src/protocols/records';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { cardData, LAYER, MICE, modelData, OURS, PlainBattle } from './fixture';
import { card, holds, mouse, placeOf, seer } from './scriptFixture';

/**
 * Runs after the model has been placed and before the trigger is asked. The void return type lets
 * the arrow helpers return the result of Object.assign, which is then ignored.
 */
type Setting = (model: EntityModel, battle: PlainBattle) => void;
/**
 * The parameters are partial, so a row names just those that matter to it. A row without a setting
 * tests the model as it was placed.
 */
type Case<Name extends keyof TouchScripts> = [expected: boolean, params: Partial<TouchScripts[Name]>, set?: Setting];

const { CARD, ENEMY, EQUIP, SKILL, BULLET, GRID } = MODEL_TYPE;

/** Writes numbers into the model's records. */
const data =
  (values: Partial<EntityModel['battleData']>): Setting =>
  (model) =>
    Object.assign(model.battleData, values);
/**
 * Also overwrites modelType, with CARD unless told otherwise, so in a chain it replaces a type set
 * earlier. The inner Object.assign returns the model, whose battleState then receives the values.
 */
const state = (values: Partial<EntityModel['battleState']>, modelType: number = CARD): Setting => {
  return (model) => Object.assign(Object.assign(model, { modelType }).battleState, values);
};
/**
 * The assignment is shallow: a nested object such as position or targetGridData is replaced whole,
 * so a row has to give all of its parts.
 */
const field =
  (values: Partial<EntityModel>): Setting =>
  (model) =>
    Object.assign(model, values);
/**
 * The default y lies 10 units inside the map's edge at -218, in row 0. So at(-223) is 35 units in
 * from -258, in cell (0, 0), which is why onScriptMeetFixedFood pairs it with occupied(0, 0, ...).
 * In onScriptCheckMovePosition, -43 is -258 + 70 * 3 + 5, the edge plus offsetX: that row holds,
 * and -44 falls one unit short.
 */
const at = (x: number, y = -208): Setting => field({ position: { x, y, z: 0 } });
/**
 * Applies the settings in the order given to the same model and battle, so a later one wins where
 * two write the same property.
 */
const all = (...settings: Setting[]): Setting => {
  return (model, battle) => {
    for (const set of settings) set(model, battle);
  };
};

/**
 * Rows that pick type 1 are measured against 15 and those of type 2 against 20, whatever time the
 * parameters carry: actionRunTime 99 with runTimeType 1 still holds at 15. An increaseSpeedPer of
 * 50 lets type 1 hold at a cdTime of 7, about half of 15, yet it does not shorten a cdTime given
 * in the parameters. The baseCardId serves onScriptCheckModelCount, where a second card with this
 * data raises the count and a plain card does not. The rows share this one object, so a setting
 * must not modify it.
 */
const timed = { battleCardData: cardData({ defaultTime1: 15, defaultTime2: 20, baseCardId: 7 }) };
/**
 * The model data is copied before its modelID changes, so the object that the card was created
 * with stays as it was.
 */
const child = (modelID: string): Setting => {
  return (model, battle) => {
    const other = card(battle, 5, 4);
    other.modelData = { ...other.modelData, modelID };
    model.addChildBaseModel(other);
  };
};
/**
 * The mouse stands two columns from the model, and its type is overwritten after creation, so it
 * can pose as equipment or a skill. Its attribute is 0 unless the row overrides it. There
 * targetAttribute is a bit index: 21 matches an attribute of 1 << 21.
 */
const touched = (modelType: number, more: object = {}): Setting => {
  return (_, battle) => {
    const other = mouse(battle, 5, 1, { attribute: 0, ...more });
    other.modelType = modelType;
  };
};
/**
 * The limit is inclusive: a parent with 10 hp satisfies hp 10 and one with 11 does not.
 * onScriptFireCollectTime uses the same helper merely to give the model a parent, which keeps that
 * trigger from holding.
 */
const parent = (hp: number): Setting => {
  return (model, battle) => {
    const other = card(battle, 5, 4);
    other.battleData.hp = hp;
    model.addParentEntityModel(other);
  };
};
/**
 * The status list is indexed by column first, then row.
 */
const water = (column: number, row: number): Setting => {
  return (_, { grid }) => {
    grid.arrMapGridStatusList[column]![row] = 1;
  };
};
/**
 * Slots 0 to 3 are the four places for parts, so filling them all leaves
 * onScriptCheckSlavePart4Dies nothing free.
 */
const slaves = (...slots: number[]): Setting => {
  return (model) => {
    for (const slot of slots) model.addSlavePart(slot, 1);
  };
};
/**
 * Only the presence of the card matters, so it is not returned. The layer decides the outcome: in
 * onScriptMeetFixedFood a card on TOP counts as food to meet, while one on TOOL does not.
 */
const occupied = (column: number, row: number, layer: number): Setting => {
  return (_, battle) => {
    card(battle, column, row, { layer });
  };
};

/** The model stands on cell (3, 1) of a map of 10 columns and 5 rows, which begins at (-258, -218). */
const CASES: { [Name in keyof typeof TOUCH_SCRIPT_TYPE]: Case<Name>[] } = {
  onScriptNo: [[true, {}]],
  onScriptRunTime: [
    [true, { actionRunTime: 5 }, field({ actionRunTime: 5 })],
    [false, { actionRunTime: 5 }, field({ actionRunTime: 4 })],
    [true, { actionRunTime: 99, runTimeType: 1 }, field({ ...timed, actionRunTime: 15 })],
    [false, { runTimeType: 2 }, field({ ...timed, actionRunTime: 19 })],
    [false, { actionRunTime: 99, runTimeType: 1 }, field({ actionRunTime: 15 })],
  ],
  onScriptGoTrack: [
    [true, { actionRunTime: 5 }, field({ actionRunTime: 5 })],
    [false, { actionRunTime: 5 }, field({ actionRunTime: 6 })],
  ],
  onScriptCollision: [
    [false, { modelType: ENEMY, collisionType: 0 }],
    [true, { modelType: ENEMY, collisionType: 0 }, touched(ENEMY)],
    [false, { modelType: ENEMY, collisionType: 1 }, touched(ENEMY)],
    [false, { modelType: CARD, collisionType: 0 }, touched(ENEMY)],
    [true, { modelType: CARD, collisionType: 0 }, touched(EQUIP)],
    [true, { modelType: BULLET, collisionType: 0 }, touched(SKILL)],
    [true, { modelType: BULLET, collisionType: 0 }, all(touched(ENEMY), field({ modelType: GRID }))],
    [false, { modelType: ENEMY, collisionType: 0, targetAttribute: 21 }, touched(ENEMY)],
    [true, { modelType: ENEMY, collisionType: 0, targetAttribute: 21 }, touched(ENEMY, { attribute: 1 << 21 })],
    [false, { modelType: EQUIP, collisionType: 0, targetAttribute: 21 }, touched(ENEMY, { attribute: 1 << 21 })],
  ],
  onScriptCheckCDTimes: [
    [true, { cdTime: 18 }, data({ cdTime: 18 })],
    [false, { cdTime: 18 }, data({ cdTime: 17 })],
    [false, { cdTime: 18 }, data({ cdTime: 29, speedSlowTime: 1 })],
    [true, { cdTime: 18, slowCDTime: 0 }, data({ cdTime: 18, speedSlowTime: 1 })],
    [true, { cdTimeType: 1 }, all(field(timed), data({ cdTime: 15 }))],
    [false, { cdTimeType: 1, slowCDTimeType: 2 }, all(field(timed), data({ cdTime: 19, speedSlowTime: 1 }))],
    [true, { cdTimeType: 1 }, all(field(timed), data({ cdTime: 7, increaseSpeedPer: 50 }))],
    [false, { cdTimeType: 1 }, all(field(timed), data({ cdTime: 14, increaseSpeedPer: -50 }))],
    [false, { cdTime: 18 }, data({ cdTime: 9, increaseSpeedPer: 50 })],
  ],
  onScriptCheckHp: [
    [true, { hp: 50 }, data({ hp: 50 })],
    [false, { hp: 50 }, data({ hp: 51 })],
  ],
  onScriptActionFinish: [
    [false, {}, field({ actionRunTime: 8 })],
    [true, {}, field({ actionRunTime: 9 })],
    [true, {}, field({ actionData: null })],
  ],
  onScriptCheckShieldHp: [
    [true, { shieldHp: 5 }, data({ shieldHp: 5 })],
    [false, { shieldHp: 5 }, data({ shieldHp: 6 })],
  ],
  onScriptCheckParentHp: [
    [true, { hp: 0 }],
    [true, { hp: 10 }, parent(10)],
    [false, { hp: 10 }, parent(11)],
  ],
  onScriptIsInWater: [
    [false, {}],
    [true, {}, water(3, 1)],
    [false, {}, all(water(3, 1), at(900, 900))],
  ],
  onScriptNotMoveTimes: [
    [true, {}],
    [false, {}, (model) => model.setMoveData({ x: 1, y: 0, z: 0 }, { x: 0, y: 0, z: 0 }, 3)],
  ],
  onScriptCheckHpPercent: [
    [true, { hp: 50 }, data({ hp: 500, fullHp: 1001 })],
    [false, { hp: 50 }, data({ hp: 501, fullHp: 1001 })],
    [false, { hp: 0 }, data({ hp: 1 })],
  ],
  // Looking right, a model passes the far edge of a column at -258 + 70 (column + 1).
  onScriptCheckMovePosition: [
    [true, { column: 2, addColumn: 1, direction: 0, offsetX: 5 }, at(-43)],
    [false, { column: 2, addColumn: 1, direction: 0, offsetX: 5 }, at(-44)],
    [true, { column: 7, addColumn: 1, direction: 1 }, at(-48)],
    [true, { column: 2, addColumn: 0, direction: 0 }, at(-118)],
    [false, { column: 2, addColumn: 0, direction: 0 }, at(-117)],
    [true, { column: 2, addColumn: 1, direction: 0 }, all(state({ isChangeFace: true }), at(232))],
    [false, { column: 2, addColumn: 1, direction: 0 }, all(state({ isChangeFace: true }), at(233))],
    [true, { column: 2, addColumn: 0, direction: 0 }, all(state({ isChangeFace: true }), at(302))],
    [false, { column: 2, addColumn: 0, direction: 0 }, all(state({ isChangeFace: true }), at(301))],
  ],
  onScriptCheckMapFixedMouse: [
    [true, {}],
    [false, {}, occupied(3, 1, LAYER.TOOL)],
    [false, {}, at(900)],
  ],
  onScriptCheckSurplusHitCount: [
    [true, { surplusHitCount: 1 }, data({ hitCount: 1 })],
    [false, { surplusHitCount: 1 }, data({ hitCount: 2 })],
  ],
  onScriptCheckMasterPartCustomStatus: [
    [true, { customStatus: 2 }, all(state({ customStatus: 2 }, ENEMY), field({ masterModelUniqueID: 1 }))],
    [false, { customStatus: 1 }, all(state({ customStatus: 2 }, ENEMY), field({ masterModelUniqueID: 1 }))],
    [false, { customStatus: 2 }, state({ customStatus: 2 }, ENEMY)],
    [false, { customStatus: 2 }, all(state({ customStatus: 2 }, CARD), field({ masterModelUniqueID: 1 }))],
  ],
  onScriptCheckSlavePartCustomStatus: [
    [true, { customStatus: 2 }, state({ customStatus: 2 }, ENEMY)],
    [false, { customStatus: 1 }, state({ customStatus: 2 }, ENEMY)],
    [false, { customStatus: 2 }, state({ customStatus: 2 }, CARD)],
  ],
  onScriptCheckSlavePart4Dies: [
    [true, {}, state({}, ENEMY)],
    [false, {}, state({}, CARD)],
    [false, {}, all(state({}, ENEMY), slaves(0, 1, 2, 3))],
    // Only the place below is free, and that is outside the map.
    [false, {}, all(state({}, ENEMY), at(0, -208), slaves(0, 1, 2))],
  ],
  onScriptCheckMasterPartDie: [
    [true, {}, state({}, ENEMY)],
    [false, {}, state({}, CARD)],
    [
      false,
      {},
      all(state({}, ENEMY), (model, battle) => Object.assign(model, { mainEntityModel: card(battle, 1, 1) })),
    ],
  ],
  onScriptCheckDayStatus: [
    [false, {}],
    [true, {}, (_, battle) => Object.assign(battle.mapInfo!, { mapConditionType: 2 })],
  ],
  onScriptCheckCustomStatus: [
    [true, { customStatus: 3 }, state({ customStatus: 3 })],
    [false, { customStatus: 3 }, state({ customStatus: 2 })],
  ],
  onScriptBeAttacked: [
    [true, { singleMaxAttacked: 20 }, state({ curSingleMaxAttacked: 20 })],
    [false, { singleMaxAttacked: 20 }, state({ curSingleMaxAttacked: 19 })],
  ],
  onScriptIsLightField: [
    [false, {}],
    [true, {}, (_, { grid }) => Object.assign(grid.arrSmogStatusList[3]!, { 1: 1 })],
  ],
  onScriptCheckCamp: [
    [true, { camp: OURS }],
    [false, { camp: MICE }],
  ],
  onScriptIsSameTypeByColumn: [
    [false, {}],
    [false, {}, occupied(3, 4, LAYER.MIDDLE)],
    [true, {}, (model, battle) => battle.hash.place(model, 3, 4)],
  ],
  onScriptMeetFixedFood: [
    [true, {}],
    [false, {}, at(0)],
    [true, {}, all(at(-223), occupied(0, 0, LAYER.TOP))],
    [false, {}, all(at(-223), occupied(0, 0, LAYER.TOOL))],
  ],
  onScriptFireCollectTime: [
    [true, {}, field({ modelRunTime: 500 })],
    [false, {}, field({ modelRunTime: 499 })],
    [false, {}, all(field({ modelRunTime: 500 }), parent(1))],
    [false, {}, all(field({ modelRunTime: 500 }), (model) => Object.assign(model.battleMoveState, { moveTime: 501 }))],
  ],
  onScriptIsOnPVP: [
    [false, {}],
    [true, {}, state({ isPvpMode: true })],
  ],
  onScriptCheckChildNode: [
    [false, { modelID: 'a' }],
    [true, { modelID: 'a' }, all(child('b'), child('a'))],
    [false, { modelID: 'a' }, child('b')],
  ],
  // The first roll is 15883.
  onScriptCheckRandomPer: [
    [true, {}, state({ scriptRandomPer: 84 })],
    [false, {}, state({ scriptRandomPer: 83 })],
  ],
  onScriptBeAttackedCount: [
    [true, { beAttackedCount: 3 }, data({ beAttackedCount: 3 })],
    [true, { beAttackedType: 1 }, data({ beAttackedCount: 9, defaultTime1: 9 })],
    [false, { beAttackedType: 1 }, data({ beAttackedCount: 8, defaultTime1: 9 })],
    [false, { beAttackedType: 2 }, data({ beAttackedCount: 8, defaultTime2: 9 })],
    [false, { beAttackedType: 3 }, data({ beAttackedCount: 8, fullHp: 9 })],
  ],
  onScriptBeBoomCount: [
    [true, { beBoomCount: 2 }, data({ beBoomCount: 2 })],
    [false, { beBoomCount: 2 }, data({ beBoomCount: 1 })],
  ],
  onScriptCheckTargetDie: [
    [false, { arrEntityIDList: [] }, touched(ENEMY)],
    [true, { arrEntityIDList: ['a', 'b'] }, touched(ENEMY, { modelID: 'b' })],
    [false, { arrEntityIDList: ['a'] }, touched(ENEMY, { modelID: 'b' })],
  ],
  onScriptCheckMoveColumn: [
    [true, { column: 3, compare: 0 }],
    [false, { column: 3, compare: 1 }],
    [true, { column: 2, compare: 1 }],
    [true, { column: 4, compare: 2 }],
    [false, { column: 3, compare: 3 }],
    [false, { column: 4, compare: 2 }, at(-300)],
  ],
  onScriptCheckMapFixedPos: [
    [false, {}],
    [false, {}, field({ targetGridData: { column: 4, row: 1 } })],
    [true, {}, field({ targetGridData: { column: 3, row: 1 } })],
  ],
  onScriptCheckModelCount: [
    [false, { modelCount: 0 }],
    [true, { modelCount: 1 }, field(timed)],
    [false, { modelCount: 1 }, all(field(timed), (_, battle) => Object.assign(card(battle, 1, 1), timed))],
    [true, { modelCount: 1 }, all(field(timed), occupied(2, 2, LAYER.MIDDLE))],
  ],
  onScriptCheckAttackType: [
    [true, { attackType: 18 }, data({ attackType: 18 })],
    [false, { attackType: 18 }, data({ attackType: 19 })],
  ],
};

// Object.entries loses the link between a trigger's name and the type of its parameters, so the
// cast widens both to the union of all triggers.
for (const [name, cases] of Object.entries(CASES) as [keyof TouchScripts, Case<keyof TouchScripts>[]][]) {
  // The name is filled in at once, the % fields by vitest for each row. The index %# is needed
  // because rows can share both result and parameters, as two of onScriptIsInWater do.
  it.each(cases)(`${name} %#: %s with %o`, (expected, params, set) => {
    // Settings change the grid, the map info and the other models, so a battle shared between rows
    // would carry one row's changes into the next. The rows of onScriptCheckRandomPer also rely on
    // theirs being the first roll.
    const battle = new PlainBattle();
    // The rows count on this cell: water(3, 1) lies under the model, and onScriptCheckMoveColumn
    // compares with column 3.
    const model = card(battle, 3, 1, seer());
    set?.(model, battle);
    expect(holds(battle, model, name, params)).toBe(expected);
  });
}

describe('the collision trigger', () => {
  // Gives false when the trigger does not hold, otherwise the columns of the models it met, which
  // tell the mice apart. The list is read after holds has run, because that call fills it. Later
  // params override the defaults, so a test can ask for another modelType.
  const touches = (battle: PlainBattle, model: EntityModel, params = {}) =>
    holds(battle, model, 'onScriptCollision', { modelType: ENEMY, collisionType: 0, ...params }) &&
    battle.targets.distCollisionModelList[0].map(({ column }) => column);

  // The calls build on each other, so their order matters. Mice 4 and 5 are met first, then only
  // the newcomer 6, then nobody. Starting an action with runAction forgets these meetings. With
  // clearCollision everybody is met again within the same action, and nothing is remembered
  // afterwards, so the plain call that follows also returns all three.
  it('meets everybody once in an action, for models that hit once', () => {
    const battle = new PlainBattle();
    const model = card(battle, 3, 1, seer({ attribute: MODEL_ATTRIBUTE.SINGLE_ATTACK }));
    mouse(battle, 4, 1);
    mouse(battle, 5, 1);
    expect(touches(battle, model)).toEqual([4, 5]);
    mouse(battle, 6, 1);
    expect(touches(battle, model)).toEqual([6]);
    expect(touches(battle, model)).toBe(false);
    model.runAction(1);
    expect(touches(battle, model)).toEqual([4, 5, 6]);
    expect(touches(battle, model)).toBe(false);
    expect(touches(battle, model, { clearCollision: 1 })).toEqual([4, 5, 6]);
    expect(touches(battle, model)).toEqual([4, 5, 6]);
  });

  it('lets mice walk through cotton candy, and special bullets past who does not see them', () => {
    const battle = new PlainBattle();
    const candy = card(battle, 4, 1, { modelID: MODEL_ID.MODEL_FOOD_COTTON_CANDY });
    // This model is in the mice's camp too but is not made by mouse(), and it does meet the candy,
    // so the camp alone does not let a model through.
    expect(touches(battle, battle.add(modelData(seer()), 5, 1, MICE), { modelType: CARD })).toEqual([4]);
    const biter = mouse(battle, 5, 1, seer());
    expect(touches(battle, biter, { modelType: CARD })).toBe(false);
    // The same biter now meets the same candy, so the exemption depends on the candy's type as
    // well as its model ID.
    candy.modelType = SKILL;
    expect(touches(battle, biter, { modelType: CARD })).toEqual([4]);

    // The first key stands for the whole table, which must not be empty.
    const modelID = Object.keys(DIST_SPECIAL_BULLETS)[0]!;
    // Row 2 keeps the bullet apart from the candy, which is a SKILL by now and so of a kind that a
    // BULLET request accepts too.
    card(battle, 4, 2, { modelType: BULLET, modelID });
    const seeing = mouse(battle, 5, 2, seer());
    expect(touches(battle, seeing, { modelType: BULLET })).toEqual([4]);
    // Stands on the same cell as the seeing mouse and differs from it only in modelID, so the ID
    // alone decides whether the bullet is met.
    const blind = mouse(battle, 5, 2, seer({ modelID: '0x00000029' }));
    expect(touches(battle, blind, { modelType: BULLET })).toBe(false);
  });
});

// Here the trigger is called for its effect on the model, and its answer is ignored because the
// table covers it.
it('stops who was thrown at a cell exactly on it', () => {
  const battle = new PlainBattle();
  const model = card(battle, 3, 1, seer());
  model.targetGridData = { column: 3, row: 1 };
  // Gives the model a move still under way, so that the moveTime of 0 below shows that the trigger
  // ended it.
  model.setMoveData({ x: 50, y: 0, z: 0 }, { x: 0, y: 0, z: 0 }, 5);
  holds(battle, model, 'onScriptCheckMapFixedPos');
  // The x of -13 is the middle of column 3: -258 + 70 * 3 + 35. Clearing the target marks the
  // throw as finished.
  expect({ place: placeOf(model), moveTime: model.battleMoveState.moveTime, target: model.targetGridData }).toEqual({
    place: [-13, -113, 0],
    moveTime: 0,
    target: null,
  });
});
