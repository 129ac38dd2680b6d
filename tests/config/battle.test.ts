/*
 * Runs the gathering and loading of a battle's models against JSON held in memory and a loader
 * that returns stubs. Before each test a new AnalysesBattleConfig gets this loader, while the
 * shared analysesConfig and analysesCardConfig are given their source and tables again. JSON
 * reads, entity spines and nodes are written to `asked` in the order of the requests, so the tests
 * can tell what was fetched and that nothing was fetched twice. The map test stops at the list of
 * ids; the others go on to load models.
 */
import { beforeEach, expect, test } from 'vitest';
import { AnalysesBattleConfig } from '../../src/config/analysesBattleConfig';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../src/config/analysesConfig';
import { BATTLE_CARD_TYPE, DEFAULT_LOAD_MODEL, EQUIP_POS_TYPE, MODEL_ID, MODEL_TYPE } from '../../src/define';

const { CARD, ENEMY, BULLET, EQUIP } = MODEL_TYPE;
const MOUSE = '0x00000001';
const MOUSE_BULLET = '0x00020093';
const SPLASH = '0x00020070';
const IDLE_CARD = '0x11120040';
const FLYING_CARD = '0x11120050';
const BADGE = '0x20000001';

let battle: AnalysesBattleConfig;
let asked: string[];

/**
 * Wraps scripts in the nesting of an action list: action, bind script, execute list. The enemy and
 * its bullet below create each other through such scripts, so a loader that did not remember what
 * it has reached would never end.
 */
const script = (...scripts: object[]) => [{ arrBindScript: [{ arrExecuteList: scripts }] }];
const files: Record<string, object> = {
  [`enemies/${MOUSE}`]: { modelID: MOUSE, arrActionList: script({ scriptType: 5, modelID: MOUSE_BULLET }) },
  [`bullets/${MOUSE_BULLET}`]: {
    modelID: MOUSE_BULLET,
    needModelID: SPLASH,
    arrActionList: script({ scriptType: 5, modelID: MOUSE }, { scriptType: 52, talentID: 38 }),
  },
  [`bullets/${SPLASH}`]: { modelID: SPLASH, arrActionList: [] },
  [`cards/${IDLE_CARD}`]: { modelID: IDLE_CARD, arrActionList: [] },
  [`cards/${FLYING_CARD}`]: { modelID: FLYING_CARD, arrActionList: [] },
  [`equips/${BADGE}`]: { modelID: BADGE, arrActionList: [] },
};

beforeEach(() => {
  asked = [];
  battle = new AnalysesBattleConfig();
  battle.loader = {
    loadEntityModelSpine: async (id) => {
      asked.push(`spine ${id}`);
      return { id } as never;
    },
    // One star skeleton comes back as null. The loading test then counts 17 entries under
    // MODEL_TYPE.STAR.
    loadSpineSkeletonData: async (folder, name) => (name.endsWith('18') ? null : ({ folder, name } as never)),
    loadNode: async (path) => {
      asked.push(path);
      return { path } as never;
    },
  };
  // An id without an entry in `files` makes the read reject, as a failed request would. The clone
  // keeps changes made to loaded data out of the fixtures that later tests use, and `resourceID`
  // falls back to the model's own id because no entry sets one.
  analysesConfig.source.loadJson = async (path) => {
    asked.push(path);
    const data = files[path.replace('config/game/battle/', '')];
    if (!data) throw new Error('missing');
    return structuredClone({ resourceID: (data as { modelID: string }).modelID, ...data });
  };
  const model = (modelID: string, modelType: number, more = {}) => [
    modelID,
    { modelID, resourceID: modelID, modelType, status: 1, ...more },
  ];
  // The card config outlives a test. Model data that an earlier test has loaded must go, or its
  // files might not be asked for again and `asked` would depend on the order of the tests.
  analysesCardConfig.distModelDatas = {};
  // The idle card differs from the others by `status: 0`: the loading test finds it in the
  // returned list, but no picture request for it. The badge has a model row too, yet is not in
  // that list.
  analysesCardConfig.initCardConfig(
    'modelInfos',
    Object.fromEntries([
      model(MOUSE, ENEMY),
      model(MOUSE_BULLET, BULLET),
      model(SPLASH, BULLET),
      model(IDLE_CARD, CARD, { status: 0 }),
      model(FLYING_CARD, CARD),
      model(BADGE, EQUIP, { pos: EQUIP_POS_TYPE.BADGE }),
    ]),
  );
  analysesCardConfig.initCardConfig('cardInfos', { [FLYING_CARD]: { battleCardType: BATTLE_CARD_TYPE.ON_SKY } });
});

