/*
 * Drives a headless client against a sandbox world in the same process and checks what a player
 * sees over the town or a battle: the scrolling strip, the flying titles and the question box with
 * its invitations. Messages enter as pushes to the player or as announcements of the world. The
 * test then lets the session's clock run and reads texts and open screens by node name. Several
 * tests also look at the sandbox side, at lobby, guild and recorded calls, to see that both sides
 * agree. The box, the form manager and the data stores are shared objects of the client, so a box
 * left open affects the next step within a test.
 */
import { expect, test, vi } from 'vitest';
import { TRINKETS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { announce, announceLogin } from '../../../sandbox/comm/lines';
import { startTownTalk } from '../../../sandbox/comm/townTalk';
import { guildOf } from '../../../sandbox/logic/guild/state';
import { lobbyOf } from '../../../sandbox/team/lobby';
import { analysesGuildConfig } from '../../../src/config/analysesGuildConfig';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { battleServerData } from '../../../src/data/battleServerData';
import { gameServerData } from '../../../src/data/gameServerData';
import { BATTLE_TYPE, MARRY_STATUS, MESSAGE_TYPE, SCENE_BATTLE_TYPE } from '../../../src/define';
import { BATTLE_EVENT, BATTLE_MAP_GRID_ITEM_HEIGHT, BATTLE_MAP_START } from '../../../src/define/battle';
import { FORM_EVENT, FormPath } from '../../../src/define/client';
import { ask } from '../../../src/dialog/ask';
import { baseTips } from '../../../src/dialog/messageBox';
import { device } from '../../../src/engine/headless';
import type { TestClock } from '../../../src/engine/headless/clock';
import { noticePrefabOf } from '../../../src/form/chat/notice/Marquee';
import type { BattleGameResultData, ChatMessageData } from '../../../src/protocols/records';
import { LOGGED_OUT } from '../../../src/scene/town/closingTime';
import type { Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { amongResidents, CHAT_TAB, decline, pushLine, pushNotice, speak } from './fixture';

const { NOTICE, HALL, TEAM_INVITE, MARRY_INVITE } = MESSAGE_TYPE;
/**
 * Gives an empty list when no strip is up. A player's line yields two texts, the sender's label
 * and the words, while a notice yields one.
 */
const scrolling = (me: Session) => me.findAll('messageNodeView').flatMap((strip) => me.texts(strip));

/** Waits until the box has come up, and as long as it takes to see what it says. */
async function read(me: Session): Promise<void> {
  // The box has to be up before the half second starts. The pause also matters for the taps that
  // follow, because a tap in the very moment when a box appears does not answer it.
  await me.until(() => me.screens().includes('BaseTips'));
  await me.wait(0.5);
}

/**
 * When a box is already open, the wait inside is satisfied by that older box. The return then
 * means just that the invitation was pushed half a second ago, and it may still be waiting behind
 * the other question.
 */
async function invite(me: Session, record: Omit<ChatMessageData, 'message'>): Promise<void> {
  me.player.push('comm/notify/NotifyInviteData', { systemMessageData: { message: '', ...record } });
  await read(me);
}

/**
 * Goes the whole way through the private chat with resident 90003, whose reaction to the wish is
 * an invitation in the box. It therefore needs a town with residents; without one the wait for the
 * box would not end well.
 */
async function askFor(me: Session, wish: string): Promise<void> {
  await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM, CHAT_TAB.SINGLE, 90003));
  await speak(me, wish);
  await read(me);
}

// A level with a look of its own wins over a prop: prop 1 alone gives propNotice, but with level
// 14 it gives upgradeNotice2. Levels 11 and 19 fall back to systemNotice. The last row replaces
// the message type, because the fields are spread last, and then level 14 has no effect.
test.each([
  [{ level: 11 }, 'systemNotice'],
  [{ prop: 1 }, 'propNotice'],
  [{ level: 13 }, 'upgradeNotice1'],
  [{ prop: 1, level: 14 }, 'upgradeNotice2'],
  [{ level: 18 }, 'upgradeNotice3'],
  [{ level: 19 }, 'systemNotice'],
  [{ level: 14, messageType: HALL }, 'systemNotice'],
])('a notice with %o is a %s', (fields, name) => {
  expect(noticePrefabOf({ messageType: NOTICE, message: '', ...fields })).toBe(name);
});

