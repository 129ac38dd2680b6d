/*
 * Plays the challenge mode through its screens in a headless session and checks what remains in
 * the sandbox player: the stage reached, the placements left per card, and the field and fire kept
 * between stages. A test first shapes the player, then opens the form directly or walks in from
 * the town, and taps as a user would. Results are read from two sides, the cells and texts on the
 * screen and the stored hand and layout, so that a difference between the two shows up. Several
 * tests also drop, delay or slow calls on the session's line to see what a run survives.
 */
import { expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { challengeHand } from '../../../sandbox/logic/challenge';
import { today } from '../../../sandbox/logic/daily';
import { layouts } from '../../../sandbox/logic/layouts';
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { TimeUtil } from '../../../src/core/timeUtil';
import { activityServerData } from '../../../src/data/activityServerData';
import { AWARD_TYPE, BATTLE_DROP_TYPE, BATTLE_STATE, MAP_HASH_LAYER, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { tap } from '../../../src/engine/headless';
import { CardGrid } from '../../../src/form/base/CardGrid';
import type { CardData } from '../../../src/protocols/records';
import { cellPoint } from '../../play/battle';
import { openAs, type Session } from '../../play/openAs';
import { comeBack, inTown } from '../../town/fixture';
import { beginBattle, endBattle, leaveResult, tapInTown } from './journey';

/**
 * These ids match a cell's modelID as they stand, while a card of the player holds its cardId as a
 * number, so searches among the cards need Number(...).
 */
const { stove, mooncake, saucer } = FOOD_IDS;
const { CHALLENGE_INDEX, CHALLENGE_RESET_COUNT, COIN } = ROLE_BASE_ID;

const LOST_ANSWER = '没能取到最新内容，要再试一次吗？';

const cellsIn = (me: Session, holder: string) => me.find(holder).findComponents(CardGrid);
/**
 * A cell without a uniqueId gives [], which flatMap drops. The result is therefore in slot order
 * but without gaps, and an index in it equals the slot number only while no slot before it is
 * empty.
 */
const inSlots = (me: Session) =>
  cellsIn(me, 'battleCardNode').flatMap((cell) => (cell.itemData?.uniqueId ? cell.modelID : []));
/**
 * Takes the first cell of the holder that carries the card. If there is none, the read of `.node`
 * throws, so a test cannot go on after a tap that hit nothing.
 */
const tapCard = (me: Session, holder: string, modelID: string) =>
  me.tap(cellsIn(me, holder).find((cell) => cell.itemData?.uniqueId && cell.modelID === modelID)!.node);
/**
 * Follows the order of the stored hand, not of the slots, and includes cards that the player no
 * longer owns.
 */
const placementsLeft = (me: Session) => challengeHand(me.player).cards.map(({ cardCount }) => cardCount);

async function atChallenge(prepare?: (player: Player) => void) {
  const me = await openAs('demo', prepare);
  await me.finish(formMgr.openFormPath(FormPath.CHALLENGE_FORM));
  return me;
}

/** The player is in the middle of a run: he has passed so many stages, and can place his stove three more times. */
const midRun = (passed: number) => (player: Player) => {
  // The player can own several copies of one food, and a run names a copy by its uniqueId, so
  // exactly one of them has to be picked here.
  const { uniqueId } = [...player.cards.values()].findLast(({ cardId }) => cardId === Number(stove))!;
  player.values[CHALLENGE_INDEX] = passed;
  challengeHand(player).cards = [{ uniqueId, cardCount: 3 }];
  // A run in progress also has a stored layout. With an empty grid list, whatever food is found on
  // the field later was placed during the test.
  layouts(player).challenge = { surplusFireValue: 500, arrBattleGridDataList: [] };
};

test('a run carries placements, field and fire from stage to stage, and a lost stage changes nothing', async () => {
  const { me } = await inTown();
  await tapInTown(me, 'challengeNode');
  for (const food of [stove, mooncake]) await tapCard(me, 'cardBagListNode', food);
  await me.tap('开始挑战');
  const first = await beginBattle(me);
  const [stoveCell, wallCell] = first.hud.slots.arrBattleMenuCardGridList;
  for (const [cell, row] of [
    [stoveCell, 1],
    [wallCell, 3],
  ] as const) {
    // Cooldowns are cleared before each placement, so that a slot still waiting cannot be the
    // reason why a card does not reach the field.
    for (const slot of first.battle.arrBattleCardMenuModelList) slot.clearCardCDTime();
    await me.wait(0.1);
    tap(cell!.node);
    tap(cellPoint(first, 0, row));
    await me.wait(0.1);
  }
  // The drop is aimed at the card in wallCell, the mooncake, to give back the placement that it
  // has just used.
  const refill = { battleDropType: BATTLE_DROP_TYPE.CARD_TYPE, probability: 1, cardType: 1 };
  first.battle.drops.addBattleDropData(refill, { x: 300, y: 0, z: 0 }, 5, wallCell!.itemData as CardData);
  await me.wait(1);
  await endBattle(me);
  const { surplusFireValue } = layouts(me.player).challenge!;
  // Both cards begin with 20 placements. The stove used one, 20 - 1 = 19; the mooncake used one
  // and got it back from the drop, 20 - 1 + 1 = 20.
  expect(placementsLeft(me)).toEqual([19, 20]);

  await me.tap('下一关');
  const { battle } = await beginBattle(me);
  expect({ stage: battle.mapInfo!.index, surplusFireValue: battle.surplusFireValue }).toEqual({
    stage: 2,
    surplusFireValue,
  });
  // Nothing has been placed in this second battle yet, so the stove in this cell can only come
  // from the field that the first stage left.
  expect(battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 0, 1)?.modelData.modelID).toBe(stove);
  expect(battle.arrBattleCardMenuModelList.map((slot) => slot.getSurplusCanPutOnMap())).toEqual([19, 20]);
  await endBattle(me, BATTLE_STATE.FAILURE);
  await leaveResult(me);

  // One stage was won and one lost, so progress is 1. The lost stage must not touch the hand
  // either, which still shows 19 and 20.
  expect(me.texts()).toContain('当前进度1波,当月最大波数6');
  expect({ cards: inSlots(me), placements: placementsLeft(me), faults: me.faults() }).toEqual({
    cards: [stove, mooncake],
    placements: [19, 20],
    faults: [],
  });
});

/**
 * `as const` keeps the two routes as literal types, which lets endPageAt accept these two and no
 * other string.
 */
const [RESULT, SAVE] = ['logic/battle/SendBattleGameOver', 'logic/game/SaveChallengeSelectCardUidList'] as const;

/** In the fourth stage the player places his stove and wins. Then the page ends, as soon as this call has been sent. */
async function endPageAt(route: typeof RESULT | typeof SAVE) {
  const { me } = await inTown('demo', midRun(3));
  await tapInTown(me, 'challengeNode');
  await me.tap('开始挑战');
  const scene = await beginBattle(me);
  tap(scene.hud.slots.arrBattleMenuCardGridList[0]!.node);
  tap(cellPoint(scene, 0, 1));
  await me.wait(0.1);
  // The line is slowed before the win is declared; otherwise the answer could be back before the
  // page ends, and the moment under test would be missed.
  me.line.slow(0.5);
  // Returning null drops the message on its way up, so the server has not heard of the win when
  // the page ends.
  if (route === RESULT) me.line.tamper('up', RESULT, () => null);
  scene.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.line.calls(route).length);
  return me;
}

