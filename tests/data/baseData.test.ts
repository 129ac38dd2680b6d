/*
 * Checks the line of text that formatAwardRecordData builds from an award's time in seconds and
 * its data: local date and time, a space, then name and amount.
 */
import { beforeAll, expect, test } from 'vitest';
import { analysesConfig } from '../../src/config/analysesConfig';
import { BaseData } from '../../src/data/baseData';
import { DATA_TYPE } from '../../src/define';

beforeAll(() => {
  analysesConfig.analysesJson('propInfos', { '0x00000010': { propName: '面粉' } });
  analysesConfig.analysesJson('modelInfos', { '0x00000020': { modelName: '包子' } });
});

// Numeric ids are looked up as padded hex, 0x10 as '0x00000010'; an id without a table row gives
// an empty text, count included.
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
