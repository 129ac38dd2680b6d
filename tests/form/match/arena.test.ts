/*
 * Plays the arena for single matches through its buttons, and checks the screen against the queue
 * in the sandbox's lobby and the calls that went over the line. Many of the tests begin with
 * inArena, tap nodes by caption or name, let time pass with wait, and read toasts, screens and
 * queue afterwards. Trouble with the connection is arranged on the session's line before the tap
 * that has to meet it, so the order of those two steps matters. A few tests call the helpers for
 * cards, bag cells and win rates directly.
 */
import { expect, test } from 'vitest';
import { lobbyOf } from '../../../sandbox/team/lobby';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { formMgr } from '../../../src/core/formMgr';
import { systemTimeMgr } from '../../../src/core/systemTimeMgr';
import { cardServerData } from '../../../src/data/cardServerData';
import { guideData, MISS_HELP_DATA } from '../../../src/data/guide';
import { cardRecordOfModel } from '../../../src/data/items';
import { MATCH_TYPE, ROLE_BASE_ID, SHOP_TYPE_INDEX } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { CardGrid } from '../../../src/form/base/CardGrid';
import { winRateText } from '../../../src/form/base/percent';
import { admittedCards, bagCells, isMouse } from '../../../src/form/match/standing';
import { openAs, type Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';

const ENTER = 'team/match/EnterTeamMatch';
/** The mice that a new player can pay. */
const CHEAP_MICE = ['牙签探子', '软木水手', '纸镖飞行员', '袜子隐士', '铁锅硬汉', '烛头巫师', '炮仗莽汉', '筷梯工兵'];

async function inArena(): Promise<Session> {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  return me;
}

/**
 * Gives the captions of the queue buttons that can be read at the moment. An empty list means that
 * neither is shown, which is the case just after entering.
 */
const buttons = (me: Session) => me.texts().filter((text) => text === '开始匹配' || text === '取消匹配');
/**
 * Counts in the lobby of the sandbox and not in the client, so a screen that merely believes it
 * has left or entered the queue does not pass.
 */
const waiting = ({ player }: Session) => lobbyOf(player.world).queue.of(MATCH_TYPE.SINGLE_MATCH).length;

test('who has never won any honour can buy his eight kinds of mice', async () => {
  // The purse is set in the callback of openAs, and has to last for all eight purchases.
  const me = await openAs('newcomer', (player) =>
    Object.assign(player.values, { [ROLE_BASE_ID.COIN]: 5300, [ROLE_BASE_ID.CHEESE]: 50 }),
  );
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.CARD, 3));
  for (const mouse of CHEAP_MICE) {
    await me.tap('buyBtn', me.find(mouse).parent!);
    await me.tap('sureBtn');
    await me.wait(0.5);
    // Each purchase ends with an award tip. It is closed so that the next round of the loop starts
    // from the shop again.
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.wait();
  }
  // Counting distinct card ids makes a second copy of one mouse worthless here: 8 is reached only
  // with eight different kinds.
  expect(
    new Set(
      admittedCards()
        .filter(isMouse)
        .map(({ cardId }) => cardId),
    ).size,
  ).toBe(8);
});

test('the queue is entered, left after a rest, and given up by closing', async () => {
  const me = await inArena();
  await me.tap('开始匹配');
  // toMatchObject ignores other fields of the message but compares the length of the array, so
  // this also proves that entering was sent exactly once.
  expect(me.line.calls(ENTER)).toMatchObject([{ roleMatchData: { mapId: 30103, pvpLevel: 2, name: '小灶王' } }]);
  // The server already counts the player while both buttons are still away. The button to cancel
  // comes back during the two seconds that follow.
  expect({ buttons: buttons(me), waiting: waiting(me) }).toEqual({ buttons: [], waiting: 1 });
  await me.wait(2);
  await me.tap('取消匹配');
  await me.wait(2);
  expect({ toasts: me.toasts, waiting: waiting(me) }).toEqual({ toasts: ['进入匹配队列', '退出匹配队列'], waiting: 0 });

  // Entered a second time, the queue is left by another way: closing asks first, and the
  // confirmation has to close the form and take the player out of the queue as well.
  await me.tap('开始匹配');
  await me.tap('closeBtn');
  await me.tap('sureBtn');
  expect({ screens: me.screens(), waiting: waiting(me), faults: me.faults() }).toEqual({
    screens: [],
    waiting: 0,
    faults: [],
  });
});

test('the arena closes also when the server keeps the player in its queue', async () => {
  const me = await inArena();
  await me.tap('开始匹配');
  // Set only after entering has succeeded, so that the refusal meets the cancelling that closing
  // brings about. The form must not wait for a consent that never comes.
  me.line.refuse('team/match/CancelTeamMatch');
  for (const button of ['closeBtn', 'sureBtn']) await me.tap(button);
  expect(me.screens()).toEqual([]);
});

