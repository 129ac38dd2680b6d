/*
 * Runs script actions one at a time against a fresh model and checks what each leaves behind. The
 * keys of both tables are names of script functions, and run calls the function of that name on a
 * model with its parameters. The model under test stands on column 3, row 1, whose centre is at x
 * -13 and y -138, and many of the expected numbers start from there. Rolls follow a fixed table,
 * so choices by chance can be worked out by hand.
 */
import { expect } from 'vitest';
import { CARD_RAND_ATTR, CUSTOM_STATUS, MAP_HASH_LAYER, MODEL_ATTRIBUTE, MODEL_ID, MODEL_TYPE } from '../../src/define';
import { BattleCardMenuModel } from '../../src/scene/battle/model/BattleCardMenuModel';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import type { actionEffects } from '../../src/scene/battle/script/effects/actions';
import type { foodEffects } from '../../src/scene/battle/script/effects/food';
import { cardData, LAYER, MICE, modelData, OURS } from './fixture';
import { card, cellOf, flightOf, made, mouse, placeOf, run, seer, testAll } from './scriptFixture';

// The numbers in comments are the first rolls of the dice: 15883, 10620, 19820, 9494.

testAll<typeof actionEffects>('what a model does to itself', {
  onScriptChangeAction(battle, model) {
    model.actionRunTime = 7;
    // isContinue keeps the run time at 7. Without it, as in the next call, the new action starts
    // from 0.
    expect(run(battle, model, 'onScriptChangeAction', { actionID: 1, isContinue: 1 })).toBe(true);
    expect({ actionID: model.actionData?.actionID, actionRunTime: model.actionRunTime }).toEqual({
      actionID: 1,
      actionRunTime: 7,
    });
    run(battle, model, 'onScriptChangeAction', { actionID: 2 });
    expect({ actionID: model.actionData?.actionID, actionRunTime: model.actionRunTime }).toEqual({
      actionID: 2,
      actionRunTime: 0,
    });
  },

  onScriptBreakTouch(battle, model) {
    expect(run(battle, model, 'onScriptBreakTouch')).toBe(true);
  },

  onScriptRandomToAction(battle, model) {
    expect(run(battle, model, 'onScriptRandomToAction', { arrActionIDs: [1, 2] })).toBe(false);
    // The roll is odd, so of two actions it takes the second.
    expect(model.actionData?.actionID).toBe(2); // 15883
    run(battle, model, 'onScriptRandomToAction');
    // Without a list the model falls back to action 0, but the roll is still spent: two calls, two
    // rolls.
    expect({ actionID: model.actionData?.actionID, rolls: battle.random.battleIndex }).toEqual({
      actionID: 0,
      rolls: 2,
    });
  },

  onScriptDie(battle, model) {
    const dieAfter = (dieTime: number) => {
      run(battle, model, 'onScriptDie', { dieTime });
      return model.battleData.dieTime;
    };
    model.actionRunTime = 9;
    // Negative times are special: -2 leaves the running dieTime alone, and -1 takes over the
    // current actionRunTime, here 9.
    expect([dieAfter(5), dieAfter(-2), dieAfter(-1)]).toEqual([5, 5, 9]);
    expect(model.battleState.isDeleteDie).toBe(false);
    // Zero does not wait for a frame; the model is dead as soon as the call returns.
    dieAfter(0);
    expect(model.battleState.isDeleteDie).toBe(true);
  },

  onScriptAddSelfHp(battle, model) {
    Object.assign(model.battleData, { hp: 9000, fullHp: 10000 });
    run(battle, model, 'onScriptAddSelfHp', { hp: 2000 });
    // 9000 and 2000 would make 11000, so the sum is cut at fullHp.
    expect(model.battleData.hp).toBe(10000);
  },

  onScriptClearCDTimes(battle, model) {
    model.battleData.cdTime = 9;
    run(battle, model, 'onScriptClearCDTimes');
    expect(model.battleData.cdTime).toBe(0);
  },

  onScriptAddCDTime(battle, model) {
    model.battleData.cdTime = 9;
    run(battle, model, 'onScriptAddCDTime', { cdTime: -20 });
    // The sum is not held at zero: 9 less 20 stays -11.
    expect(model.battleData.cdTime).toBe(-11);
  },

  onScriptMissTimes(battle, model) {
    run(battle, model, 'onScriptMissTimes', { missTime: 2 });
    // A frame takes one off missTime, and the model cannot be hit as long as some is left.
    battle.runFrames(1);
    expect({ missTime: model.missTime, isCollider: model.defenseCollisionCube.isCollider }).toEqual({
      missTime: 1,
      isCollider: 0,
    });
    // Setting zero turns the collision cube on again at once, without waiting for a frame.
    run(battle, model, 'onScriptMissTimes', { missTime: 0 });
    expect(model.defenseCollisionCube.isCollider).toBe(1);
  },

  onScriptSetHideStatus(battle, model) {
    run(battle, model, 'onScriptSetHideStatus', { hideTime: 9 });
    expect(model.battleData.hideTime).toBe(9);
  },

  onScriptSetVertigoTime(battle, model) {
    const stunFor = (before: number, vertigoTime: number) => {
      model.battleData.vertigoTime = before;
      run(battle, model, 'onScriptSetVertigoTime', { vertigoTime });
      return model.battleData.vertigoTime;
    };
    // The longer stun wins: 30 does not shorten 45 but replaces 10, and 0 does not end a stun.
    expect([stunFor(45, 30), stunFor(10, 30), stunFor(10, 0)]).toEqual([45, 30, 10]);
  },

  onScriptClearBeAttackedCount(battle, model) {
    // A loss of one hp raises the counter, which gives the script something to clear.
    model.updateDecreaseHp(1);
    run(battle, model, 'onScriptClearBeAttackedCount');
    expect(model.battleData.beAttackedCount).toBe(0);
  },

  onScriptSetBounceAttack(battle, model) {
    const bounceOf = (starDouble: number) => {
      run(battle, model, 'onScriptSetBounceAttack', { starDouble });
      return model.battleData.bounceAttackValue;
    };
    model.battleData.attack1 = 101;
    // Without card data there is no star to reckon with, so the plain attack is bounced.
    expect(bounceOf(2)).toBe(101);
    model.battleCardData = cardData({ star: 5 });
    // 252 is 101 times 2.5 with the half dropped, which a star of 5 and a starDouble of 2 give. A
    // starDouble of 0 switches the star's share off.
    expect([bounceOf(2), bounceOf(0)]).toEqual([252, 101]);
  },

  onScriptSetCustomStatus(battle, model) {
    const { arrSmogStatusList } = battle.grid;
    const lights = () => arrSmogStatusList.flat().reduce((sum, light) => sum + light);
    run(battle, model, 'onScriptSetCustomStatus', { customStatus: CUSTOM_STATUS.LIGHT });
    expect({ lightsInCell: arrSmogStatusList[3]![1], lightsInAll: lights() }).toEqual({
      lightsInCell: 1,
      lightsInAll: 4,
    });
    // Only what was lit goes dark, wherever the light has got to since.
    model.position = { x: 200, y: 0 };
    model.updateAttackCollisionCube();
    run(battle, model, 'onScriptSetCustomStatus', { customStatus: CUSTOM_STATUS.SLEEP });
    expect({
      status: model.battleState.customStatus,
      isAllDark: arrSmogStatusList.flat().every((light) => light === 0),
    }).toEqual({ status: 3, isAllDark: true });
  },

  onScriptSetAllPartCustomStatus(battle, model) {
    // The second card becomes a part of the model only through this list, so it shows that the
    // status reaches bound parts too.
    model.arrBindEntityModelList = [card(battle, 1, 1)];
    run(battle, model, 'onScriptSetAllPartCustomStatus', { customStatus: 4 });
    const models = [model, ...model.arrBindEntityModelList];
    expect(models.map(({ battleState }) => battleState.customStatus)).toEqual([4, 4]);
    // Status 4 is no light, so the fog grid must stay untouched.
    expect(battle.grid.arrSmogStatusList.flat().every((light) => light === 0)).toBe(true);
  },

  onScriptChangeOrder(battle, model) {
    const { order } = model;
    // Zero means no change rather than an order of zero.
    run(battle, model, 'onScriptChangeOrder', { changeOrder: 0 });
    expect(model.order).toBe(order);
    run(battle, model, 'onScriptChangeOrder', { changeOrder: 9 });
    // The order rises by 6 and not by 9, so changeOrder is not simply added to it.
    expect(model.order).toBe(order + 6);
  },

  onScriptPlayMusic(battle, model) {
    const play = (...arrMusicIDs: string[]) => {
      // Clears the sound of the call before, which would otherwise show up in this result.
      model.playSound(null);
      run(battle, model, 'onScriptPlayMusic', { arrMusicIDs });
      return { sound: model.effectMusicID, hasSound: model.hasSound };
    };
    expect(play()).toEqual({ sound: null, hasSound: false });
    // An empty list costs no roll of the music dice.
    expect(battle.random.randomMusicIndex).toBe(0);
    expect(play('0')).toEqual({ sound: null, hasSound: false });
    expect(play('3004')).toEqual({ sound: '3004', hasSound: true });
    // The next roll is 49, which takes the first of two sounds, and the one after it is 50, which
    // takes the second.
    battle.random.randomMusicIndex = 48;
    expect(play('1', '0').sound).toBe('1');
    // The id 0 stands for silence. Drawn from a list with a real sound it leaves hasSound true,
    // while a list of nothing but 0 leaves it false.
    expect(play('1', '0')).toEqual({ sound: null, hasSound: true });
    // The roll becomes 100, the highest, which has to come round to the first sound instead of
    // reaching past the list.
    battle.random.randomMusicIndex = 99;
    expect(play('1', '2').sound).toBe('1');
  },

  onScriptExchangeStarLevel(battle, model) {
    // A deep copy is needed, as a reference to the same object would be equal to itself whatever
    // the script did.
    const before = structuredClone(model.battleData);
    expect(run(battle, model, 'onScriptExchangeStarLevel')).toBe(false);
    expect(model.battleData).toEqual(before);
  },

  onScriptMoveByPos(battle, model) {
    // The model is turned to show that distanceX is not mirrored: it goes to the right either way.
    model.changeFace();
    run(battle, model, 'onScriptMoveByPos', { distanceX: 10, distanceY: 20, distanceZ: 30, moveTime: 4 });
    expect(flightOf(model)).toEqual({ frames: 4, way: [10, 20, 30] });
    run(battle, model, 'onScriptMoveByPos', { distanceX: 10 });
    // Without a moveTime the step is taken at once. Both steps add up: -13 and twice 10 make 7.
    expect(placeOf(model)).toEqual([7, -118, 30]);
  },

  onScriptChangePosZ(battle, model) {
    run(battle, model, 'onScriptChangePosZ', { moveTargetZ: 30, moveTime: 4 });
    expect(flightOf(model)).toEqual({ frames: 4, way: [0, 0, 30] });
  },

  onScriptMoveToGridCenter(battle, model) {
    // This y is nearer to the centre of row 2, at -68, than to that of row 1, yet the model ends
    // in row 1. The nearest centre is therefore not what decides.
    model.position = { x: -45, y: -80 };
    run(battle, model, 'onScriptMoveToGridCenter');
    expect({ place: placeOf(model), cell: cellOf(model) }).toEqual({ place: [-13, -138, 0], cell: [3, 1] });
  },

  onScriptChangeCollisionCube(battle, model) {
    // The defence cube comes after the attack cubes, so collisionIndex counts through both kinds
    // in this order.
    const cubes = [...model.distAttackCollisionCubes, model.defenseCollisionCube];
    const corners = () => cubes.map(({ bottom, top }) => [bottom.x, top.y, top.z]);
    // Kept as plain numbers, because the script shifts the cubes themselves.
    const before = corners();
    const shift = (collisionIndex: number) =>
      run(battle, model, 'onScriptChangeCollisionCube', { offsetX: 1, offsetY: 2, offsetZ: 3, collisionIndex });
    const moved = (index: number) => before.map((c, i) => (i === index ? [c[0]! + 1, c[1]! + 2, c[2]! + 3] : c));
    // -1 names no cube, so nothing may move.
    shift(-1);
    expect(corners()).toEqual(before);
    shift(1);
    expect(corners()).toEqual(moved(1));
    // Puts the cubes back to their usual place. Otherwise cube 1 would still be shifted and the
    // next comparison with the old corners would fail.
    model.updateAttackCollisionCube();
    shift(2);
    expect(corners()).toEqual(moved(2));
  },

  onScriptSetFoodParent(battle, model) {
    // This mouse stands between thief and food. It is nearer but no food, so it must not become
    // the parent.
    mouse(battle, 4, 1);
    const thief = mouse(battle, 9, 1, seer());
    run(battle, thief, 'onScriptSetFoodParent');
    // The link has to be made on both sides, since parent and child each keep their own map.
    expect({
      parents: [...thief.distParentEntityModels.values()],
      children: [...model.distChildEntityModels.values()],
    }).toEqual({ parents: [model], children: [thief] });
  },

  onScriptRemoveParent(battle, model) {
    const parent = card(battle, 1, 1);
    model.addParentEntityModel(parent);
    // The parent is removed from the field, while the model that ran the script lives on.
    run(battle, model, 'onScriptRemoveParent');
    expect([parent.battleState.isDeleteDie, model.battleState.isDeleteDie]).toEqual([true, false]);
  },

  onScriptRemoveChildModel(battle, model) {
    const kind = modelData();
    const children = [0, 1, 2].map((column) => battle.add(kind, column, 2));
    for (const child of children) model.addChildBaseModel(child);
    // The first child is left without a link back to its parent, so the map of children alone
    // would also find it.
    for (const child of children.slice(1)) child.addParentEntityModel(model);
    run(battle, model, 'onScriptRemoveChildModel', { modelID: kind.modelID });
    // The first is passed over for its missing link, the second goes, and the third stays because
    // one call removes one child.
    expect(children.map((child) => child.battleState.isDeleteDie)).toEqual([false, true, false]);
  },

  onScriptRemoveChildren(battle, model) {
    const child = card(battle, 1, 1);
    child.addParentEntityModel(model);
    // Stands for a child that was taken out of play, to show that letting go also brings it back.
    child.missTime = 9;
    model.addChildBaseModel(child);
    run(battle, model, 'onScriptRemoveChildren');
    expect({ parents: child.distParentEntityModels.size, missTime: child.missTime, isDead: child.isDie() }).toEqual({
      parents: 0,
      missTime: 0,
      isDead: false,
    });
    expect(model.distChildEntityModels.size).toBe(0);
  },

  onScriptFireAutoFly(battle, model) {
    const flying: EntityModel[] = [];
    // Records who flies instead of collecting the fire, which keeps the test apart from the fire
    // count.
    battle.onFireAutoFly = (fire?: EntityModel) => flying.push(fire!);
    const fire = card(battle, 1, 1, { modelType: MODEL_TYPE.FIRE });
    for (const one of [model, fire]) run(battle, one, 'onScriptFireAutoFly');
    // The card ran the same script, but only a model of type FIRE is passed on.
    expect(flying).toEqual([fire]);
  },
});