/**
 * Reads the sandbox player and not the screen. It needs a stored challenge layout and throws when
 * there is none.
 */
const runOf = ({ player }: Session) => ({
  passed: player.value(CHALLENGE_INDEX),
  placements: challengeHand(player).cards.map(({ cardCount }) => cardCount),
  field: layouts(player).challenge!.arrBattleGridDataList.map(({ modelID }) => modelID),
});

// Both moments must lead to the same end: 3 passed stages become 4, and the stove's 3 placements
// become 2. In the RESULT case the win was dropped, so it has to reach the server after the
// return. The field is matched with arrayContaining, as it may hold more than the stove.
test.each([
  ['as soon as a won stage is saved', SAVE],
  ['before the win has reached the server', RESULT],
])('a page that ends %s loses no placed card', async (_moment, route) => {
  const { me } = await comeBack(await endPageAt(route));
  await me.wait(1);
  expect(runOf(me)).toEqual({ passed: 4, placements: [2], field: expect.arrayContaining([stove]) });
});

test('a win that arrives late does not replace the field with which the player has gone on elsewhere', async () => {
  const before = await endPageAt(RESULT);
  const elsewhere = [{ row: 2, column: 2, modelID: mooncake, level: 0 }];
  // Stands for play that went on elsewhere after the page ended. The late win may then raise the
  // progress from 3 to 4, but the mooncake field stays, and so do the 3 placements, because the
  // stove that used one is not on this field.
  layouts(before.player).challenge = { surplusFireValue: 0, arrBattleGridDataList: elsewhere };
  const { me } = await comeBack(before);
  await me.wait(1);
  expect(runOf(me)).toEqual({ passed: 4, placements: [3], field: [mooncake] });
});