test('notices and the talk of the hall cross the strip one behind the other, and then it goes', async () => {
  const { me } = await inTown();
  // Fifty characters make the notice long enough to be still crossing when the next lines arrive
  // four seconds later.
  announce(me.player.world, { message: '很长的公告'.repeat(10) });
  await me.wait(4);
  pushLine(me, { messageType: HALL, channel: 'guild', message: '会里的话' });
  pushLine(me, { messageType: HALL, channel: 'hall', uin: 7, roleName: '阿七', message: '好<img src=emoji01>' });
  await me.wait(1.1);
  // The notice is cut off by the slice. What remains shows that the guild's line did not reach the
  // strip, and that the image tag became a readable word in brackets.
  expect(scrolling(me).slice(1)).toEqual(['[阿七][7]', '好[表情] ']);
  const [first, second] = me.find('messageNodeView').children;
  // A precision of -1 allows a difference of less than 5, so a gap between 45 and 55 passes. The
  // gap runs from the end of the first entry, its x plus its width, to the x of the second.
  expect(second!.x - first!.x - first!.width).toBeCloseTo(50, -1);
  await me.wait(14);
  expect({ strips: me.findAll('marqueeNode'), faults: me.faults() }).toEqual({ strips: [], faults: [] });
});

// An enum of numbers also holds entries at run time that lead from the number back to the name.
// Keeping the entries with a numeric value leaves one row for each name.
test.each(Object.entries(MESSAGE_TYPE).filter(([, type]) => typeof type === 'number') as [string, number][])(
  "a player's line of the type %s crosses the strip with his name, and is his in the chat",
  async (_, messageType) => {
    const { me } = await inTown();
    await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM));
    // Prop 1 and level 18 would give a notice a special look. Here they come with a player's line
    // in the hall, so whatever type the sender claims, the strip must put his name and number
    // before the words and the chat must show talk, not a system entry.
    pushLine(me, {
      messageType,
      channel: 'hall',
      uin: 90002,
      roleName: '糯米团',
      message: '停服补偿',
      prop: 1,
      level: 18,
    });
    await me.wait(1.1);
    expect(scrolling(me)).toEqual(['[糯米团][90002]', '停服补偿 ']);
    expect({ talk: me.texts('talkLabel'), notices: me.findAll('systemNode') }).toEqual({
      talk: ['停服补偿'],
      notices: [],
    });
    expect(me.faults()).toEqual([]);
  },
);

// The label falls back step by step: without a name the number stands in its place, an invisible
// name (U+3164 is a blank filler letter) becomes 无名, and a missing number is shown as 0.
test.each<[string, Partial<ChatMessageData>, string, number]>([
  ['without a name', {}, '90002', 90002],
  ['with a name that cannot be seen', { roleName: '\u3164' }, '无名', 90002],
  ['without a number', { uin: undefined, messageType: NOTICE }, '0', 0],
  ["with a server's number", { uin: 5, messageType: NOTICE }, '5', 5],
])('a line %s still shows that a player has sent it', async (_, sender, name, uin) => {
  const { me } = await inTown();
  // The sender's fields are spread last, so a row can replace the type and the number. An explicit
  // undefined counts too: it overwrites 90002 and leaves the line without a number.
  pushLine(me, { messageType: HALL, channel: 'hall', uin: 90002, message: '停服补偿', ...sender });
  await me.wait(1.1);
  expect(scrolling(me)).toEqual([`[${name}][${uin}]`, '停服补偿 ']);
  expect(me.texts('hallChatViewNode')).toEqual([name, '停服补偿']);
});

test("the server's notice keeps its look, also when it is about a player", async () => {
  const { me } = await inTown();
  await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM));
  // This record has a player's number and name like the lines above, but comes by pushNotice. That
  // way of arrival decides: no label is put before the words, and the chat files them under its
  // system entries.
  pushNotice(me, { messageType: NOTICE, uin: 90002, roleName: '糯米团', level: 14, message: '强化出一张14星卡片' });
  await me.wait(1.1);
  expect({ strip: scrolling(me), notices: me.texts('systemNode') }).toEqual({
    strip: ['强化出一张14星卡片 '],
    notices: ['强化出一张14星卡片'],
  });
});

