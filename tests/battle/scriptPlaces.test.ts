/*
 * Pins down, with exact cells, pixels and frame counts, what the movement and spawning script
 * effects do to a small battle. Both groups are typed by the effect maps themselves, so an effect
 * without a test, or a test without an effect, fails type checking. Each test gets a new battle
 * and a turnable model in cell (3, 1), runs effects through the script dispatcher, then reads the
 * model's place, its flight or the list of models waiting to join. Random choices come from a
 * fixed sequence of rolls that the calls within a test use up in turn, so adding, dropping or
 * reordering a call shifts the results after it. Two further parts test the random cell picker
 * directly and the placing of ladders near towers.
 */
import { describe, expect, it, vi } from 'vitest';
import {
  ATTACK_TYPE,
  BATTLE_MAP_TYPE,
  CARD_RAND_ATTR,
  MAP_HASH_LAYER,
  MODEL_ATTRIBUTE,
  MODEL_ID,
  MODEL_TYPE,
} from '../../src/define';
import type { ModelData } from '../../src/protocols/records';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import type { movementEffects } from '../../src/scene/battle/script/effects/movement';
import type { spawningEffects } from '../../src/scene/battle/script/effects/spawning';
import { type CellWish, randomFixedPosOnMapByConditions } from '../../src/scene/battle/script/randomCell';
import { cardData, LAYER, modelData, mouseData, OURS, PlainBattle } from './fixture';
import { card, cellOf, flightOf, made, mouse, placeOf, run, seer, testAll } from './scriptFixture';

const { ENEMY, EQUIP, FIRE, BULLET, SPECIAL } = MODEL_TYPE;
/**
 * The grid status that marks a water cell; the tests write 0 to make a cell dry again.
 */
const WATER = 1;

/**
 * Floods whole columns unless rows are given. It writes straight into the battle's grid, so the
 * water stays until the test ends or overwrites it.
 */
const setWater = (battle: PlainBattle, columns: number[], rows = [0, 1, 2, 3, 4]) => {
  for (const column of columns) for (const row of rows) battle.grid.arrMapGridStatusList[column]![row] = WATER;
};
/**
 * Looks up the cell the model now claims, in the middle food layer. Getting the model itself back
 * proves that the hash followed its column and row.
 */
const occupant = (battle: PlainBattle, { column, row }: EntityModel) =>
  battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, column, row);

// The first rolls are 15883, 10620, 19820, 9494, 5886, 12066. The model stands at (-13, -138).

