/*
 * Checks how a battle gathers the models that a hunter's attack cube touches, and how one target
 * is then chosen. The hunter's current action says which model types to look for, updateCollision
 * fills the list of the given cube index, and the choosing methods pick from lists of candidates.
 * The gathered lists belong to the battle and last from one scan to the next until initCollision
 * empties them. Models moved by hand need their defence cube updated before a scan can see them in
 * the new place.
 */
import { describe, expect, it } from 'vitest';
import { MODEL_ATTRIBUTE, MODEL_TYPE } from '../../src/define';
import type { ModelData } from '../../src/protocols/records';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { action, cube, LAYER, MICE, modelData, mouseData, OURS, PlainBattle } from './fixture';

const CARDS = 1 << MODEL_TYPE.CARD;
const ENEMIES = 1 << MODEL_TYPE.ENEMY;

/**
 * The cube reaches 500 to both sides but only 35 across, so distance along the lane hardly matters
 * while other lanes stay out. Later data overrides these defaults.
 */
const hunterData = (collisionStatus: number, data: Partial<ModelData> = {}) =>
  modelData({
    arrActionList: [action(0, { collisionStatus })],
    arrAttackCollisionCubes: [cube([-500, -35, 0], [500, 35, 60])],
    ...data,
  });

const positions = (targets: readonly EntityModel[]) => targets.map((target) => target.position.x);

describe('gathering', () => {
  it.each([
    [false, [50, 75, 75, 100]],
    [true, [100, 75, 75, 50]],
  ])('puts the nearest first (looking left: %s) and keeps the order of equals', (isChangeFace, expected) => {
    const battle = new PlainBattle();
    const hunter = battle.add(hunterData(ENEMIES), 3, 1);
    hunter.setChangeFace(isChangeFace);
    // Added out of order and with two at the same spot, so that neither the order of adding nor a
    // plain reversal gives the expected lists.
    const mice = [100, 50, 75, 75].map((x) => {
      const mouse = battle.add(mouseData(), 3, 1, MICE);
      mouse.position.x = x;
      mouse.updateDefenseCollisionCube();
      return mouse;
    });
    battle.targets.updateCollision(hunter, 0);
    const [targets] = battle.targets.distCollisionModelList;
    expect(positions(targets)).toEqual(expected);
    // The two equals stay in the order they were added, also when the hunter looks left.
    expect(targets.filter((target) => target.position.x === 75)).toEqual(mice.slice(2));
  });

  const { ATTACK_WITH_SELF, ATTACKED_BY_SELF } = MODEL_ATTRIBUTE;
  it.each([
    ['an enemy', {}, {}, {}, 1],
    ['its own side', {}, {}, { modelCamp: OURS }, 0],
    ['its own side, as some do', { attribute: ATTACK_WITH_SELF }, {}, { modelCamp: OURS }, 1],
    ['its own side, where that is allowed', {}, { attribute: ATTACKED_BY_SELF }, { modelCamp: OURS }, 1],
    ['the dead', {}, {}, { battleData: { hp: 0 } }, 0],
    ['who was removed in this frame, but is not dead', {}, {}, { battleState: { isDeleteDie: true } }, 1],
    ['the hidden', {}, {}, { battleData: { hideTime: 5 } }, 0],
    ['who cannot be hit', {}, {}, { defenseCollisionCube: { isCollider: 0 } }, 0],
    ['who stands on the next lane', {}, {}, { defenseCollisionCube: { bottom: { y: 9999 } } }, 0],
  ] as [string, object, object, Record<string, unknown>, number][])(
    'finds %s or not',
    (_, hunterPart, preyPart, state, count) => {
      const battle = new PlainBattle();
      const hunter = battle.add(hunterData(ENEMIES, hunterPart), 3, 1);
      const mouse = battle.add(mouseData(preyPart), 4, 1, MICE);
      // The state is laid over the finished mouse, after it was added, so each case changes just
      // the named fields. The camp is the one plain number among them.
      for (const [field, value] of Object.entries(state)) {
        if (typeof value === 'object') merge(mouse[field as 'battleData'], value as object);
        else mouse.modelCamp = value as number;
      }
      battle.targets.updateCollision(hunter, 0);
      // What shuts out the dead is their hit points: a mouse already marked as removed but still
      // with points is found.
      expect(battle.targets.distCollisionModelList[0]).toHaveLength(count);
    },
  );

  it('sees the hidden with open eyes, and whom it just touches', () => {
    const battle = new PlainBattle();
    const hunter = battle.add(hunterData(ENEMIES), 3, 1);
    hunter.battleState.isSeedHide = true;
    const mouse = battle.add(mouseData(), 4, 1, MICE);
    mouse.battleData.hideTime = 5;
    // The mouse's edge lies exactly on the edge of the attack cube, and such a bare touch counts
    // as a collision.
    mouse.position.x = hunter.distAttackCollisionCubes[0].top.x + 20;
    mouse.updateDefenseCollisionCube();
    battle.targets.updateCollision(hunter, 0);
    expect(battle.targets.distCollisionModelList[0]).toEqual([mouse]);
  });

  it('walks each kind once a scan, and not while it may not attack', () => {
    const battle = new PlainBattle();
    const { targets } = battle;
    // A camp of its own makes both the mouse and the card strangers to the hunter, so only the
    // mask decides what it finds.
    const hunter = battle.add(hunterData(ENEMIES), 3, 1, MICE + 1);
    battle.add(mouseData(), 4, 1, MICE);
    battle.add(modelData(), 5, 1);
    const gather = (collisionStatus: number) => {
      hunter.actionData = action(0, { collisionStatus });
      targets.updateCollision(hunter, 0);
      return targets.distCollisionModelList[0].map((target) => target.modelType);
    };
    const { CARD, ENEMY } = MODEL_TYPE;
    // The list grows over the calls: nothing, then the enemy, then the card behind it. The
    // repeated last scan adds nobody twice.
    const kinds = [0, ENEMIES, CARDS | ENEMIES, CARDS | ENEMIES].map(gather);
    expect(kinds).toEqual([[], [ENEMY], [ENEMY, CARD], [ENEMY, CARD]]);
    expect(targets.isCollisionWithType(0, CARD)?.column).toBe(5);

    // Without emptying the lists, the finds of the earlier scans would still be there and hide
    // that the moving hunter gathers nothing.
    targets.initCollision();
    Object.assign(hunter.battleMoveState, { moveTime: 3, isWhenMoveCantAttack: true });
    expect(gather(ENEMIES)).toEqual([]);
  });
});

