/*
 * Builds the demo tables into a temporary folder, loads them through the client's own config
 * classes and then looks for contradictions between them. The setup fills those shared config
 * objects once, and the tests afterwards only read them. Most tests collect the offenders and
 * expect an empty list, so that a failure shows which entries are wrong. Lower bounds on some
 * lists keep a check from passing because it found nothing to look at.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { FOOD_IDS, type FoodName, foodName, MOUSE_IDS } from '../../content/cast';
import { base, resources, tables } from '../../content/tables';
import { WAVE_MAX_LEVEL } from '../../content/tables/battle/mice';
import { type Course, enemyInfo, wave } from '../../content/tables/battle/waves';
import { BLANK_MAP_ID } from '../../content/tables/blankMap';
import { CODE_TEXTS } from '../../content/tables/texts';
import { TOWN_HOUSES } from '../../content/tables/town';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { analysesEquipConfig } from '../../src/config/analysesEquipConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import { analysesTaskConfig } from '../../src/config/analysesTaskConfig';
import { createdModelIDs } from '../../src/config/createdModels';
import {
  CARD_MAX_LEVEL,
  DEFAULT_LOAD_MODEL,
  DIST_CURRENCY_PROP,
  GAME_CODE,
  MAP_GRID_STATUS,
  MODEL_ATTRIBUTE,
  TASK_TYPE,
} from '../../src/define';
import type { ModelData } from '../../src/protocols/records';
import { buildTables } from '../../tools/content/buildTables';
import { ContentStore } from '../../tools/content/store';

const folder = mkdtempSync(join(tmpdir(), 'tables-'));
afterAll(() => rmSync(folder, { recursive: true }));

/**
 * The blank map is left out, because the checks below ask for waves, grounds and prizes.
 */
const playedMaps = () => Object.values(analysesChapterConfig.distMapInfos).filter((map) => map.mapId !== BLANK_MAP_ID);

/** Reads the demo tables as the client gets them: built to files. */
beforeAll(async () => {
  const store = new ContentStore(folder);
  await buildTables(store, { packed: { ...tables, base }, resources });
  // The store keeps some content as text and the rest as files. A path found in neither becomes a
  // file name beginning with "no", so the read fails with the path in its message.
  const read = (path: string) =>
    store.texts[path] ?? readFileSync(join(folder, store.files[path]?.url ?? `no ${path}`));
  analysesConfig.source = {
    loadBytes: async (path) => read(path) as Uint8Array,
    loadJson: async (path) => JSON.parse(read(path).toString()),
  };
  // The spy has to be in place before loading, since the loader can report an error to the console
  // and still return a result.
  const complaints = vi.spyOn(console, 'error');
  expect(await analysesConfig.loadWxGameZipAssets()).toBe(true);
  expect(complaints).not.toHaveBeenCalled();
  await analysesConfig.loadLocalLabels();
  // Waves are loaded map by map. The tests look them up synchronously, so all of them must be
  // there beforehand.
  for (const { mapId } of playedMaps()) await analysesConfig.loadMapEnemyInfoById(mapId);
  const models = Object.keys(resources).filter((path) => path.includes('/battle/'));
  for (const path of models) analysesCardConfig.setModelData((await analysesConfig.source.loadJson(path)) as ModelData);
});

/** Every text and key below a value. */
function* textsIn(value: unknown, where: string): Generator<[text: string, where: string]> {
  // A key is reported with the path of the object that holds it, and a text with its own path.
  // Keys matter because many tables are indexed by id.
  if (typeof value === 'string') yield [value, where];
  if (typeof value !== 'object' || value === null) return;
  for (const [key, child] of Object.entries(value)) {
    yield [key, where];
    yield* textsIn(child, `${where}.${key}`);
  }
}

test('every help text fits into its cell', () => {
  const LINE = 42;
  // Tags take no room, and each paragraph is rounded up by itself: 43 characters need two lines,
  // and two paragraphs of 10 need two as well. An empty paragraph counts as none. A title costs
  // one of the three lines.
  const lines = (text: string) =>
    text
      .replace(/<[^>]*>/g, '')
      .split('\n')
      .reduce((sum, line) => sum + Math.ceil(line.length / LINE), 0);
  const all = Object.values(tables.help).flat();
  expect(all.filter(({ titleName, desc }) => lines(desc) > (titleName ? 2 : 3))).toEqual([]);
});

test('every id names a prop, a model, a gem, a dish, a ground or a house', () => {
  const known = new Set([
    ...Object.keys(analysesPropConfig.getPropInfos()),
    ...Object.keys(analysesCardConfig.getModelInfos()),
    ...Object.keys(analysesEquipConfig.getGunGems()),
    ...Object.keys(tables.cookeryInfos),
    ...analysesChapterConfig.getMapImageList().map(({ mapModelID }) => mapModelID),
    ...Object.values(TOWN_HOUSES).map(({ assetName }) => assetName),
  ]);
  // The pattern takes the whole text, so an id inside a longer sentence is not looked at.
  const ids = [...textsIn({ ...tables, ...resources }, 'tables')].filter(([text]) => /^0x[0-9a-f]{8}$/.test(text));
  expect(ids.length).toBeGreaterThan(1000);
  expect(ids.filter(([id]) => !known.has(id))).toEqual([]);
});

