/*
 * Plays the award, recharge, ranking, shop and task pages of the guild window as "demo", from a
 * tap to the coins in the player's record. Tests that pay out read the coins before and after, so
 * that they rest on the difference and not on demo's balance. Where a test goes on tapping after a
 * claim, it closes the award window first. Several tests lose, refuse or replace a server reply on
 * `me.line`; the page must then still show what the server has booked.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { contribute } from '../../../sandbox/logic/guild/records';
import { formMgr } from '../../../src/core/formMgr';
import { DAY } from '../../../src/core/timeUtil';
import { activityServerData } from '../../../src/data/activityServerData';
import {
  ACTIVITY_ID,
  ACTIVITY_RESET_TYPE,
  GAME_CODE,
  RECHARGE_TYPE,
  ROLE_BASE_ID,
  SHOP_TYPE_INDEX,
} from '../../../src/define';
import { FormPath, GUILD_MENU_INDEX } from '../../../src/define/client';
import { windowText } from '../../../src/form/activity/hubMenu';
import { firstActivity } from '../../../src/form/guild/award/rankings';
import type { GuildForm } from '../../../src/form/guild/GuildForm';
import { http } from '../../../src/net/HttpUtil';
import { logicClient } from '../../../src/net/LogicClient';
import { patiently } from '../../../src/net/patiently';
import type { GameActivityData } from '../../../src/protocols/records';
import { openAs, type Session } from '../../play/openAs';

const { GUILD_INFO, GUILD_WELFARE, GUILD_ACTIVITY } = GUILD_MENU_INDEX;
const AWARDS = 'logic/guild/GetGuildAwardDataList';
const CLAIM = 'logic/guild/ReceiveGuildAwardData';

/**
 * The callback gets the whole session and not just the player, so a test can script the line as
 * well. It runs after the login but before the window opens, so that the first request of the page
 * already meets the prepared reply.
 */
async function inGuild(menu: number, sub: number, prepare?: (me: Session) => void) {
  const me = await openAs('demo');
  prepare?.(me);
  await me.finish(formMgr.openFormPath(FormPath.GUILD_FORM, menu, sub));
  return me;
}

const coinsOf = ({ player }: Session) => player.value(ROLE_BASE_ID.GUILD_COIN);
/**
 * Climbs from the node with this text to its row. The array only counts the steps: a depth of 2
 * gives the parent of the parent. Shop and task rows lie one step above their title, so those
 * tests pass 1.
 */
const rowOf = (me: Session, text: string, depth = 2) =>
  Array.from({ length: depth }).reduce<ReturnType<Session['find']>>((node) => node.parent!, me.find(text));
const closeAward = (me: Session) => me.finish(formMgr.closeFormPath(FormPath.AWARD_TIP_FORM));

it('shows nothing of the recharge activity that is on in the place of the one that is not', async () => {
  const me = await openAs('demo');
  const running = activityServerData.getGameActivityDataList();
  // Drops only the guild's recharge activity. The personal one keeps running, and its content is
  // what could wrongly stay on the page.
  const isOn = ({ activityId }: GameActivityData) => activityId !== ACTIVITY_ID.GUILD_TOTAL_RECHARGE;
  activityServerData.setGameActivityDataList(running.filter(isOn), 0);
  await me.finish(formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_WELFARE, 3));
  // Makes sure that the page is filled before the change of entry; otherwise the check for the
  // lone notice below could pass without anything having been cleared.
  expect(me.texts('panelNode')).toContain('个人累计充值');
  await me.tap('公会充值');
  expect(me.texts('panelNode').filter(Boolean)).toEqual(['活动未开启']);
});

it('tells the end that the operator has set for a recharge activity', async () => {
  const me = await openAs('demo');
  const { info, window } = firstActivity(ACTIVITY_ID.GUILD_ROLE_RECHARGE)!;
  const { activityResetType } = info;
  // `info` is the record that the client itself holds, and it is changed in place. The old value
  // is put back even when an expectation fails, so that later tests do not see the change.
  onTestFinished(() => void Object.assign(info, { activityResetType }));
  info.activityResetType = ACTIVITY_RESET_TYPE.NONE;
  await me.finish(formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_WELFARE, 3));
  expect(me.texts('panelNode')).toContain(windowText(window));
});

it('hands out a ranking award once, and deletes what was received but nothing else', async () => {
  const me = await inGuild(GUILD_WELFARE, 4);
  const before = coinsOf(me);
  // The button is looked up once, before the first tap, so that both taps go to the same node
  // whatever the row shows after the claim.
  const claim = me.find('actionBtn', rowOf(me, '每月贡献排行 第2名'));
  // The second tap starts without waiting for the first. Paid twice, the coins would rise by 440
  // instead of 220.
  await Promise.all([me.tap(claim), me.tap(claim)]);
  expect(coinsOf(me)).toBe(before + 220);
  await closeAward(me);
  await me.tap('一键删除');
  // The ranking titles left on the screen must be just the one award that was not claimed. This
  // fails both when the received one stays and when the deletion takes too much.
  expect(me.texts().filter((text) => /第\d名/.test(text))).toEqual(['每日组队排行 第6名']);
  expect(me.faults()).toEqual([]);
});

