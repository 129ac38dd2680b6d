/*
 * Plays the event screens of a new server, the vote and the recall of old players against the
 * sandbox server. A typical test opens a screen, taps through a purchase or a claim, and compares
 * what is shown with the player's values and the recorded calls. Some set the server's clock to
 * reach another day, or make the line refuse or lose replies. Claims of awards open a window that
 * has to be closed before the next tap. Records of recalled players are fetched first and handed
 * to their screen.
 */
import { expect, test, vi } from 'vitest';
import { countTasks } from '../../../sandbox/logic/task';
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { formMgr } from '../../../src/core/formMgr';
import { activityServerData } from '../../../src/data/activityServerData';
import { ACTIVITY_ID, GAME_CODE, MAP_TYPE, MATCH_TYPE, RECHARGE_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { Button, EditBox } from '../../../src/engine';
import { logicClient } from '../../../src/net/LogicClient';
import { purchase } from '../../../src/payment/purchase';
import { openAs, type Session } from '../../play/openAs';
import { winStage } from '../../play/wins';
import { addVisitor, inTown } from '../../town/fixture';
import { CLAIM, closeAward, dotsOf } from '../activity/fixture';

const INVITE = 'logic/game/InviteRoleJoinTeam';

/**
 * Goes two levels up from the label that bears the text, which must be shown exactly so. The
 * result is the row whose button and other texts belong to it.
 */
const rowWith = (me: Session, text: string) => me.find(text).parent!.parent!;
const canClaim = (me: Session) => me.find('awardBtn').getComponent(Button)!.interactable;

async function openRecall(me: Session) {
  const records = await me.finish(logicClient.ApiGetRecallRoleDataListById());
  await me.finish(formMgr.openFormPath(FormPath.RECALL_FORM, records));
}

test("today's discount is bought once at its price, and the server refuses it when it is used up, or another day's", async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.OPEN_GROUP_FORM));
  const ingots = me.player.value(ROLE_BASE_ID.MONEY);
  expect(me.texts()).toContain('第三天特惠');
  await me.tap('购买0/1');
  expect(me.texts()).toContain('花费80元宝购买');
  await me.tap('确定');
  await me.wait(0.5);
  expect(me.texts()).toContain('已购买');
  await me.tap('购买0/2', me.find('两层食盒').parent!);
  await me.tap('确定');
  // The second item also opens a gift, which is why this call is counted apart from the claims.
  expect(me.line.calls('logic/prop/OpenGift')).toHaveLength(1);
  await me.tap('已购买');
  await me.tap('确定');
  await me.tap('确定');
  await me.tap('第四天');
  await me.tap('购买0/1');
  await me.tap('确定');
  // Four claims reach the server, yet only the 80 ingots of the first discount are gone. Neither
  // the repeated purchase nor that of the fourth day costs anything, because the server refuses
  // them.
  expect({ claims: me.line.calls(CLAIM).length, ingots: me.player.value(ROLE_BASE_ID.MONEY) }).toEqual({
    claims: 4,
    ingots: ingots - 80,
  });
});

test('discounts that last for several days can be bought on each of them', async () => {
  const me = await openAs('demo');
  // These are the client's own entries and not copies, so moving `startDay` below changes what the
  // screen offers.
  const sales = activityServerData.arrOpenGroupActivityDataList.filter(
    ({ activityId }) => activityId === ACTIVITY_ID.OPEN_SUPER_DISCOUNT,
  );
  // Each also runs on the day before its own.
  for (const sale of sales) sale.startDay -= 1;
  await me.finish(formMgr.openFormPath(FormPath.OPEN_GROUP_FORM));
  await me.tap('超值特惠');
  // The player is on the third day. With the start moved forward, the fourth day's sale runs
  // already, and its button has to ask for the 80 ingots.
  await me.tap('第四天');
  await me.tap('购买0/1');
  expect(me.texts('BaseTips')).toContain('花费80元宝购买');
});