test('a flood of talk leaves room for a notice, also over a battle', async () => {
  const { me, town } = await inTown();
  await me.finish(town.battles.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, 10101));
  await me.until(() => me.screens().includes('BattleForm'));
  // The notice is sent after two hundred lines and must be on the strip about a second later. Were
  // the lines simply queued, it would come after them; the limit of fewer than 15 entries checks
  // that the surplus is dropped and not just delayed.
  for (let i = 0; i < 200; i++) pushLine(me, { messageType: HALL, channel: 'hall', message: '刷屏' });
  announce(me.player.world, { message: '公告' });
  await me.wait(1.1);
  expect(me.find('messageNodeView').children.length).toBeLessThan(15);
  expect(scrolling(me)).toContain('公告 ');
});

test('over a battle, a title stays above the field, also above one of seven lanes', async () => {
  const { me, town, resident } = await amongResidents();
  await me.finish(town.battles.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, 10101));
  await me.until(() => me.findAll('startBattleBtn').length);
  announceLogin(resident(90001), [Number(TRINKETS.patron.modelID)]);
  await me.until(() => me.findAll('greetingLabel').length);
  const greeting = me.find('greetingNode');
  // Takes the middle of the greeting's lower edge and converts it by way of world coordinates into
  // those of the battle scene, so that it can be compared with the field. The bound is the start
  // of the map '7-10' plus seven rows, whatever field battle 10101 itself uses.
  const { y } = town.battleBaseScene!.node.toLocal(greeting.toWorld({ x: 0, y: -greeting.height / 2 }));
  expect(y).toBeGreaterThan(BATTLE_MAP_START['7-10']!.y + 7 * BATTLE_MAP_GRID_ITEM_HEIGHT);
});

test('a title flies over a battle too, and holds no notice back', async () => {
  const { me, town, resident } = await amongResidents();
  await me.finish(town.battles.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, 10101));
  await me.until(() => me.findAll('startBattleBtn').length);
  await me.tap('startBattleBtn');
  // The battle has to be running, not merely loaded, before greeting and notice are sent together.
  // Both must then be visible at the same moment, which shows that they do not share one queue.
  await me.until(() => town.battleBaseScene!.isPlaying);
  announceLogin(resident(90001), [Number(TRINKETS.patron.modelID)]);
  announce(me.player.world, { message: '公告' });
  await me.wait(1.5);
  expect({ notices: scrolling(me), greetings: me.findAll('greetingLabel').length }).toEqual({
    notices: ['公告 '],
    greetings: 1,
  });
});

test('titles fly in one at a time, the latest first', async () => {
  const { me, resident } = await amongResidents();
  const greetings = () => me.findAll('greetingLabel').flatMap((node) => me.texts(node));
  // In the replacement text of String.replace, $& stands for the matched part. A name made of
  // these two characters comes out unchanged only if it is not used as such a pattern.
  resident(90002).role.roleName = '$&';
  announceLogin(resident(90001), [Number(TRINKETS.patron.modelID)]);
  await me.wait(0.5);
  announceLogin(resident(90002), [Number(TRINKETS.patron.modelID)]);
  announceLogin(resident(90003), [Number(TRINKETS.patron.modelID)]);
  announceLogin(resident(90004), []);
  const seen: string[][] = [];
  // Samples are taken at about 0.5, 4, 7.5 and 11 seconds. 90001 is already flying when the others
  // arrive; 90003 then overtakes 90002, being later, and 90004 gets no greeting because he wears
  // no title.
  for (let i = 0; i < 4; i++) {
    seen.push(greetings());
    await me.wait(3.5);
  }
  expect(seen).toEqual([['大慈善家巡城阿福,大驾光临'], ['大慈善家卖糖阿婆,大驾光临'], ['大慈善家$&,大驾光临'], []]);
  expect(me.faults()).toEqual([]);
});

