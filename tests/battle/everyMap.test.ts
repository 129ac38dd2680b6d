/*
 * Plays whole stages to their end and checks that they can be won by those meant to win them, and
 * not by a field left to itself. The first chapter is played in order with prizes and fields
 * carried over, while the other maps start from a bare field with cards of a given star. Further
 * checks look at the tables through a started battle: holes, cells, recommended cards and the
 * timing of the first mice. Battles are played one after the other, and most checks compare lists
 * of map ids, so a failure names the maps concerned.
 */
import { beforeAll, expect, it } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { tables } from '../../content/tables';
import { BLANK_MAP_ID } from '../../content/tables/blankMap';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { BATTLE_STATE, CARD_MAX_LEVEL, CHAPTER_ID, MAP_TYPE } from '../../src/define';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { average } from '../../tools/battles/average';
import { beginner } from '../../tools/battles/beginner';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { newPlayer } from '../../tools/battles/players';
import { foremostColumn, isWon, runLogicFrame, startBattle } from '../../tools/battles/stage';
import { handOf, playAfresh, playBy, playByItself, playInOrder, stagesOf } from './chapters';

beforeAll(loadDemoTables);

const { COCOA_CITY, TOAST_CONTINENT, EGG_TART_PLAIN, SUSHI_JUNGLE, MOUNTAIN, COIN_DEMONIC } = CHAPTER_ID;
const CAMPAIGN = [COCOA_CITY, TOAST_CONTINENT, EGG_TART_PLAIN, SUSHI_JUNGLE, MOUNTAIN];
/**
 * Returns map ids instead of a yes or no, so that an expected empty list shows which stages went
 * wrong.
 */
const notWon = (battles: BattleLogicControl[]) => battles.filter((battle) => !isWon(battle)).map(({ mapId }) => mapId);

/** The first two stages teach; later on the field that a player brings along has to be helped. */
const TEACHING = 2;

it.each([
  ['the automatic battle', playByItself],
  ['a beginner', playBy(beginner, 1)],
])(
  '%s wins the first chapter in order, with the cards that its stages give, and no field wins by itself',
  async (_, play) => {
    const trials = await playInOrder(stagesOf(COCOA_CITY), play);
    expect({ stages: trials.length, notWon: notWon(trials.map(({ played }) => played)) }).toEqual({
      stages: 10,
      notWon: [],
    });
    // Looks at the battles that ran without a player on the field carried over from earlier
    // stages. Those of the two teaching stages are skipped, as they may win by themselves.
    expect(trials.slice(TEACHING).flatMap(({ alone }) => (isWon(alone) ? alone.mapId : []))).toEqual([]);
    // A new player has the cards that a stage recommends, and can carry them all.
    for (const { mapInfo, arrBattleCardMenuDataList: cards } of trials.map(({ played }) => played)) {
      // playInOrder() deals out just those recommended cards that were won by then. This fails
      // when a stage recommends a card that no earlier stage has given.
      expect(cards.map(({ modelID }) => modelID)).toEqual(expect.arrayContaining(handOf(mapInfo!)));
      expect(handOf(mapInfo!).length).toBeLessThanOrEqual(6);
    }
  },
);

it('in most stages after the first two, mice get into the half of the field where the player has his shooters', async () => {
  const nearest = new Map<number, number>();
  // Keeps the smallest column that mice reached on each map, starting from the full width. If the
  // foremost mouse stands in columns 7, 4 and 6 in turn, 4 remains.
  const watch = (battle: BattleLogicControl) =>
    nearest.set(
      battle.mapId,
      Math.min(nearest.get(battle.mapId) ?? battle.grid.mapColumnCount, foremostColumn(battle)),
    );
  await playInOrder(stagesOf(COCOA_CITY), playBy(average, 4, watch));
  // A map keeps the order in which its keys were first set, which is the order of play, so the
  // slice drops the two teaching stages. Of the eight left, at least five must have let mice below
  // column 5.
  const columns = [...nearest.values()].slice(2);
  expect(columns.filter((column) => column < 5).length, `the nearest columns: ${columns}`).toBeGreaterThan(
    columns.length / 2,
  );
});