test("who plays past midnight can buy the next day's discount, and no longer that of the last", async () => {
  const me = await openAs('demo');
  const { world } = me.player;
  // The inner `now()` runs while the spy still passes calls on, so it gives the real time plus
  // 86,400 seconds. From then on the server's clock stands still at that moment.
  vi.spyOn(world, 'now').mockReturnValue(world.now() + 24 * 3600);
  // Claims straight from the server, without the screen, so it is the server's own check of the
  // day that is tested. On the fourth day the sale of day 3 is out of time and that of day 4
  // succeeds.
  const buy = async (day: number) => {
    const info = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.OPEN_SUPER_DISCOUNT, day)!;
    const { awardIndex } = info.arrActivityAwardInfoList[0]!;
    const reply = await me.finish(logicClient.ApiReceiveGameActivityReward(info.uniqueId, awardIndex));
    return reply?.isSucc && reply.res.code;
  };
  expect([await buy(3), await buy(4)]).toEqual([GAME_CODE.ACTIVITY_NOT_IN_TIME, GAME_CODE.SUCCESS]);
});

test('what is spent on discounts counts for the ladder of spending, whose dot comes and goes', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.OPEN_GROUP_FORM));
  // Asks for the dots anew each time. The dot is absent at first, appears once the 80 ingots spent
  // have passed the step of 50, and goes when that step is claimed.
  const hasDot = () => dotsOf(FormPath.OPEN_GROUP_FORM).includes(ACTIVITY_ID.OPEN_TOTAL_CONSUME);
  expect(hasDot()).toBe(false);
  await me.tap('购买0/1');
  await me.tap('确定');
  await me.wait(0.5);
  await me.tap('限时抢购');
  await me.wait(0.5);
  await me.tap('累计消费');
  await me.wait(0.5);
  expect(hasDot()).toBe(true);
  await me.tap('actionBtn', rowWith(me, '累计消费50元宝'));
  await closeAward(me);
  // The last text of the row is the label of its button.
  expect({ hasDot: hasDot(), action: me.texts(rowWith(me, '累计消费50元宝')).at(-1) }).toEqual({
    hasDot: false,
    action: '已领取',
  });
});

test('one recharge counts for the single ladder and for the total', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.OPEN_GROUP_FORM, ACTIVITY_ID.OPEN_SINGLE_RECHARGE));
  // 6 yuan count as 60 ingots, which reaches the step of 60 on both ladders. Claiming it on one
  // must not use it up for the other.
  await me.finish(purchase({ yuan: 6, rechargeType: RECHARGE_TYPE.MONEY }));
  await me.tap('确定');
  await me.wait(1);
  for (const tab of ['单笔充值', '累计充值']) {
    await me.tap(tab, me.find('slideMenuNode'));
    await me.wait(0.5);
    await me.tap('actionBtn', rowWith(me, `${tab}60元宝`));
    // The name of the tab is given as the message, so a failure tells which ladder it was.
    expect(me.screens(), tab).toContain('AwardTipForm');
    await closeAward(me);
  }
});

test('the award for all of a new-server ranking follows what the player does', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.OPEN_GROUP_RANK_FORM));
  // 45 of 30 is already more than enough, so this award can be claimed at once, unlike that of the
  // next tab.
  expect(me.texts()).toContain('每日消耗体力达到45/30即可领取');
  await me.tap('awardBtn');
  await closeAward(me);
  expect(me.texts()).toContain('已领取');

  await me.tap('强化榜');
  expect(me.texts()).toContain('每日强化1/2张3星卡牌即可领取');
  expect(canClaim(me)).toBe(false);
  // Raises the counts at the server while the screen stays open. The tabs are tapped again below
  // and have to show the new state, without the screen being opened anew.
  countTasks(me.player, 'IsUpgradeCount', { cardID: '0x11110001', star: 6 });
  me.player.changeValues({ [ROLE_BASE_ID.EXP]: 200 });
  for (const tab of ['强化榜', '经验榜']) {
    await me.tap(tab);
    await me.tap('awardBtn');
    await closeAward(me);
    expect(me.texts()).toContain('已领取');
  }
});

test('a vote takes one stick whatever the count, and shows on its candidate', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.STRATEGY_VOTE_FORM));
  // Adds up the votes of all candidates shown, so the check holds wherever a candidate stands in
  // the order.
  const votes = () => me.findAll('voteLabel').reduce((sum, label) => sum + Number(me.texts(label)[0]), 0);
  const sticks = () => me.player.propCount(0x12502143);
  const [before, held] = [votes(), sticks()];
  await me.tap('voteBtn', me.find('桂花小圆子').parent!);
  await me.wait(0.5);
  await me.tap('endBtn');
  await me.tap('sureBtn');
  await me.wait(0.5);
  // One vote more and one stick less, although the count was changed with `endBtn` before
  // confirming.
  expect({ votes: votes(), sticks: sticks() }).toEqual({ votes: before + 1, sticks: held - 1 });
  // The same vote also completes a daily task, whose award can then be claimed.
  await me.tap('每日投票');
  await me.wait(0.5);
  await me.tap('actionBtn', rowWith(me, '今日投票1次'));
  expect(me.screens()).toContain('AwardTipForm');
});

