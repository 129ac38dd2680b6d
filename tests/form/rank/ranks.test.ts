/*
 * Plays through the leaderboards and the ranking awards the way a player would, with a session
 * that taps and reads screens while me.line shapes the server's replies. The earlier tests look at
 * boards: tabs, rows, own place and what a tap on a row opens. The later ones look at awards,
 * either in the inbox form or straight from the list that logicClient fetches. Where a period must
 * end first, world.now is mocked to a later time and the list is fetched twice, the first result
 * being thrown away and the second one checked.
 */
import { expect, test, vi } from 'vitest';
import { crowdOf, rankRowOf } from '../../../sandbox/crowd';
import { today } from '../../../sandbox/logic/daily';
import { roomRoleOf } from '../../../sandbox/logic/role';
import { countTasks } from '../../../sandbox/logic/task';
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import type { ActivityInfo } from '../../../src/config/records/activity';
import { formMgr } from '../../../src/core/formMgr';
import { baseData } from '../../../src/data/baseData';
import { guideData } from '../../../src/data/guide';
import { GAME_CODE, TOTAL_RANK_TYPE as KIND, MAP_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { tap } from '../../../src/engine/headless';
import { isForPlaces } from '../../../src/form/activity/openRanks';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { closeAward, dotsOf } from '../activity/fixture';

const BOARD = 'logic/rank/GetRankDataListByType';
const INBOX = FormPath.RANK_AWARD_DATA_FORM;
/**
 * Rankings that pay their awards in the guild's own inbox or by mail. The last one is here because only the stand-in's
 * invented players get votes.
 */
const PAID_ELSEWHERE = ['每日组队排行', '公会赛季排行', '每月贡献排行', '热恋排行', '征集排行奖励'];

test('the leaderboard tells the own place and the floor with its time, and drops a late reply', async () => {
  const me = await openAs('demo');
  const form = (await me.finish(formMgr.openFormPath(FormPath.RANK_FORM, KIND.MAGIC)))!;
  // Joining the labels lets one pattern check their order too: the own place has to come before
  // the floor and its time. The time must lie below ten minutes.
  expect(me.texts().join()).toMatch(/我的排名:第\d+名.*爬塔层数.*层数:6,通关时间:00:0\d:\d\d/);
  // The reply for VIP is held until release is called, so it is still on its way when the next tab
  // is tapped. Awaiting the menu change here would wait for that held reply, hence the void.
  const release = me.line.delay(BOARD);
  void form.updateSelectMenu(KIND.VIP);
  await me.tap('竞技');
  // Now the VIP reply arrives after the change of tab. If the form took it, the heading of the
  // arena board would be gone half a second later.
  release();
  await me.wait(0.5);
  expect(me.texts()).toContain('竞技积分');
  await me.tap('1800');
  await me.wait(0.5);
  expect(me.screens()).toContain('RoleInfoForm');
  expect(me.faults()).toEqual([]);
});

test('the news of the leaderboards leads to them, and every board has the crowd on it', async () => {
  const { me } = await inTown();
  await me.finish(guideData.show([guideData.getCheckFormOpenDataByPath(FormPath.RANK_FORM)!]));
  await me.tap('立即前往');
  await me.wait(2);
  await me.tap('开启排行榜');
  await me.wait(3);
  await me.tap('rankNode');
  await me.wait(0.6);
  // The exact list also proves that the guide and the news have closed behind the player.
  expect(me.screens()).toEqual(['TownForm', 'RankForm']);
  for (const tab of ['无尽', 'VIP', '消费', '魔塔', '竞技']) {
    // The search is limited to the menu, because a tab's text may stand elsewhere on the screen as
    // well.
    await me.tap(tab, me.find('baseMenuNode'));
    expect(me.findAll('rankValueLabel').length, tab).toBeGreaterThan(3);
  }
  expect(me.faults()).toEqual([]);
});

test('either partner has the place of a couple, and only their figures take a tap', async () => {
  const me = await openAs('demo');
  const [first, second] = crowdOf(me.player.world);
  // The row itself carries the partner's data, and the player appears only as the second entry of
  // the role list. His own place can therefore be found only by looking through both partners.
  const couple = {
    ...rankRowOf(second!, KIND.LOVE, 2, 520),
    arrRoomRoleDataList: [second!, me.player].map(roomRoleOf),
  };
  me.line.reply(BOARD, { code: GAME_CODE.SUCCESS, arrRankDataList: [rankRowOf(first!, KIND.LOVE, 1, 999), couple] });
  await me.finish(formMgr.openFormPath(FormPath.RANK_FORM, KIND.LOVE));
  await me.wait(0.6);
  expect(me.texts()).toEqual(expect.arrayContaining(['我的排名:第2名', '亲密度', '桂花小圆子', '小灶王']));
  // The figure 520 belongs to the couple's row but to neither partner, so a tap on it must open
  // nothing.
  await me.tap('520');
  expect(me.screens()).toEqual(['RankForm']);
  // The tap goes to the first child, 25 units above its position. The request that follows must
  // carry the uin of the first partner in the list.
  const { x, y } = me.find('coupleNode').children[0]!.worldPosition;
  tap({ x, y: y + 25 });
  await me.wait(0.6);
  expect(me.line.calls('logic/role/GetRoomRoleDataByUin')).toMatchObject([{ roleUin: second!.uin }]);
});

test("a chapter's tiers show their holder, whose tap opens his records", async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.WEEKLY_PASS_RANK_FORM, MAP_TYPE.BASE, 1));
  expect(me.texts().join()).toMatch(/通关副本总时间\d+秒.*4-10/);
  await me.tap('roleRankNode');
  await me.wait(0.5);
  expect(me.screens()).toContain('PassMapDataForm');
  expect(me.faults()).toEqual([]);
});