// In both cases the client gets no success for its claim, yet the award is gone on the server. A
// button that stayed would invite a claim that can only be refused.
it.each<[string, (line: Session['line']) => void]>([
  ['is lost', (line) => line.lose(CLAIM)],
  ['says that it was taken before', (line) => line.refuse(CLAIM, GAME_CODE.AWARD_HAS_AWARDED)],
])('marks an award as received when the reply %s', async (_reply, prepare) => {
  const me = await inGuild(GUILD_WELFARE, 4);
  prepare(me.line);
  // The row is kept from before the claim, and only its own texts are read, since other rows may
  // still offer their button.
  const row = rowOf(me, '每月贡献排行 第2名');
  await me.tap('领取', row);
  await me.until(() => !me.texts(row).includes('领取'), 10);
});

// The contents must be shown although no normal reply brings them. In the second case the line is
// cut at the moment when the reply comes down, so the server has dealt with the claim by then.
it.each<[string, (line: Session['line']) => void]>([
  ['is lost', (line) => line.lose(CLAIM)],
  ['is lost with the line', (line) => line.tamper('down', CLAIM, () => line.cut(3) ?? null)],
])('shows what was in an award although the reply %s', async (_reply, prepare) => {
  const me = await inGuild(GUILD_WELFARE, 4);
  // The reply of a slow server would be lost before the line is.
  me.line.manner = 'usual';
  prepare(me.line);
  const row = rowOf(me, '每月贡献排行 第2名');
  await me.tap('领取', row);
  await me.until(() => me.screens().includes('AwardTipForm'), 15);
  expect(me.texts('AwardTipForm')).toEqual(expect.arrayContaining(['x220', '公会币']));
  expect(me.texts(row)).not.toContain('领取');
});

// The award data is text that the client has to parse. "{" is no complete JSON, "7" is valid but
// no list, and the last one is a list of entries that yield no goods. None of them may break the
// row or raise a fault.
it.each(['', '{', '7', '[null,{"propID":5},{"propID":"0x00000001"}]'])(
  'shows a row without goods for "%s"',
  async (awardData) => {
    const record = { id: 1, uniqueId: 1, awardDesc: '坏掉的奖励', awardData, status: 0 };
    // The scripted list replaces the whole reply, so the broken record is the only one on the
    // page.
    const me = await inGuild(GUILD_WELFARE, 4, ({ line }) =>
      line.reply(AWARDS, { code: 0, arrGuildAwardDataList: [record] }),
    );
    // An exact comparison: the title and the claim button remain, and no label for goods or
    // amounts may stand beside them.
    expect(me.texts(rowOf(me, '坏掉的奖励'))).toEqual(['坏掉的奖励', '领取']);
    expect(me.faults()).toEqual([]);
  },
);

it('tells when there is nothing to claim, in place of blank rows', async () => {
  const me = await inGuild(GUILD_WELFARE, 4, ({ line }) => line.reply(AWARDS, { code: 0, arrGuildAwardDataList: [] }));
  expect(me.texts()).toContain('还没有奖励，榜单结算后送到这里');
});

it('pays the places held when a month and a season end, and only once', async () => {
  const me = await openAs('demo');
  const { world } = me.player;
  const titles = async () =>
    (await me.finish(logicClient.ApiGetGuildAwardDataList()))!.map(({ awardDesc }) => awardDesc);
  // Read before the clock moves, because the new awards are expected in front of these, which must
  // all still be there.
  const before = await titles();
  // A hundred days pass several ends of a month, yet only one monthly award is expected.
  const later = world.now() + 100 * DAY;
  // The clock now stands still at this time, so both of the following requests ask at the same
  // instant.
  vi.spyOn(world, 'now').mockReturnValue(later);
  // The result is ignored on purpose. This request may already settle the rankings, and the next
  // one shows whether asking again pays a second time.
  await titles();
  expect(await titles()).toEqual([expect.stringMatching(/^每月贡献排行 第\d名/), '公会赛季排行 第3名', ...before]);
});

// The columns are the sub entry, the screen with the tiers, the expected place, the name at the
// top, and further words. The second case has one word fewer, which the rest parameter takes up.
it.each([
  [0, 'GuildSeasonAwardForm', '第3名', '满汉全席', '按赛季总贡献排行', '大慈善家'],
  [1, 'GuildMemberAwardForm', '第1名', '小灶王', '按当月总贡献'],
])(
  'ranking %i leads to its tiers, with their holders and the own place',
  async (sub, screen, place, best, ...words) => {
    const me = await inGuild(GUILD_WELFARE, sub, ({ player }) => {
      // Given before the window opens, so that the ranking is loaded with the gift in it.
      contribute(player, 2000);
    });
    // Labels made of digits, such as ranks or sums, are skipped: the first text with a Chinese
    // character is the name at the top of the list.
    expect(me.texts('rankListNode').find((text) => /\p{Script=Han}/u.test(text))).toBe(best);
    await me.tap('赛季奖励');
    expect(me.texts(screen)).toEqual(expect.arrayContaining([place, best, '虚位以待', ...words]));
    expect(me.faults()).toEqual([]);
  },
);