test('without the cards of the run no stage begins, and none is saved over them', async () => {
  const route = 'logic/game/GetChallengeSelectCardUidList';
  const me = await openAs('demo', midRun(3));
  // With two losses the client gives up asking quietly and puts the question to the player.
  // Closing that question leaves the form open without knowledge of the run's cards.
  me.line.lose(route, 2);
  // Not awaited here, since the opening stays pending until the question has been answered; it is
  // finished after the tap on closeBtn.
  const opened = formMgr.openFormPath(FormPath.CHALLENGE_FORM);
  await me.until(() => me.texts().includes(LOST_ANSWER));
  await me.tap('closeBtn');
  await me.finish(opened);
  await tapCard(me, 'cardBagListNode', mooncake);
  // This tap fetches the cards instead of starting. The stove of the run then replaces the
  // mooncake laid in ignorance, and the player has to confirm with another tap. Starting at once
  // would have saved the mooncake over the run.
  await me.tap('开始挑战');
  await me.wait(0.5);
  expect({ toasts: me.toasts, screens: me.screens(), cards: inSlots(me) }).toEqual({
    toasts: ['出战卡牌已取到，请确认后再开始'],
    screens: ['ChallengeForm'],
    cards: [stove],
  });
  expect(placementsLeft(me)).toEqual([3]);
});

// The counterpart to the test before: here no run exists, so the same lost answers must not keep
// the player out, and the laid stove starts with the full 20 placements.
test('a first run can begin at a server that never names its cards', async () => {
  const { me, town } = await inTown();
  me.line.lose('logic/game/GetChallengeSelectCardUidList', 2);
  const opened = formMgr.openFormPath(FormPath.CHALLENGE_FORM);
  await me.until(() => me.texts().includes(LOST_ANSWER));
  await me.tap('closeBtn');
  await me.finish(opened);
  await tapCard(me, 'cardBagListNode', stove);
  await me.tap('开始挑战');
  await me.until(() => town.battleBaseScene);
  expect(placementsLeft(me)).toEqual([20]);
});

test('cards that were laid stay when anything arrives', async () => {
  const me = await atChallenge();
  for (const food of [stove, mooncake]) await tapCard(me, 'cardBagListNode', food);
  // An award makes the server send news while the two cards are laid but belong to no saved run. A
  // form that refilled its slots from the stored hand at this point would lose them.
  me.player.award([{ propID: PROPS.flour, propCount: 1 }]);
  await me.wait(0.5);
  expect(inSlots(me)).toEqual([stove, mooncake]);
});

test('a card that has no placements left stays in the hand', async () => {
  const { me } = await inTown('demo', (player) => {
    midRun(3)(player);
    // midRun must come first, because it creates the hand entry whose count is set to 0 here.
    challengeHand(player).cards[0]!.cardCount = 0;
  });
  await tapInTown(me, 'challengeNode');
  await me.tap('开始挑战');
  const scene = await beginBattle(me);
  // With the cooldown out of the way, the empty count is what must stop the placement. The slot
  // itself is still there to be tapped.
  for (const slot of scene.battle.arrBattleCardMenuModelList) slot.clearCardCDTime();
  await me.wait(0.1);
  tap(scene.hud.slots.arrBattleMenuCardGridList[0]!.node);
  tap(cellPoint(scene, 0, 1));
  await me.wait(0.2);
  expect(scene.battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, 0, 1)).toBeNull();
});