testAll<typeof foodEffects>('foods, fires and the hand', {
  onScriptRemovePosFood(battle, model) {
    const asked: number[][] = [];
    // Answers false to the first request and true to the second, so the script has to go on after
    // a failure and stop after a success.
    battle.removeOnGrid = (...args: number[]) => asked.push(args) === 2;
    run(battle, model, 'onScriptRemovePosFood');
    // Out here there is no cell, so the second run asks for nothing and the list stays at two
    // entries.
    model.position.x = 900;
    run(battle, model, 'onScriptRemovePosFood');
    // The top layer, 2, is asked before the middle one, 1. The plate is not asked, as the middle
    // layer already gave way.
    expect(asked).toEqual([
      [2, 3, 1],
      [1, 3, 1],
    ]);
  },

  onScriptChangePosFoodPosZ(battle, model) {
    const lift = () => {
      const lifter = mouse(battle, 3, 1);
      run(battle, lifter, 'onScriptChangePosFoodPosZ', { moveTargetZ: 30, moveTime: 4, missTime: 7 });
    };
    const plate = card(battle, 3, 1, { layer: LAYER.BOTTOM });
    const cover = card(battle, 3, 1, { layer: LAYER.TOP });
    lift();
    // The middle card is lifted first and dies when its flight of 4 frames is over; top and plate
    // wait their turn.
    expect([model, cover, plate].map(({ battleData }) => battleData.dieTime)).toEqual([4, -1, -1]);
    expect(flightOf(model)).toEqual({ frames: 4, way: [0, 0, 30] });
    // The tower takes the middle place in the cell, so that the next lift has to choose again.
    card(battle, 3, 1, { modelID: MODEL_ID.MODEL_PVP_TOWER, attribute: MODEL_ATTRIBUTE.PVP_TOWER });
    lift();
    expect(cover.battleData.dieTime).toBe(4);
    // Each food is cleared from the cell by hand to lay open the next choice: top before tower,
    // tower before plate.
    battle.hash.clearMapGridModelHash(cover, 3, 1);
    lift();
    const tower = battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 3, 1)!;
    // A tower is not lifted to death but only put out of play for missTime.
    expect({ missTime: tower.missTime, dieTime: tower.battleData.dieTime }).toEqual({ missTime: 7, dieTime: -1 });
    battle.hash.clearMapGridModelHash(tower, 3, 1);
    lift();
    expect(plate.battleData.dieTime).toBe(4);
  },

  onScriptRemoveRandFood(battle, model) {
    const kind = modelData();
    const same = [0, 1, 2].map((column) => battle.add(kind, column, 2));
    // 15883 chooses the last of four.
    run(battle, model, 'onScriptRemoveRandFood', { count: 2 });
    expect([model, ...same].map(({ battleData }) => battleData.dieTime)).toEqual([-1, 6, 6, -1]);
    // From column 0, row 2 the card flies to the model: -223 and 210 make -13, -68 and -70 make
    // -138.
    expect(flightOf(same[0]!)).toEqual({ frames: 6, way: [210, -70, 0] });
    run(battle, model, 'onScriptRemoveRandFood', { count: 0 }); // 10620: the first
    expect(model.battleData.dieTime).toBe(6);
  },

  onScriptAllFoodSleep(battle, model) {
    const { modelID } = modelData({ modelType: MODEL_TYPE.SPECIAL });
    const producer = card(battle, 4, 1);
    producer.baseType = 4;
    const avatar = card(battle, 0, 1, { modelType: MODEL_TYPE.EQUIP });
    const models = [model, producer, avatar];
    const sleep = (effectTime: number, attribute: number) => {
      run(battle, model, 'onScriptAllFoodSleep', { modelID, effectTime, attribute });
      return models.map(({ battleData }) => battleData.sleepTime);
    };
    // With attribute 4 only the card whose baseType is 4 falls asleep; attribute 0, used below,
    // takes in all three.
    expect(sleep(30, 4)).toEqual([0, 30, 0]);
    const marks = made(battle).map((mark) => ({ cell: cellOf(mark), dieTime: mark.battleData.dieTime }));
    expect(marks).toEqual([{ cell: [4, 1], dieTime: 30 }]);
    // Moves the new mark into the special list, where the second call has to find it.
    battle.runFrames(1);
    expect(sleep(60, 0)).toEqual([60, 60, 60]);
    // The producer already has its mark, so its time is raised to 60 and no second one is put on
    // top.
    expect(battle.lists.arrSpecialModelList.map(({ battleData }) => battleData.dieTime)).toEqual([60]);
    expect(made(battle).map((mark) => mark.column)).toEqual([3, 0]);
  },

  onScriptDecreaseSpeed(battle, model) {
    const walker = mouse(battle, 4, 1, seer());
    walker.runAction(1);
    const start = walker.position.x;
    const walk = () => {
      walker.onMove();
      return walker.position.x - start;
    };
    run(battle, model, 'onScriptDecreaseSpeed', { targetType: MODEL_TYPE.ENEMY, decreaseSpeedPer: 30 });
    // The slowdown holds for a single move: the first covers 0.7 of a pixel, the second the full
    // 1.
    expect([walk(), walk()]).toEqual([expect.closeTo(0.7), expect.closeTo(1.7)]);
    run(battle, model, 'onScriptDecreaseSpeed', { targetType: MODEL_TYPE.CARD, decreaseSpeedPer: 30 });
    expect(walker.battleData.decreaseSpeedPer).toBe(0);
  },

  onScriptFrozenModels(battle, model) {
    const prey = mouse(battle, 4, 1);
    const { battleData } = prey;
    const freeze = (frozenType: number, frozenTime: number) => {
      run(battle, model, 'onScriptFrozenModels', { frozenType, frozenTime, modelType: MODEL_TYPE.ENEMY });
      return [battleData.iceTime, battleData.vertigoTime, battleData.missTime, battleData.hideTime];
    };
    // Each type has its own timer: 1 sets ice and stun, 2 missTime, 3 hideTime. A repeated type
    // does not prolong what is still running.
    expect([freeze(1, 30), freeze(1, 60), freeze(2, 20), freeze(2, 40), freeze(3, 10)]).toEqual([
      [30, 30, 0, 0],
      [30, 30, 0, 0],
      [30, 30, 20, 0],
      [30, 30, 20, 0],
      [30, 30, 20, 10],
    ]);
    // With iceTime emptied alone, the other three timers still run, and the prey does not take the
    // new ice.
    battleData.iceTime = 0;
    expect(freeze(1, 60)[0]).toBe(0);
  },

  onScriptReleaseIceFreezing(battle, model) {
    const frozen = [LAYER.BOTTOM, LAYER.MIDDLE, LAYER.TOP].map((layer) => card(battle, 5, 1, { layer }));
    const other = card(battle, 6, 1);
    for (const food of [...frozen, other]) food.missTime = 9;
    const ice = mouse(battle, 5, 1);
    const block = mouse(battle, 7, 1);
    run(battle, model, 'onScriptReleaseIceFreezing', { modelID: ice.modelData.modelID });
    // All three layers of the ice's cell are freed, while the food one column further keeps its
    // time.
    expect([...frozen, other].map(({ missTime }) => missTime)).toEqual([0, 0, 0, 9]);
    expect([ice, block].map(({ battleState }) => battleState.isDeleteDie)).toEqual([true, false]);
  },

  onScriptAddAllMouseHp(battle, model) {
    const mice = [{}, { layer: LAYER.TOOL }, { attribute: MODEL_ATTRIBUTE.PART_SLAVE }].map((data) =>
      mouse(battle, 5, 1, data),
    );
    for (const { battleData } of [model, ...mice]) battleData.hp = 10;
    mice[0]!.battleData.shieldHp = 20;
    mice[1]!.battleData.fullHp = 25;
    run(battle, mice[0]!, 'onScriptAddAllMouseHp');
    // The gain of 20 equals the shield of the mouse that runs the script. The tool is cut at its
    // fullHp of 25, and the card gets nothing.
    expect([model, ...mice].map(({ battleData }) => battleData.hp)).toEqual([10, 30, 25, 30]);
  },

  onScriptDefenseAir(battle, model) {
    const shot = (x: number, camp = MICE, attribute = MODEL_ATTRIBUTE.ATTACK_AIR) => {
      const bullet = battle.add(modelData({ modelType: MODEL_TYPE.BULLET, attribute }), 3, 1, camp);
      bullet.position.x += x;
      return bullet;
    };
    // One bullet is just inside the distance of 70, one exactly on it and so outside, one of the
    // own camp, and one without the air attribute.
    const bullets = [shot(69), shot(-70), shot(0, OURS), shot(0, MICE, 0)];
    run(battle, model, 'onScriptDefenseAir', { distance: 70, addPercent: 40 });
    const spared = { hp: 100, attack1: 10 };
    expect(bullets.map(({ battleData: { hp, attack1 } }) => ({ hp, attack1 }))).toEqual([
      { hp: 0, attack1: 6 },
      spared,
      spared,
      spared,
    ]);
  },

  onScriptAttractFires(battle, model) {
    const fire = card(battle, 6, 2, seer({ modelType: MODEL_TYPE.FIRE }));
    const owned = card(battle, 6, 2, seer({ modelType: MODEL_TYPE.FIRE }));
    // A fire that already has a parent is on its way to someone else and must be left alone.
    owned.addParentEntityModel(fire);
    model.changeFace();
    run(battle, model, 'onScriptAttractFires', { offsetZ: 40, actionID: 1 });
    // 15883 and 10620, of the client's own dice: it may have other fires than the rest.
    expect({ sharedRolls: battle.random.battleIndex, ownRolls: battle.random.commonIndex }).toEqual({
      sharedRolls: 0,
      ownRolls: 2,
    });
    // The flight leads three columns left and one row down, and the two rolls add the 17 and the
    // 5.
    expect(flightOf(fire)).toEqual({ frames: 8, way: [-210 + 17, -70 + 5 - 30, 40] });
    expect([fire, owned].map(({ actionData }) => actionData?.actionID)).toEqual([1, 0]);
    expect([...model.distChildEntityModels.values()]).toEqual([fire]);
  },

  onScriptTalentChangeAction(battle, model) {
    const choose = (params: object) => {
      run(battle, model, 'onScriptTalentChangeAction', { talentActionID: 2, firstActionID: 1, ...params });
      return { actionID: model.actionData?.actionID, rolls: battle.random.battleIndex };
    };
    const talentID = CARD_RAND_ATTR.FURY;
    // Without card data there is no talent to try, so the first action follows and no roll is
    // spent.
    expect(choose({ talentID })).toEqual({ actionID: 1, rolls: 0 });
    // 84 is the smallest chance that 15883 still meets, as its remainder is 83.
    model.battleCardData = cardData({}, { [talentID]: [84, 0] });
    expect(choose({ talentID })).toEqual({ actionID: 2, rolls: 1 }); // 15883
    expect(choose({ talentID: 0 })).toEqual({ actionID: 1, rolls: 1 });
    expect(choose({ randActionID: 2 })).toEqual({ actionID: 2, rolls: 2 }); // 10620
    expect(choose({ randActionID: 2 })).toEqual({ actionID: 2, rolls: 3 });
    // Starts the dice again at 15883, because the rolls that follow 10620 would not show the other
    // outcome at once.
    battle.random.setRandomSeed(0);
    expect(choose({ randActionID: 2 })).toEqual({ actionID: 1, rolls: 1 });
  },

  onScriptClearMenuCardCdTime(battle, model) {
    const kinds = [{}, {}, {}, { attribute: MODEL_ATTRIBUTE.CLEAR_CD }].map((data) => modelData(data));
    const cards = kinds.map(({ modelID }, i) => cardData({ modelID, cardId: i, startCool: 1 }));
    const clear = (clearType: number, rangeGridCount: number) => {
      // New slots for each call, since clearing changes them in place and would carry over to the
      // next case.
      battle.arrBattleCardMenuModelList = cards.map((data) => new BattleCardMenuModel(data));
      run(battle, model, 'onScriptClearMenuCardCdTime', { clearType, rangeGridCount });
      // Names the cleared slots by their index; startCool gives each one some time to lose
      // beforehand.
      return battle.arrBattleCardMenuModelList.flatMap((slot, i) => (slot.surplusTime === 0 ? [i] : []));
    };
    model.battleCardData = cards[0]!;
    card(battle, 4, 2).battleCardData = cards[1]!;
    const hidden = card(battle, 2, 0);
    hidden.battleCardData = cards[2]!;
    hidden.battleData.hideTime = 9;
    // Type 1 clears only the model's own card, and type 2 those of the cards within rangeGridCount
    // cells. Card 2 is in range but hidden, so it is passed over, and type 0 clears nothing.
    expect([clear(1, 1), clear(2, 0), clear(2, 1), clear(0, 1)]).toEqual([[0], [0], [0, 1], []]);
    // Makes the model one of the first kind. Type 3 then clears all slots but those of its own
    // kind and of the CLEAR_CD kind.
    model.modelData = kinds[0]!;
    expect(clear(3, 0)).toEqual([1, 2]);
  },
});