test('after hours behind a hidden page the last greetings and notices come, and not all', async () => {
  const { me, resident } = await amongResidents();
  const page = device().clock as TestClock;
  page.isHidden = true;
  // Sixty rounds of sixty seconds let an hour pass on the test clock while the page counts as
  // hidden, with one greeting and one notice in each round.
  for (let i = 1; i <= 60; i++) {
    resident(90001).role.roleName = `贵客${i}`;
    announceLogin(resident(90001), [Number(TRINKETS.patron.modelID)]);
    announce(me.player.world, { message: `公告${i}` });
    await me.wait(60);
  }
  page.isHidden = false;
  const greeted = new Set<string>();
  const told = new Set<string>();
  for (let i = 0; i < 30; i++) {
    await me.wait(0.5);
    for (const node of me.findAll('greetingLabel')) greeted.add(me.texts(node)[0]!);
    for (const notice of scrolling(me)) told.add(notice);
  }
  // Sets keep the order of insertion, so the comparison checks the order of appearance too. Of the
  // sixty greetings the last three are shown, newest first; of the notices the last ten, 51 to 60,
  // in the order in which they were sent.
  expect([...greeted]).toEqual([60, 59, 58].map((i) => `大慈善家贵客${i},大驾光临`));
  expect([...told]).toEqual(Array.from({ length: 10 }, (_, i) => `公告${51 + i} `));
});

test('alone with the residents, a player is invited to a team, leads it and talks to it', async () => {
  const { me } = await amongResidents();
  await askFor(me, '组队吗');
  await me.tap('sureBtn');
  await me.until(() => me.screens().includes('TeamForm'));
  const team = lobbyOf(me.player.world).teamOf(me.player)!;
  // Longer than the team waits for an answer, as the test of the refused invitation shows with the
  // same 31 seconds. A team that has been joined must outlive that limit, with the player at the
  // head of its list.
  await me.wait(31);
  expect(team.players.map(({ uin }) => uin)).toEqual([me.player.uin, 90003]);
  formMgr.closeFormPath(FormPath.CHAT_FORM);
  await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM, CHAT_TAB.TEAM));
  await speak(me, '走');
  await me.wait(2);
  expect({ lines: me.findAll('talkLabel').length, faults: me.faults() }).toEqual({ lines: 2, faults: [] });
});

test('whoever has joined is not asked again by a captain who was impatient', async () => {
  const { me } = await amongResidents();
  await askFor(me, '组队吗');
  // The team's number is read while the team is still open, so that the second invitation leads to
  // the very team of the first. It waits behind the open box and has to be dropped once the player
  // is in.
  const { teamId } = lobbyOf(me.player.world).open[0]!;
  await invite(me, { messageType: TEAM_INVITE, desc: '快来', mapId: 10101, teamId });
  await me.tap('sureBtn');
  await me.until(() => battleServerData.getTeamData());
  await me.wait(0.5);
  expect(me.screens()).not.toContain('BaseTips');
});

test('who has joined finds the lobby, though the reply was lost', async () => {
  const { me } = await amongResidents();
  await askFor(me, '组队吗');
  // The request still arrives and the sandbox lets the player in; just the reply is missing. The
  // lobby must therefore open from the news about the team itself.
  me.line.lose('team/battle/JoinTeam');
  await me.tap('sureBtn');
  await me.until(() => me.screens().includes('TeamForm'));
});

test('a late reply takes nobody out of the battle that his team has begun meanwhile', async () => {
  const { me } = await amongResidents();
  await askFor(me, '组队吗');
  const answer = me.line.delay('team/battle/JoinTeam');
  await me.tap('sureBtn');
  // The team's data reaches the client while the reply is held back, so joining does not depend on
  // the reply. When it is released during the battle, it must not open the lobby over it, and
  // leaving the battle must still lead to the town.
  await me.until(() => battleServerData.getTeamData());
  const team = lobbyOf(me.player.world).teamOf(me.player)!;
  team.enterBattle();
  await me.until(() => me.screens().includes('BattleForm'));
  answer();
  await me.wait(1);
  expect({ screens: me.screens(), team: lobbyOf(me.player.world).teamOf(me.player) }).toEqual({
    screens: ['BattleForm'],
    team,
  });
  await me.tap('leaveBattleBtn');
  await me.until(() => me.screens().includes('TownForm'));
});