test('a card that comes back into the run after a stage without it has the placements that were left', async () => {
  const { me } = await inTown('demo', (player) => {
    midRun(3)(player);
    const stoves = [...player.cards.values()].filter(({ cardId }) => cardId === Number(stove));
    // Every stove goes, not just the copy named by the run, so that no other copy can fill its
    // place.
    for (const { uniqueId } of stoves) player.cards.delete(uniqueId);
  });
  await tapInTown(me, 'challengeNode');
  await tapCard(me, 'cardBagListNode', mooncake);
  await me.tap('开始挑战');
  await beginBattle(me);
  await endBattle(me);
  // The mooncake that was played comes first with its full 20, and the missing stove keeps its
  // entry with the 3 it had left.
  expect(placementsLeft(me)).toEqual([20, 3]);
});

test('with all slots taken, the card in the place of one that is gone belongs to the run, and stays when that one is had again', async () => {
  let old: CardData | undefined;
  const { me } = await inTown('demo', (player) => {
    midRun(3)(player);
    // With no slot bought, a run has 12 open slots. The stove and the 11 foods pushed below fill
    // them exactly.
    player.slots.battleGridCount = 0;
    const cards = [...player.cards.values()];
    // Keyed by cardId, so each food appears once however many copies the player owns. The stove is
    // already in the hand and the mooncake is needed later as the newcomer, hence both are taken
    // out.
    const others = new Map(cards.map((card) => [card.cardId, { uniqueId: card.uniqueId, cardCount: 9 }]));
    for (const food of [stove, mooncake]) others.delete(Number(food));
    challengeHand(player).cards.push(...[...others.values()].slice(0, 11));
    for (const card of cards.filter(({ cardId }) => cardId === Number(stove))) {
      old = card;
      player.cards.delete(card.uniqueId);
    }
  });
  await tapInTown(me, 'challengeNode');
  expect(inSlots(me)).toHaveLength(11);
  await tapCard(me, 'cardBagListNode', mooncake);
  await me.tap('开始挑战');
  await beginBattle(me);
  await endBattle(me);
  await leaveResult(me);
  const hand = inSlots(me);
  expect(hand).toContain(mooncake);
  expect(hand).toHaveLength(12);

  await me.tap('closeBtn');
  // The stove returns under a new uniqueId. It must not push out the mooncake, which took the open
  // slot and has since played a stage.
  await me.finish(me.player.updateCards([{ ...old!, uniqueId: 'heir' }], []));
  await tapInTown(me, 'challengeNode');
  expect(inSlots(me)).toEqual(hand);

  const alike = [...me.player.cards.values()].filter(({ cardId }) => cardId === Number(hand[5]));
  const uniqueIds = alike.map(({ uniqueId }) => uniqueId);
  // Removing all copies of the sixth card frees slot 5. The hand was full before, so index 5 in
  // `hand` is also the slot number, and the stove has to land exactly there.
  await me.finish(me.player.updateCards([], uniqueIds));
  await tapCard(me, 'cardBagListNode', stove);
  expect(inSlots(me)).toEqual(hand.with(5, stove));
});

test('a card of the run keeps its slot, a new one can be taken out, and none goes in twice', async () => {
  const me = await atChallenge(midRun(3));
  // The second tap on the mooncake must change nothing, so three taps lay two cards beside the
  // stove of the run.
  for (const food of [mooncake, mooncake, saucer]) await tapCard(me, 'cardBagListNode', food);
  expect(inSlots(me)).toEqual([stove, mooncake, saucer]);
  for (const food of [stove, mooncake]) await tapCard(me, 'battleCardNode', food);
  expect({ cards: inSlots(me), toasts: me.toasts }).toEqual({
    cards: [stove, saucer],
    toasts: ['已经出战后的卡牌不能被替换了'],
  });
});

