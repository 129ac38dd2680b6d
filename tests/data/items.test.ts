/*
 * Checks the stores of what a player owns: cards, props, equipment and tasks. The tests fill a
 * store the way server messages would, with a full list and then updates made of changed entries
 * and deleted ids, and compare what the getters give back. The stores are shared objects, so each
 * test starts from a reset and from a server clock at 0. They differ in what happens to an id that
 * is both updated and deleted: a card stays, while props and equipment go.
 */
import { beforeEach, expect, test } from 'vitest';
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { cardServerData } from '../../src/data/cardServerData';
import { equipServerData } from '../../src/data/equipServerData';
import { propServerData } from '../../src/data/propServerData';
import { resetPlayerData } from '../../src/data/resetPlayerData';
import { taskServerData } from '../../src/data/taskServerData';
import { DATA_TYPE, DIST_DELETE_GIFT_LIST, NullCard, NullEquip, TASK_STATUS } from '../../src/define';

const card = (uniqueId: string, cardId: number, level: number, more = {}) => ({
  ...NullCard,
  uniqueId,
  cardId,
  level,
  ...more,
});
const ids = (list: { uniqueId: string }[]) => list.map((entry) => entry.uniqueId);

beforeEach(() => {
  resetPlayerData();
  systemTimeMgr.systemTime = 0;
});

// The update deletes first and adds afterwards: b, 7, a becomes a, and then a, 7, c. The unknown
// id 'gone' does no harm. The id '7' also shows that ids made of digits are not moved to the
// front, as the keys of a plain object would be.
test('cards keep the order in which they came; one that is deleted and updated stays', () => {
  cardServerData.setCardDataList([card('b', 1, 1), card('7', 1, 2), card('a', 2, 3)]);
  cardServerData.updateCardDataList([card('7', 1, 5), card('c', 1, 1)], ['7', 'b', 'gone']);
  // A second full list adds to the cards held and does not replace them: a gets level 4 in its old
  // place, and 7 and c remain.
  cardServerData.setCardDataList([card('a', 2, 4)]);
  expect([...cardServerData.getCardDataList().keys()]).toEqual(['a', '7', 'c']);
  expect(cardServerData.getCardDataByUID('a')?.level).toBe(4);
  cardServerData.updateLockCardData('a', 2);
  cardServerData.updateLockCardData('gone', 2);
  expect(cardServerData.getCardDataByUID('a')?.setTradeFlag).toBe(2);
});

test('a lent card is no longer held when the server has taken it back, and saved decks still know its type', () => {
  // The lent card ends at 100 while the clock stands at 0, so it disappears because of the
  // deletion and not because it ran out.
  cardServerData.setCardDataList([card('own', 1, 1), card('lent', 2, 9, { expiredTime: 100 })]);
  cardServerData.updateMatchSelectCardUidList(['lent', 'own']);
  const held = () => ({
    all: [...cardServerData.getCardDataList().keys()],
    selected: ids(cardServerData.getMatchSelectCardDataList()),
  });
  expect(held()).toEqual({ all: ['own', 'lent'], selected: ['lent', 'own'] });
  cardServerData.updateCardDataList([], ['lent']);
  expect(held()).toEqual({ all: ['own'], selected: ['own'] });
  expect(cardServerData.getCardDataByUID('lent')).toBeUndefined();
});

test('selected cards: those still owned in their order, and none of them as material', () => {
  cardServerData.setCardDataList([card('a', 1, 3), card('b', 1, 3)]);
  cardServerData.updateMatchSelectCardUidList(['b', 'gone', 'a']);
  expect(ids(cardServerData.getMatchSelectCardDataList())).toEqual(['b', 'a']);
  // Both cards of this type and level are selected, so no material is left; with only a selected,
  // b becomes free again.
  expect(cardServerData.getCardDataByStar('0x00000001', 3)).toBeUndefined();
  cardServerData.updateMatchSelectCardUidList(['a']);
  expect(cardServerData.getCardDataByStar('0x00000001', 3)?.uniqueId).toBe('b');
  expect(cardServerData.getMatchSelectCardByUid('b')).toBeUndefined();
});

