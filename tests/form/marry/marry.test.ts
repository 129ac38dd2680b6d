/*
 * Plays the marriage screens from end to end: a test opens a session, taps buttons by name or
 * label, and then compares the texts, screens and toasts with the values that the player holds.
 * Shared helpers bring a session to a known point, such as a sent proposal or an existing
 * marriage, and the test goes on from there. Server rules are also tried directly through
 * logicClient, without the buttons. Replies and notices are lost, delayed or dropped through
 * me.line, which must be set before the action that it is to disturb. Waits matter, because
 * residents answer and lapses happen only as time passes.
 */
import { expect, test } from 'vitest';
import { LOVE_PROPS } from '../../../content/tables/marry';
import { PROPS } from '../../../content/tables/propIDs';
import { today } from '../../../sandbox/logic/daily';
import { lettersOf } from '../../../sandbox/logic/mail/post';
import { courtBy } from '../../../sandbox/logic/marry/wedding';
import type { Player } from '../../../sandbox/Player';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { formMgr } from '../../../src/core/formMgr';
import { DAY } from '../../../src/core/timeUtil';
import { BATTLE_STATE, GAME_CODE, ROLE_BASE_ID as ID, MARRY_STATUS, TOTAL_RANK_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { baseTips } from '../../../src/dialog/messageBox';
import { UNHEARD } from '../../../src/dialog/request';
import { input, Sprite } from '../../../src/engine';
import { wheel } from '../../../src/engine/headless';
import { enterTown } from '../../../src/gallery/enterTown';
import { logicClient } from '../../../src/net/LogicClient';
import { patiently } from '../../../src/net/patiently';
import { openAs, reload, type Session } from '../../play/openAs';
import { addVisitor, inTown, untilTeamIsReady } from '../../town/fixture';
import { addResident, closeAward, demo2, pick } from '../mail/fixture';

/**
 * The route by which a proposal is sent. ANSWER below carries every later step: agreeing,
 * refusing, and the proposer's final confirmation, told apart by the MARRY_STATUS that is sent
 * along.
 */
const PROPOSE = 'logic/game/RequestMarryByUin';
const ANSWER = 'logic/game/UpdateInviteMarryData';
const LOVE_COIN = Number(LOVE_PROPS.coin);

const open = (me: Session, path: string) => me.finish(formMgr.openFormPath(path));
const status = (me: Session) => me.texts('statusLabel')[0];
/**
 * Writes straight into the values instead of going through setValues. Ten million is twice the
 * price of the 500w wedding, so one wedding and the divorce after it leave exactly 0: 10,000,000 -
 * 5,000,000 - 5,000,000.
 */
const rich = (player: Player) => Object.assign(player.values, { [ID.COIN]: 10_000_000 });

/** Marries the player to a resident. */
const married =
  (points = 220) =>
  (player: Player) =>
    player.setValues({
      [ID.MARRY_LOVE_UIN]: addResident(player).uin,
      [ID.MARRY_WEDDING_TYPE]: 1,
      [ID.MARRY_LOVE_POINT]: points,
      [ID.MARRY_HOT_LOVE_POINT]: points,
    });

/**
 * Leaves the wedding window open with the proposal posted, or with the refusal on the screen if
 * the server turned it down. No grade is chosen here, so the proposal goes out with the one that
 * the window preselects.
 */
async function proposeTo(me: Session, mate: Player): Promise<void> {
  await open(me, FormPath.MARRY_FORM);
  await me.tap('weddingBtn');
  await pick(me, mate);
  await me.tap('postWeddingBtn');
}

/**
 * Closes any message box and the window itself first, so that the window is built again from what
 * the server knows now. Callers use it after a resident has had time to answer or propose.
 */
async function reopenWedding(me: Session): Promise<void> {
  baseTips.closeView();
  formMgr.closeFormPath(FormPath.WEDDING_FORM);
  await open(me, FormPath.WEDDING_FORM);
}

test('a lone player marries a resident, and pays as much again to part', async () => {
  const me = await openAs('demo', rich);
  const sweets = me.player.propCount(Number(LOVE_PROPS.sweets));
  const resident = addResident(me.player);
  await proposeTo(me, resident);
  // Choosing another grade once the proposal is out must not alter it: the status still names the
  // mate, and the divorce further down is priced as a 百万婚礼, the grade that was sent.
  await me.tap('千万婚礼');
  // At a slow server she has agreed by now.
  expect(status(me)).toContain('糯米团');
  await me.wait(4);
  await reopenWedding(me);
  expect(status(me)).toBe('糯米团已经同意和你结婚了,确认结婚');
  // Two taps at the same moment must count as one wedding. The balance afterwards shows a single
  // charge, 10,000,000 - 5,000,000 = 5,000,000, and the sweets have grown by one reward, not two.
  await Promise.all([me.tap('确认结婚'), me.tap('确认结婚')]);
  expect(me.texts()).toContain('恭喜你已经和糯米团 结婚了, 结婚奖励已经自动发放到背包了');
  await me.tap('确定');
  expect({ screens: me.screens(), weddingButtons: me.findAll('weddingBtn') }).toEqual({
    screens: ['MarryForm'],
    weddingButtons: [],
  });
  expect(me.texts()).toEqual(expect.arrayContaining(['爱人：糯米团', 'lv.1.情窦初开', '220/300', '爱的试炼']));
  expect({ coins: me.player.value(ID.COIN), sweets: me.player.propCount(Number(LOVE_PROPS.sweets)) }).toEqual({
    coins: 5_000_000,
    sweets: sweets + 1,
  });

  // Parting costs the same 500w as the wedding did, which takes the remaining 5,000,000 to 0. It
  // also closes the hall, so no screen is left.
  await me.tap('离婚');
  expect(me.texts()).toContain('百万婚礼离婚将花费: 金币:500w 元宝:99');
  await me.tap('确定');
  expect({
    screens: me.screens(),
    coins: me.player.value(ID.COIN),
    partner: me.player.value(ID.MARRY_LOVE_UIN),
  }).toEqual({ screens: [], coins: 0, partner: 0 });
  // His purse is empty by now too, but the answer expected is the one about the 24 hours since the
  // divorce, so that rule has to be the one he reads.
  await proposeTo(me, resident);
  expect({ isTooSoon: me.texts().some((text) => text.includes('离婚不满24小时')), faults: me.faults() }).toEqual({
    isTooSoon: true,
    faults: [],
  });
});

test('a proposal that the reply repeats shows as sent, though it cannot be fetched', async () => {
  const me = await openAs('demo', rich);
  me.line.manner = 'usual';
  await open(me, FormPath.WEDDING_FORM);
  await pick(me, addResident(me.player));
  // Both fetches of the proposal go unanswered, so the waiting status can only come from what the
  // reply to the proposal itself repeats. The tap is not awaited, and the status is read one
  // second later, whether or not the tap's work has ended.
  me.line.lose('logic/game/GetInviteMarryData', 2);
  void me.tap('postWeddingBtn');
  await me.wait(1);
  expect(status(me)).toBe('等待糯米团同意');
});

test('the words of a proposal can be changed until it is sent', async () => {
  const me = await openAs('demo', rich);
  // Taps the notice box and tells whether an edit is under way. The first call starts one, so the
  // second gives false only if that edit has ended and the new tap starts no other.
  const isTyping = async () => {
    await me.tap('weddingNoticeEditBox');
    return input.editing !== null;
  };
  await open(me, FormPath.WEDDING_FORM);
  const before = await isTyping();
  await pick(me, addResident(me.player));
  await me.tap('postWeddingBtn');
  baseTips.closeView();
  expect({ before, after: await isTyping() }).toEqual({ before: true, after: false });
});

test('a divorce without a reply says so', async () => {
  const me = await openAs('demo', married());
  await open(me, FormPath.MARRY_FORM);
  // Only the reply is lost. The client can't tell whether the divorce took place, so after the
  // wait it sends the player back to the hall to look, with exactly one toast.
  me.line.lose('logic/game/RequestDivorce');
  await me.tap('离婚');
  await me.tap('确定');
  await me.wait(8);
  expect(me.toasts).toEqual(['没有收到回音，请重新进入礼堂查看']);
});

test("a divorce by the other takes the couple's pop-ups away", async () => {
  const me = await openAs('demo', married());
  for (const path of [FormPath.MARRY_FORM, FormPath.HOT_LOVE_AWARD_FROM, FormPath.MARRY_PASS_FORM])
    await open(me, path);
  // Stands for the partner's divorce: the value changes without any act of this player. The two
  // pop-ups make sense only for a couple and must go, while the hall itself stays open.
  me.player.setValues({ [ID.MARRY_LOVE_UIN]: 0 });
  await me.wait();
  expect(me.screens()).toEqual(['MarryForm']);
});

test('two players marry, and neither takes the step of the other', async () => {
  let me = await openAs('demo', rich);
  const [he, she] = [me.player, demo2(me.player)];
  // Sends a step as whoever is logged in at the moment, since me is replaced at each reload. The
  // order of the ids is fixed, he who proposed first and she who was asked second. The result is
  // false if the request fails, and otherwise the server's code.
  const step = async (marryStatus: MARRY_STATUS) => {
    const reply = await me.finish(patiently(logicClient.ApiUpdateInviteMarryData(he.uin, she.uin, marryStatus)));
    return reply.isSucc && reply.res.code;
  };
  await proposeTo(me, she);
  expect(me.texts()).toContain('对方不在线 ');
  await me.tap('确定');
  // Lends her his connection so that the server takes her for a player who is online; without it
  // the proposal is turned down, as the box just closed said. It is taken back once the proposal
  // is posted, before she logs in for herself.
  she.connections.logic = he.connections.logic;
  await me.tap('postWeddingBtn');
  delete she.connections.logic;
  // While logged in as the proposer he can neither agree in her name nor confirm before she has
  // agreed.
  expect([await step(MARRY_STATUS.AGREE_MARRY), await step(MARRY_STATUS.SURE_MARRY)]).not.toContain(GAME_CODE.SUCCESS);

  me = await reload(me, 'demo2');
  await open(me, FormPath.WEDDING_FORM);
  expect(status(me)).toBe('小灶王在线等待同意');
  await me.tap('同意');
  // Her yes alone does not marry them. The confirmation belongs to the proposer, so the same step
  // that fails here with MARRY_DATA_ERROR succeeds once he is logged in again.
  expect({ status: status(me), code: await step(MARRY_STATUS.SURE_MARRY) }).toEqual({
    status: '等待小灶王同意',
    code: GAME_CODE.MARRY_DATA_ERROR,
  });

  me = await reload(me, 'demo');
  expect(await step(MARRY_STATUS.SURE_MARRY)).toBe(GAME_CODE.SUCCESS);
  expect([he, she].map((one) => one.value(ID.MARRY_LOVE_UIN))).toEqual([she.uin, he.uin]);
  await me.finish(formMgr.openFormPath(FormPath.RANK_FORM, TOTAL_RANK_TYPE.LOVE));
  expect(me.texts()).toContain('我的排名:第7名');
});

test.each<[string, MARRY_STATUS[], string]>([
  ['demo', [MARRY_STATUS.AGREE_MARRY], '锅铲侠 同意了你的结婚请求 立即前往结婚礼堂确认'],
  ['demo', [MARRY_STATUS.REFUSE_MARRY], '锅铲侠 拒绝了你的结婚请求。'],
  [
    'demo2',
    [MARRY_STATUS.AGREE_MARRY, MARRY_STATUS.SURE_MARRY],
    '恭喜你已经和小灶王 结婚了, 结婚奖励已经自动发放到背包了, 立即前往婚姻殿堂。',
  ],
])('%s, who was away during the steps %j, is told at his next login, and not again', async (name, steps, news) => {
  let me = await openAs('demo', rich);
  const [he, she] = [me.player, demo2(me.player)];
  she.connections.logic = he.connections.logic;
  await proposeTo(me, she);
  delete she.connections.logic;
  for (const step of steps) {
    // Each step is taken by the player it belongs to: SURE_MARRY by demo, who proposed, and the
    // agreement or refusal by demo2. The one who is to hear the news is therefore away when the
    // last step happens.
    me = await reload(me, step === MARRY_STATUS.SURE_MARRY ? 'demo' : 'demo2');
    await me.finish(logicClient.ApiUpdateInviteMarryData(he.uin, she.uin, step));
  }
  const boxes = [];
  // The first login must show the news and the second none, which gives [[news], []]. An empty
  // list stands for a login without a message box.
  for (const _login of [1, 2]) {
    me = await reload(me, name);
    await me.finish(enterTown());
    await me.wait(8);
    boxes.push(me.screens().includes('BaseTips') ? me.texts('descLabel') : []);
  }
  expect({ boxes, faults: me.faults() }).toEqual({ boxes: [[news], []], faults: [] });
});

test.each([
  [DAY - 60, /^离婚24小时内不能结婚,离婚时间:/],
  [DAY + 60, /^糯米团在线等待同意$/],
])('who is asked %i seconds after his divorce reads %s, and may refuse', async (ago, line) => {
  const me = await openAs('demo', (player) => player.setValues({ [ID.MARRY_WEDDING_TIME]: player.world.now() - ago }));
  courtBy(addResident(me.player), me.player);
  await reopenWedding(me);
  expect(status(me)).toMatch(line);
  await me.tap('拒绝');
  expect({ status: status(me), partner: me.texts('mateNameLabel') }).toEqual({
    status: '百万婚礼 花费: 金币:500w  元宝:99 ',
    partner: [],
  });
  // Refusing has also cleared the mate, so there is nobody to propose to and the button must not
  // send a request.
  await me.tap('postWeddingBtn');
  expect(me.line.calls(PROPOSE)).toEqual([]);
});

test('in the town he picks his mate from a list, and the news of each step leads him on', async () => {
  const { me } = await inTown();
  me.player.setValues({ [ID.COIN]: 5_000_000 });
  const { uin } = addVisitor(me.player, 900, {}, '阿福');
  await me.wait(2);
  await open(me, FormPath.MARRY_FORM);
  await me.tap('weddingBtn');
  // With no mate chosen yet, this tap leads to the choice of a player instead of sending anything.
  // The same button, tapped again after the choice, posts the proposal.
  await me.tap('postWeddingBtn');
  await me.tap('城里玩家');
  await me.tap('阿福');
  await me.tap('postWeddingBtn');
  await me.until(() => me.texts().includes('阿福 同意了你的结婚请求 立即前往结婚礼堂确认'));
  await me.tap('确定');
  await me.tap('确认结婚');
  expect({ partner: me.player.value(ID.MARRY_LOVE_UIN), faults: me.faults() }).toEqual({ partner: uin, faults: [] });
});

const NEWS = 'comm/notify/NotifyInviteData';
const told = (me: Session) => (me.screens().includes('BaseTips') ? me.texts('descLabel') : []);

/** What is told meanwhile is lost, and the server doesn't know it. Then the chat's line breaks and comes back. */
async function onDeadLine(me: Session, act: () => unknown): Promise<void> {
  // A tamper handler serves for one message, so this one registers itself again before it drops
  // the notice by returning null. The first call below only arms it, and its result is ignored. In
  // this way each notice is lost until calm is called.
  const lose = () => {
    me.line.tamper('down', NEWS, lose);
    return null;
  };
  lose();
  await act();
  // The tampering has to end before the line is closed. Otherwise what the client is told after it
  // reconnects would be dropped as well, and nothing could be heard in any of the cases.
  me.line.calm();
  me.player.connections.comm!.close('');
  await me.wait(10);
}

test.each<[string, (me: Session, friend: Player) => unknown, string[]]>([
  [
    'a proposal is heard',
    (me, friend) => courtBy(friend, me.player),
    ['来自:阿福 往后的饭，我们一起做吧。 立即前往结婚礼堂'],
  ],
  [
    'the yes to his own is heard',
    async (me, friend) => {
      await me.finish(logicClient.ApiRequestMarryByUin(friend.uin, 1, ''));
      await me.wait(4);
    },
    ['阿福 同意了你的结婚请求 立即前往结婚礼堂确认'],
  ],
  [
    'his own yes is no news to him',
    async (me) => {
      // Here he is the one who is asked, and he agrees while the line is dead. The lost notice
      // concerns his own act, so nothing must be told when the line returns.
      const suitor = demo2(me.player);
      courtBy(suitor, me.player);
      await me.finish(logicClient.ApiUpdateInviteMarryData(suitor.uin, me.player.uin, MARRY_STATUS.AGREE_MARRY));
    },
    [],
  ],
  [
    'a proposal that has lapsed since is not told',
    async (me, friend) => {
      courtBy(friend, me.player);
      await me.wait(700);
    },
    [],
  ],
])('after a dead line, %s', async (_what, act, news) => {
  const { me } = await inTown('demo', rich);
  const { player } = addVisitor(me.player, 900, {}, '阿福');
  await onDeadLine(me, () => act(me, player));
  expect(told(me)).toEqual(news);
  baseTips.closeView();
  // Breaks the line a second time with nothing happening meanwhile. News that was told after the
  // first break must not come back, and the box was closed beforehand so that an old text can't be
  // mistaken for a new one.
  await onDeadLine(me, () => {});
  expect({ again: told(me), faults: me.faults() }).toEqual({ again: [], faults: [] });
});

test('a proposal of which the server tells by itself, a moment after the line is back, is told once', async () => {
  const { me } = await inTown();
  const { player } = addVisitor(me.player, 900, {}, '阿福');
  // Holds the server's own notice back until tell is called. The proposal is made while the line
  // is down, so the client can learn of it on reconnecting, and the late notice then repeats the
  // same proposal. One tap on 确定 must be enough, with no second box behind the wedding window.
  const tell = me.line.delay(NEWS);
  me.player.connections.comm!.close('');
  await me.until(() => !me.player.connections.comm);
  courtBy(player, me.player);
  await me.until(() => me.player.connections.comm);
  await me.wait(1);
  tell();
  await me.wait(5);
  await me.tap('确定');
  await me.wait(1);
  expect({ told: told(me), screens: me.screens() }).toEqual({
    told: [],
    screens: expect.arrayContaining(['WeddingForm']),
  });
});

test('a resident who is written to about marriage proposes, pays, and confirms once he is answered', async () => {
  const me = await openAs('demo');
  const [resident, coins] = [addResident(me.player), me.player.value(ID.COIN)];
  await open(me, FormPath.MAIL_FORM);
  await me.tap('写信');
  await pick(me, resident);
  await me.type('mailSubjectEditBox', '有话想说');
  // These words in an ordinary letter move the resident to propose. The player then only agrees,
  // and since the proposer pays, his coins must be the same at the end as before the letter.
  await me.type('mailTextEditBox', '我们结婚吧');
  await me.tap('sendBtn');
  await me.wait(4);
  await reopenWedding(me);
  await me.tap('同意');
  await me.wait(4);
  expect({ partner: me.player.value(ID.MARRY_LOVE_UIN), coins: me.player.value(ID.COIN) }).toEqual({
    partner: resident.uin,
    coins,
  });
});

test('who reads of a proposal when it has lapsed is told so, and sees no empty one without a word', async () => {
  const { me } = await inTown('demo');
  courtBy(addResident(me.player), me.player);
  await me.until(() => me.screens().includes('BaseTips'));
  // The proposal lapses while its message box is still on the screen. Following the box afterwards
  // opens the wedding window all the same, and the toast explains why no proposal is in it.
  await me.wait(700);
  await me.tap('确定');
  await me.until(() => me.screens().includes('WeddingForm'));
  expect(me.toasts).toEqual(['这次求婚已经失效 ']);
});

test('a window that opens on a broken line is filled once the line is back', async () => {
  const me = await openAs('demo');
  me.line.cut();
  // Not awaited, because the line has just been cut and opening may not finish until it is back.
  // The window must be on the screen and filled by the end of the wait.
  void formMgr.openFormPath(FormPath.WEDDING_FORM);
  await me.wait(10);
  expect(me.screens()).toContain('WeddingForm');
  expect(me.texts()).toContain('求婚');
});

test('a wedding that he cannot pay is refused, and a proposal that never arrives is told', async () => {
  const me = await openAs('demo');
  await proposeTo(me, addResident(me.player));
  expect(me.texts().some((text) => text.includes('金币不'))).toBe(true);
  await me.tap('确定');
  rich(me.player);
  // Drops the proposal on its way up, so the server never sees it, unlike a lost reply. The player
  // is told that it went unheard, and a second tap sends it without choosing the mate again.
  me.line.tamper('up', PROPOSE, () => null);
  await me.tap('postWeddingBtn');
  await me.until(() => me.texts().includes(UNHEARD));
  await me.tap('确定');
  await me.tap('postWeddingBtn');
  expect(status(me)).toContain('糯米团');
});

/** A resident proposes to the player, who looks at the proposal. */
async function courted(me: Session) {
  courtBy(addResident(me.player), me.player);
  await open(me, FormPath.WEDDING_FORM);
}

test.each<[string, typeof PROPOSE | typeof ANSWER, (me: Session) => Promise<unknown>, string]>([
  ['求婚', PROPOSE, (me) => proposeTo(me, addResident(me.player)), '糯米团已经同意和你结婚了,确认结婚'],
  ['同意', ANSWER, courted, '爱人：糯米团'],
  ['拒绝', ANSWER, courted, '百万婚礼 花费: 金币:500w  元宝:99 '],
  [
    '确认结婚',
    ANSWER,
    async (me) => {
      await proposeTo(me, addResident(me.player));
      await me.wait(4);
      await reopenWedding(me);
    },
    '恭喜你已经和糯米团 结婚了, 结婚奖励已经自动发放到背包了',
  ],
])('%s works although its reply is lost, and nobody reads of an error', async (step, route, prepare, outcome) => {
  const me = await openAs('demo', rich);
  // The proposal is sent inside prepare, so its reply has to be marked as lost beforehand. An
  // answer is sent by the tap on the step, so the loss is set only after prepare has brought the
  // window to that point.
  if (route === PROPOSE) me.line.lose(route);
  await prepare(me);
  if (route === ANSWER) {
    me.line.lose(route);
    await me.tap(step);
  }
  await me.until(() => me.texts().includes(outcome), 15);
  await me.wait(8);
  expect(me.texts().filter((text) => /系统错误|没有收到|没有成功/.test(text))).toEqual([]);
  expect(me.texts()).toContain(outcome);
  // One call in all: the client must find out the outcome by other means than sending the step
  // again, which could otherwise be carried out twice.
  expect({ calls: me.line.calls(route).length, faults: me.faults() }).toEqual({ calls: 1, faults: [] });
});

test('a wedding that is known only after its window was emptied leads to the hall', async () => {
  const me = await openAs('demo');
  await open(me, FormPath.WEDDING_FORM);
  married()(me.player);
  await me.wait(1);
  expect(me.texts()).toContain('爱人：糯米团');
  expect({ screens: me.screens(), faults: me.faults() }).toEqual({ screens: ['MarryForm'], faults: [] });
});

test('his resident follows him into the trial, whose win brings love and opens the next', async () => {
  const { me, town } = await inTown();
  married()(me.player);
  const coins = me.player.propCount(LOVE_COIN);
  await open(me, FormPath.MARRY_FORM);
  await me.tap('marryPassBtn');
  // This trial is still locked, so the tap must not ask for a team. The next one, 守住喜糖, is open
  // from the start.
  await me.tap('交杯茶');
  expect({ locks: me.findAll('lockNode').length, teamCalls: me.line.calls('team/battle/JoinTeam') }).toEqual({
    locks: 2,
    teamCalls: [],
  });
  await me.tap('守住喜糖');
  await me.until(() => !me.screens().includes('MarryPassForm'));
  expect(me.texts('teamRoleNode').join()).toContain('糯米团');
  await me.tap('开始战斗');
  await untilTeamIsReady(me, town);
  expect(me.screens()).not.toContain('MarryForm');
  await me.tap('startBattleBtn');
  await me.wait(2);
  // Ends the battle as won instead of fighting it out. The win adds 100 love to the 220 of
  // married, which makes 320, and 10 love coins to those counted at the start.
  town.battleBaseScene!.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.findAll('endBattleBtn').length);
  await me.wait(3);
  await me.tap('endBattleBtn');
  await me.until(() => town.townSceneView && !me.screens().includes('LoadingScene'));
  await open(me, FormPath.TEAM_FORM);
  expect({ love: me.player.value(ID.MARRY_LOVE_POINT), loveCoins: me.player.propCount(LOVE_COIN) - coins }).toEqual({
    love: 320,
    loveCoins: 10,
  });
  // The first tap moves on to 交杯茶, which the win has just opened. The second finds the following
  // trial locked, so the map stays as it is and one toast appears.
  await me.tap('nextMapBtn');
  await me.tap('nextMapBtn');
  expect({ mapName: me.texts('mapNameLabel'), toastCount: me.toasts.length }).toEqual({
    mapName: ['交杯茶'],
    toastCount: 1,
  });
  expect(me.texts('teamRoleNode').join()).toContain('糯米团');

  // The divorce has to be paid for, so he gets the coins first. Once the couple has parted, the
  // resident must leave the team that is already standing.
  rich(me.player);
  await me.finish(logicClient.ApiRequestDivorce());
  expect(me.texts('teamRoleNode').join()).not.toContain('糯米团');
  expect(me.faults()).toEqual([]);
});

