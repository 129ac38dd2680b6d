/*
 * Plays the four-player stage from the choice of nine cards through the queue into the battle and
 * back, and checks the rules around it: daily limits, opening hours, the week of the ranking and
 * the cells of the bag. Tests of the form itself start from atTheStage, while those that fight
 * start from inTown, because they reach the battle through the town's scene. Replies are refused,
 * lost or cut on the session's line, and this has to be arranged before the tap that sends the
 * request.
 */
import { expect, test } from 'vitest';
import { deckOf } from '../../../sandbox/logic/game';
import type { Player } from '../../../sandbox/Player';
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { formMgr } from '../../../src/core/formMgr';
import { isWithin } from '../../../src/core/hours';
import { MathUtil } from '../../../src/core/mathUtil';
import { systemTimeMgr } from '../../../src/core/systemTimeMgr';
import { battleServerData } from '../../../src/data/battleServerData';
import { cardServerData } from '../../../src/data/cardServerData';
import { cardRecordOfModel, LOCKED_ID } from '../../../src/data/items';
import {
  BATTLE_RESULT_TYPE,
  BATTLE_STATE,
  DIST_MONTH_CARD_LEVEL,
  GAME_PROP_ID,
  MATCH_STATUS,
  MATCH_TYPE,
  ROLE_BASE_ID,
} from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { weekWindow } from '../../../src/form/base/rows/RankTierRow';
import { bagCells } from '../../../src/form/four/today';
import { teamClient } from '../../../src/net/TeamClient';
import { sendPutOffResult } from '../../play/battle';
import { openAs, type Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { tapInTown } from '../stages/journey';

const { DAILY_PASS_FOUR_COUNT, WEEKLY_PASS_FOUR_COUNT } = ROLE_BASE_ID;
const ENTER = 'team/match/EnterTeamMatch';
const UPLOAD = 'logic/battle/SendBattleGameOver';

/**
 * The changes in prepare are handed to openAs, so the player has them before the form opens. The
 * team server is connected first, since the queue's requests go to it.
 */
async function atTheStage(prepare?: (player: Player) => void): Promise<Session> {
  const me = await openAs('demo', prepare);
  await me.finish(teamClient.connServer());
  await me.finish(formMgr.openFormPath(FormPath.FOUR_MATCH_FORM));
  return me;
}

/**
 * Gives the texts of the match button that are on screen. As a list it tells which of the two is
 * shown and also that there is exactly one.
 */
const buttons = (me: Session) => me.texts().filter((text) => text === '开始匹配' || text === '取消匹配');
/**
 * A date with a time but no zone is read as local time, so the cases below do not depend on where
 * the tests run.
 */
const seconds = (date: string) => +new Date(date) / 1000;

test("who waits alone sets out with the stand-in's own players, wins at five times the speed and gets his share", async () => {
  const { me, town } = await inTown();
  await tapInTown(me, 'fourMatchNode');
  await me.tap('开始匹配');
  expect(me.texts()).toContain('队伍数量0,匹配人数1');
  // Taken once the queue has been entered, to be compared with the hand in battle, card by card
  // and in the same order.
  const deck = cardServerData.arrFourPassCardDataList.map(({ uniqueId }) => uniqueId);
  await me.until(() => town.battleBaseScene?.isPlaying);
  const scene = town.battleBaseScene!;
  const hand = me.line.calls('logic/battle/GetBattlePlayerData')[0]!.arrBattleCardInfoList;
  expect({ deckSize: deck.length, hand: hand.map(({ uniqueId }) => uniqueId) }).toEqual({ deckSize: 9, hand: deck });
  expect({ speed: scene.getSpeedValue(), players: scene.battle.lists.arrPlayerModelList.length }).toEqual({
    speed: 5,
    players: 4,
  });

  await me.tap('autoBattleBtn');
  await me.until(() => me.findAll('endBattleBtn').length, 120);
  expect(scene.battleGameResultData!.resultType).toBe(BATTLE_RESULT_TYPE.SUCCESS);
  // The three helpers have fought too, so the player's own part of the score must stay below the
  // whole.
  expect(scene.battleGameResultData!.battleScoreRatio).toBeLessThan(100);
  // At least the drops, not exactly, because the player may have owned some of this prop before.
  expect(me.player.propCount(MathUtil.hex2int(GAME_PROP_ID.BROKEN_GOLD))).toBeGreaterThanOrEqual(
    scene.battleGameResultData!.distDropPropCount[GAME_PROP_ID.BROKEN_GOLD]!,
  );
  await me.wait(3);
  await me.tap('endBattleBtn');
  // The form can be back while the loading screen still covers it, so both conditions are needed
  // before the buttons are read.
  await me.until(() => me.screens().includes('FourMatchForm') && !me.screens().includes('LoadingScene'));
  expect({ buttons: buttons(me), weeklyWins: me.player.value(WEEKLY_PASS_FOUR_COUNT), faults: me.faults() }).toEqual({
    buttons: ['开始匹配'],
    weeklyWins: 10,
    faults: [],
  });
});

// Each limit is tested on both sides. Without a card, 79 wins still let the player in and 80 do
// not; with the card of level 5 the same happens at 299 and 300.
test.each([
  [79, 0, true],
  [80, 0, false],
  [299, 5, true],
  [300, 5, false],
])('after %i wins with the card of level %i the queue is open: %s', async (count, level, isOpen) => {
  const me = await atTheStage((player) => {
    const card = DIST_MONTH_CARD_LEVEL[level];
    // All month cards have run out a second ago, and only then does the wanted one get an hour.
    // The other way round, this loop would end that one as well.
    for (const { baseId } of Object.values(DIST_MONTH_CARD_LEVEL)) player.values[baseId] = player.world.now() - 1;
    if (card) player.values[card.baseId] = player.world.now() + 3600;
    player.values[DAILY_PASS_FOUR_COUNT] = count;
  });
  await me.tap('开始匹配');
  // Number turns true into 1 and false into 0, so a closed queue must not send even one request.
  expect(me.line.calls(ENTER)).toHaveLength(Number(isOpen));
  expect(me.texts().some((text) => text.startsWith(`今日已达到${count}次数`))).toBe(!isOpen);
});

test('a saved card that the player has lost leaves its slot empty, and the queue asks for another', async () => {
  const me = await atTheStage();
  const [lost] = deckOf(me.player, MATCH_TYPE.FOUR_PASS);
  // The card goes to the list of removed ones, but the saved deck still names it. Eight usable
  // cards remain, one short of the nine that the queue wants.
  await me.finish(me.player.updateCards([], [lost!]));
  await me.tap('开始匹配');
  expect({ toasts: me.toasts, calls: me.line.calls(ENTER) }).toEqual({ toasts: ['请至少选择9张卡牌'], calls: [] });
});

test('the cards that the queue has accepted fight, though the player saves others while he waits', async () => {
  const { me, town } = await inTown();
  await me.finish(formMgr.openFormPath(FormPath.FOUR_MATCH_FORM));
  // Noted before the queue starts, as the saved deck is changed while the player waits.
  const accepted = deckOf(me.player, MATCH_TYPE.FOUR_PASS);
  await me.tap('开始匹配');
  await me.tap('选择卡牌');
  await me.tap(me.find('selectCardNode').children[0]!);
  await me.tap('选好了');
  // Tapping a chosen card takes it out, so eight cards are saved now. The battle below must still
  // begin with all nine that were accepted.
  expect(deckOf(me.player, MATCH_TYPE.FOUR_PASS)).toEqual(accepted.slice(1));
  await me.until(() => town.battleBaseScene?.isPlaying);
  const hand = me.line.calls('logic/battle/GetBattlePlayerData')[0]!.arrBattleCardInfoList;
  expect({ hand: hand.map(({ uniqueId }) => uniqueId), faults: me.faults() }).toEqual({ hand: accepted, faults: [] });
});

test('the boss is there to be looked at: a tap tells nothing of a card that a player might have', async () => {
  const me = await atTheStage();
  await me.tap(me.find('bossNode').children[0]!);
  expect(me.screens()).toEqual(['FourMatchForm']);
});

test('neither the four-player stage nor a golem keeps its stage from one day to the next, from Sunday to Monday either', async () => {
  await openAs('demo');
  const golems = analysesChapterConfig.getDemonicPassList().map(({ arrMapIdList }) => arrMapIdList);
  // The week begins on Sunday, which this config calls day 7. Put first, it lines up with the
  // golems' lists, where index 0 is Sunday.
  const bosses = [7, 1, 2, 3, 4, 5, 6].map((day) => analysesActivityConfig.getFourPassBattleInfoByWeek(day)!.mapId);
  for (const stages of [...golems, bosses]) {
    // Eight days, so that the step from Saturday to the next Sunday is covered as well. A list
    // shorter than a week starts over: with four stages the days give 0, 1, 2, 3, 0, 1, 2 and then
    // 0. With three, Saturday and Sunday would both give 0, and the test would fail.
    const week = [0, 1, 2, 3, 4, 5, 6, 0].map((day) => stages[day % stages.length]);
    expect(week.filter((stage, i) => stage === week[i - 1])).toEqual([]);
  }
});

test('eight cards can be saved but not taken along, and a refused save changes nothing', async () => {
  const me = await atTheStage();
  await me.tap('选择卡牌');
  await me.tap(me.find('selectCardNode').children[0]!);
  // Set before the tap, so that it meets the first save. The window must stay open, and the same
  // button then saves the eight cards.
  me.line.refuse('logic/game/SaveSelectCardUidList');
  await me.tap('选好了');
  expect({ toasts: me.toasts, screens: me.screens() }).toEqual({
    toasts: ['保存出错'],
    screens: ['FourMatchForm', 'FourSelectCardForm'],
  });
  await me.tap('选好了');
  await me.tap('开始匹配');
  expect({ toast: me.toasts.at(-1), calls: me.line.calls(ENTER) }).toEqual({ toast: '请至少选择9张卡牌', calls: [] });

  // Cards that are already chosen stay where they are, and there is no place for a tenth one.
  for (const cell of me.findAll('CardGrid', me.find('cardScrollViewNode')).slice(0, 16)) await me.tap(cell);
  await me.tap('选好了');
  const saved = me.line.calls('logic/game/SaveSelectCardUidList').at(-1)!.arrSelectCardUidList;
  // Sixteen cells were tapped, but nine different ids must come out: none twice, none lost by a
  // second tap, and none beyond the ninth.
  expect(new Set(saved).size).toBe(9);
  await me.tap('开始匹配');
  expect({ buttons: buttons(me), faults: me.faults() }).toEqual({ buttons: ['取消匹配'], faults: [] });
});

test('who gets no saved deck from the server can choose a new one', async () => {
  const me = await atTheStage();
  me.line.lose('logic/game/GetSelectCardUidList', 2);
  // Not awaited yet, because the tip about the lost replies comes up meanwhile and is closed
  // before the opening is waited for.
  const opened = formMgr.openFormPath(FormPath.FOUR_SELECT_CARD_FORM);
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('closeBtn');
  await me.finish(opened);
  for (const cell of me.findAll('CardGrid', me.find('cardScrollViewNode')).slice(0, 16)) await me.tap(cell);
  await me.tap('选好了');
  const saved = me.line.calls('logic/game/SaveSelectCardUidList').at(-1)!.arrSelectCardUidList;
  expect({ saved: new Set(saved).size, screens: me.screens() }).toEqual({ saved: 9, screens: ['FourMatchForm'] });
});

test('a refusal, a lost reply and a cut line each leave a button to go on with', async () => {
  const me = await atTheStage();
  me.line.refuse(ENTER);
  await me.tap('开始匹配');
  await me.tap('sureBtn');
  // After a refusal the cards meant for the battle are let go, so nothing of the failed attempt is
  // left for the next one.
  expect({ buttons: buttons(me), battleCards: cardServerData.arrFourPassCardDataList }).toEqual({
    buttons: ['开始匹配'],
    battleCards: [],
  });

  me.line.lose(ENTER);
  await me.tap('开始匹配');
  // A lost reply is not a refusal: the server may have put the player in the queue, so the nine
  // cards are kept.
  expect(cardServerData.arrFourPassCardDataList).toHaveLength(9);
  me.line.refuse('team/match/CancelTeamMatch');
  await me.tap('取消匹配');
  await me.tap('sureBtn');
  // When leaving is refused the player still waits, and the button must go on offering the way
  // out.
  expect(buttons(me)).toEqual(['取消匹配']);

  me.line.cut();
  await me.wait(0.5);
  expect(me.texts()).toEqual(expect.arrayContaining(['组队服务器断卡连接', '队伍数量0,匹配人数0']));
  // A cut line ends the waiting without any answer, so the counts fall to 0 and the button offers
  // a new start.
  expect(buttons(me)).toEqual(['开始匹配']);
});

test('who is being matched waits still, and has one button, which leads out of the queue', async () => {
  const me = await atTheStage();
  await me.tap('开始匹配');
  // A notice that the search goes on, with no team yet. It must neither change the button nor add
  // another.
  const matched = { matchType: MATCH_TYPE.FOUR_PASS, uin: me.player.uin, matchStatus: MATCH_STATUS.MATCHING };
  me.player.push('team/notify/NotifyTeamMatchMember', { ...matched, teamCount: 0, memberCount: 1 });
  await me.wait();
  expect(buttons(me)).toEqual(['取消匹配']);
});

test('who closes the window with a team that was found leaves it, whatever the server answers', async () => {
  const me = await atTheStage();
  await me.tap('开始匹配');
  await me.until(() => battleServerData.getTeamData());
  // Prepared after the team has been found, so that it meets the request to leave. The window must
  // close even so.
  me.line.refuse('team/match/CancelTeamMatch');
  for (const button of ['closeBtn', 'sureBtn']) await me.tap(button);
  expect(me.screens()).toEqual([]);
});

test("the ranking shows its title, the best of each tier, the player's own place, and the words of a tier that nobody holds", async () => {
  const me = await atTheStage();
  await me.tap('四人排行');
  expect(me.texts()).toEqual(
    expect.arrayContaining(['灶台守护者', '通关四人本24次', '4-10', '通关四人本18次', '第9名']),
  );
  // Exactly one such line: only the tier without a holder shows its condition, while the others
  // show their best player.
  expect(me.texts().filter((text) => text.startsWith('本周通关次数'))).toEqual(['本周通关次数第21-100名']);
});

// The last second of a Sunday belongs to the week that began on the Monday before, here still in
// the old year. One second later a new week starts.
test.each([
  ['2025-01-05T23:59:59', '2024-12-30T00:00:00', '2025-01-05T23:59:59'],
  ['2025-01-06T00:00:00', '2025-01-06T00:00:00', '2025-01-12T23:59:59'],
])('the week of %s runs from %s to %s', (now, begin, end) => {
  expect(weekWindow(seconds(now))).toEqual([seconds(begin), seconds(end)]);
});

// The two cases differ only at 22:00:00 sharp, which counts as open by default but as closed when
// the end itself is left out.
test.each([
  ['07:59:59', false, false],
  ['08:00:00', true, true],
  ['22:00:00', true, false],
  ['22:00:01', false, false],
])('at %s hours from 8 to 22 are open with their last second: %s, and without it: %s', (time, ...open) => {
  systemTimeMgr.systemTime = seconds(`2025-01-01T${time}`);
  const hours = { startData: '08:00:00', endData: '22:00:00' };
  expect([isWithin(hours), isWithin(hours, 'is over')]).toEqual(open);
});

// In the first case the three cards with too few stars are not shown at all, which leaves 7 cards
// and 14 empty cells. In the last one the bag holds more cards than its capacity of 45, so locked
// cells appear and no empty ones.
test.each([
  [7, 3, 40, [7, 14, 0]],
  [26, 0, 50, [26, 2, 0]],
  [50, 0, 45, [48, 0, 5]],
])(
  '%i cards with enough stars and %i without, in a bag of %i: cards, empty and locked cells %j',
  (good, poor, capacity, counts) => {
    const cards = Array.from({ length: good + poor }, (_, i) => cardRecordOfModel('0x1', i < good ? 10 : 9));
    const cells = bagCells(cards, capacity, 10);
    // A cell with a card has no id of its own, so undefined counts the cards, 0 the empty cells
    // and LOCKED_ID the locked ones.
    expect([undefined, 0, LOCKED_ID].map((id) => cells.filter((cell) => cell.id === id).length)).toEqual(counts);
  },
);

test('the lost result of a four-player battle is asked about until it has arrived, though the four have parted', async () => {
  const { me, town } = await inTown();
  await tapInTown(me, 'fourMatchNode');
  await me.tap('开始匹配');
  await me.until(() => town.battleBaseScene?.isPlaying);
  const scene = town.battleBaseScene!;
  me.line.lose(UPLOAD);
  // The win is set directly, as only the way of its result matters here. The lost reply has to be
  // arranged before it, because the end of the battle sends the result.
  scene.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.texts().join().includes('还没送到'));
  await me.wait(5);
  await me.tap('closeBtn');
  await sendPutOffResult(me, scene);
  // Two uploads in all: the one whose reply was lost, and one more that got through after the
  // player had closed the message.
  expect({ uploads: me.line.calls(UPLOAD).length, faults: me.faults() }).toEqual({ uploads: 2, faults: [] });
});
