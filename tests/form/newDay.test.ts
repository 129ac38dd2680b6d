/** What a player does in the first minutes of a day, with screens that he opened the evening before. */
import { expect, test, vi } from 'vitest';
import { MODE_PROPS } from '../../content/tables/modeProps';
import { PROPS } from '../../content/tables/propIDs';
import { layouts } from '../../sandbox/logic/layouts';
import { sendMail } from '../../sandbox/logic/mail/post';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { DAY, HOUR } from '../../src/core/timeUtil';
import { activityServerData } from '../../src/data/activityServerData';
import { guideData } from '../../src/data/guide';
import { guildServerData } from '../../src/data/guildServerData';
import { roleServerData } from '../../src/data/roleServerData';
import { taskServerData } from '../../src/data/taskServerData';
import {
  ACTIVITY_ID,
  ACTIVITY_TAB_TYPE,
  AWARD_TYPE,
  GAME_CODE,
  GUILD_BUILDING_ID,
  ROLE_BASE_ID,
} from '../../src/define';
import { FORM_EVENT, FormPath, GUILD_MENU_INDEX } from '../../src/define/client';
import { baseTips } from '../../src/dialog/messageBox';
import { game, ScrollView } from '../../src/engine';
import { device } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { changeOf, changeOfCards, changeOfEquip } from '../../src/net/consequences/changeOf';
import { setNetEnvironment } from '../../src/net/environment';
import { logicClient } from '../../src/net/LogicClient';
import { cached, mistakes } from '../chance/caches';
import { enterBattle } from '../play/battle';
import { openAs, openAt, reload, type Session } from '../play/openAs';
import { beginStage } from '../play/wins';
import { playing } from '../scenes/alone';
import { inTown } from '../town/fixture';
import { endRoundToday } from './activity/fixture';
import { read } from './mail/fixture';

/**
 * Ten seconds before a midnight that ends both a day and a month. A wait of 12 seconds therefore
 * stops 2 seconds into the new day, and one of 60 stops 50 seconds into it.
 */
const MONTHS_END = '2025-09-30T23:59:50';
const { SUCCESS, TRADE_HAVE_NO_SHOP } = GAME_CODE;
const { BEGINNER_GUIDE_PROGRESS } = ROLE_BASE_ID;
/** A step of the guide, in the first battle. */
const CHOICE_OF_CARDS = 5;
/**
 * The tests count the calls of this route. The first of them belongs to the login, so a count of 1
 * means that nothing has been fetched again.
 */
const AWARDS = 'logic/award/GetAllRankAwardDataList';

/** The stage that the button begins. */
async function begunBy(me: Session, button: string): Promise<number | undefined> {
  let begun: number | undefined;
  // Serves only as the identity under which the handler is registered. Handing the same object to
  // `targetOff` removes it, so that a second use of this function in one test does not leave two
  // handlers behind.
  const listener = {};
  EventListener.on(FORM_EVENT.ADD_BATTLE_SCENE, (_type, mapId) => (begun = mapId), listener);
  await me.tap(button);
  await me.wait(1);
  EventListener.targetOff(listener);
  return begun;
}

test.each([
  ['the golem of the day', FormPath.DEMONIC_FORM, 12],
  ['the first island of the season', FormPath.FUSION_FORM, 60],
] as const)('a tap after midnight begins %s', async (_what, path, seconds) => {
  const me = await openAt(MONTHS_END);
  await me.finish(formMgr.openFormPath(path));
  // Read before midnight and compared further down. Without that comparison the test would also
  // pass on a day whose stage happens to be the same as the last one's.
  const yesterdays = me.texts(me.find('mapNameLabel'));
  await me.wait(seconds);
  const begun = await begunBy(me, 'startBattleBtn');
  // The screen is closed and opened again to get one that was built on the new day. What the old
  // screen began after midnight has to be the stage that this fresh one begins.
  formMgr.closeFormPath(path);
  await me.finish(formMgr.openFormPath(path));
  expect(me.texts(me.find('mapNameLabel'))).not.toEqual(yesterdays);
  expect(begun).toBe(await begunBy(me, 'startBattleBtn'));
});