test('the best card of a family is the highest that has not run out, with random attributes if any has', () => {
  const best = (...cards: ReturnType<typeof card>[]) => {
    // Without this reset the cards of the previous call would still be held, since setCardDataList
    // adds to them.
    resetPlayerData();
    cardServerData.setCardDataList(cards);
    return cardServerData.getBattleCardDataByIdList(['0x00000001', '0x00000002'], 100)?.uniqueId;
  };
  expect(best()).toBeUndefined();
  // Card b ended at 99, before the given time of 100, and c has the highest level but its type is
  // not in the list. A card that ends at exactly 100, as in the next line, still counts.
  expect(best(card('a', 1, 3), card('b', 2, 5, { expiredTime: 99 }), card('c', 3, 9))).toBe('a');
  expect(best(card('a', 1, 3), card('b', 2, 5, { expiredTime: 100 }))).toBe('b');
  // All three have level 3: random attributes decide between equals, so the later c wins over a.
  expect(best(card('a', 1, 3), card('b', 1, 3), card('c', 2, 3, { randAttrTime: 1 }))).toBe('c');
});

test('a four-player battle lends the cards that the player lacks, and keeps its list', () => {
  analysesCardConfig.initCardConfig('cardInfos', {
    '0x00000001': { baseCardId: 1 },
    '0x00000002': { baseCardId: 1 },
    '0x00000005': { baseCardId: 5 },
  });
  analysesCardConfig.initCardConfig('cardTransferRule', {
    '0x00000001': { arrTransCardIDList: ['0x00000001', '0x00000002'] },
  });
  const fixed = (modelID: string, star: number) => ({ modelID, star });
  analysesActivityConfig.initActivityConfig('fourPassBattleInfo', {
    1: { mapId: 10, arrFixedBattleCardList: [fixed('0x00000001', 4), null, fixed('0x00000005', 4)] },
    2: { mapId: 11, arrFixedBattleCardList: [] },
  });
  // The rule for type 1 also accepts type 2, so 'own' at level 6 takes the first place, which asks
  // for 4. 'weak' has the right type but only level 3, so a card of level 4 with an empty uniqueId
  // is lent instead. The null entry between them is skipped.
  cardServerData.setCardDataList([card('own', 2, 6), card('weak', 5, 3)]);
  const list = cardServerData.getFourPassCardDataList(10);
  expect(list).toMatchObject([
    { uniqueId: 'own', cardId: 2, level: 6, dataType: DATA_TYPE.CARD },
    { uniqueId: '', cardId: 5, level: 4, dataType: DATA_TYPE.CARD },
  ]);
  // The dataType is put on a copy; the stored card must not gain it.
  expect(cardServerData.getCardDataByUID('own')).not.toHaveProperty('dataType');
  // The list is kept whatever map is asked for: map 11 gets the very same array as map 10, until
  // an empty list is set and the list is made anew.
  expect(cardServerData.getFourPassCardDataList(11)).toBe(list);
  cardServerData.setFourPassCardDataList([]);
  expect(cardServerData.getFourPassCardDataList(11)).toEqual([]);
});

test('goddess cards stand in slots; an update may only delete', () => {
  cardServerData.setGoddessCardDataList([card('a', 1, 1), card('b', 1, 1, { setTradeFlag: 9 })]);
  cardServerData.updateGoddessCardData(card('c', 1, 1, { setTradeFlag: 1 }), []);
  cardServerData.updateGoddessCardData(null, [card('a', 1, 1)]);
  // The number is compared with setTradeFlag: the first getter leaves out the cards that carry it,
  // the second returns just those. Card a went with the update that brought no new card.
  expect(ids(cardServerData.getGoddessCardDataList(9))).toEqual(['c']);
  expect(ids(cardServerData.getGoddessSelectCardDataList(9))).toEqual(['b']);
});