it.each(CAMPAIGN.slice(1))(
  'on a bare field, chapter %i is lost without stars, and won with all of them',
  async (chapterId) => {
    // Takes the first stage of the chapter alone and plays it twice, each time on an empty field,
    // so that the stars of the cards are the one difference.
    const [map] = stagesOf(chapterId);
    const battles: BattleLogicControl[] = [];
    for (const star of [0, CARD_MAX_LEVEL]) battles.push(await playAfresh(map!, star));
    expect(battles.map(isWon)).toEqual([false, true]);
  },
);

type Road = [name: string, mapType: MAP_TYPE, chapterId: number, star: number];

/**
 * The last number is the star given to the whole recommended hand. Maps are looked up by type and
 * chapter together, since one chapter id can appear under several types.
 */
const ROADS: Road[] = [
  ['the first chapter', MAP_TYPE.BASE, COCOA_CITY, 8],
  ['the coin golem', MAP_TYPE.DEMONIC, COIN_DEMONIC, 8],
  ['the experience golem', MAP_TYPE.DEMONIC, CHAPTER_ID.EXP_DEMONIC, 8],
  ['the spice golem', MAP_TYPE.DEMONIC, CHAPTER_ID.SPICE_DEMONIC, 8],
  ...CAMPAIGN.slice(1).map((id): Road => [`elite ${id}`, MAP_TYPE.ELITE, id, CARD_MAX_LEVEL]),
  ['the banquet', MAP_TYPE.ELITE, COCOA_CITY, 10],
  ["the goddess's ruins", MAP_TYPE.GODDESS_COPY, CHAPTER_ID.GODDESS, 8],
  ['the four-player stage', MAP_TYPE.FOUR_PASS, CHAPTER_ID.FOUR_PASS, 10],
  ['the trial ruins', MAP_TYPE.HERO_COPY, CHAPTER_ID.HERO, 10],
  ["the sea god's stages", MAP_TYPE.SEA_GOD, CHAPTER_ID.SEA_GOD, 10],
  ['the magic tower', MAP_TYPE.MAGIC_TOWER, CHAPTER_ID.MAGIC_TOWER, 10],
  ['the floating islands', MAP_TYPE.FUSION, CHAPTER_ID.FUSION, 5],
  ['the volcano', MAP_TYPE.VOLCANO, CHAPTER_ID.SNOW_VOLCANO, 10],
  ["the couples' trial", MAP_TYPE.COUPLE_COPY, CHAPTER_ID.NEWCOMER_HALL, 8],
  ['the snow castle', MAP_TYPE.SNOW, CHAPTER_ID.SNOW_CASTLE, 10],
  ["the guild's bosses", MAP_TYPE.GUILD_BOSS, CHAPTER_ID.WORLD_MONSTERS, 8],
  ["the guild's team maps", MAP_TYPE.GUILD_TEAM, CHAPTER_ID.GUILD_TEAMING, 8],
  // Whoever lacks a card of an expedition is lent one without stars.
  ['the first expedition', MAP_TYPE.GUILD_EXPEDITION, CHAPTER_ID.LEMON, 3],
  ['the second expedition', MAP_TYPE.GUILD_EXPEDITION, CHAPTER_ID.PINEAPPLE_CITY, 6],
];

it('every map that has a win is played here', () => {
  // `npm run campaign` tries the campaign on players who grow on. The challenge has a test of its own, a match needs an
  // opponent, and a demonstration never ends.
  const campaign = [MAP_TYPE.BASE, MAP_TYPE.NIGHTMARE, MAP_TYPE.HELL];
  const apart: number[] = [...campaign, MAP_TYPE.CHALLENGE, MAP_TYPE.PVP, MAP_TYPE.NONE];
  const played = ROADS.flatMap(([, mapType, chapterId]) => analysesChapterConfig.getMapInfoByType(mapType, chapterId));
  // Compares map ids and not types, so a new chapter of a type that is already listed is noticed
  // too, and the failure shows its name.
  const left = Object.values(tables.mapInfos).filter(
    ({ mapId, mapType }) =>
      mapId !== BLANK_MAP_ID && !apart.includes(mapType) && !played.some((map) => map.mapId === mapId),
  );
  expect(left.map(({ mapName }) => mapName)).toEqual([]);
});