test('cards and tasks of the islands begin anew with the season, also before the eyes of the player', async () => {
  const me = await openAt(MONTHS_END);
  const standing = 'chapter 231';
  // A field saved in the old season, with 500 fire left. It is put straight into the server's
  // store, so no battle is needed, and it has to be gone once the month has turned.
  layouts(me.player)[standing] = { surplusFireValue: 500, arrBattleGridDataList: [] };
  // The screens are opened before midnight and not again afterwards, so the later texts can only
  // come from screens that renewed themselves.
  for (const path of [FormPath.FUSION_FORM, FormPath.FUSION_MODEL_FORM, FormPath.FUSION_TASK_FORM])
    await me.finish(formMgr.openFormPath(path));
  await me.tap('赛季', me.find('FusionTaskForm'));
  // Looks the labels up anew at each call, because a screen that refreshes may replace its nodes.
  const seen = () => ({
    level: me.texts('levelLabel'),
    task: me.texts(me.find('countLabel', me.find('云上常客 ').parent!)),
  });
  const before = seen();
  await me.wait(60);
  // The 20 before the slash stays the same over the turn of the season, while the number after it
  // goes from 10 to 6. The task keeps its goal of 10, and its count falls from 2 to 0.
  expect({ before, after: seen(), keepsField: standing in layouts(me.player) }).toEqual({
    before: { level: ['20/10'], task: ['2/10'] },
    after: { level: ['20/6'], task: ['0/10'] },
    keepsField: false,
  });
});

test('the prizes of the islands can be had anew in each season', async () => {
  // The player gets 500 of the prop beforehand, so that the exchange does not fail for want of it.
  const me = await openAt(MONTHS_END, 'demo', ({ props }) => props.set(Number(MODE_PROPS.candy.propID), 500));
  await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_EXCHANGE_FORM, ACTIVITY_ID.EXCHANGE, 46));
  // Found anew at each use, since the list may have built other rows by the time midnight has
  // passed.
  const row = () => me.find('火候手记', me.find('ActivityExchangeForm')).parent!;
  const taken = () => me.texts(me.find('limitLabel', row()))[0];
  await me.tap('兑换', row());
  await me.wait(1);
  const before = taken();
  await me.wait(60);
  expect({ before, after: taken() }).toEqual({ before: '1/5', after: '0/5' });
});

test('an island that is won after the end of its season leaves nothing on those of the new one', async () => {
  const me = await openAt(MONTHS_END);
  const [chapter, first] = [231, 2623101];
  // Saves 500 fire and reads it back, so the result tells whether the server kept the save. A
  // failed reply gives `false`, which equals neither 0 nor 500, and so cannot pass for an empty
  // field.
  const fireLeft = async () => {
    await me.finish(logicClient.ApiSaveChapterBattleGridDataList(chapter, 500, [], []));
    const reply = await me.finish(logicClient.ApiGetChapterBattleGridDataList(chapter));
    // Servers may leave out a 0.
    return reply.isSucc && (reply.res.surplusFireValue ?? 0);
  };
  await beginStage(me, first);
  const before = await fireLeft();
  // Leads 70 seconds into the new season while the stage begun in the old one is still the last
  // begun. The save is then not kept and reads as 0. Once the stage is begun again, the same save
  // gives 500.
  await me.wait(80);
  const late = await fireLeft();
  await beginStage(me, first);
  expect({ before, late, after: await fireLeft() }).toEqual({ before: 500, late: 0, after: 500 });
});

test('the new season sweeps no island that it has closed', async () => {
  const island = 2623102;
  const me = await openAt(MONTHS_END, 'demo', ({ maps }) => {
    maps.set(island, { mapId: island, mapStar: 3, passTime: 60 });
  });
  await me.finish(formMgr.openFormPath(FormPath.BATTLE_AUTO_AWARD_FORM, island));
  await me.wait(60);
  const held = () => ({
    coins: me.player.value(ROLE_BASE_ID.COIN),
    attempts: me.player.value(ROLE_BASE_ID.DAILY_FUSION_COUNT),
  });
  // Taken after the wait and not before it, because the new day may itself change the attempts.
  // Only the effect of the tap is to be measured: one toast, with coins and attempts as they were.
  const before = held();
  await me.tap('领取');
  await me.wait(1);
  expect({ held: held(), toasts: me.toasts.length }).toEqual({ held: before, toasts: 1 });
});

