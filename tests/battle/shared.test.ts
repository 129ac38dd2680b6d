/*
 * Runs the same steps once for a single player and once for two, and fixes where the outcomes
 * part. The tables give the player numbers, and a battle is built from them, so the number of
 * registered players is what selects the behaviour. Some tests place and remove models by hand
 * before running frames, while others need the waves, fire and hand of a wave battle. A change
 * that makes both columns alike breaks a test here, even if the new result seems more sensible.
 */
import { expect, it } from 'vitest';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import type { CardInfo, ModelInfo } from '../../src/config/records/card';
import { BATTLE_CARD_TYPE, BATTLE_STATE, CARD_RAND_ATTR, MAP_HASH_LAYER } from '../../src/define';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { lendCard } from '../../src/scene/battle/rules/hand';
import {
  cardData,
  entry,
  group,
  kind,
  LAYER,
  modelData,
  newModel,
  OURS,
  PlainBattle,
  runFrames,
  wave,
  waveBattle,
} from './fixture';

// Battles that clients of other makers compute too keep some old faults. Who fights alone is spared them.

const RELIEF = { [CARD_RAND_ATTR.RELIEF]: [100, 0] as [number, number] };

/**
 * Gives each player only the bare data that registration asks for. Two numbers in the list already
 * make the battle count as a team's.
 */
function plainBattle(uins: number[]): PlainBattle {
  const battle = new PlainBattle();
  const data = { level: 1, costumeEquipID: '', distEquipGems: {}, distBattleAttrs: {} };
  for (const uin of uins) battle.setBattlePlayerData(uin, { uin, ...data });
  return battle;
}

/**
 * The card carries a certain chance to come back, so removing the model is enough to start a
 * revival. The model data is fetched again by its number, which works because the fixture has made
 * it known to the configuration.
 */
const addCard = (battle: PlainBattle, layer: number): EntityModel => {
  const { modelID } = modelData({ layer });
  return battle.add(analysesCardConfig.getModelData(modelID)!, 3, 2, OURS, cardData({ modelID }, RELIEF));
};

it.each([
  ['alone', [1], 1],
  ['together', [1, 2], 0],
])('a plate that came back to life stays: %s', (_, uins, count) => {
  // The last column is not a number of copies, for one is left in both cases. It says whether the
  // first copy stayed: 1 alone, 0 together.
  const battle = plainBattle(uins);
  const plate = addCard(battle, LAYER.BOTTOM);
  // The plate is dead before it is deleted, and its copy then waits in the list of models still to
  // be added.
  plate.battleData.hp = 0;
  battle.deleteEntityModel(plate);
  const copies = battle.lists.arrDelayAddModelList.filter(({ battleState }) => !battleState.isDeleteDie);
  // A chance of 100 per cent would go on for ever, so the last copy stays after all.
  expect(copies).toHaveLength(1);
  // Above 1 means that the copy left over is itself a copy of a copy, as happens in a team. Alone,
  // the first one stays.
  expect(copies[0]!.battleState.reliveCount > 1).toBe(count === 0);
});

it.each([
  ['alone', [1], 1],
  ['together', [1, 2], 2],
])('a card whose place is taken comes back beside the new one: %s', (_, uins, count) => {
  const battle = plainBattle(uins);
  addCard(battle, LAYER.MIDDLE);
  // The newcomer gets null for its card, so it has no relief of its own and cannot be mistaken for
  // the one that came back.
  const next = battle.initEntityModel(modelData().modelID, battle.grid.getGridPos(3, 2), 3, 2, OURS, null)!;
  // Entering the newcomer for the cell takes the place from the card that stands there, before the
  // newcomer itself has joined the lists.
  battle.setMapGridModelHash(next, 3, 2);
  battle.lists.delayAddEntityModel(next);
  battle.runFrames(1);
  expect(battle.lists.arrCardMiddleModelList).toHaveLength(count);
  // The cell belongs to the newcomer in both cases, even when the team's battle keeps two cards in
  // the middle list.
  expect(battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 3, 2)).toBe(next);
});

