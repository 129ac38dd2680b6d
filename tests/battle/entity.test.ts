/*
 * Drives single models frame by frame, without a battle around them, and checks how their actions,
 * timers, collision cubes, random card attributes and links to other models behave. Most timer
 * tests set a timer, run a few frames and look at the exact frame in which the effect ends. Since
 * the timers hold each other up or run side by side, the numbers of frames are part of what is
 * tested.
 */
import { describe, expect, it } from 'vitest';
import { CARD_RAND_ATTR, MAP_DAY_STATUS, MODEL_ROTATION_TYPE } from '../../src/define';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { action, cardData, cube, modelData, newModel } from './fixture';

/**
 * Counts the frames in which the model moved from its place, not the frames that ran. A model
 * without speed gives 0, and the test of the attack bonus relies on that.
 */
const run = (model: EntityModel, frames: number) => {
  let moves = 0;
  for (let i = 0; i < frames; i++) if (model.updateEntityModelAction()) moves++;
  return moves;
};

describe('actions', () => {
  // Action 2 alone is given its own defence cube, with a top x of 1, so that the cube shows which
  // action is in force.
  const data = modelData({
    initialActionID: 1,
    arrActionList: [action(1), action(2, { defenseCollisionCube: cube([0, 0, 0], [1, 1, 1]) })],
  });

  it('restart their clock unless the last one goes on', () => {
    const model = newModel(data);
    run(model, 3);
    model.battleData.beBoomCount = 2;
    // With true as second argument the new action takes over the clock at 3 frames and the count
    // of 2; the plain call further down sets both back to 0.
    model.runAction(2, true);
    expect(model).toMatchObject({ actionRunTime: 3, actionInterval: 0.2, battleData: { beBoomCount: 2 } });
    expect(model.defenseCollisionCube.top.x).toBe(1);
    model.runAction(1);
    expect(model).toMatchObject({ actionRunTime: 0, actionInterval: 0, battleData: { beBoomCount: 0 } });
  });

  it('fall back to the first one, and wait for a magnet', () => {
    const model = newModel(data);
    model.runAction(2);
    model.magnetizeTime = 1;
    // While the magnet time runs, the change to action 1 is ignored. The unknown action 77 still
    // gets through and ends at the initial action, and a model whose initial action does not exist
    // has none at all.
    model.runAction(1);
    expect(model.actionData?.actionID).toBe(2);
    model.runAction(77);
    expect(model.actionData?.actionID).toBe(1);
    expect(newModel(modelData({ initialActionID: 5 })).actionData).toBeNull();
  });
});