test('a team whose founding went unanswered still gets its lobby', async () => {
  const me = await openAs('demo', married());
  await open(me, FormPath.MARRY_PASS_FORM);
  me.line.lose('team/battle/JoinTeam');
  await me.tap('守住喜糖');
  await me.until(() => me.screens().includes('TeamForm'));
  expect(me.texts('teamRoleNode').join()).toContain('糯米团');
});

test('a couple can fight in each dungeon that the operator has, however many these are', async () => {
  const me = await openAs('demo', married());
  const dungeons = analysesGameConfig.getLovePassMapInfoList();
  // Empties the shared list in place and refills it with the open dungeon last. Three dungeons a,
  // b, c become b, c, b, c, a, so the open one is reached only by scrolling, and the call must
  // carry its own id and not one taken from its place in the list. The list is put back before the
  // final check.
  const [first, ...others] = dungeons.splice(0);
  dungeons.push(...others, ...others, first!);
  await open(me, FormPath.MARRY_PASS_FORM);
  wheel(me.find('passListNode'), 900);
  await me.wait(0.5);
  await me.tap('守住喜糖');
  dungeons.splice(0, dungeons.length, first!, ...others);
  expect(me.line.calls('team/battle/JoinTeam')).toMatchObject([{ mapId: first!.lovePassMapId }]);
});