test('the inbox pays once, loses its dot, and survives a failed fetch', async () => {
  const me = await openAs('demo');
  // The refusal is set before the form opens, so a fetch fails first, and the loop below still
  // expects both awards to be listed.
  me.line.refuse('logic/award/GetAllRankAwardDataList', GAME_CODE.INVALID_PARAM);
  await me.finish(formMgr.openFormPath(INBOX));
  // The number is what is left before each tap: 2, then 1, and 0 after the loop. The dot stays lit
  // as long as one award remains.
  for (const left of [2, 1]) {
    baseData.checkRankAwardDataRedDot();
    expect({ awards: me.findAll('actionBtn').length, dots: dotsOf(INBOX) }).toEqual({ awards: left, dots: [0] });
    await me.tap('actionBtn');
    await closeAward(me);
  }
  baseData.checkRankAwardDataRedDot();
  expect({ awards: me.findAll('actionBtn').length, dots: dotsOf(INBOX) }).toEqual({ awards: 0, dots: [] });
  // This request goes past the form, so it is the server, not a missing button, that has to turn
  // down a second payment.
  const again = await me.finish(logicClient.ApiRequestGetRankAwardData(2));
  expect(again).toMatchObject({ res: { code: GAME_CODE.AWARD_HAS_AWARDED } });
});

test('an award that the server fails to give can be taken after that', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(INBOX));
  const left = me.findAll('actionBtn').length;
  // The first tap meets the failure, whose message has to be confirmed before the button can be
  // tapped again. Two taps thus take just one award from the list.
  me.line.fail('logic/award/RequestGetRankAwardData');
  await me.tap('actionBtn');
  await me.tap('确定');
  await me.tap('actionBtn');
  await closeAward(me);
  expect({ left: me.findAll('actionBtn').length, faults: me.faults() }).toEqual({ left: left - 1, faults: [] });
});