// The figures fit 24 slots, of which 6 + bought are open but at least 12: none bought leaves 24 -
// 12 = 12 locked, 7 bought leave 24 - 13 = 11, and 30 leave 0.
test.each([
  [0, 12],
  [7, 11],
  [30, 0],
])('with %i slots bought, %i are locked', async (bought, locked) => {
  const me = await atChallenge((player) => (player.slots.battleGridCount = bought));
  expect(cellsIn(me, 'battleCardNode').filter(({ itemData }) => itemData?.id === -1)).toHaveLength(locked);
});

test('a locked slot is bought and opens at once, and the cards that were laid stay', async () => {
  const me = await atChallenge(({ props }) => props.delete(Number(PROPS.battleSlot)));
  await tapCard(me, 'cardBagListNode', mooncake);
  // A function and not a list, because the cells have to be searched again after the purchase.
  const locks = () => cellsIn(me, 'battleCardNode').filter(({ itemData }) => itemData?.id === -1);
  await me.tap(locks()[0]!.node);
  await me.wait();
  await me.tap('sureBtn');
  await me.wait(0.5);
  expect({ locks: locks().length, cards: inSlots(me) }).toEqual({ locks: 9, cards: [mooncake] });
});

test('who has fewer slots than a run lends him learns that the next one will not be seen here', async () => {
  const me = await atChallenge(({ slots }) => (slots.battleGridCount = 2));
  const { node } = cellsIn(me, 'battleCardNode').find(({ itemData }) => itemData?.id === -1)!;
  await me.tap(node);
  // With 2 bought the player has 6 + 2 = 8 slots of his own, below the 12 of the run. Five more
  // make 13, the first count that shows here, so the one bought now raises battleGridCount to 3
  // without opening a cell.
  expect(me.texts('BaseTips')).toContain('无尽挑战先送到12格，你再开5格，这里才会多一格。现在开一格吗？');
  await me.tap('sureBtn');
  await me.tap('sureBtn', me.find('BuyTipForm'));
  await me.wait(0.5);
  expect(me.player.slots.battleGridCount).toBe(3);
});

test('no stage begins without a card, or after the twentieth', async () => {
  const fresh = await atChallenge();
  await fresh.tap('开始挑战');
  expect(fresh.toasts).toEqual(['先选好出战的卡牌']);
  const done = await atChallenge(midRun(20));
  await done.tap('开始挑战');
  expect(done.texts()).toContain('当前无尽最高是20关');
});

// The first reset costs 10,000, so 50,000 becomes 40,000 and progress falls to 0. The fourth costs
// 50,000, one coin more than the player has, and after 31 resets none is left; in both cases coins
// and run stay as they were.
test.each([
  [0, 50_000, '第1次重置无尽进度花费1w金币, 所有选择卡牌也会被清空', 40_000, 0],
  [3, 49_999, '第4次重置无尽进度花费5w金币, 所有选择卡牌也会被清空', 49_999, 3],
  [31, 50_000, '本月的重置次数用完了', 50_000, 3],
])('after %i resets, with %i coins', async (resets, coins, words, left, passed) => {
  const me = await atChallenge((player) => {
    midRun(3)(player);
    Object.assign(player.values, { [CHALLENGE_RESET_COUNT]: resets, [COIN]: coins });
  });
  await me.tap('重置');
  expect(me.texts()).toContain(words);
  await me.tap('sureBtn');
  expect(me.texts()).toContain(`当前进度${passed}波,当月最大波数6`);
  expect({ coins: me.player.value(COIN), cards: inSlots(me) }).toEqual({ coins: left, cards: passed ? [stove] : [] });
  // A reset removes the key itself and does not leave an empty layout behind.
  expect('challenge' in layouts(me.player)).toBe(passed > 0);
});