testAll<typeof movementEffects>('movement', {
  // Every call keeps the position, water and cards left by the calls before it, so the order of
  // the steps is part of the test.
  onScriptRandomPosition(battle, model) {
    const move = (params: object) => {
      run(battle, model, 'onScriptRandomPosition', { columnStart: 5, columnEnd: 7, ...params });
      return cellOf(model);
    };
    // Any cell: 15883 % 3, 10620 % 5.
    expect(move({ noEntity: 1, offsetX: 5 })).toEqual([6, 0]);
    // Cells are 70 pixels apart: x = 70 * column - 223 and y = 70 * row - 208. Cell (6, 0) thus
    // lies at (197, -208), and offsetX 5 makes x 202.
    expect({ place: placeOf(model), missTime: model.missTime, occupant: occupant(battle, model) }).toEqual({
      place: [202, -208, 0],
      missTime: 1,
      occupant: model,
    });
    // The old cell must be given up as well, or the model would hold two cells at once.
    expect(battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 3, 1)).toBeNull();
    // Dry cells from the last column on, by the row counter.
    setWater(battle, [7]);
    // Column 7 is all water, so the search falls back to column 6 and takes row 2. The roll index
    // is still 2 from the first call: this way of choosing uses the row counter and no battle
    // roll.
    expect({ cell: move({ canOnWater: 1 }), rolls: battle.random.battleIndex }).toEqual({ cell: [6, 2], rolls: 2 });
    // No cell: one of the dry ones in the last column, or none at all.
    setWater(battle, [5, 6], [1, 2, 3, 4]);
    // From here column 5 is all water, column 6 is dry in row 0 alone and column 7 in row 3 alone.
    // Cards then take both dry cells, so that no cell is both dry and free.
    setWater(battle, [5], [0]);
    card(battle, 6, 0);
    battle.grid.arrMapGridStatusList[7]![3] = 0;
    card(battle, 7, 3);
    expect(move({ canOnWater: 1, noEntity: 1 })).toEqual([7, 3]);
    // Column 5 has no dry cell to fall back on, so the model keeps its cell (7, 3) and is marked
    // for deletion.
    expect(move({ canOnWater: 1, noEntity: 1, columnStart: 5, columnEnd: 5 })).toEqual([7, 3]);
    expect(model.battleState.isDeleteDie).toBe(true);
  },

  onScriptRandomPosition2(battle, model) {
    const move = (params: object) => {
      run(battle, model, 'onScriptRandomPosition2', { columnStart: 1, columnEnd: 3, offsetX: 5, ...params });
      return [...cellOf(model), model.position.x];
    };
    // A row range that runs backwards leaves the model alone and uses no roll; the next call still
    // gets 15883.
    expect(move({ rowStart: 3, rowEnd: 2 })).toEqual([3, 1, -13]);
    expect(move({ rowStart: -1 })).toEqual([2, 1, -78]); // 15883 % 3
    // With change set, columns 1 to 3 become 6 to 8 on a map whose last column is 9. Both
    // remainders are 0, which gives column 6 and row 2, at x = 197 + 5.
    expect(move({ rowStart: 2, rowEnd: 3, change: 1 })).toEqual([6, 2, 202]); // 10620 % 3, 19820 % 2
    model.changeFace();
    // Remainder 2 picks column 3, which a turned model sees as 9 - 3 = 6. The offset turns too:
    // 197 - 5 = 192. Row start -1 keeps the model's row.
    expect(move({ rowStart: -1 })).toEqual([6, 2, 192]); // 9494 % 3
    expect([occupant(battle, model), battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 2, 1)]).toEqual([
      model,
      null,
    ]);
  },

  onScriptRandomPosition3(battle, model) {
    const move = (params: object) => {
      run(battle, model, 'onScriptRandomPosition3', { columnStart: 1, columnEnd: 3, offsetY: 5, ...params });
      return [...cellOf(model), model.position.y];
    };
    // Row 3 lies at y = 2, and offsetY 5 makes it 7.
    expect(move({})).toEqual([1, 3, 7]); // 15883 % 5, 10620 % 3
    // The middle of five rows is a half one: no cell holds the model there.
    expect(move({ rowType: 1 })).toEqual([3, 2.5, -28]);
    // The model has left its old cell and a half row has no entry, so the whole hash is empty.
    expect(battle.hash.distMapHashList.flat(2).filter(Boolean)).toEqual([]);
    // A column range that starts after its end changes nothing.
    expect(move({ columnStart: 4 })).toEqual([3, 2.5, -28]);
    expect(battle.random.battleIndex).toBe(4);
  },

  onScriptRandomToFoodPos(battle) {
    const cards = [card(battle, 5, 2)];
    // The card that every test starts with has to go, and a frame has to pass, so that (5, 2) is
    // the one card left to leap to.
    battle.deleteEntityModel(battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 3, 1));
    battle.runFrames(1);
    const [first, second] = [mouse(battle, 9, 1), mouse(battle, 9, 2)];
    for (const leaper of [first, second]) run(battle, leaper, 'onScriptRandomToFoodPos');
    expect({ cell: cellOf(first), place: placeOf(first) }).toEqual({ cell: [5, 2], place: [127, -68, 0] });
    // One card serves one leaper. The second mouse is marked for deletion instead of sharing the
    // cell, and the card itself stays.
    expect([first, second, cards[0]!].map(({ battleState }) => battleState.isDeleteDie)).toEqual([false, true, false]);
  },

  onScriptMoveRandomColumn(battle, model) {
    const params = { rowStart: 2, rowEnd: 3, columnStart: 1, columnEnd: 1, speedX: 30 };
    // Without a speed the effect ends before it rolls, which leaves 15883 for the next call.
    run(battle, model, 'onScriptMoveRandomColumn', { ...params, speedX: 0 });
    expect(battle.random.battleIndex).toBe(0);
    run(battle, model, 'onScriptMoveRandomColumn', params);
    // Columns count from the model's own, 3 + 1 = 4, while rows are those of the map: 15883 % 2 =
    // 1 picks row 3. The model holds the new cell before the flight has begun.
    expect({ cell: cellOf(model), occupant: occupant(battle, model) }).toEqual({ cell: [4, 3], occupant: model });
    // Speed 30 means 0.3 pixels a frame, so 70 pixels need 233.3 frames. The horizontal way alone
    // sets the time; the 140 pixels downwards do not lengthen it. The way back rounds to 234.
    expect(flightOf(model)).toEqual({ frames: 233, way: [70, 140, 0] });
    run(battle, model, 'onScriptMoveRandomColumn', { ...params, columnStart: -1, columnEnd: -1 });
    expect(flightOf(model)).toEqual({ frames: 234, way: [-70, -70, 0] }); // 19820: row 2
    run(battle, model, 'onScriptMoveRandomColumn', { ...params, columnStart: 99, columnEnd: 99 });
    // A column beyond the map is cut to the last one, 9.
    expect(model.column).toBe(9);
  },

  onScriptRadomMoveX(battle, model) {
    const move = (params: object) => {
      // Puts back the pixels alone, so that each flight is measured from the same point.
      Object.assign(model, { position: { x: -13, y: -138 } });
      run(battle, model, 'onScriptRadomMoveX', { columnStart: 5, columnEnd: 5, moveTime: 700, ...params });
      return flightOf(model);
    };
    // 15883 % 4 of the rows 4 to 1
    expect(move({ offset: 7 })).toEqual({ frames: 21, way: [147, 7, 0] });
    setWater(battle, [9], [0, 2, 3]);
    expect(move({ mapGridType: 5 })).toEqual({ frames: 20, way: [140, 140, 0] }); // row 3
    expect({ flight: move({ mapGridType: WATER }), rolls: battle.random.battleIndex }).toEqual({
      flight: { frames: 20, way: [140, 0, 0] },
      rolls: 6,
    });
    // At speed 0 the model is put at its goal at once, with no flight. Its cell stays (3, 1)
    // although x is already that of column 5.
    expect({ frames: move({ moveTime: 0 }).frames, cell: cellOf(model) }).toEqual({ frames: 0, cell: [3, 1] });
    // The row depends on a roll that does not matter here, so any y will do.
    expect(placeOf(model)).toEqual([127, expect.any(Number), 0]);
  },

  onScriptMoveToFixedPos(battle, model) {
    const params = { column: 1, row: 0, moveTime: 10 };
    run(battle, model, 'onScriptMoveToFixedPos', params);
    // From (-13, -138) to cell (1, 0) at (-153, -208). Here moveTime is a number of frames.
    expect(flightOf(model)).toEqual({ frames: 10, way: [-140, -70, 0] });
    model.changeFace();
    run(battle, model, 'onScriptMoveToFixedPos', { ...params, rowType: 1 });
    // Turning the model mirrors the column, 9 - 1 = 8, and rowType 1 mirrors the row, 4 - 0 = 4.
    // That is 7 columns and 4 rows from where the last flight ended.
    expect(flightOf(model).way).toEqual([490, 280, 0]);
    run(battle, model, 'onScriptMoveToFixedPos', { ...params, columnType: 1 });
    // For a turned model columnType 1 undoes the mirroring, so it flies back to column 1. None of
    // these flights changes the model's cell.
    expect({ way: flightOf(model).way, cell: cellOf(model) }).toEqual({ way: [-490, -280, 0], cell: [3, 1] });
  },

  onScriptMovePos(battle, model) {
    const params = { modelType: ENEMY, moveTime: 10, leftActionID: 1, rightActionID: 2 };
    // Without a target the effect lets the later scripts of the action run.
    expect(run(battle, model, 'onScriptMovePos', params)).toBe(false);
    const walker = mouse(battle, 5, 1, seer());
    // Action 1 has speed 100, which is one pixel a frame.
    walker.runAction(1);
    expect(run(battle, model, 'onScriptMovePos', params)).toBe(true);
    // The model aims at where the walker will be on arrival: 140 pixels to column 5 plus 10 frames
    // of one pixel each. Facing the usual way it begins the right action.
    expect({ actionID: model.actionData?.actionID, flight: flightOf(model) }).toEqual({
      actionID: 2,
      flight: { frames: 10, way: [150, 0, 0] },
    });
    model.changeFace();
    model.position.x = 0;
    // With no flight time there is nothing to add for the walker's speed, so the model lands on
    // its x of 127. Being turned, it begins the left action.
    run(battle, model, 'onScriptMovePos', { ...params, moveTime: 0 });
    expect({ actionID: model.actionData?.actionID, x: model.position.x }).toEqual({ actionID: 1, x: 127 });
    // When neither side names an action, the result is false even though there is a target.
    expect(run(battle, model, 'onScriptMovePos', { ...params, leftActionID: -1, rightActionID: -1 })).toBe(false);
  },

  onScriptRandMovePos(battle, model) {
    const params = { modelType: ENEMY, moveTime: 0, rightActionID: -1 };
    expect(run(battle, model, 'onScriptRandMovePos', params)).toBe(false);
    // An empty choice must not use a roll, or later choices in the battle would shift.
    expect(battle.random.battleIndex).toBe(0);
    for (const column of [4, 5, 6]) mouse(battle, column, 1);
    // The remainder is 1, the second of the three mice, in column 5.
    run(battle, model, 'onScriptRandMovePos', params); // 15883 % 3
    expect(model.position.x).toBe(127);
  },

  onScriptMoveToRandomFood(battle, food) {
    const thief = mouse(battle, 9, 2);
    // A dieTime of 0 switches the effect off: the food gets no death time and the thief does not
    // move.
    run(battle, thief, 'onScriptMoveToRandomFood', { moveTime: 5, dieTime: 0 });
    expect({ foodDieTime: food.battleData.dieTime, thiefMoveTime: thief.battleMoveState.moveTime }).toEqual({
      foodDieTime: -1,
      thiefMoveTime: 0,
    });
    // The food gets 8 frames to live and the flight takes 5, so it is still there when the thief
    // arrives.
    run(battle, thief, 'onScriptMoveToRandomFood', { moveTime: 5, dieTime: 8 });
    expect({ foodDieTime: food.battleData.dieTime, thiefFlight: flightOf(thief) }).toEqual({
      foodDieTime: 8,
      thiefFlight: { frames: 5, way: [-420, -70, 0] },
    });
    expect(food.order).toBeGreaterThan(thief.order);
    // Food without hit points does not count. With none left to go to, the thief is marked for
    // deletion.
    food.battleData.hp = 0;
    run(battle, thief, 'onScriptMoveToRandomFood', { moveTime: 5, dieTime: 8 });
    expect(thief.battleState.isDeleteDie).toBe(true);
  },

  onScriptSetSpeedToTarget(battle, model) {
    // Puts the target at an offset from the model and aims anew. It uses the target declared
    // below, so it must not be called before that line. Adding 0 turns -0 into 0, which toEqual
    // tells apart.
    const aim = (x: number, y: number) => {
      target.position = { x: model.position.x + x, y: model.position.y + y };
      run(battle, model, 'onScriptSetSpeedToTarget', { modelType: ENEMY, defaultPosZ: 12 });
      const { currentSpeed } = model.battleMoveState;
      return [currentSpeed.x + 0, currentSpeed.y + 0, model.posZ];
    };
    const target = mouse(battle, 4, 1);
    // The longer axis gets the full speed 13 and the other its share: for (-40, 20) that is 13 *
    // 20 / 40 = 6.5. On the diagonal the model is therefore faster than 13. A target at the same
    // spot gives speed 0.
    expect([aim(40, 0), aim(-40, 20), aim(10, -40), aim(0, 0)]).toEqual([
      [13, 0, 0],
      [-13, 6.5, 0],
      [3.25, -13, 0],
      [0, 0, 0],
    ]);
    model.battleMoveState.moveTime = 1;
    // During a scripted move the speed stays at the 0 of the last aim.
    expect(aim(40, 0)).toEqual([0, 0, 0]);
    model.battleMoveState.moveTime = 0;
    target.defenseCollisionCube.bottom.z = 11;
    // A target whose defence cube starts at height 11 lifts the model to 10. Aiming again leaves
    // it there, so the lift does not add up.
    expect([aim(40, 0), aim(40, 0)]).toEqual([
      [13, 0, 10],
      [13, 0, 10],
    ]);
    // A target without hit points counts as none. The model then flies the way it faces and goes
    // to defaultPosZ.
    target.battleData.hp = 0;
    model.changeFace();
    expect(aim(0, 0)).toEqual([-13, 0, 12]);
    model.posZ = 30;
    // It comes down by 5 a call, from 30 to 25, and does not drop to 12 at once.
    expect(aim(0, 0)).toEqual([-13, 0, 25]);
  },

  onScriptMagnetizeEnemy(battle, magnet) {
    magnet.changeFace();
    // Cars and big mice stand in the magnet's reach too, but are not drawn in.
    const heavy = [MODEL_ATTRIBUTE.CAR, MODEL_ATTRIBUTE.BIG_MOUSE].map((attribute) =>
      mouse(battle, 6, 1, { attribute }),
    );
    const light = mouse(battle, 5, 1, seer());
    run(battle, magnet, 'onScriptMagnetizeEnemy', { magnetizeTime: 2 });
    expect(heavy.map(({ magnetizeTime }) => magnetizeTime)).toEqual([0, 0]);
    // The light mouse is pulled the whole way to the magnet, from column 5 to column 3, within the
    // magnetizeTime.
    expect(flightOf(light)).toEqual({ frames: 2, way: [-140, 0, 0] });
    // The magnet swallows the next changes of action.
    const begin = () => {
      light.runAction(1);
      return light.actionData?.actionID;
    };
    // Two calls leave action 0 running, as many as the magnetizeTime; the third gets through.
    expect([begin(), begin(), begin()]).toEqual([0, 0, 1]);
  },

  onScriptMoveModelAsSoon(battle, hole) {
    const walker = mouse(battle, 4, 1);
    const boss = mouse(battle, 5, 1, { layer: LAYER.BOSS });
    const enter = () => run(battle, hole, 'onScriptMoveModelAsSoon', { offsetX: 10 });
    // A hole without children has no way out, so the walker stays.
    enter();
    expect(cellOf(walker)).toEqual([4, 1]);
    for (const column of [1, 8]) hole.addChildBaseModel(card(battle, column, 3));
    enter();
    // The walker comes out at the child in column 1, row 3: x = -153 + 10. It takes over the row
    // but has column -1, no cell of the map. The boss in the same lane is left where it is.
    expect({ walkerCell: cellOf(walker), walkerPlace: placeOf(walker), bossCell: cellOf(boss) }).toEqual({
      walkerCell: [-1, 3],
      walkerPlace: [-143, 2, 0],
      bossCell: [5, 1],
    });
  },

  onScriptJump(battle, model) {
    const params = { moveTargetX: 70, jumpHeight: 80, jumpTime: 8, moveTargetZ: 5, moveCantAttack: 1 };
    // A jump of no frames is not begun.
    run(battle, model, 'onScriptJump', { ...params, jumpTime: 0 });
    expect(model.battleMoveState.moveTime).toBe(0);
    model.changeFace();
    // The model's own moveTargetX is added to that of the script: 70 + 20 = 90 pixels, to the left
    // since it is turned, so -13 becomes -103.
    model.moveTargetX = 20;
    run(battle, model, 'onScriptJump', params);
    expect(model.battleMoveState.isWhenMoveCantAttack).toBe(true);
    // Half of the 8 frames brings it near the top of the 80 pixel arc. The other 4 bring it down
    // to moveTargetZ 5 and not to the ground.
    for (let frame = 0; frame < 4; frame++) model.onMove();
    expect(model.posZ).toBeGreaterThan(75);
    expect({ frames: flightOf(model).frames, place: placeOf(model) }).toEqual({
      frames: 4,
      place: [-103, -138, 5].map((part) => expect.closeTo(part)),
    });
  },

  onScriptJumpLadder(battle, ladder) {
    const small = { attribute: MODEL_ATTRIBUTE.SMALL_MOUSE };
    // Three mice in the same place differ by one property each, so that a jump can depend on
    // nothing else: the second is not small, the third is turned.
    const [jumper, other, turned] = [mouse(battle, 4, 1, small), mouse(battle, 4, 1), mouse(battle, 4, 1, small)];
    turned.changeFace();
    jumper.order = 0;
    run(battle, ladder, 'onScriptJumpLadder', { moveTargetX: 70, distance: 40, jumpTime: 8 });
    expect(jumper.battleMoveState.isWhenMoveCantAttack).toBe(false);
    expect([jumper, other, turned].map((one) => flightOf(one))).toEqual([
      { frames: 8, way: [70, 0, 0] },
      { frames: 0, way: [0, 0, 0] },
      { frames: 0, way: [0, 0, 0] },
    ]);
    // The jumper is drawn just above the ladder; its order was set to 0 before so that the change
    // shows.
    expect(jumper.order).toBe(ladder.order + 1);
  },

  // The calls of fly build on each other, because a turn at one edge counts towards rotationCount
  // at the next.
  onScriptVerticalRotation(battle) {
    const bullet = card(battle, 3, 4, seer({ modelType: BULLET }));
    bullet.runAction(1);
    bullet.onRotation(1);
    const fly = (y: number) => {
      bullet.position.y = y;
      run(battle, bullet, 'onScriptVerticalRotation', { rotationCount: 1 });
      return { rotation: bullet.currentRotation, y: bullet.position.y, isGone: bullet.battleState.isDeleteDie };
    };
    // The map ends at -218 and 131; both edges lie 36 lower.
    expect([fly(-254), fly(-255), fly(96)]).toEqual([
      { rotation: 1, y: -254, isGone: false },
      { rotation: 4, y: -254, isGone: false },
      { rotation: 4, y: 96, isGone: true },
    ]);
    const { x, y } = bullet.battleMoveState.currentSpeed;
    // Speed 1 is split evenly between both axes. The two numbers differ in the last digit because
    // toEqual allows no rounding.
    expect([x, y]).toEqual([Math.SQRT1_2, 0.7071067811865475]);
  },
});