test('who reaches the goal of a new-server ranking gets his award, also when the places cannot be had', async () => {
  const me = await openAs('demo');
  me.line.fate = 'refused';
  // Not awaited, because the opening hangs on the question that the refused calls bring up.
  // Waiting for it here would stop the test before anyone could answer.
  void formMgr.openFormPath(FormPath.OPEN_GROUP_RANK_FORM);
  await me.until(() => me.screens().includes('BaseTips'));
  // The line is restored before the question is declined. The places stay missing, but the claim
  // that follows needs a server that answers.
  me.line.fate = 'answered';
  await me.tap('取消');
  await me.tap('awardBtn');
  expect(me.screens()).toContain('AwardTipForm');
});

test("an inviter's button takes the recharge award first, then that for invitees, and rests", async () => {
  const me = await openAs('demo');
  me.line.refuse('logic/recall/GetRecallRoleDataListByUin', GAME_CODE.INVALID_PARAM);
  await openRecall(me);
  expect(me.texts()).toEqual(expect.arrayContaining(['已累计邀请:3人', '被邀请人已累计充值:150元宝']));
  // The same button is tapped twice. The order of the calls shows which award goes first: 69001,
  // then 69000. After both it can no longer be pressed.
  for (const _award of [1, 2]) {
    await me.tap('awardBtn');
    await closeAward(me);
  }
  expect(me.line.calls(CLAIM)).toMatchObject([{ uniqueId: 69001 }, { uniqueId: 69000 }]);
  expect({ received: me.findAll('receivedNode').length, canClaim: canClaim(me) }).toEqual({
    received: 3,
    canClaim: false,
  });
});

test('who has been away for two weeks finds a gift, and his days are counted from then on', async () => {
  const me = await openAs('demo2');
  const { world } = me.player;
  const now = world.now();
  // Asks twice and keeps the second answer, which shows the record as it stands after a call on
  // that day. Days are counted from the fixed `now`, not from the mocked clock, so they do not add
  // up.
  const record = async (day: number) => {
    vi.spyOn(world, 'now').mockReturnValue(now + day * 24 * 3600);
    await me.finish(logicClient.ApiGetRecallRoleDataListById());
    return (await me.finish(logicClient.ApiGetRecallRoleDataListById()))![0];
  };
  expect([await record(1), await record(2)]).toEqual([undefined, undefined]);
  // From day 2 to day 16 the player is away for 14 days, which is enough to make a record. Its
  // count starts at 1 on the day of return and is 2 on the next, while days 1 and 2 gave no
  // record.
  expect([await record(16), await record(17)]).toMatchObject([{ loginDayCount: 1 }, { loginDayCount: 2 }]);
  await openRecall(me);
  await me.tap('绑定好友');
  await me.tap('giftBtn');
  expect(me.screens()).toContain('AwardTipForm');
});

test('a returning player takes his gift and binds an inviter, and both stay so on other tabs', async () => {
  const me = await openAs('demo');
  await openRecall(me);
  await me.tap('绑定好友');
  await me.tap('giftBtn');
  await closeAward(me);
  const inviter = me.player.world.accounts.players.find((other) => other !== me.player)!.uin;
  // Should a tab ask for the records again, it may be refused. The gift taken and the inviter
  // bound have to show all the same.
  me.line.refuse('logic/recall/GetRecallRoleDataListById');
  // Six entries lead to three calls and three toasts, for an unknown ID, the player's own and the
  // inviter's. The 23 nines are more than a JavaScript number can hold exactly, so such an entry
  // must not be turned into a number and sent.
  for (const typed of ['1234', '12a456', '9'.repeat(23), 77777, me.player.uin, inviter]) {
    me.find('uinEditBox').getComponent(EditBox)!.text = String(typed);
    await me.tap('bindBtn');
  }
  await closeAward(me);
  await me.tap('召回任务');
  await me.tap('绑定好友');
  expect(me.line.calls('logic/recall/BindRecallRoleData')).toHaveLength(3);
  expect(me.toasts).toEqual(['找不到这位玩家，看看游戏ID对不对', '不能绑定自己', '绑定成功']);
  expect(me.texts()).toEqual(
    expect.arrayContaining(['奖励已领取', `您已绑定了邀请人${inviter}，快一起进行组队获得奖励吧！`]),
  );
  await me.tap('inviteBtn');
  await me.wait(0.5);
  expect(me.screens()).toContain('TeamForm');
});