describe('timers', () => {
  const walker = () =>
    newModel(modelData({ arrActionList: [action(0, { speedXParaValue: 100, speedXIceParaValue: 50 })] }));

  it('let an iced model act on every second frame while its action runs on', () => {
    const model = walker();
    model.setIceTime(60);
    expect(run(model, 10)).toBe(5);
    // Ten frames pass for the action but only five for the model. Those five steps at the iced
    // speed of 50 add up to 5.
    expect(model).toMatchObject({ actionRunTime: 10, modelRunTime: 5, position: { x: 5 } });
  });

  it('hurt the poisoned three times, later when a stun comes between', () => {
    const model = newModel(modelData({ hpParaValue: 1000 }));
    model.setPoisonTime(45);
    run(model, 12);
    expect(model.battleData.hp).toBe(1000);
    // The stun comes after 12 frames and holds the poison back for ten, so the first hit falls in
    // frame 23. Each hit takes 100 of the 1000 health, and the 45 frames after it bring just two
    // more, which leaves 700.
    model.setVertigoTime(10);
    run(model, 10);
    expect(model.battleData.hp).toBe(1000);
    run(model, 1);
    expect(model.battleData.hp).toBe(900);
    run(model, 45);
    expect(model.battleData.hp).toBe(700);
  });

  it('stand still with the stunned, who are seen again when they come to', () => {
    const model = newModel();
    // The hide time is far too long to run out here, so its 0 below can only come from the end of
    // the stun. Holy time goes on during the stun, from 5 to 3, while the die time waits until the
    // frame after it.
    Object.assign(model.battleData, { vertigoTime: 3, hideTime: 9999999, dieTime: 1, holyTime: 5 });
    run(model, 2);
    expect(model.battleData).toMatchObject({ hideTime: 9999999, dieTime: 1, holyTime: 3, cdTime: 0 });
    run(model, 1);
    expect(model.battleData).toMatchObject({ vertigoTime: 0, hideTime: 0, dieTime: 1 });
    run(model, 1);
    expect(model.battleData.dieTime).toBe(0);
  });

  it('take the absent out of reach until they are back', () => {
    const model = newModel();
    model.missTime = 3;
    run(model, 2);
    expect({ isCollider: model.defenseCollisionCube.isCollider, actionRunTime: model.actionRunTime }).toEqual({
      isCollider: 0,
      actionRunTime: 0,
    });
    run(model, 1);
    expect({ isCollider: model.defenseCollisionCube.isCollider, actionRunTime: model.actionRunTime }).toEqual({
      isCollider: 1,
      actionRunTime: 1,
    });
    model.missTime = 9;
    run(model, 1);
    // Clearing the time from outside must bring the collider back at once, since no frame runs
    // before the check.
    model.missTime = 0;
    expect(model.defenseCollisionCube.isCollider).toBe(1);
  });

  it('keep a sleeper from attacking and reloading', () => {
    const model = newModel();
    model.setSleepTime(2);
    run(model, 1);
    expect({ isCollider: model.distAttackCollisionCubes[0].isCollider, cdTime: model.battleData.cdTime }).toEqual({
      isCollider: 0,
      cdTime: 0,
    });
    // The frame in which sleep runs out already counts as awake: the attack cube is on again and
    // reloading has begun.
    run(model, 1);
    expect({ isCollider: model.distAttackCollisionCubes[0].isCollider, cdTime: model.battleData.cdTime }).toEqual({
      isCollider: 1,
      cdTime: 1,
    });
  });

  it('give back the first card after a star raise', () => {
    const model = newModel(modelData(), cardData({ defaultAttack1: 10, star: 3 }));
    // The raise replaces the card's values, but the model has to remember those it was created
    // with, since they come back when the time runs out.
    model.updateBattleCardData(cardData({ defaultAttack1: 90, star: 9 }));
    model.battleData.upStarLevelTime = 2;
    run(model, 1);
    expect(model).toMatchObject({ modelStar: 9, battleData: { attack1: 90 } });
    run(model, 1);
    expect(model).toMatchObject({ modelStar: 3, battleData: { attack1: 10 } });
  });

  it('put a timed attack bonus in force and take it back', () => {
    const model = newModel();
    Object.assign(model.battleData, { attackExPercent: 50, attackExTime: 3 });
    // A standing model makes run() return 0, so the expression goes on to the attack. A base of 10
    // with 50 percent gives 15 for two frames, and the third frame ends the bonus.
    const attacks = [1, 2, 3].map(() => run(model, 1) || model.getRealAttack());
    expect(attacks).toEqual([15, 15, 10]);
  });

  it('tell scripts the hardest hit of the frame before', () => {
    const model = newModel();
    // The hardest of the three hits counts, not their sum of 35 or the last one. It can be read
    // for one frame and is then cleared.
    for (const damage of [5, 20, 10]) model.updateDecreaseHp(damage);
    run(model, 1);
    expect(model.battleState.curSingleMaxAttacked).toBe(20);
    run(model, 1);
    expect(model.battleState.curSingleMaxAttacked).toBe(0);
  });
});

describe('collision cubes', () => {
  // The cube reaches from -20 to 10 in x and from -15 to 15 in y, around a model at 100, 200.
  // Turning about mirrors x to -10 and 20, hence 90 and 120. At 90 degrees the sides change
  // places: y gives 85 to 115 across, and the mirrored x gives 190 to 220 in height. A slanted
  // rotation leaves the cube as drawn.
  it.each([
    ['as it was drawn', MODEL_ROTATION_TYPE.NONE, false, [80, 110, 185, 215]],
    ['turned about', MODEL_ROTATION_TYPE.NONE, true, [90, 120, 185, 215]],
    ['by 90 degrees', MODEL_ROTATION_TYPE.ROTATE_90, false, [85, 115, 190, 220]],
    ['by 180 degrees', MODEL_ROTATION_TYPE.ROTATE_180, false, [90, 120, 185, 215]],
    ['by 270 degrees', MODEL_ROTATION_TYPE.ROTATE_270, false, [85, 115, 180, 210]],
    ['aslant', MODEL_ROTATION_TYPE.ROTATE_45, false, [80, 110, 185, 215]],
  ])('stand around the model: %s', (_, rotation, isChangeFace, [left, right, low, high]) => {
    const model = newModel(modelData({ defenseCollisionCube: cube([-20, -15, 0], [10, 15, 60]) }));
    model.position = { x: 100, y: 200 };
    model.currentRotation = rotation;
    model.battleState.isChangeFace = isChangeFace;
    model.updateDefenseCollisionCube();
    expect(model.defenseCollisionCube).toMatchObject({
      bottom: { x: left, y: low, z: 0 },
      top: { x: right, y: high, z: 60 },
    });
  });

  it("follow the action, whose cube stands for both of the model's", () => {
    const model = newModel(
      modelData({ arrActionList: [action(0), action(1, { attackCollisionCube: cube([0, 0, 0], [7, 7, 7]) })] }),
    );
    // Gives 0 for a cube that is switched off and otherwise its right edge, so one number shows
    // both the switch and whose cube is used.
    const switches = () => model.distAttackCollisionCubes.map((one) => one.isCollider && one.top.x);
    model.updateAttackCollisionCube();
    expect(switches()).toEqual([35, 0]);
    model.runAction(1);
    model.updateAttackCollisionCube();
    expect(switches()).toEqual([7, 7]);
  });
});