test('a map needs its enemies, what stands on it, what is recommended and what drops', () => {
  const enemy = (enemyID: string, ...arrRandEnemyIDList: string[]) => ({ enemyID, arrRandEnemyIDList });
  const wave = { arrSingleEnemyList: [enemy(MOUSE, 'r')] };
  // Of the three cells, the card is the one that adds an id at this place in the expected list;
  // the bullet and the empty id add none there.
  const cell = (modelID: string) => ({ modelLevel: { modelID } });
  analysesChapterConfig.setMapEnemyInfo(1, {
    arrEnemyGroupList: [{ arrWaveEnemyList: [wave], arrBossEnemyList: [enemy('boss')] }],
    arrMapGridInfoList: [cell(IDLE_CARD), cell(SPLASH), cell('')],
  } as never);
  analysesChapterConfig.updateMapInfo({ mapId: 1, arrRecommendCardList: [{ cardID: 'advice' }] } as never);
  // The id of a drop shows its origin: `drops(2, 2, 4)` makes '2/2' and '2/4'. Of these '2/2' is
  // expected and '2/4' is not, while '4/4' from the group of type 4 is. From `drops(1, 1, 2)` just
  // '1/2' remains.
  const drops = (type: number, ...types: number[]) => ({
    battleDropType: type,
    arrBattleDropDataList: types.map((battleDropType) => ({ battleDropType, modelID: `${type}/${battleDropType}` })),
  });
  analysesChapterConfig.initChapterConfig('battleDropInfos', {
    1: { a: drops(2, 2, 4), b: drops(4, 4), c: drops(1, 1, 2) },
  });
  const event = (endTime: number, type: number) => ({
    endTime,
    distActivityMapDropInfos: { 1: { a: drops(type, 2) } },
  });
  // The list is asked for at time 50. The event that ended at 49 gives nothing, the one that ends
  // at 50 still gives '9/2', so the end itself belongs to the event.
  analysesChapterConfig.initChapterConfig('activityMapDropInfos', [event(49, 8), event(50, 9)]);
  const ids = [
    'r',
    MOUSE,
    'boss',
    IDLE_CARD,
    ...DEFAULT_LOAD_MODEL,
    MODEL_ID.MODEL_FOOD_MIANFENDAI,
    'advice',
    '2/2',
    '4/4',
    '1/2',
    '9/2',
  ];
  // None of these ids is an integer key, so `Object.keys` returns them in the order of insertion
  // and the comparison covers the order of gathering as well.
  expect(Object.keys(battle.getMapBattleModelIDList(1, 50))).toEqual(ids);
});

test('models are loaded with all that they create or need, each once, in the order in which they are reached', async () => {
  // JavaScript lists the integer key 38 first, wherever it is written. Neither 38 nor 0xff has a
  // model row above, and neither appears in the result.
  const ids = {
    [MOUSE]: MOUSE,
    [SPLASH]: SPLASH,
    38: '38',
    [BADGE]: BADGE,
    [IDLE_CARD]: IDLE_CARD,
    [FLYING_CARD]: FLYING_CARD,
    '0xff': '0xff',
  };
  const list = await battle.loaderBattleUseModelResList(ids);
  // The bullet comes through the enemy's script and the splash through the bullet's `needModelID`,
  // both before the next listed id is taken. Going level by level would put the listed splash
  // ahead of the bullet.
  expect(list.map((info) => info.modelID)).toEqual([MOUSE, MOUSE_BULLET, SPLASH, IDLE_CARD, FLYING_CARD]);
  expect(new Set(asked).size).toBe(asked.length);
  // Sorted, since the order of picture requests is not part of the rule. The enemy and both
  // bullets ask for a spine, the flying card for a node.
  expect(asked.filter((path) => !path.startsWith('config')).sort()).toEqual([
    `animation/cards/${FLYING_CARD}`,
    'animation/star/star',
    `spine ${MOUSE}`,
    `spine ${SPLASH}`,
    `spine ${MOUSE_BULLET}`,
  ]);
  expect(Object.keys(battle.getSkeletonDatas()[MODEL_TYPE.STAR]!)).toHaveLength(17);
  expect(battle.getSkeletonData(ENEMY, MOUSE)).toBeDefined();
});

test('a model whose battle data is missing is left out', async () => {
  // The read for 0xff rejects, and `loadModelData` must turn that into undefined instead of
  // passing the rejection on.
  expect(await battle.loadModelData(ENEMY, '0xff')).toBeUndefined();
});

test('a model whose pictures are missing keeps no battle from starting', async () => {
  const { loadNode } = battle.loader!;
  // Rejects for card pictures alone and hands other paths to the former function. The whole loader
  // is replaced before each test, so the change ends here.
  battle.loader!.loadNode = (path) => (path.startsWith('animation/cards') ? Promise.reject('missing') : loadNode(path));
  await battle.loaderBattleUseModelResList({ [FLYING_CARD]: FLYING_CARD, [MOUSE]: MOUSE });
  expect({
    pictures: battle.getAnimationNodeByID(FLYING_CARD),
    otherSkeleton: battle.getSkeletonData(ENEMY, MOUSE),
  }).toEqual({ pictures: undefined, otherSkeleton: expect.anything() });
});