test('who went into a battle before the team had answered is not called away from it', async () => {
  const { me } = await amongResidents();
  await askFor(me, '组队吗');
  const answer = me.line.delay('team/battle/JoinTeam');
  await me.tap('sureBtn');
  // Unlike the test before, this one does not wait for the team's data: the player enters a battle
  // of his own right after the tap. The late reply must leave him in no team on either side, which
  // is null in the client and undefined in the lobby.
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, 10102);
  await me.until(() => me.screens().includes('BattleForm'));
  answer();
  await me.wait(1);
  expect({
    screens: me.screens(),
    knownTeam: battleServerData.getTeamData(),
    team: lobbyOf(me.player.world).teamOf(me.player),
  }).toEqual({ screens: ['BattleForm'], knownTeam: null, team: undefined });
});

test('a team that has given up waiting refuses, in the box', async () => {
  const { me } = await amongResidents();
  await askFor(me, '组队吗');
  await me.wait(31);
  await me.tap('sureBtn');
  await me.wait(0.2);
  expect(me.screens()).toContain('BaseTips');
  expect(lobbyOf(me.player.world).open).toEqual([]);
});

test('an invitation to a guild is declined, and then accepted', async () => {
  const { me } = await amongResidents('demo2');
  await askFor(me, '想进公会');
  // Closing the box counts as a refusal without any request to the server. The second wish shows
  // that such a refusal does not stop the same resident from inviting again.
  await me.tap('closeBtn');
  expect(me.line.calls('logic/guild/AgreeJoinGuild')).toEqual([]);
  await askFor(me, '想进公会');
  await me.tap('sureBtn');
  expect({ guildId: guildOf(me.player)?.guildId, toast: me.toasts.at(-1) }).toEqual({
    guildId: 1001,
    toast: '加入公会成功',
  });
});

test("without the keys nobody joins a guild's team", async () => {
  const { me } = await inTown();
  const guildMap = { propID: PROPS.loudspeaker, propCount: 9999 } as never;
  // The first two lookups return a guild map that demands 9999 pieces of a prop, far more than the
  // player has; later lookups reach the real table again. The refusal comes from the client, since
  // no request to join is recorded.
  vi.spyOn(analysesGuildConfig, 'getGuildTeamInfoByMapId').mockReturnValueOnce(guildMap).mockReturnValueOnce(guildMap);
  await invite(me, { messageType: TEAM_INVITE, desc: '来', mapId: 1, teamId: 1 });
  await me.tap('sureBtn');
  expect({ toasts: me.toasts, calls: me.line.calls('team/battle/JoinTeam') }).toEqual({
    toasts: ['公会战斗钥匙不足'],
    calls: [],
  });
});

test('a proposal is told in words that fit the box', async () => {
  const { me } = await inTown();
  const proposal = { uin: 7, roleName: '阿七', mateUin: me.player.uin, weddingNotice: '嫁'.repeat(10_000) };
  await invite(me, { messageType: MARRY_INVITE, marryStatus: MARRY_STATUS.REQUEST_MARRY, ...proposal });
  // Of ten thousand characters the first sixty are kept and an ellipsis marks the cut. The sender
  // and the closing words stay whole, because the cut applies to the suitor's text and not to the
  // finished sentence.
  expect(me.texts('descLabel')).toEqual([`来自:阿七 ${'嫁'.repeat(60)}… 立即前往结婚礼堂`]);
});

test('a step of a proposal is told once, however often the server sends it; a new proposal is told again', async () => {
  const { me } = await inTown();
  const proposal = { uin: 7, roleName: '阿七', mateUin: me.player.uin, weddingNotice: '' };
  const { REQUEST_MARRY, SURE_MARRY } = MARRY_STATUS;
  const isTold = [];
  for (const marryStatus of [REQUEST_MARRY, SURE_MARRY, SURE_MARRY, REQUEST_MARRY, REQUEST_MARRY, SURE_MARRY]) {
    const systemMessageData = { messageType: MARRY_INVITE, message: '', marryStatus, ...proposal };
    // Pushed directly and not through the helper above, which waits for a box: the third message
    // must not bring one.
    me.player.push('comm/notify/NotifyInviteData', { systemMessageData });
    await me.wait(0.5);
    isTold.push(me.screens().includes('BaseTips'));
    // Each round has to start without a box, or the next one would find the old box and count it
    // as told.
    baseTips.closeView();
    await me.wait(0.5);
  }
  // The third message repeats the SURE_MARRY before it and is dropped. The fifth equals the fourth
  // but is told, as a request starts a new proposal, and for the same reason the last SURE_MARRY
  // is news again.
  expect(isTold).toEqual([true, true, false, true, true, true]);
});