test('after a refusal and after a cut line the queue can be entered again, but not after hours', async () => {
  const me = await inArena();
  // The refusal has to stand before the tap. The message it leads to is dismissed with sureBtn
  // before the next attempt.
  me.line.refuse(ENTER);
  await me.tap('开始匹配');
  await me.tap('sureBtn');
  await me.tap('开始匹配');
  me.line.cut();
  // Leaves time for the connection to come back. The player had tapped to enter before the cut
  // too, so a count of 1 below also shows that he does not stand in the queue twice.
  await me.wait(5);
  await me.tap('开始匹配');
  await me.wait(2);
  expect({ buttons: buttons(me), waiting: waiting(me) }).toEqual({ buttons: ['取消匹配'], waiting: 1 });

  await me.tap('取消匹配');
  await me.wait(2);
  // Moves the client's clock on by 11 hours, or 39600 seconds. The label is read before
  // match_closes is deleted and still names the whole day; after the deletion the same tap gives a
  // toast and leaves the queue empty.
  systemTimeMgr.systemTime += 11 * 3600;
  expect(me.texts('matchOpenTimeLabel')).toEqual(['活动时间:00:00:00-24:00:00']);
  delete analysesConfig.distLabels.match_closes;
  await me.tap('开始匹配');
  expect({ toast: me.toasts.at(-1), waiting: waiting(me) }).toEqual({ toast: '活动时间未到', waiting: 0 });
});

test('who waits alone plays the dummy, counted from his last entering, and is back at the arena afterwards', async () => {
  const { me } = await inTown();
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  // Four seconds follow each tap, so twelve have passed since the first entering but only four
  // since the last. Were the wait counted from the first, the player could already be gone from
  // the queue at the check below.
  for (const button of ['开始匹配', '取消匹配', '开始匹配']) {
    await me.tap(button);
    await me.wait(4);
  }
  expect(waiting(me)).toBe(1);

  // Both conditions are needed: the second alone would hold at once, before the waiting form has
  // even opened.
  await me.until(() => me.screens().includes('MatchWaitStartForm'));
  await me.until(() => !me.screens().includes('MatchWaitStartForm'));
  await me.tap('leaveBattleBtn');
  await me.tap('sureBtn');
  await me.wait(5);
  await me.tap('endBattleBtn');
  await me.until(() => buttons(me).includes('开始匹配'));
  // A battle that was left counts as a loss. With no wins and at least one loss the text has two
  // decimals, while a player without any battle would read a bare 0%.
  expect({ winRate: me.texts('winRateLabel'), faults: me.faults() }).toEqual({ winRate: ['0.00%'], faults: [] });
});

test("the guide's page about the arena leads there, and gets out of the way", async () => {
  const me = await openAs('demo');
  // The page is found by a word in its talk, not by its place in the list, so pages can be added
  // or moved without harm to this test.
  await me.finish(guideData.show(MISS_HELP_DATA.find(({ talk }) => talk?.includes('竞技'))));
  await me.wait(1);
  await me.tap('立即前往');
  await me.wait(1);
  expect(me.screens()).toEqual(['SingleMatchForm']);
});

test('a deck that has lost a card is made whole first, with one card of each kind', async () => {
  const me = await inArena();
  // The first two cards of the chosen deck: one is about to be taken away, the other stays and
  // gets a double.
  const [lost, kept] = cardServerData.getMatchSelectCardDataList();
  // Adds two cards and removes the lost one by its unique id. The levels serve as marks: 15 is a
  // second copy of a kind that is still in the deck, 14 is the replacement for the kind that is
  // now absent.
  me.player.updateCards([me.player.newCard(kept!.cardId, 15), me.player.newCard(lost!.cardId, 14)], [lost!.uniqueId]);
  await me.wait();
  await me.tap('开始匹配');
  // Looks the cells up anew at each call and picks one by the level of its card, since the card
  // ids alone would not tell the double from the copy in the deck.
  const choose = (level: number) => {
    const cells = me.find('cardScrollViewNode').findComponents(CardGrid);
    return me.tap(cells.find(({ itemData }) => itemData?.level === level)!.node);
  };
  await choose(15);
  await me.tap('选好了');
  // Two refusals in order: the double of level 15 is not taken in because its kind is there
  // already, and so the deck is still one card short when it is confirmed.
  expect(me.toasts).toEqual(['同一种类卡牌只能上阵一张卡牌', '请选择8张美食与8张老鼠,再参与匹配']);

  await choose(14);
  await me.tap('选好了');
  await me.tap('开始匹配');
  // The lost card stood at index 0, yet the new one is found at index 7, the last place of the
  // first eight: the cards that stayed have moved up.
  expect({
    addedLevel: cardServerData.getMatchSelectCardDataList()[7]!.level,
    waiting: waiting(me),
    faults: me.faults(),
  }).toEqual({ addedLevel: 14, waiting: 1, faults: [] });
});