describe('random attributes', () => {
  const { SEED_HIDE, ATTACK_NIGHT, ATTACK_SLOW, BULLET_DOUBLE, ATTACK_POISON, ATTACK_BANG, HURT_BOUNCE } =
    CARD_RAND_ATTR;

  it('take effect as the card enters the battle', () => {
    // Each pair holds two values, and attributes differ in which one they use: the night bonus
    // reads the first, raising 100 to 150, and the slowing reads the second, giving -20.
    const attrs: Record<number, [number, number]> = {
      [ATTACK_SLOW]: [0, 20],
      [SEED_HIDE]: [90, 0],
      [ATTACK_NIGHT]: [50, 0],
    };
    const enter = (dayStatus: number) => {
      const model = newModel(modelData(), cardData({}, attrs));
      model.updateBattleCardRandAttr(dayStatus);
      return model;
    };
    expect(enter(MAP_DAY_STATUS.NIGHT)).toMatchObject({
      battleData: { attack1: 150, increaseSpeedPer: -20 },
      battleState: { isSeedHide: true },
      arrRandAttrIdList: [SEED_HIDE, ATTACK_NIGHT, ATTACK_SLOW],
    });
    expect(enter(MAP_DAY_STATUS.DAY).getRealAttack()).toBe(100);
  });

  // The last number is how many random draws the shot used up. A doubled shot with 30 percent less
  // attack ends the drawing after one, so the certain poison is not tried. When doubling fails, a
  // second draw decides on the poison.
  it.each([
    [{}, { bulletCount: 1, attack: 100, attackPoisonTime: 0 }, 0],
    [{ [BULLET_DOUBLE]: [100, 30], [ATTACK_POISON]: [100, 0] }, { bulletCount: 2, attack: 70, attackPoisonTime: 0 }, 1],
    [{ [BULLET_DOUBLE]: [0, 30], [ATTACK_POISON]: [100, 0] }, { bulletCount: 1, attack: 100, attackPoisonTime: 45 }, 2],
    [{ [ATTACK_BANG]: [100, 250] }, { bulletCount: 1, attack: 250, attackPoisonTime: 0 }, 1],
  ] as [Record<number, [number, number]>, object, number][])('improve a shot: %j', (attrs, shot, rolls) => {
    const model = newModel(modelData(), cardData({}, attrs));
    expect(model.updateBattleCardAttackAttr()).toMatchObject(shot);
    expect(model.random.battleIndex).toBe(rolls);
  });

  it('double what comes back to an attacker', () => {
    const model = newModel(modelData(), cardData({}, { [HURT_BOUNCE]: [30, 0] }));
    model.battleData.bounceAttackValue = 8;
    expect([model.getBattleCardHurtBounceAttr(), model.getBattleCardHurtBounceAttr()]).toEqual([8, 16]);
  });
});

it('ties parts to their master and children to one parent', () => {
  const [master, part, other] = [newModel(), newModel(), newModel()];
  master.addSlavePart(2, part.baseModelUniqueID);
  part.masterModelUniqueID = master.baseModelUniqueID;
  master.removeSlavePart(part);
  expect({ partsOfMaster: master.distSlaveModuleUniqueIDlList.size, masterOfPart: part.masterModelUniqueID }).toEqual({
    partsOfMaster: 0,
    masterOfPart: 0,
  });

  // The second parent replaces the first on the part's side, but the first still lists the part as
  // its child. Removing the parent therefore clears the entry of the second one alone.
  for (const parent of [master, other]) {
    parent.addChildBaseModel(part);
    part.addParentEntityModel(parent);
  }
  expect([...part.distParentEntityModels.values()]).toEqual([other]);
  part.removeParentEntityModel();
  expect([master.distChildEntityModels.size, other.distChildEntityModels.size]).toEqual([1, 0]);
});