test('who resets again before the server has told of the first time pays nothing more', async () => {
  const me = await atChallenge(midRun(3));
  me.line.mood = 'after';
  me.line.manner = 'usual';
  // Registers itself again whenever it runs, so that later notifications are dropped as well and
  // the client does not hear of its new values this way.
  const lose = () => {
    me.line.tamper('down', 'logic/notify/NotifyUpdateBaseValue', lose);
    return null;
  };
  lose();
  for (const _time of [1, 2]) {
    await me.tap('重置');
    // The second round may be turned away without a question, and tapping a button that is not
    // there would fail the test for the wrong reason.
    if (me.screens().includes('BaseTips')) await me.tap('sureBtn');
    await me.wait(0.5);
  }
  expect(me.line.calls('logic/game/ResetChallengeIndexData')).toHaveLength(1);
});

test('a run that has not begun is not reset for coins', async () => {
  const me = await atChallenge();
  const coins = me.player.value(COIN);
  await me.tap('重置');
  if (me.screens().includes('BaseTips')) await me.tap('sureBtn');
  expect({ coins: me.player.value(COIN), toasts: me.toasts }).toEqual({ coins, toasts: ['这一轮还没开始，不用重置'] });
});

test('after a reset whose reply is lost, the cards of the old run are free', async () => {
  const me = await atChallenge(midRun(3));
  me.line.lose('logic/game/ResetChallengeIndexData');
  await me.tap('重置');
  await me.tap('sureBtn');
  // Progress 0 shows that the reset took hold although its reply was lost. The long wait that
  // follows gives anything still arriving the chance to bring the old cards back.
  await me.until(() => me.texts().includes('当前进度0波,当月最大波数6'));
  await me.wait(15);
  expect(inSlots(me)).toEqual([]);
});

test("the month's best claims its awards, and has its place in the ranking", async () => {
  const me = await atChallenge();
  const spice = () => me.player.propCount(Number(PROPS.spice));
  const before = spice();
  await me.tap('奖励');
  await me.wait();
  // Other rows can have the same button, so the search starts from the text of the wanted row and
  // goes up two parents to stay inside it.
  await me.tap('领取', me.find('当月守住第5波').parent!.parent!);
  expect({ spice: spice() - before, received: me.findAll('receivedNode').length }).toEqual({ spice: 5, received: 2 });

  await me.finish(formMgr.openFormPath(FormPath.CHALLENGE_RANK_FORM));
  expect(me.texts()).toEqual(expect.arrayContaining(['第10名', '波数:15时间:00:03:34', '4-10']));
  expect(me.faults()).toEqual([]);
});

test('the awards of the ranking can be read without an answer: some servers have none until somebody is ranked', async () => {
  const me = await openAs('demo');
  me.line.lose('logic/rank/GetActivityRankDataListByType', 2);
  // Left pending on purpose: the form asks about the lost answer before it is done opening, and
  // the test has to answer first.
  void formMgr.openFormPath(FormPath.CHALLENGE_RANK_FORM);
  await me.until(() => me.texts().includes('取消'));
  await me.tap('取消');
  expect(me.texts()).toContain('4-10');
});

test('a new month forgets the best, its awards and the resets, and keeps the run', async () => {
  const me = await openAs('demo', midRun(3));
  const { player } = me;
  player.setValues({ [CHALLENGE_RESET_COUNT]: 31 });
  // One unit past the end of the month is enough to cross it. The call to today() has to come
  // after the clock is moved and before the form opens, so that the form already meets the new
  // month.
  vi.spyOn(player.world, 'now').mockReturnValue(TimeUtil.getMonthEndTime(player.world.now()) + 1);
  today(player);
  await me.finish(formMgr.openFormPath(FormPath.CHALLENGE_FORM));
  expect(me.texts()).toContain('当前进度3波,当月最大波数0');
  expect(inSlots(me)).toEqual([stove]);
  expect(player.value(CHALLENGE_RESET_COUNT)).toBe(0);
  expect(activityServerData.checkIsGetAward(AWARD_TYPE.PASS_CHALLENGE, 1)).toBe(0);
  await me.finish(formMgr.openFormPath(FormPath.CHALLENGE_RANK_FORM));
  expect(me.texts()).toContain('未进入排名');
});