describe('choosing', () => {
  it('takes the foremost who was not hit twice', () => {
    const battle = new PlainBattle();
    const mice = [3, 5, 5, 4].map((column) => battle.add(mouseData(), column, 1, MICE));
    const [first, second, third, fourth] = mice as [EntityModel, EntityModel, EntityModel, EntityModel];
    // The map goes from a model's unique number to its hits, and 2 is enough to be passed over.
    const choose = (isLargestX: boolean, ...hit: EntityModel[]) =>
      battle.targets.checkTypeWithList(mice, new Map(hit.map((mouse) => [mouse.baseModelUniqueID, 2])), isLargestX);
    // Second and third share column 5, and the earlier in the list wins.
    expect(choose(true)).toBe(second);
    expect(choose(true, second)).toBe(third);
    expect(choose(false)).toBe(first);
    first.battleData.hp = 0;
    expect(choose(false)).toBe(fourth);
  });

  it('rolls for a food only where there is one', () => {
    const battle = new PlainBattle();
    // An empty field gives null without touching the random sequence, so later rolls of the battle
    // are not shifted.
    expect({ food: battle.targets.getRandomFood(false), rolls: battle.random.battleIndex }).toEqual({
      food: null,
      rolls: 0,
    });
    const plates = [1, 2].map((column) => battle.add(modelData({ layer: LAYER.BOTTOM }), column, 1));
    // With two plates the remainder of the roll by 2 is the index: 1 picks the second.
    expect(battle.targets.getRandomFood(false)).toBe(plates[1]); // 15883 is odd
    battle.targets.distRandomEnemyList.set(7, plates[0]!.baseModelUniqueID);
    // With the second argument true, the plate just noted in the list is left out. Only the other
    // remains, and it still costs a roll, which makes two in all.
    expect(battle.targets.getRandomFood(false, true)).toBe(plates[1]);
    expect(battle.random.battleIndex).toBe(2);
  });
});

/**
 * Goes down into nested objects and sets single values there, so the fields beside them survive.
 * Each nested key must already be an object in the target, and null must not occur in the source,
 * as it would be taken for an object.
 */
function merge(target: object, source: object): void {
  for (const [key, value] of Object.entries(source)) {
    if (typeof value === 'object') merge(Reflect.get(target, key), value);
    else Reflect.set(target, key, value);
  }
}