test('every map of a chapter exists, and every map has a ground and mice that can enter it', () => {
  const mapIds = Object.values(analysesChapterConfig.getChapterInfos()).flatMap(({ distMapTypes }) =>
    Object.values(distMapTypes).flatMap((points) => points.map(({ mapId }) => mapId)),
  );
  expect(mapIds.filter((mapId) => !analysesChapterConfig.getMapInfoById(mapId))).toEqual([]);

  const lost = playedMaps().flatMap(({ mapId, mapModelID }) => {
    const enemies = analysesChapterConfig.getMapEnemyInfoById(mapId);
    const hasWater = enemies?.arrMapGridInfoList.some(({ mapGridType }) => mapGridType === MAP_GRID_STATUS.WATER);
    // A mouse is refused if it has no card, or if its water bit is set and the map has no water
    // cell. Missing model data counts as no attributes here; other tests look for the data itself.
    const cannotEnter = (id: string) => {
      const swims = (analysesCardConfig.getModelData(id)?.attribute ?? 0) & MODEL_ATTRIBUTE.WATER;
      return !analysesCardConfig.getCardInfoByID(id) || (swims && !hasWater);
    };
    // A map without enemy info gets a fault of its own, as an empty list of strangers would look
    // like success.
    const strangers = enemies ? analysesChapterConfig.getMapEnemyIDList(mapId).filter(cannotEnter) : ['no waves'];
    return [...(analysesChapterConfig.getMapImageByID(mapModelID) ? [] : ['no ground']), ...strangers].map(
      (what) => `${mapId}: ${what}`,
    );
  });
  expect(lost).toEqual([]);
});

test('scouts drop the first prize, so that it gets its own screen, and no other common drop ends with the first win', () => {
  /** What drops less often is a find that nobody is promised. */
  const COMMON = 2000;
  // For each map, the common drops that are also first-win prizes must be exactly one: the scout
  // with the first prize. With prizes a and b, a scout dropping a passes, but any mouse that also
  // drops b makes the joined texts differ. A map without prizes must yield an empty list on both
  // sides.
  const faults = playedMaps().filter(({ mapId, arrFirstPassPropList: prizes }) => {
    const ending = Object.entries(analysesChapterConfig.getBattleDropInfoByMapId(mapId)).flatMap(
      ([mouse, { arrBattleDropDataList = [] }]) =>
        arrBattleDropDataList
          .filter((drop) => drop.probability >= COMMON && prizes.some(({ propID }) => propID === drop.propID))
          .map(({ propID }) => `${mouse} ${propID}`),
    );
    const shown = prizes.slice(0, 1).map(({ propID }) => `${MOUSE_IDS.scout} ${propID}`);
    return ending.join() !== shown.join();
  });
  expect(faults.map(({ mapId }) => mapId)).toEqual([]);
});

test('a stage recommends every card that its text names', () => {
  const foods = Object.keys(FOOD_IDS) as FoodName[];
  // The name is searched as plain text within the description, and the card is then compared by
  // id, so the order of the recommended hand does not matter.
  const lacking = playedMaps().flatMap(({ mapId, mapDesc, arrRecommendCardList: hand }) =>
    foods
      .filter((food) => mapDesc.includes(foodName(food)) && !hand.some(({ cardID }) => cardID === FOOD_IDS[food]))
      .map((food) => `${mapId}: ${foodName(food)}`),
  );
  expect(lacking).toEqual([]);
});

test('every model lives, reaches only its own actions, and creates only models that exist', () => {
  const faults = Object.values(analysesCardConfig.distModelDatas).flatMap((data) => {
    const actions = data.arrActionList.map(({ actionID }) => actionID);
    // Both branches of a bound script are gathered, since an action reached only through the else
    // branch must exist too.
    const scripts = data.arrActionList.flatMap(({ arrBindScript }) =>
      arrBindScript.flatMap((bind) => [...bind.arrExecuteList, ...bind.arrElseExecuteList]),
    );
    // Two kinds of script lead to another action: one names a single id, the other a list to draw
    // from. Other scripts contribute nothing.
    const reached = scripts.flatMap((script) =>
      script.execScript === 'onScriptChangeAction'
        ? [script.actionID]
        : script.execScript === 'onScriptRandomToAction'
          ? script.arrActionIDs
          : [],
    );
    const created = Object.keys(createdModelIDs(data)).filter((id) => !analysesCardConfig.getModelData(id));
    // One model can have several faults, and each becomes a line of its own that begins with the
    // model's id.
    return [
      ...(data.hitCount > 0 && data.hpParaValue > 0 ? [] : ['is dead at once']),
      ...(new Set(actions).size === actions.length ? [] : ['has two actions of one number']),
      ...reached.filter((id) => !actions.includes(id)).map((id) => `has no action ${id}`),
      ...created.map((id) => `creates ${id}`),
    ].map((fault) => `${data.modelID} ${fault}`);
  });
  expect(faults).toEqual([]);
  // These models are named in code and not in a table, so the loop over the loaded data would not
  // notice that one is missing.
  expect(DEFAULT_LOAD_MODEL.filter((id) => !analysesCardConfig.getModelData(id))).toEqual([]);
});