test("last week's place is paid once, although its counter has begun anew", async () => {
  const me = await openAs('demo2');
  // Fetches the list anew at each call and keeps the texts of the awards that concern the
  // four-player dungeon.
  const paid = async () =>
    (await me.finish(logicClient.ApiGetAllRankAwardDataList()))!
      .map(({ awardDesc }) => awardDesc)
      .filter((text) => text.includes('四人本'));
  me.player.setValues({ [ROLE_BASE_ID.WEEKLY_PASS_FOUR_COUNT]: 99 });
  expect(await paid()).toEqual([]);
  const { world } = me.player;
  // The spy still calls through while the argument is worked out, so the clock stands still at the
  // present time plus 604,800 seconds, one week.
  vi.spyOn(world, 'now').mockReturnValue(world.now() + 7 * 24 * 3600);
  // The count of 99 that won the place is gone before the award is fetched, so the place must come
  // from what was kept of the old week.
  me.player.setValues({ [ROLE_BASE_ID.WEEKLY_PASS_FOUR_COUNT]: 0 });
  // The first fetch after the week's end goes unchecked. The second must list the award exactly
  // once, which shows that fetching again adds no duplicate.
  await paid();
  expect(await paid()).toEqual(['四人本一周排行 第1名']);
});

test('every ranking that shows awards pays whoever stands in it at its end', async () => {
  const me = await openAs('demo', ({ values }) => {
    values[ROLE_BASE_ID.EXP] = 6000;
  });
  const { world } = me.player;
  // Without the invented players, the little that he has done is enough for a place.
  crowdOf(world).length = 0;
  countTasks(me.player, 'IsTransferCount', { cardID: '0x11110001', status: 1 });
  const inbox = async () => (await me.finish(logicClient.ApiGetAllRankAwardDataList()))!;
  // Awards that were there from the start are cut off by this count, which relies on new ones
  // being listed after the old.
  const before = (await inbox()).length;
  vi.spyOn(world, 'now').mockReturnValue(world.now() + 40 * 24 * 3600);
  await inbox();
  const paid = (await inbox()).slice(before).map(({ awardDesc }) => awardDesc);

  // The space after the title keeps a ranking from being matched by a longer title that begins the
  // same way. A text such as "四人本一周排行 第1名" fits the title before its space.
  const isPaid = ({ title }: ActivityInfo) => paid.some((text) => text.startsWith(`${title} `));
  const unpaid = Object.values(analysesActivityConfig.getActivityInfos())
    .filter((info) => info.arrActivityAwardInfoList.some(isForPlaces) && !isPaid(info))
    .map(({ title }) => title);
  // Comparing sets fails in both directions: when another ranking stops paying, and when one of
  // the listed rankings starts to.
  expect(new Set(unpaid)).toEqual(new Set(PAID_ELSEWHERE));
});

// The arrays give the number of race awards in the inbox after zero, one and two weeks. In the
// first case the single award of week 0 is still there in week 2, and nothing is added for a week
// without a run.
test.each([
  ['pays for the weeks in which it was run', 6000, [0, 1, 1]],
  ['pays nobody above its levels', 80_000, [0, 0, 0]],
])('the race through a chapter %s', async (_name, exp, paid) => {
  const me = await openAs('demo2', ({ values }) => {
    values[ROLE_BASE_ID.EXP] = exp;
  });
  const { world } = me.player;
  // Read once before any mocking, so that each week counts from the same start. Reading the clock
  // inside races would add the weeks up: 0, 1 and then 3.
  const now = world.now();
  const races = async (week: number) => {
    vi.spyOn(world, 'now').mockReturnValue(now + week * 7 * 24 * 3600);
    today(me.player);
    await me.finish(logicClient.ApiGetAllRankAwardDataList());
    const inbox = await me.finish(logicClient.ApiGetAllRankAwardDataList());
    return inbox!.filter(({ awardDesc }) => awardDesc.includes('灶台城')).length;
  };
  // The awaits in the array run from left to right, so the clock only moves forward.
  expect([await races(0), await races(1), await races(2)]).toEqual(paid);
});