test('a player can choose each grade of wedding that the operator has, however many these are', async () => {
  const me = await openAs('demo');
  const grades = analysesGameConfig.getWeddingInfoList();
  const grand = { ...grades[0]!, weddingType: 7, weddingName: '亿万婚礼' };
  // Changes the configuration's own list, so that the window finds one grade more than usual at
  // the end. It is removed again before the check, to leave the list as other tests expect it.
  grades.push(grand);
  await open(me, FormPath.WEDDING_FORM);
  wheel(me.find('weddingTypeNode'), 900);
  await me.wait(0.5);
  await me.tap('亿万婚礼');
  grades.pop();
  expect(status(me)).toContain('亿万婚礼 花费');
});

test('who is asked while he has the window open answers when he opens it anew, and reads words in bounds', async () => {
  const { me } = await inTown();
  const resident = addVisitor(me.player, 900).player;
  // A name of 10,010 characters: a size tag of 10, then 5,000 times a character and a line break.
  // It must neither blow up the layout nor spill over, so each text of the window has to stay
  // under 40 characters.
  resident.role.roleName = `<size=999>${'鼠\n'.repeat(5000)}`;
  await open(me, FormPath.WEDDING_FORM);
  courtBy(resident, me.player);
  await me.wait(1);
  await me.tap('确定');
  await reopenWedding(me);
  expect({ agreeButtons: me.findAll('agreeMarryBtn').length, faults: me.faults() }).toEqual({
    agreeButtons: 1,
    faults: [],
  });
  expect(Math.max(...me.texts('WeddingForm').map((text) => text.length))).toBeLessThan(40);
});