test('every food and mouse has battle data and a value for each star level', () => {
  // A `pvpLevel` above zero tells fighters from the other cards, which need neither battle data
  // nor stars.
  const fighters = Object.values(analysesCardConfig.getCardInfos()).filter(({ pvpLevel }) => pvpLevel > 0);
  expect(fighters.length).toBeGreaterThan(20);
  const unready = fighters.filter(({ modelID }) => {
    const star = analysesCardConfig.getCardStarByID(modelID);
    // The star list is indexed by level, so it has to reach as far as the highest one and hold a
    // value other than zero there.
    return !analysesCardConfig.getModelData(modelID) || !star?.arrStarValues[CARD_MAX_LEVEL];
  });
  expect(unready).toEqual([]);
});

/** Every prize below a value. */
function* prizesIn(value: unknown): Generator<{ propID: string; propCount: number }> {
  if (typeof value !== 'object' || value === null) return;
  if ('propID' in value && 'propCount' in value) yield value as { propID: string; propCount: number };
  // The search goes on below a prize as well, so prizes nested in other prizes are found.
  for (const child of Object.values(value)) yield* prizesIn(child);
}

test('a cell tells the whole count of every prize', () => {
  const prizes = [...prizesIn(tables)];
  expect(prizes.length).toBeGreaterThan(500);
  // Counts above 10,000 must be whole multiples of it: 20,000 passes, while 25,000 leaves 5,000
  // and fails. Up to 10,000 any count will do.
  expect(prizes.filter(({ propCount }) => propCount > 10_000 && propCount % 10_000)).toEqual([]);
});

test('a task that counts successes alone says so', () => {
  // Brings two sources into one shape, the script's fields plus `told`, the text a player reads. A
  // task may have one script or a list of them; `flat` evens that out, and the first one is taken.
  const scripts = [
    ...Object.values(analysesTaskConfig.distTaskTypeInfos)
      .flatMap((tasks) => Object.values(tasks))
      // Screens describe guild tasks by the texts of their scripts, not by `taskDesc`.
      .filter(({ taskType }) => taskType !== TASK_TYPE.GUILD_WEEKLY_TASK)
      .map(({ taskId, taskDesc }) => ({
        told: taskDesc,
        ...[analysesTaskConfig.getTaskScriptById(taskId)!].flat()[0]!,
      })),
    ...Object.values(analysesRoleConfig.distRoleSkillTasks)
      .flat()
      .flatMap(({ arrTaskScript }) => arrTaskScript.map((script) => ({ told: script.scriptDesc, ...script }))),
  ];
  // Each pair joins a kind of script name with the wordings that admit that only wins or successes
  // count. One of the wordings is enough.
  const WORDS: [counted: RegExp, told: RegExp][] = [
    [/^Is(Kill|UseCard)/, /胜仗|打赢/],
    [/^IsUpgrade/, /成功|升一颗星/],
  ];
  const isSilent = ({ taskScriptName, told }: (typeof scripts)[number]) =>
    WORDS.some(([counted, words]) => counted.test(taskScriptName) && !words.test(told));
  expect(scripts.filter(isSilent).map(({ told }) => told)).toEqual([]);
});

test('no result code has two texts', () => {
  const numbers = Object.keys(CODE_TEXTS).map((name) => GAME_CODE[name as keyof typeof GAME_CODE]);
  // A number is listed when it already stood earlier in the list, so two names that share one
  // number show up at the second.
  expect(numbers.filter((code, i) => numbers.indexOf(code) !== i)).toEqual([]);
  expect(analysesConfig.getCodeById(GAME_CODE.SUCCESS)).toBe('成功');
});

test.each([
  [GAME_CODE.HONOR_OVER_FLOW, '已经到上限了'],
  [GAME_CODE.SEA_GOD_COUNT_NOT_ENOUGH, '条件还差一点'],
  // This is also the number of a code that has nothing to do with a limit.
  [GAME_CODE.EQUIP_FULL, '没有成功，请再试一次'],
])('code %i, which has no text of its own, says "%s"', (code, text) => {
  expect(analysesConfig.getCodeById(code)).toBe(text);
});

test('gifts and chests pay currencies into the purse, not into the bag', () => {
  const all = [...Object.values(tables.giftInfos), ...Object.values(tables.chestInfos)];
  const inTheBag = all.filter(({ arrGiftContentList }) =>
    arrGiftContentList.some((content) => 'propID' in content && content.propID in DIST_CURRENCY_PROP),
  );
  expect(inTheBag).toEqual([]);
});

test('mice of a level that has no values are refused', () => {
  const course: Course = { ground: 'porch', waves: [wave(1, 'scout')], level: WAVE_MAX_LEVEL };
  // The call is wrapped in a function because `enemyInfo` throws while it builds the map. The
  // message names both map and level.
  expect(() => enemyInfo(1, course)).toThrow('map 1 has mice of level 65');
});