test('an award that is reached is taken once, and goes to the end at the next opening', async () => {
  const me = await inArena();
  const firstRow = () => me.texts('awardScrollViewNode')[0];
  // The caption lies two levels below its row. Climbing to the row first makes the tap hit the
  // button of this award and not that of another.
  const claim = (points: number) => me.tap('领取', me.find(`竞技积分达到${points}(120)`).parent!.parent!);
  await me.tap('竞技奖励');
  await claim(200);
  // Both taps start together, before an answer can rest the button. With 120 points the award for
  // 200 is out of reach, so the single call counted below belongs to this pair.
  await Promise.all([claim(60), claim(60)]);
  expect(me.line.calls('logic/award/RequestGetAward')).toHaveLength(1);
  expect({ firstRow: firstRow(), taken: me.findAll('已领取').length }).toEqual({
    firstRow: '竞技积分达到60(120)',
    taken: 2,
  });

  // While the list stays open the claimed row keeps its place at the top. Only opening the form
  // again sorts it, and then the award for 100 comes first.
  for (const path of [FormPath.AWARD_TIP_FORM, FormPath.MATCH_AWARD_FORM]) formMgr.closeFormPath(path);
  await me.tap('竞技奖励');
  expect({ firstRow: firstRow(), faults: me.faults() }).toEqual({ firstRow: '竞技积分达到100(120)', faults: [] });
});

test('honour buys the goods of the levels that the player has reached', async () => {
  const me = await inArena();
  // Reads the question before confirming it, because the text is gone afterwards, and returns it
  // so that the caller can check price and level.
  const buy = async (goods: string) => {
    await me.tap('购买', me.find(goods).parent!);
    const question = me.texts('descLabel')[0];
    await me.tap('sureBtn');
    return question;
  };
  await me.tap('荣耀商城');
  expect(await buy('八角')).toBe('购买八角花费10[荣誉点],pvp等级达到[1]级');
  expect(me.texts()).toContain('购买成功');
  expect(me.texts('balanceLabel')).toEqual(['490']);
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);

  await me.tap('竞技3级以上');
  // The player is of level 2, as the message of entering shows, so this purchase is asked for but
  // not carried out: the honour stays at the 490 that the first one left.
  expect(await buy('保级符')).toContain('达到[3]级');
  expect(me.player.value(ROLE_BASE_ID.HONOR)).toBe(490);
});

// Without a battle there is nothing to divide by, hence the text without decimals. One win and two
// losses are 1 of 3, or 33.33%.
test.each([
  [0, 0, '0%'],
  [0, 3, '0.00%'],
  [1, 2, '33.33%'],
])('%i wins and %i losses are %s', (wins, losses, text) => expect(winRateText(wins, losses)).toBe(text));

test.each([
  [10, 22],
  [40, 4],
])('all of %i cards can be chosen, however small the bag, and %i cells are empty', (count, empty) => {
  const cells = bagCells(Array(count).fill(cardRecordOfModel('0x1')));
  // Cells with a card have no id here, and empty ones have the id 0. Ten cards give 10 + 22 = 32
  // cells, forty give 40 + 4 = 44, so the bag grows instead of dropping cards.
  expect([undefined, 0].map((id) => cells.filter((cell) => cell.id === id).length)).toEqual([count, empty]);
});

test.each([
  [-1, false],
  [60, true],
])('a card that is lent for another %i seconds is offered: %s', async (seconds, isOffered) => {
  await openAs('demo');
  const { uniqueId } = admittedCards()[0]!;
  // Changes the stored card itself, after it has been offered once. The next call of admittedCards
  // has to compare the time anew: one second past the end is out, 60 seconds before it is in.
  cardServerData.getCardDataByUID(uniqueId)!.expiredTime = systemTimeMgr.systemTime + seconds;
  expect(admittedCards().some((card) => card.uniqueId === uniqueId)).toBe(isOffered);
});

test('who closes the arena while it still connects does not enter its queue', async () => {
  const me = await inArena();
  me.line.cut();
  await me.wait(1);
  // The stall comes before the tap, so entering has to wait for the connection. The form is closed
  // meanwhile, and the last wait gives a delayed call the time to show itself.
  me.line.stall(3);
  await me.tap('开始匹配');
  await me.tap('closeBtn');
  await me.wait(5);
  expect({ screens: me.screens(), calls: me.line.calls(ENTER) }).toEqual({ screens: [], calls: [] });
});