test('a new day takes no list out of the player’s hand', async () => {
  const me = await openAt('2025-09-17T23:59:50');
  const { ACTIVITY_FORM, FOUR_RANK_FORM, GUILD_FORM, OPEN_GROUP_RANK_FORM, TRADE_FORM, WAR_ORDER_FORM } = FormPath;
  await me.finish(formMgr.openFormPath(ACTIVITY_FORM, ACTIVITY_TAB_TYPE.CONTINUOUS_DAILY_RECHARGE));
  await me.finish(formMgr.openFormPath(GUILD_FORM, GUILD_MENU_INDEX.GUILD_WELFARE, 0));
  for (const path of [FOUR_RANK_FORM, OPEN_GROUP_RANK_FORM, TRADE_FORM, WAR_ORDER_FORM])
    await me.finish(formMgr.openFormPath(path));
  // The filter scrolls and selects at once: `wheel` moves a list and its result decides whether
  // the list is kept. Lists that do not answer the wheel drop out, as their place would prove
  // nothing.
  const lists = game.root.findComponents(ScrollView).filter((list) => list.wheel(0, 50));
  const places = () => lists.map(({ node, content }) => [node.name, content!.y]);
  const scrolled = places();
  await me.wait(60);
  // The number of lists is compared too, as the places of an empty selection would be equal
  // whatever happened.
  expect({ lists: lists.length, places: places() }).toEqual({ lists: 6, places: scrolled });
});

test('whoever is typing a gift code at midnight goes on', async () => {
  const me = await openAt(MONTHS_END);
  await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_FORM, ACTIVITY_TAB_TYPE.CDK_EXCHANGE));
  const box = me.find('cdkEditBox');
  const ended = vi.fn();
  // Listens before the tap that starts the typing. A refresh that rebuilt or blurred the box at
  // midnight would end the edit and call this.
  box.on('edit-ended', ended);
  await me.tap(box);
  await me.wait(60);
  expect(ended).not.toHaveBeenCalled();
});

test.each([
  [
    'a treasure is over',
    FormPath.TREASURE_FORM,
    'logic/activity/GetTreasureAwardOpenData',
    SUCCESS,
    '活动已结束,或未配置',
  ],
  [
    'the own shop cannot be had',
    FormPath.TRADE_FORM,
    'logic/trade/GetPersonalShopByUin',
    TRADE_HAVE_NO_SHOP,
    '拉取个人商店出错',
  ],
] as const)(
  'that %s is told when the player has answered what he was asked',
  async (_what, path, route, code, news) => {
    const me = await openAt(MONTHS_END);
    await me.finish(formMgr.openFormPath(path));
    // Set only after the screen has opened, so that the opening itself gets the usual answers and
    // the odd code meets the refresh of the new day.
    me.line.reply(route, { code });
    // The question is left open across midnight, and its promise is awaited only at the end. Until
    // it is answered the news must not appear, or it would displace what the player is being
    // asked.
    const answer = baseTips.ask('要继续吗？');
    await me.wait(60);
    expect(me.texts()).not.toContain(news);
    await me.tap('确定');
    expect({ answer: await answer, isTold: me.texts().includes(news) }).toEqual({ answer: true, isTold: true });
  },
);

test('whoever would join the four for yesterday’s boss sees first whom he is to fight today', async () => {
  const me = await openAt(MONTHS_END);
  await me.finish(formMgr.openFormPath(FormPath.FOUR_MATCH_FORM));
  const boss = () => me.texts(me.find('bossNameLabel'))[0];
  const yesterdays = boss();
  // Stops 2 seconds past midnight. The first tap then brings up the new boss without calling the
  // server, and only the second one, made with that boss in view, enters the match.
  await me.wait(12);
  await me.tap('enterMatchBtn');
  expect({ isSameBoss: boss() === yesterdays, matchCalls: me.line.calls('team/match/EnterTeamMatch') }).toEqual({
    isSameBoss: false,
    matchCalls: [],
  });
  await me.tap('enterMatchBtn');
  expect({ matchCalls: me.line.calls('team/match/EnterTeamMatch').length, screens: me.screens() }).toEqual({
    matchCalls: 1,
    screens: ['FourMatchForm'],
  });
});

test('a letter that expires while it is read says so', async () => {
  const me = await openAt(MONTHS_END, 'demo', (player) => {
    const sender = player.world.accounts.find('demo2')!.player;
    const letter = sendMail(player, {
      subject: '面粉',
      text: '',
      sender,
      props: [{ propID: PROPS.flour, propCount: 1 }],
    });
    // The time is in seconds, so the letter runs out about 20 seconds after midnight. The wait of
    // 80 seconds below leaves some 50 more for the open letter to show it.
    letter.mail.expireTime = player.world.now() + 30;
  });
  await me.finish(formMgr.openFormPath(FormPath.MAIL_FORM));
  await read(me, '面粉');
  expect(me.texts()).not.toContain('邮件已过期');
  await me.wait(80);
  expect(me.texts()).toContain('邮件已过期');
});