it("counts a member's recharge for the guild, and keeps the sum when the call is lost", async () => {
  const me = await inGuild(GUILD_WELFARE, 2);
  expect(me.texts()).toContain('600/1000');
  // A payment of 45 counts as 450 here: 600 becomes 1050, which passes the step of 1000 and makes
  // its award claimable.
  await me.finish(http.requestRecharge(45, 1));
  await me.tap('公会充值');
  const before = coinsOf(me);
  await me.tap('actionBtn', rowOf(me, '公会累计充值1000元宝'));
  expect(coinsOf(me)).toBe(before + 60);
  await closeAward(me);
  // The next request for the list gets no reply. The page has to keep 1050 from what it knew, and
  // to show it against the next step, 3000.
  me.line.lose('logic/guild/GetGuildRechargeDataList');
  await me.tap('公会充值');
  await me.wait(20);
  expect(me.texts()).toContain('1050/3000');
});

it('counts what a member pays while the awards are on the screen', async () => {
  const me = await inGuild(GUILD_WELFARE, 2);
  // No entry is tapped after the payment, unlike in the test above: the open page has to take up
  // the new sum by itself.
  await me.finish(http.requestRecharge(45, RECHARGE_TYPE.MONEY));
  await me.until(() => me.texts().includes('1050/1000'), 10);
  expect(me.faults()).toEqual([]);
});

it('takes the red dot off the recharges with their last award', async () => {
  const me = await inGuild(GUILD_WELFARE, 2);
  const { slideMenu } = formMgr.allForms.get(FormPath.GUILD_FORM) as GuildForm;
  // The guild starts with 600, so the steps of 100 and 500 are reached and 1000 is not. The dot is
  // checked before each claim, which proves that it survives the first one.
  for (const sum of [100, 500]) {
    expect(slideMenu.distSubRedDots[2]).toBeTruthy();
    await me.tap('actionBtn', rowOf(me, `公会累计充值${sum}元宝`));
    await closeAward(me);
  }
  expect(slideMenu.distSubRedDots[2]).toBeUndefined();
});

it('sells for guild coins, but not what the guild is too small for, nor to outsiders', async () => {
  const me = await inGuild(GUILD_INFO, 2);
  const before = coinsOf(me);
  await me.tap('buyBtn', rowOf(me, '公会钥匙', 1));
  await me.tap('确定');
  expect(me.texts()).toEqual(expect.arrayContaining(['购买成功', String(before - 20)]));
  // Asks the server directly, past whatever the shop window would prevent. The 9999 coins rule out
  // a refusal for lack of money, so the code tells of the condition under test. Without an answer
  // the result is `false`, which equals no code.
  const codeOf = async (buyer: Session, propIndex: number) => {
    buyer.player.setValues({ [ROLE_BASE_ID.GUILD_COIN]: 9999 });
    const reply = await buyer.finish(logicClient.ApiBuyShopProp(SHOP_TYPE_INDEX.GUILD, propIndex, 1));
    return reply.isSucc && reply.res.code;
  };
  expect(await codeOf(me, 9)).toBe(GAME_CODE.NEED_MORE_CONDITION);
  expect(await codeOf(await openAs('demo2'), 1)).toBe(GAME_CODE.GUILD_NOT_MEMBER);
});

it('lists the tasks that the contribution has opened, pays one, and leads to another', async () => {
  const me = await inGuild(GUILD_ACTIVITY, 0);
  expect(me.texts()).toContain('公会每周任务:(1/5)');
  const before = coinsOf(me);
  await me.tap('领取');
  expect(coinsOf(me)).toBe(before + 40);
  await closeAward(me);
  expect(me.findAll('已领取')).toHaveLength(2);
  // The button must open the place where the task is done and close the guild window, not lay one
  // over the other.
  await me.tap('gotoBtn', rowOf(me, '精英出马 ', 1));
  expect(me.screens()).toContain('EliteForm');
  expect(me.screens()).not.toContain('GuildForm');
});

it("pays a guild's task to nobody without a guild", async () => {
  const me = await openAs('demo2');
  const reply = await me.finish(patiently(logicClient.ApiGetTaskAward(401)));
  // `isSucc` tells only that an answer came; the refusal stands in its code. A lost reply gives
  // `false` here and fails the test.
  expect(reply.isSucc && reply.res.code).toBe(GAME_CODE.TASK_NOT_EXIST);
});