it.each(ROADS)('the automatic battle wins %s from a bare field', async (_, mapType, chapterId, star) => {
  const maps = analysesChapterConfig.getMapInfoByType(mapType, chapterId);
  // Without this a road that matches no map would pass, because an empty list of battles has no
  // losses.
  expect(maps).not.toEqual([]);
  const battles = [];
  for (const map of maps) battles.push(await playAfresh(map, star));
  expect(notWon(battles)).toEqual([]);
});

it('the automatic battle wins the challenge in one run, with the placements that each stage has left', async () => {
  const battles: BattleLogicControl[] = [];
  for (const map of analysesChapterConfig.getMapInfoByType(MAP_TYPE.CHALLENGE, CHAPTER_ID.CHALLENGE)) {
    // Undefined on the first stage. The optional chaining below then passes no layout and walks an
    // empty list, so the run begins on a bare field with full counts.
    const last = battles.at(-1);
    const player = newPlayer(1, { cardIDs: handOf(map), star: 10 });
    const battle = startBattle(map.mapId, [player], 1, undefined, last?.getBattleGameOverCardGridDataList());
    for (const [i, slot] of last?.arrBattleCardMenuModelList.entries() ?? []) {
      // Slots are matched by position, not by card, so a stage needs at least as many slots as the
      // one before. The counts must be set before the battle is played.
      battle.arrBattleCardMenuModelList[i]!.updateSurplusCount(slot.getSurplusCanPutOnMap());
    }
    battles.push(await playByItself(battle));
  }
  expect({ stages: battles.length, notWon: notWon(battles) }).toEqual({ stages: 20, notWon: [] });
});

it('nothing that was left standing hides a hole', () => {
  const left = [1, 2].map((column) => ({ row: 1, column, modelID: FOOD_IDS.xiaolong, level: 0 }));
  const battle = startBattle(10107, [newPlayer(1)], 1, undefined, left);
  runLogicFrame(battle);
  // Two cards are handed over, in columns 1 and 2. After one frame the one in column 2 has to be
  // gone, since a hole opens there.
  expect(battle.getBattleGameOverCardGridDataList().map(({ column }) => column)).toEqual([1]);
});

it('no cell of a chapter changes under the cards that stay on it', () => {
  for (const chapterId of CAMPAIGN) {
    // Starts anew for each chapter, because fields are carried on within a chapter but not from
    // one to the next.
    const statuses = new Map<string, number>();
    for (const { mapId } of stagesOf(chapterId)) {
      for (const [column, cells] of startBattle(mapId, [newPlayer(1)]).grid.arrMapGridStatusList.entries()) {
        for (const [row, status] of cells.entries()) {
          const cell = `${column},${row}`;
          // A cell seen for the first time is compared with itself and passes. The ?? matters
          // here, since a stored status of 0 has to count as known.
          expect(status, `${cell} of ${mapId}`).toBe(statuses.get(cell) ?? status);
          statuses.set(cell, status);
        }
      }
    }
  }
});

it('the first stage brings the mice that the guide waits for', () => {
  const rows: number[] = [];
  let total = 0;
  const battle = startBattle(10101, [newPlayer(1)], 1, {
    emit: (name, ...args) => {
      if (name === 'UPDATE_BATTLE_ENEMY_WAVE') total = Number(args[0]);
    },
    localRandom: () => 0,
  });
  while (battle.battleState === BATTLE_STATE.PLAYING) {
    runLogicFrame(battle);
    // A run time of 0 marks a mouse in its first frame, so each one is noted once and in order of
    // arrival. The first row is left open below; the second and third mouse are the ones that
    // matter.
    for (const mouse of battle.lists.arrEnemyCommonModelList) if (mouse.modelRunTime === 0) rows.push(mouse.row);
  }
  // The guide waits for a mouse in row 3 to explain the flour bag, and for one in row 4 to try the shooter there. The
  // battle has to last until then.
  expect(rows.slice(1, 3)).toEqual([3, 4]);
  expect(total).toBeGreaterThan(12);
});