it.each([
  ['alone', [1], { star: 7, drifts: false }],
  ['together', [1, 2], { star: 4, drifts: true }],
])('a card remembers an earlier one of its kind when its lent stars end: %s', (_, uins, expected) => {
  const battle = plainBattle(uins);
  const data = modelData();
  const card = (star: number) => cardData({ modelID: data.modelID, star });
  const old = battle.add(data, 3, 2, OURS, card(4));
  // The record only needs to be there: it marks the old card, so that its trace can be recognised
  // on the later one.
  old.autoMoveData = { id: '', startColumn: 0, endColumn: 9, direction: 1, speedValue: 1, endX: 0 };
  battle.deleteEntityModel(old);
  battle.runFrames(1);
  const next = battle.add(data, 5, 2, OURS, card(7));
  // The card has 7 stars of its own and is lent 10. The next line leaves one frame of the loan, so
  // the frame after that ends it.
  next.updateBattleCardData(card(10));
  next.battleData.upStarLevelTime = 1;
  battle.runFrames(1);
  // Alone, the card falls back to its own 7 stars. In a team it takes 4 stars and the drifting
  // from the card that was deleted before it was even placed.
  expect({ star: next.modelStar, drifts: next.autoMoveData !== null }).toEqual(expected);
});

it.each([
  ['alone', [1], 100],
  ['together', [1, 2], 150],
])('the hand shows what the second copy of a card costs: %s', (_, uins, price) => {
  const battle = waveBattle({ initFire: 1000 }, {}, uins);
  const card = cardData({ modelID: modelData().modelID, fireCost: 100, upFireCost: 50 });
  const slot = lendCard(battle, card);
  const place = (column: number) => {
    const { x, y } = battle.grid.getGridPos(column, 1);
    return battle.addBattleEntityModel(card, x, y).entityModel!;
  };
  // One copy on the map raises the price of the next by upFireCost, so a team sees 100 + 50 = 150
  // after the count is updated, while a single player still sees 100.
  place(2);
  battle.updateBattleOnMapCardCount();
  expect(slot.currentFireCost).toBe(price);
  // As in a team's battle, which a friend may leave before it begins.
  battle.costBattleCardFire(1, place(3));
  // What is paid has to agree with what the hand showed: 900 are left alone, 850 in a team.
  expect(battle.getSurplusFireValue(1)).toBe(1000 - price);
});

it('a team begins with a stock of models: for each type those of its first kind, which come first', () => {
  const battle = plainBattle([1, 2]);
  // Both kinds share one model type, so only the first of them gets a stock.
  const infos = [modelData(), modelData()].map(({ modelID, modelType }) => {
    analysesCardConfig.updateCardInfo(cardData({ modelID }) as unknown as CardInfo);
    return { modelID, modelType } as ModelInfo;
  });
  battle.initModelRecyclePoolList(infos);
  // Copied before any model is taken, so the comparison below still has the first two in their
  // order, whatever happens to the pool.
  const stock = [...battle.arrModelRecyclePoolList];
  expect(stock.map(({ modelData: { modelID } }) => modelID)).toEqual(Array(30).fill(infos[0]!.modelID));
  // The second request asks for the other kind and still gets the next model in stock, so a pooled
  // model serves its whole type and not just the kind it was made for.
  const made = infos.map(({ modelID }) => battle.initEntityModel(modelID, newModel().position, 3, 2, OURS, null));
  expect(made).toEqual(stock.slice(0, 2));
});

it.each([
  ['alone', [1], BATTLE_STATE.SUCCESS],
  ['together', [1, 2], BATTLE_STATE.PLAYING],
])('can be won after the time limit of the last group: %s', (_, uins, state) => {
  // The only group has no waves and a limit of 20 frames, so after 200 frames the limit is long
  // past and no enemy stands in the way of a victory.
  const battle = waveBattle({}, { arrEnemyGroupList: [group([], { maxFrameLimit: 20 })] }, uins);
  runFrames(battle, 200);
  expect(battle.battleState).toBe(state);
});

it.each([
  ['alone', [1], 2],
  ['together', [1, 2], 1],
])('the mice of the last wave go on when a boss without waves comes: %s', (_, uins, count) => {
  const [mouse, boss] = [BATTLE_CARD_TYPE.ENEMY, BATTLE_CARD_TYPE.BOSS].map((type) => entry(kind(type)));
  // The second group has a boss but no waves, so its arrival is the only thing that can affect the
  // mouse of the first.
  const arrEnemyGroupList = [group([wave(0, mouse!)]), group([], { arrBossEnemyList: [boss!] })];
  const battle = waveBattle({}, { arrEnemyGroupList }, uins);
  runFrames(battle, 10);
  expect(battle.lists.checkBattleBossCount()).toBe(1);
  // The boss has come in both cases, and the count of 2 against 1 shows that the team's battle has
  // lost one enemy from it.
  expect(battle.lists.getSurplusEnemyCount()).toBe(count);
});