test('what only the login fetched is fetched again: not at the stroke of midnight, and without a line as soon as that is back', async () => {
  const me = await openAt(MONTHS_END);
  await me.finish(formMgr.openFormPath(FormPath.BAG_FORM));
  const asked = () => me.line.calls(AWARDS).length;
  // Stops 4 seconds past midnight, when the count still stands at the login's one call.
  await me.wait(14);
  expect(asked()).toBe(1);
  // The line is dead for 60 seconds. After 50 of them the count is still 1. The next 60 take the
  // test past the return of the line, where the second call has to come without the reconnect
  // screen showing.
  me.line.cut(60);
  await me.wait(50);
  expect(asked()).toBe(1);
  await me.wait(60);
  expect(me.screens()).not.toContain('ReconnectForm');
  expect(asked()).toBe(2);
});

// `before` is waited first and must bring no second fetch, then `act` runs, and `within` is the
// time left for the fetch to come. In the first case the wait ends 290 seconds after midnight, so
// the fetch is due between 290 and 310 seconds after it.
test.each([
  { name: 'some minutes after midnight', before: 10 + 290, act: () => {}, within: 20 },
  {
    name: 'as soon as a screen opens',
    before: 10 + 60,
    act: () => void formMgr.openFormPath(FormPath.BAG_FORM),
    within: 3,
  },
  {
    name: 'soon for who wakes his device in the morning',
    before: 0,
    // Jumps from 23:59:50 to 07:59:50 in one step, so the client never passes through midnight
    // itself and has to notice the new day from the changed time.
    act: () => systemTimeMgr.setSystemTime(systemTimeMgr.systemTime + 8 * HOUR),
    within: 35,
  },
])('what no screen shows is fetched $name', async ({ before, act, within }) => {
  const me = await openAt(MONTHS_END);
  const asked = () => me.line.calls(AWARDS).length;
  setNetEnvironment({ turn: 1 });
  await me.wait(before);
  expect(asked()).toBe(1);
  act();
  await me.wait(within);
  expect(asked()).toBe(2);
});

test('a reply that was lost at midnight keeps no screen at yesterday’s things, however many were lost in the evening', async () => {
  const me = await openAt('2025-09-30T23:59:00', 'demo', endRoundToday);
  await me.finish(formMgr.openFormPath(FormPath.WAR_ORDER_FORM));
  const deadline = () => me.texts(me.find('endTimeLabel'))[0];
  // Three lost replies in the evening use up at least 30 of the 60 seconds before midnight. If
  // losses were counted over the whole session, these would already have spent the tries that the
  // refresh at midnight needs.
  for (let loss = 0; loss < 3; loss++) {
    me.line.lose('logic/recharge/GetRechargeRecordListByTime');
    await me.finish(logicClient.getRechargeRecordListByTime());
    await me.wait(10);
  }
  expect(deadline()).toContain('2025-09-30');
  // Loses the reply that brings the new deadline. The screen can show October only if the list is
  // asked for again.
  me.line.lose('logic/activity/GetWarOrderOpenDataList');
  await me.wait(70);
  expect(deadline()).toContain('2025-10');
});

test('the game goes by the server’s clock, also when somebody sets the date of the device', async () => {
  const me = await openAt(MONTHS_END);
  const { world } = me.player;
  const clock = device().clock as TestClock;
  clock.setDate(clock.date() + DAY * 1000);
  // The sandbox server is set back by the same day that the device was moved forward, so only the
  // device's date has changed. `DAY` is in seconds, hence the factor of 1000 for the clock above
  // and none here.
  vi.spyOn(world, 'now').mockImplementation(() => Math.floor(Date.now() / 1000) - DAY);
  await me.wait(1);
  // One second of difference is allowed, since the server's time is rounded down to whole seconds.
  expect(Math.abs(systemTimeMgr.systemTime - world.now())).toBeLessThanOrEqual(1);
});

test('who plays past midnight knows as much of the new day as who logs in then', async () => {
  const me = await openAt('2025-09-30T23:59:40');
  me.player.setValues({ [ROLE_BASE_ID.TASK_ACTIVE_VALUE]: 200 });
  // Tasks and the daily award are claimed in the evening, so that there is something for the new
  // day to reset. The keys of the task table are strings and have to become numbers for the call.
  await me.finish(logicClient.ApiRequestGetTaskAwardList(Object.keys(taskServerData.distTaskDatas).map(Number)));
  await me.finish(logicClient.ApiRequestGetAward(AWARD_TYPE.DAILY_ACTIVE, 1));
  await me.finish(formMgr.openFormPath(FormPath.TASK_FORM));
  const evening = cached();
  await me.wait(100);
  // Has to be taken before the reload, because the new login fills the same caches again.
  const known = cached();
  const again = await reload(me, 'demo');
  await again.finish(logicClient.getRechargeRecordListByTime());
  // Guards the next line: had nothing changed between the evening and the new login, a client that
  // never refreshed would pass as well.
  expect(mistakes(evening, cached()), 'what has changed').not.toEqual([]);
  expect(mistakes(known, cached()), 'what the client does not know').toEqual([]);
});

