/*
 * Checks what happens when a player uses a card from the hand: its price, the limit on copies,
 * refusals, growing and mending, and then the shovel and the fire that pays for cards. `holding`
 * builds a battle with 1000 fire and a single card, and its `use` places that card through the
 * same call for each column. Results are read from the returned code, the fire left and the slot
 * in the hand. Some changes, such as digging or a slot becoming usable, show only after
 * `runFrames`.
 */
import { describe, expect, it } from 'vitest';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import {
  BATTLE_CODE,
  BATTLE_FIRE_VALUE_STATUS,
  MAP_HASH_LAYER,
  MODEL_ID,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
} from '../../src/define';
import type { BattleCardData } from '../../src/protocols/records';
import { action, cardData, MICE, modelData, mouseData, runFrames, waveBattle } from './fixture';

/** A battle with one card in hand. */
function holding(values: Partial<BattleCardData>, uins?: number[]) {
  const { modelID } = modelData();
  const cardId = Number(modelID);
  // `values` comes last, so a case can replace any field, even the model. The card has no cooling
  // time, which lets a test use it several times without running frames.
  const card = cardData({ modelID, cardId, baseCardId: cardId, coolingTime: 0, ...values });
  const battle = waveBattle({ initFire: 1000 }, {}, uins);
  battle.setPlayerBattleCardData(1, { [modelID]: card });
  battle.initBattleMenuCardData([{ cardId, uniqueId: card.uniqueId, star: 0, cardCount: -1 }]);
  const [slot] = battle.initBattleCardMenuModelList(1);
  const use = (column: number, row = 1) => {
    const { x, y } = battle.grid.getGridPos(column, row);
    return battle.useMenuCard(1, card, x, y);
  };
  return { battle, card, slot: slot!, use };
}

const { NONE, FIRE_NOT_ENOUGH, PLAYER_DATA_ERROR, GRID_NOT_ENTITY, FUSION_CARD } = BATTLE_CODE;

it.each(['card', '286326804'])('is in the hand also where a server lists it as "%s", not by its model', (name) => {
  const { battle, card, use } = holding({});
  // Lists the same card under a key that is not its model and builds the hand again. The card has
  // to be found by its own fields, exactly once, and remain usable.
  battle.setPlayerBattleCardData(1, { [name]: card });
  battle.initBattleMenuCardData(battle.arrBattleCardInfoList);
  expect(battle.initBattleCardMenuModelList(1)).toHaveLength(1);
  expect(use(2).code).toBe(NONE);
});

it('grows dearer from the third copy on, in the hand too', () => {
  // Two copies cost 100 each and every further one 50 more: 100, 100, 150, and 200 for the fourth,
  // which the slot already shows. The first three add up to the 350 in the final record.
  const { battle, slot, use } = holding({ fireCost: 100, upFireCost: 50 });
  const spent = [2, 3, 4].map((column) => {
    const before = battle.getSurplusFireValue(1);
    expect(use(column).code).toBe(NONE);
    return before - battle.getSurplusFireValue(1);
  });
  expect(spent).toEqual([100, 100, 150]);
  expect(slot.currentFireCost).toBe(200);
  expect(battle.battleGameOverData.distUseCardInfos.card).toMatchObject({ useCount: 3, costValue: -350 });
});

it('may be placed again once a limited copy is gone', () => {
  const { battle, card, slot, use } = holding({ maxPutOnMap: 1, fireCost: 100 });
  const first = use(2).entityModel!;
  // The code speaks of fire although 900 is left. The cause is the limit of one copy, which
  // `checkCostFireCount` on the next line tells apart.
  expect(use(3).code).toBe(FIRE_NOT_ENOUGH);
  expect(battle.checkCostFireCount(1, card).fireValueStatus).toBe(BATTLE_FIRE_VALUE_STATUS.BATTLE_COUNT_ENOUGH);
  // The slot learns of the limit, and later of the freed place, while frames run.
  runFrames(battle, 1);
  expect(slot.isCanUseCard()).toBe(false);
  battle.deleteEntityModel(first);
  runFrames(battle, 2);
  expect(slot.isCanUseCard()).toBe(true);
});

it('costs nothing when it cannot be placed, and is not placed when nobody can pay', () => {
  const { battle, use } = holding({ fireCost: 100 });
  use(2);
  // The first copy took 100 of the 1000; the refused second one must leave the 900 untouched.
  expect({ code: use(2).code, fireLeft: battle.getSurplusFireValue(1) }).toEqual({
    code: GRID_NOT_ENTITY,
    fireLeft: 900,
  });
  // Without player models there is no fire to pay with, so the first check refuses.
  battle.distBattlePlayerModels.clear();
  expect(use(3).code).toBe(FIRE_NOT_ENOUGH);
  battle.currentUin = 2;
  // Feigns enough fire to get past that check, so that the missing player itself is what stops the
  // card.
  battle.getSurplusFireValue = () => 1000;
  expect(use(3).code).toBe(PLAYER_DATA_ERROR);
  expect(battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 3, 1)).toBeNull();
});

