/** The kinds of maps that bring rules of their own. */
import { afterEach, expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { tables } from '../../content/tables';
import { GROUNDS, type Ground } from '../../content/tables/battle/grounds';
import { guildOf } from '../../sandbox/logic/guild/state';
import { layouts } from '../../sandbox/logic/layouts';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesGuildConfig } from '../../src/config/analysesGuildConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import { cardServerData } from '../../src/data/cardServerData';
import { BATTLE_STATE, CHAPTER_ID, GUILD_BUILDING_ID, MAP_TYPE, NullCard } from '../../src/define';
import { tap } from '../../src/engine/headless';
import { OPEN_COLUMN_MAPS } from '../../src/scene/battle/scenes/BattleLocalScene';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import { cellPoint } from '../play/battle';
import { openAs, type Session } from '../play/openAs';
import { playing } from './alone';

const { stove } = FOOD_IDS;
const WITH_TROLLEY = 10201;
/** The expedition's second map, since the first one always begins on an empty field. */
const EXPEDITION = 800002 + 100 * CHAPTER_ID.LEMON;

/**
 * Steps that put back what a test has changed in the shared tables. splice(0) empties the list as
 * it hands them out, so none runs again after a later test.
 */
const undo: (() => unknown)[] = [];
afterEach(() => {
  for (const step of undo.splice(0)) step();
  vi.restoreAllMocks();
});

/**
 * Changes the row of the map in place, so that all who look it up see the changes. The session is
 * opened first and the battle must be entered afterwards. The copy for undoing is shallow: a
 * change has to replace a list, not edit the one in the row.
 */
async function withMap(mapId: number, changes: Partial<MapInfo>): Promise<Session> {
  const me = await openAs('demo');
  const map = analysesChapterConfig.getMapInfoById(mapId)!;
  const before = { ...map };
  undo.push(() => Object.assign(map, before));
  Object.assign(map, changes);
  return me;
}

/**
 * Builds a card that the player does not own: NullCard fills the other fields, and the prefix
 * gives it a unique id of its own.
 */
const lent = (modelID: string, level = 0) => ({ ...NullCard, cardId: Number(modelID), uniqueId: `l${modelID}`, level });

/** Ends the battle. @returns the result that the client has reported to the server */
async function end(me: Session, scene: BattleSingleScene, state = BATTLE_STATE.SUCCESS) {
  // Setting the status does not end everything at once: a trolley may still have to drive home, so
  // the form is awaited. The last call is taken because one session can fight several battles.
  scene.battle.setBattleStatus(state);
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  await me.wait(0.5);
  expect(me.faults()).toEqual([]);
  return me.line.calls('logic/battle/SendBattleGameOver').at(-1)!.battleGameOverData;
}

test("a fusion stage has no avatar on the field, grows by the season's cards, and ends when the trolley is home", async () => {
  const me = await withMap(WITH_TROLLEY, { mapType: MAP_TYPE.FUSION });
  vi.spyOn(analysesCardConfig, 'getFusionModelInfoList').mockReturnValue([{ modelID: stove, sort: 1 } as never]);
  cardServerData.setFusionCardDataList([lent(stove, 4)]);
  const { scene, battle, put, foodAt } = await playing(WITH_TROLLEY, me);
  await me.tap('battlePlayerNode');
  tap(cellPoint(scene, 1, 2));
  // Tapping the avatar and then a cell must have no effect at all: nothing stands there, and no
  // cooldown has begun.
  expect({
    food: foodAt(1, 2),
    cooldown: scene.hud.avatar.battlePlayerGrid.surplusTime,
  }).toEqual({ food: null, cooldown: 0 });
  await put(stove, 0, 2);
  await put(stove, 0, 2);
  // Two cards of level 4 on the same cell leave a single food with star 5.
  expect(foodAt(0, 2)!.battleCardData!.star).toBe(5);

  const [trolley] = battle.grid.arrMoveGridDataList;
  // The battle is ended while the trolley is at the far end. That it stands in its start row
  // afterwards shows that the result has waited for its way back.
  await me.until(() => trolley!.row === trolley!.endRow);
  const { surplusFireValue } = await end(me, scene);
  expect(trolley!.row).toBe(trolley!.startRow);
  expect(layouts(me.player)['chapter 2']).toMatchObject({ surplusFireValue });
  // The next battle on this map begins with the saved field, including the star that was gained by
  // the second card.
  expect((await playing(WITH_TROLLEY, me)).foodAt(0, 2)!.battleCardData!.star).toBe(5);
});

test('a fusion stage also ends when its trolley began half-way, where it never rests', async () => {
  const me = await withMap(WITH_TROLLEY, { mapType: MAP_TYPE.FUSION });
  cardServerData.setFusionCardDataList([lent(stove, 4)]);
  const { scene, battle } = await playing(WITH_TROLLEY, me);
  const [trolley] = battle.grid.arrMoveGridDataList;
  // Gives the trolley a cell one row past its start as its id. Once it is moving, the battle is
  // ended, and end() would wait in vain if the trolley had to rest on that cell first.
  trolley!.id = `${trolley!.startRow + 1}-${trolley!.startColumn}`;
  await me.until(() => !battle.battleGameGridMoveOver);
  await end(me, scene);
});