test('yesterday’s tasks and awards end also at a server that sends no list when it is empty', async () => {
  const me = await openAs('demo');
  // Bound before the spy replaces the method. Otherwise the mock would call itself for the
  // messages that it lets through.
  const push = me.player.push.bind(me.player);
  const emptied = /Notify(TaskDataList|TaskAwardList|AwardStatusList)$/;
  // Messages on the three routes are dropped whatever they hold, and the others go through. `test`
  // returns true for a dropped route, so `push` is not reached.
  vi.spyOn(me.player, 'push').mockImplementation((route, message) => emptied.test(route) || push(route, message));
  // Leaves two awards marked as taken in the client. As no list arrives to overwrite them, the
  // refetch itself has to bring both back to 0.
  taskServerData.distTaskAwardValues[1] = 1;
  activityServerData.updateAwardStatus({ awardIndex: AWARD_TYPE.DAILY_ACTIVE, awardStatus: 1 });
  await me.finish(logicClient.refetchRole());
  expect({
    tasks: Object.keys(taskServerData.distTaskDatas),
    taken: [
      taskServerData.distTaskAwardValues[1],
      activityServerData.distAwardStatusList[AWARD_TYPE.DAILY_ACTIVE]?.awardStatus,
    ],
  }).toEqual({ tasks: [], taken: [0, 0] });
});

test.each<[string, () => Promise<Session>]>([
  [
    'the first battle, which the guide explains',
    async () => {
      const me = await openAs('fresh', ({ values }) => Object.assign(values, { [BEGINNER_GUIDE_PROGRESS]: 1 }));
      // Not awaited yet: the step of the guide has to be set while the battle is still being
      // entered, so that it starts at the choice of cards.
      const entering = enterBattle(me, 10101);
      guideData.nextGuideStep = CHOICE_OF_CARDS;
      await entering;
      return me;
    },
  ],
  [
    'a battle',
    async () => {
      const { me } = await playing();
      // The battle is paused, as a running one would change its texts by itself and spoil the
      // comparison.
      await me.tap('暂停');
      return me;
    },
  ],
  [
    'a team',
    async () => {
      const { me } = await inTown();
      await me.tap('teamNode');
      await me.tap('创建队伍');
      await me.wait(2);
      return me;
    },
  ],
])('when all lists of the role come again, nothing changes for who is at %s', async (_what, begin) => {
  const me = await begin();
  // Gives the screen time to settle, so that a late label is not mistaken for a change made by the
  // refetch.
  await me.wait(3);
  const seen = () => ({ screens: me.screens(), texts: me.texts() });
  const before = seen();
  expect(await me.finish(logicClient.refetchRole())).toBe(true);
  await me.wait(1);
  expect(seen()).toEqual(before);
  expect(me.faults()).toEqual([]);
});

test('lists that come again are no change for who waits for one', async () => {
  const me = await openAs('demo');
  const [[uniqueId]] = [...me.player.cards] as [[string, unknown]];
  const [equip] = me.player.equips.values();
  const [skill] = Object.keys(roleServerData.distTrainSkillDatas).map(Number);
  // The watchers are made before the lists come again. Each is a function that tells whether its
  // thing has changed since then, and equal data in a new list must leave it at false.
  const hasChanged = [
    changeOfCards(uniqueId),
    changeOfEquip(equip!),
    changeOf(() => roleServerData.getTrainSkillDataByID(skill!)),
    changeOf(() => guildServerData.getGuildBuildingById(GUILD_BUILDING_ID.TASK)),
  ];
  await me.finish(logicClient.refetchRole());
  expect(hasChanged.map((isTold) => isTold())).toEqual([false, false, false, false]);
});

test('the record of a day on which nothing is counted yet may bear no time', () => {
  const record = { loginDays: 2, onlineAwardTime: 0, fourCount: 0, teamCount: 0, pvpCount: 0, trainingGrowCount: 0 };
  activityServerData.logout();
  activityServerData.setDailyUpdateData({ ...record, mapCount: 5, updateTime: 1_759_200_000 });
  // The later record bears time 0, which is less than that of the first, and still has to replace
  // it. A client that kept the record with the greater time would go on showing 5 maps instead of
  // 0.
  activityServerData.setDailyUpdateData({ ...record, mapCount: 0, updateTime: 0 });
  expect(activityServerData.getDailyUpdateData()?.mapCount).toBe(0);
});
