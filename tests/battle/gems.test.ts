/*
 * Checks the skills and lasting powers that gems give an avatar. The function wearing makes a
 * battle whose player has a single gem, and its use fires that gem and returns the skill models
 * that wait to join the field. Several effects, such as damage, raised stars or credited fire, are
 * there as soon as the skill is used, so those tests read them without running a frame. Others run
 * frames to see an effect wear off or a gem become ready.
 */
import { describe, expect, it } from 'vitest';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { CARD_RAND_ATTR, GUN_SKILL, MAP_HASH_LAYER, MODEL_CAMP, MODEL_ID, MODEL_TYPE } from '../../src/define';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { cardData, modelData, mouseData, OURS, runFrames, waveBattle } from './fixture';

/** A player with one gem in his costume; every skill's model is known. */
function wearing(baseGemID: string, value: number, level = 1, info = {}) {
  // A skill makes its models by id, so they must be in the config before the gem is used.
  for (const modelID of [baseGemID, MODEL_ID.MODEL_FOOD_MIANFENDAI, MODEL_ID.MODEL_FIRE]) {
    const modelType = modelID === MODEL_ID.MODEL_FIRE ? MODEL_TYPE.FIRE : MODEL_TYPE.SKILL;
    analysesCardConfig.setModelData(modelData({ modelID, modelType, layer: 4001, mapHashValue: -1 }));
  }
  const battle = waveBattle(info);
  const avatar = battle.getBattlePlayerModel(1)!;
  avatar.addBattleGemModel(avatar.modelData.modelID, [{ gemID: 'gem', baseGemID, level, value, cd: 10 }]);
  // The waiting list is emptied by frames only, so a second use without a frame between them still
  // returns the models of the first.
  const use = () => {
    battle.useBattleGemSkill(1, 'gem');
    return battle.lists.arrDelayAddModelList.filter(({ modelType }) => modelType === MODEL_TYPE.SKILL);
  };
  return { battle, avatar, use };
}

function addMouse(battle: BattleLogicControl, column = 5, row = 2) {
  const position = battle.grid.getMapFixedPosition(column, row);
  const mouse = battle.initEntityModel(mouseData().modelID, position, -1, row, MODEL_CAMP.SYSTEM, null)!;
  // Joins the list directly, without waiting for a frame. As none has run, the collision box is
  // brought to the mouse's position by hand, or hits would miss it.
  battle.lists.addBaseModel(mouse);
  mouse.updateDefenseCollisionCube();
  return mouse;
}

// The fourth entry has the column of each model, the last one the column of the first model when
// mirrored. On ten columns that is 9 minus the column: 0 becomes 9, and -1, left of the field,
// becomes 10.
it.each([
  ['ice wall', GUN_SKILL.ICE_MOUNTAIN, 1, [0, 0, 0, 0, 0], 9],
  ['cats', GUN_SKILL.CAT, 2, [-1, -1], 10],
  ['bombs', GUN_SKILL.BOOM, 1, [9, 9, 9, 7, 7], 0],
  ['gas', GUN_SKILL.GAS, 60, [8, 8, 8, 8], 1],
  ['flour', GUN_SKILL.FLOUR, 2, [8, 9, 8, 9, 8, 9, 8, 9, 8, 9], 1],
  ['water', GUN_SKILL.WATER, 1000, [9, 9, 9, 9, 9], 0],
])('%s stands in its columns, and on the other side for who looks there', (_, skill, value, columns, mirrored) => {
  const columnsOf = (isMirrored: boolean) => {
    // Each side gets a battle of its own, so the gem is ready and nothing waits from before.
    const { battle, avatar, use } = wearing(skill, value);
    avatar.setChangeFace(isMirrored);
    const { gridOriginX } = battle.grid.battleMapData;
    // Cells are 70 wide, so dividing the distance from the grid's origin gives the column.
    return use().map(({ position }) => Math.round((position.x - gridOriginX) / 70));
  };
  expect(columnsOf(false)).toEqual(columns);
  expect(columnsOf(true)[0]).toBe(mirrored);
});

it('stars hit each mouse twice at most, and none that is holy', () => {
  const { battle, use } = wearing(GUN_SKILL.STAR_FIRE, 5);
  const [mouse, holy] = [addMouse(battle, 5), addMouse(battle, 6)];
  holy.battleData.holyTime = 9;
  expect(use()).toHaveLength(5);
  // Five stars fall, but only two hits of 10 count: 100 - 20 = 80. The holy mouse keeps its 100.
  expect([mouse, holy].map(({ battleData }) => battleData.hp)).toEqual([80, 100]);
});