it('grows by its like, until it is full-grown', () => {
  const { battle, card, use } = holding({});
  const first = use(2).entityModel!;
  const { x, y } = battle.grid.getGridPos(2, 1);
  // The last argument asks for growth: the copy already standing is returned instead of a new one.
  // At star 18 the same request is refused.
  expect(battle.useMenuCard(1, card, x, y, true)).toEqual({ code: FUSION_CARD, entityModel: first });
  first.battleCardData = { ...card, star: 18 };
  expect(battle.useMenuCard(1, card, x, y, true).code).toBe(GRID_NOT_ENTITY);
});

it('cotton candy that was eaten at is mended by another', () => {
  const arrActionList = [action(0), action(1)];
  const { modelID } = modelData({ modelID: MODEL_ID.MODEL_FOOD_COTTON_CANDY, arrActionList });
  const { battle, card, use } = holding({ modelID });
  const candy = use(2).entityModel!;
  const { x, y } = battle.grid.getGridPos(2, 1);
  // An unharmed candy refuses a second one like any occupied cell. After action 1 and with 1 hp
  // left, it accepts, and returns to 100 hp and action 0.
  expect(battle.addBattleEntityModel(card, x, y).code).toBe(GRID_NOT_ENTITY);
  candy.runAction(1);
  candy.battleData.hp = 1;
  expect(battle.addBattleEntityModel(card, x, y)).toEqual({ code: NONE, entityModel: candy });
  expect({ hp: candy.battleData.hp, actionID: candy.actionData!.actionID }).toEqual({ hp: 100, actionID: 0 });
});

it('a shovel digs ten frames after it was put on food, and is refused elsewhere', () => {
  const { battle, use } = holding({});
  const layer = MODEL_LAYER_TYPE.LAYER_GLOBAL_SHOVEL;
  analysesCardConfig.setModelData(modelData({ modelID: MODEL_ID.MODEL_SHOVEL, modelType: MODEL_TYPE.SPECIAL, layer }));
  const shovel = cardData({ modelID: MODEL_ID.MODEL_SHOVEL, uniqueId: '', fireCost: 0 });
  const dig = (column: number) => {
    const { x, y } = battle.grid.getGridPos(column, 1);
    return battle.addBattleEntityModel(shovel, x, y).code;
  };
  const food = use(2).entityModel!;
  // Column 3 is empty and refuses the shovel; column 2 holds the food.
  expect([dig(3), dig(2)]).toEqual([GRID_NOT_ENTITY, NONE]);
  // The food is still there after 10 frames and marked as dug up after 12.
  runFrames(battle, 10);
  expect(food.battleState.isDeleteDie).toBe(false);
  runFrames(battle, 2);
  expect(food.battleState.isDeleteDie).toBe(true);
});

describe('fire', () => {
  const fireID = MODEL_ID.MODEL_FIRE;
  const burning = (uins?: number[], info = {}) => {
    // The battle starts without fire, so whatever is counted later was paid by a fire that was
    // picked up.
    analysesCardConfig.setModelData(modelData({ modelID: fireID, modelType: MODEL_TYPE.FIRE, hpParaValue: 25 }));
    return waveBattle({ initFire: 0, ...info }, {}, uins);
  };

  it('falls in the rhythm of the map', () => {
    const battle = burning([1], { fireFirstFrame: 30, fireIntervalFrame: 100 });
    // A mouse keeps the battle going: with an empty field it would be won.
    const mouse = battle.initEntityModel(mouseData().modelID, battle.grid.getGridPos(5, 1), -1, 1, MICE, null)!;
    battle.lists.delayAddEntityModel(mouse);
    // The first fire is due at 30 + 100 = 130 frames, so 129 give none. Another 101 make 230, when
    // the second one falls.
    runFrames(battle, 129);
    expect(battle.lists.arrFireModelList).toHaveLength(0);
    runFrames(battle, 101);
    expect(battle.lists.arrFireModelList).toHaveLength(2);
  });

  it.each([
    [[1], 25],
    [[1, 2], 24],
  ])('pays once, however often it is touched (players %j)', (uins, total) => {
    const battle = burning(uins);
    const fire = battle.initEntityModel(fireID, { x: 0, y: 0, z: 0 }, -1, 0, MICE, null)!;
    fire.setAttackValue(25);
    battle.lists.delayAddEntityModel(fire);
    runFrames(battle, 1);
    const touch = (x: number) => battle.pickEntityFireModelByGrid({ x, y: 0 }).length;
    // The reach is lopsided at its edges: 35 to the right still touches, 35 to the left does not.
    // The last touch finds the fire again, yet it flies just once.
    expect([touch(36), touch(-35), touch(35), touch(0)]).toEqual([0, 0, 1, 1]);
    expect(battle.arrFireFlyingModelList).toEqual([fire]);
    // The fire is paid when its flight ends. For two players, 25 is halved and rounded down to 12
    // each, which makes 24.
    runFrames(battle, 15);
    expect(battle.arrFireFlyingModelList).toEqual([]);
    expect(battle.getTotalFireValue()).toBe(total);
  });
});
