/*
 * Checks how gifts are opened, previewed and looked up, against a small table loaded into a fresh
 * reader before each test. Opening yields separate items with the props merged at the end, while
 * the client preview keeps one entry per content and multiplies its amount. Lookups go both ways:
 * from a gift to its single content, and from a card or equipment back to the gifts that hold it.
 */
import { beforeEach, expect, test } from 'vitest';
import { AnalysesPropConfig } from '../../src/config/analysesPropConfig';
import { DATA_TYPE, DIST_MONTH_CARD_LEVEL } from '../../src/define';

const coins = { giftContentType: 1, baseId: 1, value: 100 };
const props = (propCount: number, propID = '0x00000020') => ({ giftContentType: 3, propID, propCount });
const card = {
  giftContentType: 4,
  modelID: '0x00000010',
  star: 2,
  bind: 1,
  expiredTime: 86400,
  randAttrId: 3,
  randAttrLevel: 1,
};
const equip = { giftContentType: 5, equipID: '0x00000030', bind: 0 };

let reader: AnalysesPropConfig;
beforeEach(() => {
  reader = new AnalysesPropConfig();
  const gifts = { mixed: [coins, props(2), props(1), card], card: [card], equips: [equip, equip], coins: [coins] };
  const table = Object.entries(gifts).map(([giftID, arrGiftContentList]) => [giftID, { giftID, arrGiftContentList }]);
  reader.initPropConfig('giftInfos', Object.fromEntries(table));
});

test('a gift opened three times: props last and added up', () => {
  const items = reader.dealGiftData(7, reader.getGiftInfoByID('mixed')!, 3, 1000);
  expect(items.map((item) => item.dataType)).toEqual([6, 4, 6, 4, 6, 4, 3]);
  expect(items.at(-1)).toEqual({ dataType: DATA_TYPE.PROP, uin: 7, propsId: 32, propsCount: 9 });
  expect(items[0]).toEqual({ dataType: DATA_TYPE.ROLE, uin: 7, baseId: 1, value: 100, type: 0 });
  // The lifetime runs from the opening time, so 1000 + 86400 gives 87400.
  expect(items[1]).toMatchObject({ cardId: 16, level: 2, bind: 1, randAttr1: 3, expiredTime: 87400, foreverName: '' });
  // The three cards have an id each; coins and props have none, and their shared undefined is the
  // fourth value.
  expect(new Set(items.map((item) => item.uniqueId)).size).toBe(4);
});

test('a gift shown with a count: amounts multiplied, in order', () => {
  const items = reader.dealClientGiftData(1, reader.getGiftInfoByID('mixed')!, 3, 0);
  // The card has neither value nor propsCount, so its count of 3 travels as text in foreverName.
  expect(items.map((item) => item.value ?? item.propsCount ?? item.foreverName)).toEqual([300, 6, 3, '3']);
});

test('what a gift shows of itself, when it holds one thing alone', () => {
  expect(reader.getGiftCardInfo('card')).toMatchObject({ cardId: 16, expiredTime: 86400 });
  expect(reader.getGiftCardInfo('mixed')).toBeNull();
  expect(reader.getGiftEquipInfo('equips')).toBeNull();
  expect(reader.getGiftCurrencyInfo('coins')).toEqual(coins);
  expect(reader.getGiftCardByCardID('0x00000010')?.giftID).toBe('card');
  // A gift that holds the same equipment twice is listed twice.
  expect(reader.getGiftEquipByModelID('0x00000030').map((gift) => gift.giftID)).toEqual(['equips', 'equips']);
});

test('month cards have a use though no table lists them by id', () => {
  expect(reader.checkUsePropInfo(DIST_MONTH_CARD_LEVEL[2]!.propID)).toBe(true);
  expect(reader.checkUsePropInfo('0x00000020')).toBe(false);
});