it('raises cards for a while', () => {
  const { battle, use } = wearing(GUN_SKILL.UP_STAR, 5, 10);
  const { modelID } = modelData();
  const card = battle.initEntityModel(
    modelID,
    battle.grid.getGridPos(3, 1),
    3,
    1,
    OURS,
    cardData({ modelID, star: 4 }),
  )!;
  battle.lists.addBaseModel(card);
  expect(use()).toHaveLength(1);
  expect(card.modelStar).toBe(0);
  // The gem's value of 5 is the length in frames, so six are enough to see the card's own 4 again.
  runFrames(battle, 6);
  expect(card.modelStar).toBe(4);
});

it('a raised card that comes back to life has its own stars again', () => {
  const { battle, use } = wearing(GUN_SKILL.UP_STAR, 500, 10);
  const { modelID } = modelData();
  const values = cardData({ modelID, star: 4 }, { [CARD_RAND_ATTR.RELIEF]: [100, 0] });
  const card = battle.initEntityModel(modelID, battle.grid.getMapFixedPosition(3, 1), 3, 1, OURS, values)!;
  battle.lists.addBaseModel(card);
  use();
  // The stars in the card data are set to 0, so the 4 after the revival can only come from what
  // the battle kept of the card's own stars.
  card.battleCardData = { ...values, star: 0 };
  battle.deleteEntityModel(card);
  expect(battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 3, 1)?.modelStar).toBe(4);
});

it('needs its time to be ready again', () => {
  const { battle, use } = wearing(GUN_SKILL.ICE_MOUNTAIN, 1);
  addMouse(battle);
  // The second 5 is no new wall: the gem is cooling, and the five models of the first use still
  // wait.
  expect([use().length, use().length]).toEqual([5, 5]);
  // A cd of 10 lasts 150 logic frames, 15 to the second. After 149 the gem adds nothing, one frame
  // later it works.
  runFrames(battle, 149);
  expect(use()).toHaveLength(0);
  runFrames(battle, 1);
  expect(use()).toHaveLength(5);
});

describe('powers', () => {
  it('give fire every second', () => {
    const { battle } = wearing(GUN_SKILL.BACK_FIRE, 7, 1, { initFire: 1 });
    runFrames(battle, 16);
    // Sixteen frames hold two payments: 1 + 7 + 7 = 15.
    expect(battle.getSurplusFireValue(1)).toBe(15);
  });

  it('chill whoever comes near', () => {
    const { battle, avatar } = wearing(GUN_SKILL.ICE, 1);
    // The near mouse is in the next row and one column away, the far one in the avatar's own row.
    // So nearness decides, not the lane.
    const [near, far] = [addMouse(battle, 1, avatar.row + 1), addMouse(battle, 5, avatar.row)];
    runFrames(battle, 1);
    expect([near, far].map(({ battleData }) => battleData.poisonTime > 0)).toEqual([true, false]);
  });

  it('turn a burst mouse into fire for all', () => {
    const { battle } = wearing(GUN_SKILL.TRANS_FIRE, 9, 1, { initFire: 1 });
    const mouse = addMouse(battle);
    // The dice decide whether a mouse turns into fire, so twenty tries make at least one. Each is
    // credited at once with 9, on top of the 1 at the start.
    for (let i = 0; i < 20; i++) battle.updateBattleTransGemSkill(mouse);
    const fires = battle.lists.arrDelayAddModelList.filter(({ modelType }) => modelType === MODEL_TYPE.FIRE).length;
    expect(fires).toBeGreaterThan(0);
    expect(battle.getSurplusFireValue(1)).toBe(1 + 9 * fires);
  });
});

it('lights small bullets for a while', () => {
  const { battle, use } = wearing(GUN_SKILL.FIRE_BULLET, 30);
  use();
  // The gem's value of 30 is the time in frames, which falls by one with each logic frame.
  expect({ frames: battle.upSmallBulletTime, percent: battle.upSmallBulletRate }).toEqual({ frames: 30, percent: 200 });
  runFrames(battle, 10);
  expect(battle.upSmallBulletTime).toBe(20);
});