test.each([
  ['too little vitality', (player: Player) => player.setValues({ [ID.PASS_VITALITY]: 4 }), '通关体力不足'],
  [
    'a divorce that he has not heard of',
    (player: Player) => Object.assign(player.values, { [ID.MARRY_LOVE_UIN]: 0 }),
    '你还没有结婚 ',
  ],
])('with %s there is no trial', async (_, prepare, words) => {
  const me = await openAs('demo', married());
  prepare(me.player);
  await open(me, FormPath.MARRY_PASS_FORM);
  await me.tap('守住喜糖');
  expect(me.texts()).toContainEqual(expect.stringContaining(words));
  expect(me.screens()).not.toContain('TeamForm');
});

test('the shop names what it asks for, and gives as many as it shows', async () => {
  // Fifteen love coins pay for one purchase at 10 and leave 5. The second attempt in the loop
  // falls short and ends in the single toast. The two clovers counted at the end therefore both
  // come from the first purchase.
  const me = await openAs('demo', (player) => player.props.set(LOVE_COIN, 15));
  const clovers = () => me.player.propCount(Number(PROPS.clover));
  const before = clovers();
  await open(me, FormPath.MARRY_SHOP_FORM);
  await me.tap('buyBtn', me.find('灶火邮票').parent!);
  expect(me.texts()).toContain('购买灶火邮票花费500[金币]');
  expect(me.screens()).toHaveLength(2);
  await me.tap('取消');
  for (const _ of [1, 2]) {
    await me.tap('buyBtn', me.find('1级四叶草').parent!);
    expect(me.texts()).toContain('购买1级四叶草花费10[爱情币]');
    await me.tap('确定');
    await closeAward(me);
  }
  expect({ balance: me.texts('balanceLabel'), bought: clovers() - before, toastCount: me.toasts.length }).toEqual({
    balance: ['5'],
    bought: 2,
    toastCount: 1,
  });
});