describe('a random cell', () => {
  // The range runs past the last column, 9, on purpose: the first case shows that it is cut there.
  // Each case changes a few of these wishes.
  const wish: CellWish = {
    isMirrored: false,
    columnStart: 8,
    columnEnd: 12,
    rowStart: 0,
    rowEnd: 4,
    onWater: false,
    onLand: true,
    mayBeTaken: true,
    isToolTested: true,
  };

  // After seeding, the row counter gives 2: the third cell.
  it.each([
    ['of the last columns first', {}, [9, 2]],
    ['in the range turned round', { columnStart: 3, columnEnd: -5 }, [3, 2]],
    ['up to column 0', { columnStart: -5, columnEnd: 0 }, [0, 2]],
    ['without tools and avatars', { columnStart: 5, columnEnd: 5 }, [5, 4]],
    ['where others may stand', { columnStart: 5, columnEnd: 5, isToolTested: false }, [5, 2]],
    ['where nobody stands', { columnStart: 4, columnEnd: 4, mayBeTaken: false }, [4, 4]],
    ['on water', { columnStart: 0, columnEnd: 9, onWater: true, onLand: false }, [2, 2]],
    ['nowhere', { columnStart: 2, columnEnd: 2 }, null],
    ['anywhere, by two rolls', { columnStart: 1, columnEnd: 3, onWater: true, mayBeTaken: false }, [2, 0]],
    ['anywhere, from the right', { columnEnd: 9, onWater: true, mayBeTaken: false, isMirrored: true }, [8, 0]],
  ] as [string, Partial<CellWish>, number[] | null][])('%s', (_, part, expected) => {
    const battle = new PlainBattle();
    // Column 2 is all water, so a wish for land finds nothing in it, and a wish for water finds
    // its third cell, row 2.
    setWater(battle, [2]);
    // The tool and the equipment take rows 0 and 1 of column 5. With both left out, the third cell
    // of rows 2, 3 and 4 is row 4; without that test it is row 2.
    card(battle, 5, 0, { modelType: EQUIP });
    mouse(battle, 5, 1, { layer: LAYER.TOOL });
    // Column 4 is taken in rows 0 and 1 in two other ways, by a card of the top layer and by a
    // fixed mouse. A wish for free cells must heed both, which leaves row 4 as the third.
    card(battle, 4, 0, { layer: LAYER.TOP });
    battle.grid.addGridFixedMouse(4, 1, 1);
    // Where land and water are both welcome, two battle rolls decide: 15883 % 3 = 1 gives column 1
    // + 1 and 10620 % 5 = 0 gives row 0. Mirrored, the column counts from the right: 9 - 15883 % 2
    // = 8.
    const cell = randomFixedPosOnMapByConditions(battle, { ...wish, ...part });
    expect(cell && [cell.column, cell.row]).toEqual(expected);
  });
});