test('nobody who came back is taken for another because a reply was lost', async () => {
  const me = await openAs('demo');
  // Two replies are lost, which is enough to bring up the question. Declining it must leave no
  // recall screen, since without the records it cannot tell who the player is.
  me.line.lose('logic/recall/GetRecallRoleDataListById', 2);
  void formMgr.openFormPath(FormPath.RECALL_FORM);
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('取消');
  await me.wait(1);
  expect({ screens: me.screens(), faults: me.faults() }).toEqual({ screens: [], faults: [] });
});

test('a battle in one team counts for who came back and for his inviter', async () => {
  const me = await openAs('demo');
  const inviter = me.player.world.accounts.players.find((other) => other !== me.player)!;
  await me.finish(logicClient.ApiBindRecallRoleData(inviter.uin));
  const [mapId, captainUin] = [10101, inviter.uin];
  const status = { name: '', level: 1, equipIds: [], logicGroupId: 0, isCaptain: false, isStartBattle: true };
  // Both the inviter, as captain, and the player stand in the list of the team. That they fight
  // together is what lets the win count for the bond made above.
  const arrTeamStatusList = [captainUin, me.player.uin].map((uin) => ({
    ...status,
    uin,
    status: 0,
    campGroup: 0,
    pvpLevel: 0,
    battleResultType: 0,
    finished: 0,
    total: 0,
  }));
  const team = { teamId: 1, matchType: MATCH_TYPE.NONE, status: 0, captainUin, captainName: '', playerCount: 2 };
  await winStage(me, mapId, { teamData: { ...team, mapId, speedValue: 1, maxSpeedValue: 1, arrTeamStatusList } });
  const records = await me.finish(logicClient.ApiGetRecallRoleDataListById());
  // A single battle raises both counts, the player's own and the one kept for his inviter.
  expect(records).toMatchObject([{ bindUin: inviter.uin, teamCount: 1, bindTeamCount: 1 }]);
});

test('an invitee in town is asked into the team, and a refusal is not told as sent', async () => {
  const { me } = await inTown();
  const { player: friend } = addVisitor(me.player, 900);
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM, MAP_TYPE.BASE));
  await me.wait(1);
  await me.tap('创建队伍');
  await me.wait(1);
  // Takes an existing record as a pattern and gives it the visitor's ID, so the invitee is
  // somebody who is in town. The line break in the name has to become a space in the toast.
  const invitee = { ...activityServerData.getRecallRoleDataList()[0]!, uin: friend.uin, roleName: '路\n人' };
  me.line.reply('logic/recall/GetRecallRoleDataListByUin', {
    code: GAME_CODE.SUCCESS,
    arrRecallRoleDataList: [invitee],
  });
  await openRecall(me);
  await me.tap('已召回');
  // Meets the first of the two taps, which must report that the friend is offline. Only the second
  // one may say that the invitation was sent.
  me.line.refuse(INVITE, GAME_CODE.PLAYER_IS_OFFLINE);
  await me.tap('inviteBtn');
  await me.tap('inviteBtn');
  expect(me.line.calls(INVITE)[0]).toMatchObject({ roleUin: friend.uin, desc: '小灶王邀请你参加米山脚下组队' });
  // Looks at the last two toasts only, as the steps before may have shown others.
  expect(me.toasts.slice(-2)).toEqual(['对方不在线 ', '已发送邀请给路 人']);
});

test('who has not come back sees three tabs, and how to invite', async () => {
  const me = await openAs('demo2');
  await openRecall(me);
  await me.tap('已召回');
  expect(me.texts()).not.toContain('绑定好友');
  // The phrase is only part of a longer text. `toContain` on a list wants a whole element, so the
  // texts are joined into one string first.
  expect(me.texts().join()).toContain('分享自己的游戏ID');
});