test('an expedition lends what the player lacks, each card with its own cooldown, and keeps the field that has won', async () => {
  const hand = [FOOD_IDS.shrimp, FOOD_IDS.tofu];
  const arrRecommendCardList = hand.map((cardID) => ({ cardID, level: 0 }));
  const me = await withMap(EXPEDITION, { arrRecommendCardList });
  const { uniqueId } = analysesGuildConfig.getGuildExpeditionInfoByMapId(CHAPTER_ID.LEMON)!;
  const { scene, battle, put } = await playing(EXPEDITION, me);
  await put(hand[0]!, 1, 0);
  // Both cards were lent, but just the first was placed, so it alone is cooling down.
  expect(battle.arrBattleCardMenuModelList.map(({ surplusTime }) => surplusTime > 0)).toEqual([true, false]);

  expect(await end(me, scene)).toMatchObject({ uniqueId });
  // Other servers may keep the field of a lost battle too.
  me.line.manner = 'usual';
  const next = await playing(EXPEDITION, me);
  await next.put(hand[1]!, 2, 0);
  await end(me, next.scene, BATTLE_STATE.FAILURE);
  const { foodAt } = await playing(EXPEDITION, me);
  // The first battle was won with food in column 1, the second was lost with food in column 2. The
  // third has the former and not the latter, so a defeat has not replaced the saved field.
  expect([1, 2].map((column) => foodAt(column, 0)?.modelData.modelID)).toEqual([hand[0], undefined]);
});

test("a fight with the guild's boss is reported under the boss of the building's level", async () => {
  const me = await openAs('demo', (player) => {
    // Set before the session opens. With 300 materials the building is at the level whose boss has
    // a minLevel of 3.
    guildOf(player)!.materials[GUILD_BUILDING_ID.BATTLE] = 300;
  });
  const { mapId, uniqueId } = analysesGuildConfig.getGuildBattleBossList().find(({ minLevel }) => minLevel === 3)!;
  const { scene } = await playing(mapId, me);
  expect(await end(me, scene)).toMatchObject({ uniqueId });
  // Unlike a fusion stage or an expedition, this fight leaves no field behind for a next one.
  expect(layouts(me.player)).toEqual({});
});

test('food on a trolley stands on it again in the next stage, wherever it was at the end', async () => {
  const { me, scene, battle, put } = await playing(WITH_TROLLEY);
  const [trolley] = battle.grid.arrMoveGridDataList;
  await me.until(() => !battle.battleGameGridMoveOver);
  // The trolley has to be at the far end and already heading back, so that the food is placed away
  // from where the next stage begins.
  await me.until(() => trolley!.row === trolley!.endRow && trolley!.direction < 0);
  await put(stove, trolley!.column, trolley!.row);
  await end(me, scene);
  const { lists } = (await playing(WITH_TROLLEY, me)).battle;
  // The food is remembered by the id of its trolley and not by its cell, which is why the id from
  // the old battle is found in the new one.
  expect(lists.arrCardMiddleModelList.map(({ moveGridId }) => moveGridId)).toEqual([trolley!.id]);
});

test('a battle stands still behind a hidden page, goes on without a line, and is reported once that is back', async () => {
  const { me, scene, battle } = await playing();
  const { clock } = me.player.world;
  const ticks = battle.battleGameFrames;
  Object.assign(clock, { isHidden: true });
  await me.wait(60);
  Object.assign(clock, { isHidden: false });
  me.line.cut(3);
  await me.wait(1);
  // About sixty ticks belong to the one second after the page is shown again. Had the hidden
  // minute counted, there would be some 3600 more; had the cut line stopped the battle, there
  // would be fewer.
  expect(battle.battleGameFrames - ticks).toBeGreaterThan(59);
  expect(battle.battleGameFrames - ticks).toBeLessThan(90);

  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.wait(15);
  // The report may have got through by now, or a dialog may be asking to try again. Both ways have
  // to end with a result.
  if (!scene.battleGameResultData) await me.tap('sureBtn');
  await me.until(() => scene.battleGameResultData?.passStar);
});

test('the first column looks like the way of the cooks on every map where it takes no cards, and only there', () => {
  const isOpen = new Map(Object.values<Ground>(GROUNDS).map((ground) => [ground.mapModelID, Boolean(ground.isOpen)]));
  const maps = Object.values(tables.mapInfos).filter(({ mapType }) => mapType !== MAP_TYPE.NONE);
  const takesCards = [...OPEN_COLUMN_MAPS, MAP_TYPE.PVP];
  // Lists the maps whose look and rule differ. A map whose model has no ground gives undefined,
  // which equals neither true nor false, so it is listed too.
  expect(maps.filter((map) => takesCards.includes(map.mapType) !== isOpen.get(map.mapModelID))).toEqual([]);
});
