import { deflate } from 'pako';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { AnalysesConfig } from '../../src/config/analysesConfig';
import { CONFIG_TABLES } from '../../src/config/configTables';
import { PROP_FROM_TYPE as FROM } from '../../src/define';

let hub: AnalysesConfig;
const pack = (text: string) => {
  hub.source = { loadJson: async () => null, loadBytes: async () => deflate(text) };
};

beforeEach(() => {
  hub = new AnalysesConfig();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

test('no file key is part of another, so a file named by its key fills one field', () => {
  const keys = Object.values(CONFIG_TABLES).flatMap((fields) => Object.values(fields));
  expect(keys.flatMap((key) => keys.filter((other) => other !== key && other.includes(key)))).toEqual([]);
});

test('the packed files reach their readers, without the test chapter', async () => {
  pack(
    JSON.stringify({ base: { single_card: { a: {} } }, cardInfos: { a: { cardId: 7 } }, chapters: { 0: {}, 1: {} } }),
  );
  expect(await hub.loadWxGameZipAssets()).toBe(true);
  expect(hub.getSingleCardInfo('a')).toEqual({});
  expect(analysesCardConfig.getCardInfoByID('a')).toEqual({ cardId: 7 });
  expect(Object.keys(analysesChapterConfig.getChapterInfos())).toEqual(['1']);
});

const steps = (propID: string) => [{ arrAwardPropInfoList: [{ propID, propCount: 1 }] }];

test.each<[what: string, files: { activityInfos?: object; [table: string]: unknown }]>([
  ['no table', { chapters: null }],
  ['a text', { chapters: 'none' }],
  ['no table that anybody reads', { somethingNew: null }],
  ['an activity without steps', { activityInfos: { 8: { activityId: 7 } } }],
  ['an activity with an empty step', { activityInfos: { 8: { activityId: 7, arrActivityAwardInfoList: [null] } } }],
  ['an award without steps', { awardInfos: { 8: { awardType: 8 } } }],
  ['a shop without goods', { shopInfos: { 8: null } }],
  ['a map without drops', { battleDropInfos: { 10101: null } }],
  ['a star award without props', { starAwardInfos: { 1: { 1: [null] } } }],
])('%s is reported and ends no start; the others are there', async (_what, { activityInfos = {}, ...files }) => {
  const good = { uniqueId: 9, activityId: 7, activityIndex: 2, title: 'T', arrActivityAwardInfoList: steps('p') };
  const none = { starAwardInfos: {}, battleDropInfos: {}, shopInfos: {}, awardInfos: {}, chapters: {} };
  pack(JSON.stringify({ ...none, ...files, activityInfos: { ...activityInfos, 9: good }, cardInfos: { b: {} } }));
  expect(await hub.loadWxGameZipAssets()).toBe(true);
  expect(console.error).toHaveBeenCalledOnce();
  expect(analysesCardConfig.getCardInfos()).toEqual({ b: {} });
  expect(Object.keys(analysesActivityConfig.getActivityInfos())).toEqual(['9']);
  expect(hub.getPropFromInfoByID('p').map(({ value }) => value)).toEqual(['7-2']);
});

test.each([['{'], ['null']])('packed files that read "%s" are reported', async (text) => {
  pack(text);
  expect(await hub.loadWxGameZipAssets()).toBe(false);
  expect(console.error).toHaveBeenCalled();
});

test('a refresh takes over what arrives whole and asks again for the rest', async () => {
  const model = 'game/battle/cards/0x11120040.json';
  const strange = 'game/battle/cards/0x11120050.json';
  hub.setJsonFileUniqueIDs({ same: 1, 'a/cardInfos.json': 1, 'a/base.json': 1 });
  const files: Record<string, string | null> = {
    'a/cardInfos.json': '{ broken',
    'a/base.json': '{"single_card":{"c":1}}',
    lost: null,
    [model]: '{"modelID":"0x11120040"}',
    [strange]: '{"modelID":"0x11120099"}',
  };
  const asked: string[] = [];
  await hub.refreshFiles(
    { same: 1, 'a/cardInfos.json': 2, 'a/base.json': 2, lost: 2, [model]: 2, [strange]: 2 },
    async (name) => {
      asked.push(name);
      const jsonData = files[name];
      return jsonData ? { jsonFile: name, jsonData } : null;
    },
  );
  expect(asked).toEqual(Object.keys(files));
  expect(hub.jsonFileUniqueIDs).toEqual({ same: 1, 'a/cardInfos.json': 1, 'a/base.json': 2, [model]: 2, [strange]: 2 });
  expect(hub.compareFileMd5(hub.distJsonFileUniqueIDs)).toEqual(['a/cardInfos.json', 'lost']);
  expect(analysesCardConfig.getModelData('0x11120040')).toBeDefined();
  expect(analysesCardConfig.getModelData('0x11120099')).toBeUndefined();
  expect(hub.distBaseConfig).toEqual({});
});

test('the sources of a prop: one for each place, the first of equal keys', async () => {
  const drop = { battleDropType: 1, propID: 'p' };
  pack(
    JSON.stringify({
      starAwardInfos: { 1: { 1: [{ propID: 'p' }] } },
      battleDropInfos: {
        10101: { e: { battleDropType: 1, arrBattleDropDataList: [drop, drop] }, f: { battleDropType: 1 } },
        10102: { e: { battleDropType: 2, arrBattleDropDataList: [drop] } },
      },
      shopInfos: { 3: [{ propID: 'p' }] },
      activityInfos: { 9: { activityId: 7, activityIndex: 2, title: 'T', arrActivityAwardInfoList: steps('p') } },
      awardInfos: { 3: { awardType: 3, awardTitle: 'A', arrAwardVerifyInfoList: steps('p') } },
    }),
  );
  expect(await hub.loadWxGameZipAssets()).toBe(true);
  expect(hub.getPropFromInfoByID('p').map(({ fromType, value }) => ({ fromType, value }))).toEqual([
    { fromType: FROM.STAR, value: 'prefabs/form/award/StarAwardForm' },
    { fromType: FROM.PASS, value: '10101' },
    { fromType: FROM.SHOP, value: '3' },
    { fromType: FROM.ACTIVITY, value: '7-2' },
  ]);
  expect(hub.getPropFromInfoByID('q')).toEqual([]);
});