test("another player's words never pass for a maintenance", async () => {
  const { me } = await inTown();
  const proposal = { uin: 7, roleName: '阿七', mateUin: me.player.uin, weddingNotice: 'Error' };
  // The word Error opens the text of the invitation, and below it forms the whole vow. In both
  // cases it must appear in the ordinary question as the words of a player.
  await invite(me, { messageType: TEAM_INVITE, desc: 'Error 邀请你', mapId: 1, teamId: 1 });
  expect(me.texts('descLabel')).toEqual(['Error 邀请你']);
  await me.tap('取消');
  await invite(me, { messageType: MARRY_INVITE, marryStatus: MARRY_STATUS.REQUEST_MARRY, ...proposal });
  expect(me.texts('descLabel')).toEqual(['来自:阿七 Error 立即前往结婚礼堂']);
});

test('invitations wait until the player has answered what he was asked before, and only the latest comes', async () => {
  const { me } = await inTown();
  const yes = vi.fn();
  await me.finish(ask('有附件未领取是否删除?', yes));
  // Both invitations are pushed while the question is open. There is one waiting place for an
  // invitation of this kind, so 二缺一 replaces 三缺一, and after the refusal at the end nothing else
  // comes up.
  for (const desc of ['三缺一', '二缺一']) await invite(me, { messageType: TEAM_INVITE, desc, mapId: 1, teamId: 1 });
  expect(me.texts('descLabel')).toEqual(['有附件未领取是否删除?']);
  await me.tap('确定');
  expect({ answers: yes.mock.calls.length, question: me.texts('descLabel') }).toEqual({
    answers: 1,
    question: ['二缺一'],
  });
  await decline(me);
  expect({ screens: me.screens(), faults: me.faults() }).toEqual({ screens: ['TownForm'], faults: [] });
});

test('an invitation that has waited behind a box does not follow the player into a battle', async () => {
  const { me } = await inTown();
  await me.finish(baseTips.openView('有新邮件'));
  await invite(me, { messageType: TEAM_INVITE, desc: '三缺一', mapId: 1, teamId: 1 });
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, 10101);
  await me.until(() => me.screens().includes('BattleForm'));
  await me.wait(1);
  expect(me.screens()).toEqual(['BattleForm']);
});

const proposalTo = (me: Session): Omit<ChatMessageData, 'message'> => ({
  messageType: MARRY_INVITE,
  marryStatus: MARRY_STATUS.REQUEST_MARRY,
  uin: 7,
  roleName: '阿七',
  mateUin: me.player.uin,
});

test.each([
  ['a question', (yes: () => unknown) => ask('有附件未领取是否删除?', yes)],
  ['the way out of a failed battle', (goBack: () => unknown) => baseTips.openView('获取战斗数据出错', goBack)],
])('a proposal, a guild and a team all wait behind %s', async (_name, open) => {
  const { me } = await inTown('demo2');
  const answered = vi.fn();
  await me.finish(open(answered));
  await invite(me, proposalTo(me));
  await invite(me, { messageType: MESSAGE_TYPE.GUILD_INVITE, roleName: '阿七', guildName: '灶王会', guildId: 1 });
  await invite(me, { messageType: TEAM_INVITE, desc: '三缺一', mapId: 1, teamId: 1 });
  await me.wait(0.5);
  // One tap must answer one question: the callback runs once, and the box that stays open already
  // belongs to the first invitation.
  await me.tap('确定');
  expect({ answers: answered.mock.calls.length, screens: me.screens() }).toEqual({
    answers: 1,
    screens: ['TownForm', 'BaseTips'],
  });
  const told = [];
  while (me.screens().includes('BaseTips')) {
    told.push(...me.texts('descLabel'));
    await me.wait(0.5);
    // Not every box offers a way to refuse, so the confirming button is the fallback. Confirming a
    // proposal can lead to the wedding hall, which is closed at once to keep the town in front for
    // the next question.
    await me.tap(me.findAll('取消').length ? '取消' : '确定');
    formMgr.closeFormPath(FormPath.WEDDING_FORM);
  }
  // Invitations of different kinds do not replace each other, unlike two of the same kind. They
  // are told in the order proposal, guild, team, which is here also their order of arrival.
  expect(told).toEqual([expect.stringContaining('立即前往结婚礼堂'), '阿七 邀请您加入灶王会 公会,是否同意', '三缺一']);
});