test('hot love lights its marks, is claimed and ranked, and is paid by mail when the week is over', async () => {
  const me = await openAs('demo', married(400));
  await open(me, FormPath.MARRY_FORM);
  const marks = me.find('hotLoveMarksNode').children;
  const isGrey = Object.fromEntries(marks.map((mark) => [me.texts(mark)[0], mark.getComponent(Sprite)!.grey]));
  expect(isGrey).toEqual({ 200: false, 400: true, 600: true, 800: true, 1000: true });
  await me.tap('hotLoveNode');
  await me.tap('actionBtn', me.find('本周热恋值达到400').parent!.parent!);
  await closeAward(me);
  expect(me.findAll('receivedNode')).toHaveLength(1);

  await open(me, FormPath.HOT_LOVE_RANK_FORM);
  expect(me.texts()).toEqual(expect.arrayContaining(['第4名', '4-10', '小灶王 · 糯米团']));

  // Eight days are more than a week, so a week boundary is crossed whatever the day. Moving the
  // time back does nothing by itself; the next call of today settles the past week, sends the mail
  // with points and rank, and resets the points and the claimed marks.
  today(me.player).updateTime -= 8 * DAY;
  today(me.player);
  await me.wait();
  const mails = lettersOf(me.player, 'inbox').map(({ mail }) => mail.text);
  expect(mails).toContain('上周你们的热恋值是400，排在第4名。');
  expect({
    hotLove: me.player.value(ID.MARRY_HOT_LOVE_POINT),
    receivedMarks: me.findAll('receivedNode'),
    faults: me.faults(),
  }).toEqual({ hotLove: 0, receivedMarks: [], faults: [] });
});

test('without a ranking every tier is vacant', async () => {
  const me = await openAs('demo');
  // The reply reports success but carries no list. The window has to treat that as an empty
  // ranking and show each tier as vacant instead of failing.
  me.line.reply('logic/rank/GetWeeklyHotPointRankDataList', { code: GAME_CODE.SUCCESS });
  await open(me, FormPath.HOT_LOVE_RANK_FORM);
  expect(me.texts()).toEqual(
    expect.arrayContaining(['未进入排名', '第1名虚位以待', '第4-10名虚位以待', '按每周亲密度排行']),
  );
});