/**
 * Keeps the output quiet for the whole file and records the calls, so that the test of a repeated
 * spawn can check its message.
 */
const info = vi.spyOn(console, 'info').mockImplementation(() => {});

/**
 * Makes new data and returns just its ID, because the effects name what they spawn by ID.
 */
const kind = (data: Partial<ModelData> = {}) => modelData({ modelType: SPECIAL, ...data }).modelID;
const mouseKind = (data: Partial<ModelData> = {}) => mouseData(data).modelID;
const cells = (battle: PlainBattle) => made(battle).map(cellOf);

testAll<typeof spawningEffects>('spawning', {
  onScriptCreateFire(battle, model) {
    const modelID = kind({ modelType: FIRE });
    Object.assign(model.battleData, { attack1: 30, attack2: 40 });
    // Cutting the length to 0 empties the battle's own list in place, so each call sees its own
    // fires alone. The other helpers below do the same.
    const powers = (params: object) => {
      made(battle).length = 0;
      run(battle, model, 'onScriptCreateFire', { modelID, fireCount: 2, firePower: 25, ...params });
      return made(battle).map((fire) => fire.getRealAttack());
    };
    const types = [0, 1, 2, 3].map((firePowerType) => powers({ firePowerType }));
    // Types 0, 1 and 2 take the power from firePower, attack1 and attack2; type 3 gives none.
    expect(types).toEqual([25, 30, 40, 0].map((power) => [power, power]));
    // Four calls of two fires each, with two rolls a fire.
    expect(battle.random.battleIndex).toBe(16);

    // Starts the sequence again, so the rolls are the known first ones whatever was drawn above.
    battle.random.setRandomSeed(0);
    model.battleCardData = cardData(
      {},
      { [CARD_RAND_ATTR.FIRE_DOUBLE]: [84, 0], [CARD_RAND_ATTR.FIRE_DECREASE]: [21, 0] },
    );
    // One attribute doubles the two fires to four, the other takes 21 of 100 off the power: 25 *
    // 0.79 = 19.75. The values 84 and 21 lie just above 83 and 20, the first two rolls modulo 100.
    expect(powers({})).toEqual(Array(4).fill((25 * 79) / 100));
    // 19820 and 9494 after the two rolls for the attributes
    expect({ cell: cells(battle)[0], flight: flightOf(made(battle)[0]!) }).toEqual({
      cell: [-1, 1],
      flight: { frames: 8, way: [20, 220 + 4 - 240, 0] },
    });
    // Two rolls for the attributes and two for each of the four fires.
    expect(battle.random.battleIndex).toBe(10);
  },

  onScriptCreateFireWithAttack(battle) {
    const bomb = card(battle, 3, 1, seer({ attackType: ATTACK_TYPE.BOMB, attackParaValue: 100 }));
    const fireID = kind({ modelType: FIRE });
    for (const [column, hpParaValue, attribute] of [
      [4, 101, 0],
      [5, 100, MODEL_ATTRIBUTE.MOUSE_BREAD],
      [6, 100, 0],
      [7, 100, 0],
    ] as const) {
      mouse(battle, column, 1, { hpParaValue, attribute });
    }
    const blast = (attackCount: number) => {
      made(battle).length = 0;
      run(battle, bomb, 'onScriptCreateFireWithAttack', { attackCount, targetType: ENEMY, firePower: 25, fireID });
      return made(battle).map((fire) => fire.getRealAttack());
    };
    // The bomb's attack is 100, so the mouse with 101 hit points gives no fire, nor does the one
    // with the bread attribute. That leaves two, which attackCount can limit but not raise. Both
    // count again in the second call: the effect itself does not kill them.
    expect([blast(1), blast(9)]).toEqual([[25], [25, 25]]);
    bomb.battleData.attackType = ATTACK_TYPE.NONE;
    expect(blast(9)).toEqual([]);
  },

  onScriptCreateMouseHole(battle, model) {
    const [outModelID, inModelID] = [mouseKind(), mouseKind({ hpParaValue: 500 })];
    const dig = (columnStart: number, columnEnd: number) => {
      made(battle).length = 0;
      run(battle, model, 'onScriptCreateMouseHole', { outModelID, inModelID, columnStart, columnEnd });
      return cells(battle);
    };
    model.modelStar = 3;
    // The first hole lies in the asked column, the second at the far end of the model's own row.
    // Turning the model mirrors both: column 2 becomes 7, and 9 becomes 0.
    expect(dig(5, 5)).toEqual([
      [5, 2],
      [9, 1],
    ]);
    const [out, inner] = made(battle);
    // The links form a chain: the model owns the inner hole, and that one owns the outer hole.
    expect([[...model.distChildEntityModels.values()], [...inner!.distChildEntityModels.values()]]).toEqual([
      [inner],
      [out],
    ]);
    // The 500 hit points of the inner kind times 3 stars; the outer hole ends up with as many.
    expect(made(battle).map(({ battleData }) => battleData.hp)).toEqual([1500, 1500]);
    model.changeFace();
    expect(dig(2, 2)).toEqual([
      [7, 3],
      [0, 1],
    ]);
    expect(made(battle).every((hole) => hole.isChangeFace())).toBe(true);
    // Holes come in pairs. When the far cell is water, or one of the kinds is not loaded, neither
    // is made.
    setWater(battle, [0]);
    expect(dig(2, 2)).toEqual([]);
    model.changeFace();
    run(battle, model, 'onScriptCreateMouseHole', {
      outModelID,
      inModelID: 'not loaded',
      columnStart: 5,
      columnEnd: 5,
    });
    expect(made(battle)).toEqual([]);
  },

  onScriptCreateMouse1(battle, model) {
    const modelID = mouseKind({ layer: LAYER.TOOL, arrActionList: seer().arrActionList! });
    const params = { modelID, offsetX: 70, offsetZ: 4, actionID: 1 };
    const asked: unknown[][] = [];
    // push returns the new length, so the first question is answered with 2, a refusal, and the
    // later ones with 0, which permits.
    battle.checkCanPutOnMapGrid = (...args: unknown[]) => (asked.push(args) === 1 ? 2 : 0);
    run(battle, model, 'onScriptCreateMouse1', params);
    expect(made(battle)).toEqual([]);
    model.changeFace();
    run(battle, model, 'onScriptCreateMouse1', params);
    expect(asked.map(([x, y, , camp]) => [x, y, camp])).toEqual([
      [57, -138, OURS],
      [-83, -138, OURS],
    ]);
    const [first] = made(battle);
    expect({ cell: cellOf(first!), place: placeOf(first!), isMirrored: first!.isChangeFace() }).toEqual({
      cell: [2, 1],
      place: [-83, -138, 4],
      isMirrored: true,
    });
    // The new model already holds its cell in the tool layer while it still waits to join the
    // battle.
    expect({
      actionID: first!.actionData?.actionID,
      occupant: battle.hash.getMapGridModel(MAP_HASH_LAYER.MOUSE_TOOL, 2, 1),
    }).toEqual({
      actionID: 1,
      occupant: first,
    });

    // A model that makes one of its own kind passes on its stars and hit points.
    const copyist = battle.add(modelData({ layer: LAYER.TOOL }), 5, 1, OURS, cardData({ star: 4 }));
    copyist.battleData.fullHp = 777;
    run(battle, copyist, 'onScriptCreateMouse1', { ...params, modelID: copyist.modelData.modelID });
    expect({ star: made(battle)[0]!.modelStar, hp: made(battle)[0]!.battleData.hp }).toEqual({ star: 4, hp: 777 });
  },

  onScriptCreateMouse2(battle, model) {
    const modelID = mouseKind({ layer: LAYER.TOOL });
    const call = (params: object) => {
      run(battle, model, 'onScriptCreateMouse2', { modelID, offsetX: 70, offsetY: 70, columnType: 1, ...params });
      return cells(battle);
    };
    // The second call looks 700 pixels away, beyond the map. The third goes one cell right and one
    // down, from (3, 1) to (4, 2).
    expect([call({ columnType: 0 }), call({ offsetX: 700 }), call({})]).toEqual([[], [], [[4, 2]]]);
    expect([...model.distChildEntityModels.values()]).toEqual(made(battle));
    // After a frame the mouse has joined and the waiting list is empty, so an empty result means
    // that no second one was made.
    battle.runFrames(1);
    expect(call({})).toEqual([]);
    expect(info).toHaveBeenCalledWith(`已经存在的老鼠${modelID}`);
  },

  onScriptCreateSpecialMouse(battle, model) {
    const modelID = mouseKind({ layer: LAYER.TOOL });
    const prey = [4, 5, 6].map((column) => mouse(battle, column, 1));
    prey[0]!.battleData.hideTime = 9;
    run(battle, model, 'onScriptCreateSpecialMouse', { modelID });
    // The hidden mouse in column 4 is passed over; each of the others gets one in its cell.
    expect(cells(battle)).toEqual([
      [5, 1],
      [6, 1],
    ]);
    const [ice] = made(battle);
    // The link goes one way: the new model knows its parent, but the parent does not list it as a
    // child.
    expect({
      parents: [...ice!.distParentEntityModels.values()],
      childCount: model.distChildEntityModels.size,
    }).toEqual({ parents: [model], childCount: 0 });
    battle.runFrames(1);
    mouse(battle, 7, 1);
    // While the earlier ones are in the battle, another run makes none, not even for the mouse
    // that has just come.
    run(battle, model, 'onScriptCreateSpecialMouse', { modelID });
    expect(cells(battle)).toEqual([]);
  },

  onScriptCreateSlavePart4(battle, model) {
    const modelID = mouseKind({ hpParaValue: 600 });
    // Run on the card, the effect makes no parts.
    run(battle, model, 'onScriptCreateSlavePart4', { modelID });
    expect(made(battle)).toEqual([]);
    const master = mouse(battle, 5, 0, { hpParaValue: 4000 });
    master.position.x += 3;
    setWater(battle, [6]);
    run(battle, master, 'onScriptCreateSlavePart4', { modelID });
    // Of the four neighbours of (5, 0), the one above is off the map and the one to the right is
    // water. The parts keep the master's shift of 3 pixels, 57 + 3 = 60, and get a quarter of its
    // 4000 hit points instead of their own 600.
    expect(made(battle).map((part) => ({ cell: cellOf(part), place: placeOf(part), hp: part.battleData.hp }))).toEqual([
      { cell: [4, 0], place: [60, -208, 0], hp: 1000 },
      { cell: [5, 1], place: [130, -138, 0], hp: 1000 },
    ]);
    expect([...master.distSlaveModuleUniqueIDlList.keys()]).toEqual([1, 2]);
    expect(made(battle).every((part) => part.masterModelUniqueID === master.baseModelUniqueID)).toBe(true);
    // A master that has its parts gets no more.
    run(battle, master, 'onScriptCreateSlavePart4', { modelID });
    expect(made(battle)).toHaveLength(2);
  },

  onScriptCreateWholeRow(battle, model) {
    const modelID = kind();
    const fill = (params: object) => {
      made(battle).length = 0;
      run(battle, model, 'onScriptCreateWholeRow', { modelID, ...params });
      return cells(battle)
        .map(([column, row]) => `${column}${row}`)
        .join(' ');
    };
    // A width of 2 covers the offsets -2 to 1 around column 3; the upper end is left out.
    expect(fill({ createType: 1, wholeRow: 2 })).toBe('11 21 31 41');
    // Type 3 makes a cross: the row first, then the column without the middle cell, which would
    // otherwise be made twice. offsetRow 1 moves the centre to row 2.
    expect(fill({ createType: 3, wholeRow: 1, offsetRow: 1 })).toBe('22 32 31');
    expect([fill({ wholeRow: 9 }), fill({ createType: 1, wholeRow: 9, offsetRow: 9 })]).toEqual(['', '']);
    model.changeFace();
    // A turned model fills the same columns in reverse order. Row -1 is off the map and is left
    // out. The models of the row are turned with it, those of the column are not.
    expect(fill({ createType: 3, wholeRow: 2 })).toBe('41 31 21 11 30 32');
    expect(made(battle).map((one) => one.isChangeFace())).toEqual([true, true, true, true, false, false]);
  },

  onScriptCreateSameTypeByColumn(battle, model) {
    const modelID = kind();
    const link = () => {
      made(battle).length = 0;
      run(battle, model, 'onScriptCreateSameTypeByColumn', { modelID, offsetX: 5, offsetY: 6 });
      return made(battle).map((one) => ({ cell: cellOf(one), place: placeOf(one), attack: one.battleData.attack1 }));
    };
    // Needs a second model of the same kind in the column, so one alone makes nothing.
    expect(link()).toEqual([]);
    battle.add(model.modelData, 3, 4);
    // The rows strictly between 1 and 4 are filled. They get pixels, such as -13 + 5 and -68 + 6,
    // but column -1.
    expect(link()).toEqual([
      { cell: [-1, 2], place: [-8, -62, 0], attack: 20 },
      { cell: [-1, 3], place: [-8, 8, 0], attack: 20 },
    ]);
    battle.add(model.modelData, 3, 2);
    // The nearest partner now stands in the very next row, with no row in between.
    expect(link()).toEqual([]);
  },

  onScriptCreateWithColumn(battle, model) {
    const createID = kind();
    const fill = (params: object) => {
      made(battle).length = 0;
      run(battle, model, 'onScriptCreateWithColumn', { createID, column: 2, ...params });
      return cells(battle);
    };
    // Rolls 3, 0 and 0 of five rows. After the second roll, row 1 stands in the place of row 0.
    expect(fill({ count: 3 })).toEqual([
      [2, 3],
      [2, 0],
      [2, 1],
    ]);
    // columnType 1 counts from the other side, 9 - 2 = 7, and so does a turned model.
    expect(fill({ count: 1, columnType: 1 })[0]![0]).toBe(7);
    expect(fill({ count: 0 })).toEqual([]);
    model.changeFace();
    expect(fill({ count: 1 })[0]![0]).toBe(7);
    // A count above the number of rows ends at five, one for each row.
    expect(fill({ count: 99, columnType: 1 })).toHaveLength(5);
  },

  onScriptCreateWithFoodPos(battle, model) {
    const createID = kind();
    card(battle, 4, 2);
    // A card of the top layer is no candidate: the picks below are made among the other two.
    card(battle, 5, 3, { layer: LAYER.TOP });
    const put = (params: object) => {
      made(battle).length = 0;
      run(battle, model, 'onScriptCreateWithFoodPos', { createID, count: 2, offsetX: 10, offsetZ: 5, ...params });
      return made(battle).map((one) => ({ cell: cellOf(one), x: one.position.x, height: one.posZ }));
    };
    // A model that faces the usual way makes nothing and uses no roll, so the turned one starts
    // with the first roll.
    expect({ cells: put({}), rolls: battle.random.battleIndex }).toEqual({ cells: [], rolls: 0 });
    model.changeFace();
    // Rolls 1 and 0: the second card's cell, then the first one's.
    expect(put({})).toEqual([
      { cell: [4, 2], x: 47, height: 5 },
      { cell: [3, 1], x: -23, height: 5 },
    ]);
    // Now every cell refuses. The effect obeys that unless putOn is set.
    battle.checkCanPutOnMapGrid = () => 1;
    expect(put({})).toEqual([]);
    expect(put({ putOn: 1 })).toHaveLength(2);
  },

  onScriptCreateSkill(battle, model) {
    const params = { modelID: kind(), offsetColumn: 2, offsetRow: -1 };
    run(battle, model, 'onScriptCreateSkill', params);
    // Column 3 + 7 = 10 is off the map, which is why three calls leave two skills. Turned, the
    // offset counts to the left: 3 - 2 = 1.
    run(battle, model, 'onScriptCreateSkill', { ...params, offsetColumn: 7 });
    model.changeFace();
    run(battle, model, 'onScriptCreateSkill', params);
    const skills = made(battle).map((one) => ({
      cell: cellOf(one),
      place: placeOf(one),
      isMirrored: one.isChangeFace(),
    }));
    expect(skills).toEqual([
      { cell: [5, 0], place: [127, -208, 0], isMirrored: false },
      { cell: [1, 0], place: [-153, -208, 0], isMirrored: true },
    ]);
  },

  onScriptAddChildModel(battle, model) {
    model.changeFace();
    run(battle, model, 'onScriptAddChildModel', { modelID: kind(), offsetX: 10, offsetZ: 5 });
    const [child] = made(battle);
    // The child takes over its parent's facing and cell, but offsetX is not mirrored: x = -13 + 10
    // even for a turned parent.
    expect({ place: placeOf(child!), cell: cellOf(child!), isMirrored: child!.isChangeFace() }).toEqual({
      place: [-3, -138, 5],
      cell: [3, 1],
      isMirrored: true,
    });
    expect({
      children: [...model.distChildEntityModels.values()],
      parentCount: child!.distParentEntityModels.size,
    }).toEqual({ children: [child], parentCount: 1 });
  },
});

// The same ladder is placed twice beside the same tower, and the map type alone changes between
// the two. On the PVP map it is turned, stands 30 pixels from the climber instead of 50, and gets
// a death time of 450 instead of the -1 it has otherwise.
it('ladders fall against towers from the other side, and not for ever', () => {
  const battle = new PlainBattle();
  const ladder = mouseData({ modelID: MODEL_ID.MODEL_MOUSE_LADDER, layer: LAYER.TOOL });
  const climber = mouse(battle, 5, 1, seer());
  card(battle, 4, 1, { attribute: MODEL_ATTRIBUTE.PVP_TOWER });
  const place = () => {
    made(battle).length = 0;
    run(battle, climber, 'onScriptCreateMouse1', { modelID: ladder.modelID, offsetX: 50, actionID: -1 });
    const [placed] = made(battle);
    return {
      offset: placed!.position.x - climber.position.x,
      isMirrored: placed!.isChangeFace(),
      dieTime: placed!.battleData.dieTime,
    };
  };
  expect(place()).toEqual({ offset: 50, isMirrored: false, dieTime: -1 });
  battle.battleMapType = BATTLE_MAP_TYPE.PVP;
  expect(place()).toEqual({ offset: 30, isMirrored: true, dieTime: 450 });
});
