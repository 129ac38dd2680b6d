import { beforeAll, expect, test, vi } from 'vitest';
import { analysesConfig } from '../../src/config/analysesConfig';
import { BaseData } from '../../src/data/baseData';
import { DATA_TYPE, PROP_FROM_TYPE as FROM, MAP_TYPE } from '../../src/define';
import { FormPath } from '../../src/define/client';

beforeAll(() => {
  analysesConfig.analysesJson('mapInfos', {
    1: { mapType: MAP_TYPE.NIGHTMARE, chapterId: 3 },
    2: { mapType: MAP_TYPE.MAGIC_TOWER, chapterId: 0 },
    3: { mapType: MAP_TYPE.ELITE, chapterId: 1 },
  });
  analysesConfig.analysesJson('propInfos', { '0x00000010': { propName: '面粉' } });
  analysesConfig.analysesJson('modelInfos', { '0x00000020': { modelName: '包子' } });
});

test.each<[FROM, string, unknown[]]>([
  [FROM.PASS, '1', [FormPath.CHAPTER_FORM, MAP_TYPE.NIGHTMARE, 3]],
  [FROM.PASS, '2', [FormPath.MAGIC_TOWER_FORM]],
  [FROM.PASS, '3', [FormPath.ELITE_FORM]],
  [FROM.PASS, '4', []],
  [FROM.ACTIVITY, '8-1', [FormPath.DAILY_RECHARGE_FROM]],
  [FROM.ACTIVITY, '62-2', [FormPath.GODDESS_FORM, 1, 2]],
  [FROM.ACTIVITY, '3-1', []],
  [FROM.ACTIVITY, '62', []],
  [FROM.SHOP, '3', [FormPath.SHOP_FROM, 3]],
  [FROM.SHOP, '6', []],
  [FROM.AWARD, '4', [FormPath.SHOP_FROM, 2]],
  [FROM.AWARD, '12', [FormPath.COLLECT_FORM, 12]],
  [FROM.STAR, '', [FormPath.STAR_AWARD_FORM, 1, 1]],
  [FROM.COMPOSE, '2', [FormPath.COMPOSE_FORM, 2]],
  [FROM.GIFT, FormPath.BAG_FORM, [FormPath.BAG_FORM]],
])('a prop source of type %i, "%s", leads to %j', async (fromType, value, expected) => {
  const state = new BaseData();
  const leadTo = vi.spyOn(state.services, 'leadTo');
  await state.openPropFrom({ fromType, value, name: '' });
  expect(leadTo.mock.calls.flat()).toEqual(expected);
});

test.each([
  [{ dataType: DATA_TYPE.PROP, propsId: 0x10, propsCount: 5 }, '面粉x5'],
  [{ dataType: DATA_TYPE.CARD, cardId: 0x20, level: 3 }, '3星包子'],
  [{ dataType: DATA_TYPE.EQUIP, itemId: 0x20 }, '包子'],
  [{ dataType: DATA_TYPE.ROLE, baseId: 1, value: 100 }, '金币x100'],
  [{ dataType: DATA_TYPE.PROP, propsId: 0x11, propsCount: 5 }, ''],
])('an award record of %j reads %s', (gridData, text) => {
  const awardTime = new Date('2026-03-04T05:06:07').getTime() / 1000;
  const state = new BaseData();
  expect(state.formatAwardRecordData({ awardTime, gridData })).toBe(`2026-03-04 05:06:07 ${text}`);
  expect(state.formatAwardRecordData({ awardTime: 0, gridData })).toBe(` ${text}`);
});