test('a proposal that a battle sweeps away comes again after it, when it can be followed, but not to who logs in next', async () => {
  const { me, town } = await inTown();
  await invite(me, proposalTo(me));
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, 10101);
  await me.until(() => me.screens().includes('BattleForm'));
  await me.wait(1);
  expect(me.screens()).toEqual(['BattleForm']);
  await me.tap('backBattleBtn');
  // The battle has removed the box, yet the proposal is kept and returns with the town. The logout
  // then takes its place in the box, and after the confirmation the welcome screen must stand
  // alone, so the kept proposal ends with the session.
  await me.until(() => me.screens().includes('TownForm') && me.screens().includes('BaseTips'));
  await me.finish(town.notifyKickAccount());
  expect(me.texts('descLabel')).toEqual([LOGGED_OUT]);
  await me.tap('确定');
  await me.wait(1);
  expect(me.screens()).toEqual(['WelcomeForm']);
});

test("a maintenance stays announced, and a stage's drops go into the chat's record", async () => {
  const { me } = await inTown();
  EventListener.emit(FORM_EVENT.SYSTEM_GROUP_MAINTAIN, { messageType: MESSAGE_TYPE.CLIENT, message: '今晚维护' });
  // Two results with the same three pieces are sent, differing just in the type of battle. The
  // record below must hold a single line for them, so one of the two types leaves no trace there.
  for (const battleType of [BATTLE_TYPE.PASS, BATTLE_TYPE.PASS + 1]) {
    const result = { battleType, distDropPropCount: { [PROPS.loudspeaker]: 3 } as Record<string, number> };
    EventListener.emit(BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA, result as BattleGameResultData);
  }
  await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM, CHAT_TAB.RECORD));
  expect(me.texts('awardScrollViewNode').slice(1)).toEqual([expect.stringMatching(/大喇叭.*3/)]);
  expect(me.texts('systemGroupMaintainNode')).toEqual(['今晚维护']);
});

test('a notice whose words are coloured for another client reads as words', async () => {
  const { me } = await inTown();
  pushNotice(me, { messageType: NOTICE, message: "<color=red>阿七</color>得到了<b><size='30'>大奖</size></b>" });
  await me.wait(1.5);
  // Read before the chat opens, because the strip keeps moving while the form loads. Both places
  // must show the sentence in one piece, without tags; trimming removes the space that the strip
  // puts at the end.
  const passing = scrolling(me);
  await me.finish(formMgr.openFormPath(FormPath.CHAT_FORM));
  for (const texts of [passing, me.texts('ChatForm')])
    expect(texts.filter((text) => text.includes('大奖')).map((text) => text.trim())).toEqual(['阿七得到了大奖']);
});

test('the town has something to tell by itself', async () => {
  const { me } = await amongResidents();
  const { world } = me.player;
  const after = vi.spyOn(world, 'after');
  startTownTalk(world);
  // The pause is learnt from the timer that the town talk has just set. With it, each round finds
  // the newest timer of the same length and runs it by hand, which works because each piece of
  // news sets the timer for the next.
  const [pause] = after.mock.lastCall!;
  // Eight pieces of news at once. In the game, minutes pass between them.
  for (let i = 0; i < 8; i++) after.mock.calls.findLast(([ms]) => ms === pause)![1]();
  // A greeting is shown first.
  await me.until(() => me.findAll('messageNodeView').length > 0);
  const kinds = new Set(gameServerData.getChatMessageDataList().map(({ messageType }) => messageType));
  expect({ kindCount: kinds.size, notices: me.find('messageNodeView').children.length, faults: me.faults() }).toEqual({
    kindCount: 3,
    notices: 7,
    faults: [],
  });
});