test('props: retired gifts are left out of the full list, fractions out of a single count', () => {
  const retired = Number(Object.keys(DIST_DELETE_GIFT_LIST)[0]);
  const prop = (propsId: number, propsCount: number) => ({ propsId, propsCount });
  propServerData.setPropDataList([prop(retired, 1), prop(0x12700020, 2.7), prop(5, 1)]);
  // Integer keys of an object come in ascending order, so 5 stands first although it was set last.
  expect(Object.keys(propServerData.getPropDataList())).toEqual(['5', String(0x12700020)]);
  // Prop 5 is updated to 9 and deleted in one call, and its count ends at 0. The retired gift,
  // though left out of the full list, can still be read by its id.
  propServerData.updatePropDataList([prop(retired, 3), prop(5, 9)], [5, 6]);
  expect([retired, 5].map((id) => propServerData.getPropDataById(id).propsCount)).toEqual([3, 0]);
  expect(propServerData.getPropDataById(0x12700020)).toEqual({
    dataType: DATA_TYPE.PROP,
    propsId: 0x12700020,
    propsCount: 2,
  });
  // The fraction survives here and in the list by type; getPropDataById alone cuts 2.7 down to 2.
  expect(propServerData.getPebblePropDataById()).toEqual({ propsCount: 2.7, bindPropsCount: 0 });
  const infos = { '0x12700020': { propType: 1 } } as never;
  expect(propServerData.getPropDataByType(1, infos)).toMatchObject([{ propsCount: 2.7 }]);
  expect(propServerData.getPropBagCount()).toBe(2);
});

test('lists of equipment leave out what is hidden or has run out, and some of them what is worn, lent or set with gems', () => {
  const equip = (uniqueId: string, more = {}) => ({ ...NullEquip, uniqueId, itemId: 0x14000001, ...more });
  equipServerData.setEquipDataList([
    equip('plain', { gem0: 1 }),
    equip('worn', { status: 1 }),
    equip('gem', { gem0: 1, gem1: 0x15000001 }),
    equip('ends', { expiredTime: 100 }),
    equip('later', { expiredTime: 101, status: 1 }),
    equip('hidden', { itemId: 0x14d00020 }),
  ]);
  // Equipment that ends at 100 is already out at 100, unlike a card, and 101 is still in. Called
  // without a time, getEquipDataList leaves out whatever has an end, even 'later'.
  expect(ids(equipServerData.getEquipDataListByTime(100))).toEqual(['plain', 'worn', 'gem', 'later']);
  expect(ids(equipServerData.getEquipDataList())).toEqual(['plain', 'worn', 'gem']);
  expect(ids(equipServerData.getAllEquipDataList(100))).toContain('hidden');
  expect(ids(equipServerData.getNoGemEquipDataList())).toEqual(['plain']);
  expect(ids(equipServerData.getRoleWearEquipList(100))).toEqual(['worn', 'later']);
  expect(ids(equipServerData.getUpgradeEquipDataList({ '0x14000001': {} }))).toEqual(['plain', 'worn', 'gem']);
  expect(equipServerData.getEquipDataList()[0]?.dataType).toBe(DATA_TYPE.EQUIP);
  expect(equipServerData.getEquipDataByUniqueId('plain')).not.toHaveProperty('dataType');
  equipServerData.updateEquipDataList([equip('plain')], ['plain']);
  expect(equipServerData.getEquipDataByUniqueId('plain')).toBeUndefined();
});

test('a task award is taken, waiting or not earned yet', () => {
  const task = (taskId: number, complete: number) => ({ uin: 1, taskId, taskProgress: 0, complete });
  // Each award value holds thirty tasks, one bit per task: id 29 is bit 29 of index 1, and id 30
  // is bit 0 of index 2.
  taskServerData.setTaskAwardDataList([
    { uin: 1, awardIndex: 1, awardValue: 1 << 29 },
    { uin: 1, awardIndex: 2, awardValue: 1 },
  ]);
  taskServerData.setTaskDataList([task(28, 1), task(31, 0), task(0, 0)]);
  const { AWARDED, COMPLETE, ACCEPT } = TASK_STATUS;
  // Task 28 is complete with its bit clear, so its award waits. Ids 60, 750 and -1 have no award
  // value and count as taken, whereas 32 has one with a clear bit and is merely not earned yet.
  const statuses = [28, 29, 30, 31, 32, 60, 750, -1].map((id) => taskServerData.checkTaskAwardStatus(id));
  expect(statuses).toEqual([COMPLETE, AWARDED, AWARDED, ACCEPT, ACCEPT, AWARDED, AWARDED, AWARDED]);
  // The second argument is the id to remove, and 0 means none: task 0 is still there afterwards.
  taskServerData.updateTaskData([task(31, 1)], 0);
  taskServerData.updateTaskData([], 28);
  expect([0, 28, 31].map((id) => taskServerData.getTaskDataById(id)?.complete)).toEqual([0, undefined, 1]);
});
