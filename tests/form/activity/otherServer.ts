/**
 * Activities, awards, tasks, sales and payments as others may serve them. The server lists only what there is: nothing
 * that nobody has touched, and nothing that began anew with the day. Most replies are a code alone.
 */
import { onTestFinished } from 'vitest';
import type { Player } from '../../../sandbox/Player';
import { type Handler, handlers } from '../../../sandbox/serve';
import { analysesActivityConfig as activities } from '../../../src/config/analysesActivityConfig';
import { analysesAwardConfig } from '../../../src/config/analysesAwardConfig';
import { analysesTaskConfig } from '../../../src/config/analysesTaskConfig';
import type { AwardPropInfo } from '../../../src/config/records/prop';
import { MathUtil } from '../../../src/core/mathUtil';
import { DAY, dateText, TimeUtil } from '../../../src/core/timeUtil';
import {
  ACTIVITY_ID,
  ACTIVITY_RESET_TYPE,
  AWARD_TYPE,
  DIST_MONTH_CARD_LEVEL,
  GAME_CODE,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  RECHARGE_TYPE,
  ROLE_BASE_ID,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
  WAR_ORDER_TYPE,
} from '../../../src/define';
import type { ApiRoute, Msg, MsgRoute, Req, Res } from '../../../src/protocols';
import type {
  ActivityAwardData,
  FullGroupBuyData,
  GameActivityData,
  RechargeData,
  TreasureAwardData,
  WarOrderAwardData,
} from '../../../src/protocols/records';

const { SUCCESS, ACTIVITY_NOT_EXIST, ACTIVITY_AWARD_MAX_COUNT, AWARD_HAS_AWARDED, TASK_NOT_COMPLETE } = GAME_CODE;
const { RECEIVE_AWARD, NOT_FINISHED, RECEIVED } = STATUS;
const { DAILY_VIP_AWARD_STATUS, MONTH_AWARD_COUNT } = ROLE_BASE_ID;

type Answers = { [R in ApiRoute]?: (request: Req<R>) => GAME_CODE | Res<R> };
/** First and last day of something, counted from today. */
type Days = [from: number, to: number];

/**
 * Prices name currencies and props alike by a hexadecimal ID. Below 1000 the number is the key of
 * a role value: `3E7` is 999 and a currency, `3E8` is 1000 and a prop.
 */
const isCurrency = (propID: string) => MathUtil.hex2int(propID) < 1000;
/**
 * The first entry of an activity decides for all of it. An activity without entries does not count
 * as daily, so its records outlast the day.
 */
const isDaily = ({ activityId }: ActivityAwardData) =>
  activities.getActivityInfoByActivityId(activityId)[0]?.activityResetType === ACTIVITY_RESET_TYPE.DAILY;

/**
 * Create one per player while a test is running, since the constructor takes over the handlers and
 * the pushes of the player's world and registers the clean-up with the test. The public lists are
 * both what the tests inspect and what the replies and login messages are made of.
 */
export class OtherServer {
  /**
   * Holds at most one record for a pair of `activityId` and `contentIndex`; repeated awards raise
   * its `awardCount`.
   */
  taken: ActivityAwardData[] = [];
  bills: RechargeData[] = [];
  drawn: TreasureAwardData[] = [];
  bought: FullGroupBuyData[] = [];
  private readonly runs: GameActivityData[] = [];
  /** By AWARD_TYPE, one bit for each taken award. */
  private readonly statuses: Record<number, number> = {};
  /**
   * A task stays here after its award was taken. Whether it was taken is told by `taskBits` alone.
   */
  private readonly doneTasks: number[] = [];
  /** By group of 30 tasks, one bit for each taken award. */
  private readonly taskBits = Object.fromEntries(Array.from({ length: 25 }, (_, i) => [i + 1, 0]));
  /**
   * Holds only the steps that were reached. Their statuses are changed in place by `credit` and
   * `takeSteps`.
   */
  private readonly orderSteps: WarOrderAwardData[] = [];
  /**
   * The `uniqueId` of what is open, with 0 for nothing, which is answered with
   * `ACTIVITY_NOT_EXIST`.
   */
  private readonly isOpen = { order: 0, treasure: 0, sale: 0 };
  /**
   * Midnight of the day that has begun last. The 0 makes the first call of `beginDay` do its work.
   */
  private today = 0;
  private tell!: <R extends MsgRoute>(route: R, message: Msg<R>) => void;

  constructor(private readonly player: Player) {
    // Runs after the field initializers, so `answers` and `lists` are already there to be
    // installed, and `tell` is set before a request can come in.
    this.replaceStandIn();
  }

  private get now(): number {
    return this.player.world.now();
  }

  /**
   * Counts from this very moment, not from midnight: `[-1, 3]` began 24 hours ago and ends in 72
   * hours.
   */
  private during([from, to]: Days) {
    return { beginTime: this.now + from * DAY, endTime: this.now + to * DAY };
  }

  /** Switches an activity on for some days. Earlier runs of it stay in the list. */
  run(activityId: number, activityIndex: number, activityTabType: number, ...runs: Days[]): void {
    const { uniqueId, title } = activities.getActivityInfoByActivityIndex(activityId, activityIndex)!;
    const what = { uniqueId, activityId, activityIndex, activityTabType, activityName: title, title, activityDesc: '' };
    const rest = { platform: '', logicGroupId: 1, goTag: 0, delayActivity: 0, open: 1, activitySort: 0 };
    // The length is read before the push, so the IDs go on across calls: two spans in a first call
    // get 0 and 1, the next run gets 2.
    for (const days of runs)
      this.runs.push({ id: this.runs.length, beginWeekDay: 0, endWeekDay: 0, ...what, ...rest, ...this.during(days) });
  }

  openTreasure(uniqueId: number): void {
    this.isOpen.treasure = uniqueId;
  }

  openSale(uniqueId: number): void {
    this.isOpen.sale = uniqueId;
  }

  /** Opens a war order, of which the player has reached so many steps. */
  openOrder(uniqueId: number, steps: number): void {
    this.isOpen.order = uniqueId;
    for (const [i, { awardIndex, verifyAwardValues }] of activities
      .getWarOrderInfoByUid(uniqueId)!
      .arrWarOrderAwardInfoList.slice(0, steps)
      .entries()) {
      const value = Object.values(verifyAwardValues)[0]!;
      // Both tracks are ready to be taken from the start. What holds back the paid one is the
      // `rechargeValue` of 0, until `credit` sets it.
      const status = { freeAwardStatus: RECEIVE_AWARD, awardStatus: RECEIVE_AWARD, newAwardStatus: NOT_FINISHED };
      this.orderSteps[i] = { uniqueId, awardIndex, value, ...status, rechargeValue: 0, rechargeTime: 0 };
    }
  }

  finishTasks(...ids: number[]): void {
    this.doneTasks.push(...ids);
  }

  /**
   * Returns the code so that callers can end with the award as their last step.
   */
  private give(awards: readonly AwardPropInfo[]): GAME_CODE {
    this.player.award(awards);
    return SUCCESS;
  }

  /**
   * Splits a price into role values and props, and leaves it to `payWith` to check and take both
   * in one call. A currency may occur only once in `prices`, because `Object.fromEntries` keeps
   * the last amount for a key. Free awards come with an empty list, for which `claim` counts on
   * `SUCCESS`.
   */
  private pay(prices: readonly AwardPropInfo[]): GAME_CODE {
    const currencies = prices.filter(({ propID }) => isCurrency(propID));
    const costs = currencies.map(({ propID, propCount }) => [MathUtil.hex2int(propID), propCount]);
    const props = prices.filter((price) => !currencies.includes(price));
    return this.player.payWith(Object.fromEntries(costs), props);
  }

  /**
   * Checks the limit and the bill first, then takes the price, and only then records and gives. A
   * refusal at any of these points thus leaves `taken` as it was, and a second tap finds the count
   * already raised.
   */
  private claim(uniqueId: number, index: number): GAME_CODE {
    const entry = activities.getActivityInfoByAwardIndex(uniqueId, index);
    const { activityId = 0 } = activities.getActivityInfoById(uniqueId) ?? {};
    if (!entry) return ACTIVITY_NOT_EXIST;
    const { verifyAwardValues: needs, arrAwardPropInfoList: props } = entry;
    const earlier = this.taken.find((one) => one.activityId === activityId && one.contentIndex === index);
    const count = earlier?.awardCount ?? 0;
    // `||` rather than `??`, so that a limit of 0 means the same as none at all.
    if (count >= (needs[KEY.MAX_COUNT] || Number.POSITIVE_INFINITY)) return ACTIVITY_AWARD_MAX_COUNT;
    // The underscores on both sides keep index 1 from matching a bill for index 12.
    const isPaid = ({ billTag }: RechargeData) => billTag.includes(`_${activityId}_${index}_`);
    // Each award uses up one bill. With one bill the first claim passes, as 1 is more than 0; the
    // next is refused, as 1 is not more than 1, until another payment comes in.
    if (needs[KEY.PAY_RMB] && this.bills.filter(isPaid).length <= count) return GAME_CODE.ACTIVITY_PAY_RMB_NOT_ENOUGH;
    const { [KEY.COST_TYPE]: currency, [KEY.COST_VALUE]: propCount = 0 } = needs;
    // An exchange keeps its price among its awards as negative counts: an entry of -5 becomes a
    // price of 5 here and is left out again when the awards are given. If the entry names a cost
    // type, that currency alone is charged.
    const costs = props.flatMap((prop) => (prop.propCount < 0 ? { ...prop, propCount: -prop.propCount } : []));
    const paid = this.pay(currency ? [{ propID: MathUtil.dec2hex(currency), propCount }] : costs);
    if (paid !== SUCCESS) return paid;
    const activityAwardData = { activityId, contentIndex: index, awardCount: count + 1, awardTime: this.now };
    this.taken = [...this.taken.filter((one) => one !== earlier), activityAwardData];
    this.tell('logic/notify/NotifyUpdateActivityAwardData', { activityAwardData });
    return this.give(props.filter((prop) => prop.propCount > 0));
  }

  /** Credits a payment. The player learns of it by the message about his bill. */
  private credit(yuan: number, billTag: string): void {
    // The tag carries its numbers at the second, fourth and fifth place: `a_2_b_7_1_c` would give
    // type 2, activity 7 and index 1. A part that is no number becomes `NaN` and equals nothing
    // below.
    const [, type, , activityId, index] = billTag.split('_').map(Number);
    // Only this type of payment credits ingots. For 6 yuan `payMoney` is 60 and `payRmb` is 600,
    // and the VIP value grows by the same 60.
    const payMoney = type === RECHARGE_TYPE.MONEY ? yuan * 10 : 0;
    const rechargeData = { billTag, payRmb: yuan * 100, payMoney, dateTime: dateText(this.now) };
    this.bills.push(rechargeData);
    if (payMoney) this.player.changeValues({ [ROLE_BASE_ID.MONEY]: payMoney, [ROLE_BASE_ID.VIP]: payMoney });
    // The card is recognised by its price alone, so the type of the payment has to be checked as
    // well before it is given.
    const card = Object.values(DIST_MONTH_CARD_LEVEL).find(({ rechargeRmb }) => rechargeRmb === yuan);
    if (type === RECHARGE_TYPE.MONTH && card) this.player.award([{ propID: card.propID, propCount: 1 }]);
    // For a war order the index in the tag is the `uniqueId` of the order. The payment unlocks the
    // paid track of the steps reached so far, without touching their statuses.
    if (activityId === ACTIVITY_ID.WAR_ORDER)
      for (const step of this.orderSteps)
        if (step.uniqueId === index) Object.assign(step, { rechargeValue: yuan, rechargeTime: this.now });
    const rechargeRecord = { statDate: dateText(TimeUtil.systemZeroTime(0, this.now)), payMoney, consumeMoney: 0 };
    const firstBills = { distRechargeRecordList: {}, distPayRecordList: {} };
    this.tell('logic/notify/NotifyUpdateRechargeRecord', { rechargeRecord, rechargeData, ...firstBills });
  }

  /**
   * Gathers the awards of all requested steps, marking them as received on the way. A step that is
   * asked for twice therefore adds nothing the second time, and a request that yields nothing is
   * answered as already awarded. The steps must be among `orderSteps`.
   */
  private takeSteps(steps: readonly WarOrderAwardData[]): GAME_CODE {
    const awards = steps.flatMap(({ uniqueId, awardIndex }) => {
      const step = this.orderSteps.find((one) => one.uniqueId === uniqueId && one.awardIndex === awardIndex)!;
      const info = activities.getWarOrderAwardByIndex(uniqueId, awardIndex)!;
      const free = step.freeAwardStatus === RECEIVE_AWARD ? info.arrFreeAwardPropInfoList : [];
      // An unpaid step keeps its `awardStatus`, so the paid award can still be collected after the
      // unlocking.
      const paid = step.rechargeValue && step.awardStatus === RECEIVE_AWARD ? info.arrAwardPropInfoList : [];
      if (free.length) step.freeAwardStatus = RECEIVED;
      if (paid.length) step.awardStatus = RECEIVED;
      return [...free, ...paid];
    });
    if (!awards.length) return GAME_CODE.ACTIVITY_AWARD_HAS_AWARDED;
    this.tell('logic/notify/NotifyUpdateWarOrderAwardData', { arrWarOrderAwardDataList: this.orderSteps });
    return this.give(awards);
  }

  /** Draws the first prizes that are left. Only prizes that were drawn have a record. */
  private draw(uniqueId: number, count: number): GAME_CODE {
    const { buyPropID, arrOpenPropInfoList, ...pool } = activities.getTreasureActivityInfoByUid(uniqueId)!;
    // The count must be one of the configured options, as the price belongs to the option and is
    // not worked out per draw.
    const { propCount } = arrOpenPropInfoList.find(({ openAwardCount }) => openAwardCount === count)!;
    const paid = this.pay([{ propID: buyPropID, propCount }]);
    if (paid !== SUCCESS) return paid;
    // Lays out the pool with one entry per copy, in the order of the configuration. Prizes with 1
    // and 3 copies give A, B, B, B; after two draws the next one starts at the third entry and
    // yields B. Nothing is random, so tests can rely on the outcome.
    const copies = pool.arrTreasureAwardInfoList.flatMap((prize) => Array(prize.awardCount).fill(prize));
    const before = this.drawn.reduce((sum, { receiveAwardCount }) => sum + receiveAwardCount, 0);
    const prizes: typeof pool.arrTreasureAwardInfoList = copies.slice(before, before + count);
    for (const { awardIndex } of prizes) {
      const record = this.drawn.find((one) => one.awardIndex === awardIndex);
      if (record) record.receiveAwardCount += 1;
      else this.drawn.push({ uniqueId, awardIndex, receiveAwardCount: 1 });
    }
    this.tell('logic/notify/NotifyUpdateTreasureAwardData', { arrTreasureAwardDataList: this.drawn });
    return this.give(prizes);
  }

  private takeTasks(ids: readonly number[]): GAME_CODE {
    // Unfinished tasks are passed over without a word. Only if none is left does the request fail.
    const open = ids.filter((id) => this.doneTasks.includes(id));
    for (const id of open) {
      // Task 2 is bit 2 of group 1, task 31 is bit 1 of group 2. With 30 tasks to a group the
      // highest bit is 29, which stays clear of the sign bit. The 25 groups reach up to task 749.
      const awardIndex = Math.floor(id / 30) + 1;
      if (this.taskBits[awardIndex]! & (1 << (id % 30))) return GAME_CODE.TASK_HAS_AWARDED;
      // The message carries the whole word of the group, not just the new bit: taking task 2 and
      // then task 3 sends 4 and then 12.
      const awardValue = this.taskBits[awardIndex]! | (1 << (id % 30));
      this.taskBits[awardIndex] = awardValue;
      const taskAwardData = { uin: this.player.uin, awardIndex, awardValue };
      this.tell('logic/notify/NotifyUpdateTaskAwardData', { taskAwardData });
    }
    return open.length
      ? this.give(open.flatMap((id) => analysesTaskConfig.getTaskAwardInfoById(id)!))
      : TASK_NOT_COMPLETE;
  }

  private readonly answers: Answers = {
    'hall/admin/pay/Pay': ({ payData }) => {
      this.credit(payData.money, payData.mark);
      return SUCCESS;
    },
    'logic/activity/ReceiveGameActivityReward': ({ uniqueId, awardIndex }) => this.claim(uniqueId, awardIndex),
    'logic/activity/GetFullGroupBuyOpenDataList': () => {
      const { sale: uniqueId } = this.isOpen;
      const what = { uniqueId, activityName: '', activityDesc: '', platformId: 1, logicGroupId: 1, status: 1, sort: 0 };
      const sale = { ...what, ...this.during([-1, 3]), distAwardIndexCount: {} };
      return uniqueId
        ? { code: SUCCESS, arrFullGroupBuyOpenDataList: [sale], arrFullGroupBuyDataList: this.bought }
        : ACTIVITY_NOT_EXIST;
    },
    'logic/activity/BuyFullGroupPropData': ({ uniqueId, awardIndex }) => {
      const { arrFullGroupBuyPropInfoList: goods } = activities.getFullGroupBuyActivityInfoByUid(uniqueId)!;
      // What remains after the cost fields are taken out is the prop itself, in the shape that
      // `give` expects.
      const { costType, costValue, ...prop } = goods.find((one) => one.awardIndex === awardIndex)!;
      const paid = this.player.pay({ [costType]: costValue });
      if (paid !== SUCCESS) return paid;
      // Every purchase adds a record of its own with a count of 1, so buying the same goods twice
      // leaves two records.
      this.bought.push({ uin: this.player.uin, uniqueId, awardIndex, buyCount: 1, logicGroupId: 1 });
      return this.give([prop]);
    },
    'logic/activity/GetTimeLimitActivityDataByUin': () => ACTIVITY_NOT_EXIST,
    'logic/activity/GetWarOrderOpenDataList': () => {
      // With no order open the lookup finds nothing, and the empty object leaves `uniqueId`
      // undefined for the check that follows.
      const { orderName, orderDesc, uniqueId } = activities.getWarOrderInfoByUid(this.isOpen.order) ?? {};
      if (!uniqueId) return ACTIVITY_NOT_EXIST;
      const what = { uniqueId, orderName: orderName!, orderDesc: orderDesc!, orderType: WAR_ORDER_TYPE.EXP };
      const order = { ...what, ...this.during([-1, 3]), platformId: 1, logicGroupId: 1, status: 1, sort: 0 };
      return { code: SUCCESS, arrWarOrderOpenDataList: [order], arrWarOrderAwardDataList: this.orderSteps };
    },
    'logic/activity/ReceiveWarOrderReward': ({ arrWarOrderAwardDataList }) => this.takeSteps(arrWarOrderAwardDataList),
    'logic/activity/GetTreasureAwardOpenData': () => {
      const { treasure: uniqueId } = this.isOpen;
      const what = { uniqueId, activityName: '', activityDesc: '', platformId: 1, logicGroupId: 1, status: 1, sort: 0 };
      const treasure = { ...what, ...this.during([-1, 3]), activityType: 0 };
      return uniqueId
        ? { code: SUCCESS, arrTreasureAwardOpenDataList: [treasure], arrTreasureAwardDataList: this.drawn }
        : ACTIVITY_NOT_EXIST;
    },
    'logic/activity/OpenTreasureAward': ({ uniqueId, openAwardCount }) => this.draw(uniqueId, openAwardCount),
    'logic/award/RequestGetAward': ({ awardType, awardIndex }) => {
      const word = this.statuses[awardType] ?? 0;
      if (word & (1 << awardIndex)) return AWARD_HAS_AWARDED;
      // In the message `awardIndex` holds the type, while the award itself is a bit of the word:
      // if award 1 is taken the word is 2, and taking award 3 makes it 10.
      const awardStatus = { awardIndex: awardType, awardStatus: word | (1 << awardIndex) };
      this.statuses[awardType] = awardStatus.awardStatus;
      this.tell('logic/notify/NotifyUpdateAwardStatus', { awardStatus });
      return this.give(analysesAwardConfig.getAwardVerifyInfoByIndex(awardType, awardIndex)!.arrAwardPropInfoList);
    },
    'logic/award/RequestGetDailyVipAward': () => {
      // The mark is a value of the player, not a field here. `beginDay` deletes it, which opens
      // the award again.
      if (this.player.value(DAILY_VIP_AWARD_STATUS)) return AWARD_HAS_AWARDED;
      this.player.changeValues({ [DAILY_VIP_AWARD_STATUS]: 1, [MONTH_AWARD_COUNT]: 1 });
      return SUCCESS;
    },
    'logic/task/GetTaskAward': ({ taskId }) => this.takeTasks([taskId]),
    'logic/task/RequestGetTaskAwardList': ({ arrTaskIdList }) => this.takeTasks(arrTaskIdList),
    'logic/recharge/GetRechargeRecordListByTime': () =>
      this.bills.length ? { code: SUCCESS, arrRechargeDataList: this.bills } : GAME_CODE.RECHARGE_PAY_MONEY_NOT,
    'logic/recharge/GetGameConsumeDataByTime': () => GAME_CODE.RECHARGE_PAY_MONEY_NOT,
    // On a new day the client learns by the lists what has begun anew.
    'logic/role/CheckGameDailyData': () => {
      // The order matters: building the activity list calls `beginDay`, which clears the month
      // card's status. The status list does not do so itself and would still show yesterday's
      // award if it came first.
      for (const list of ['logic/notify/NotifyActivityAwardData', 'logic/notify/NotifyAwardStatusList'] as const)
        this.tell(list, this.lists[list]!() as never);
      return SUCCESS;
    },
  };

  /**
   * Runs when a list is asked for, not at midnight itself, and does nothing more for the rest of
   * the day. Only daily activities, the month card and the daily VIP award begin anew; other
   * records stay.
   */
  private beginDay(): void {
    const midnight = TimeUtil.systemZeroTime(0, this.now);
    if (this.today === midnight) return;
    this.today = midnight;
    this.taken = this.taken.filter((one) => !isDaily(one));
    // Deleted rather than set to 0, so that the next list does not mention it and the client must
    // take the absence for a fresh start.
    delete this.statuses[AWARD_TYPE.MONTH_CARD];
    delete this.player.values[DAILY_VIP_AWARD_STATUS];
  }

  /** What a login tells of all this, and a reconnect once more. */
  private readonly lists: { [R in MsgRoute]?: () => Msg<R> } = {
    'logic/notify/NotifyRoleBaseData': () => {
      // Must come before the values are read, or the VIP mark of the day before would be sent
      // along.
      this.beginDay();
      // Values of 0 are left out, so the client has to cope with counters it was never told of.
      const counting = Object.entries(this.player.values).filter(([, value]) => value);
      return { distRoleBaseDatas: Object.fromEntries(counting.map(([id, value]) => [id, { value }])) };
    },
    'logic/notify/NotifyActivityAwardData': () => {
      this.beginDay();
      return { arrActivityAwardDataList: this.taken };
    },
    'logic/notify/NotifyAwardStatusList': () => ({
      arrAwardStatusList: Object.entries(this.statuses).map(([type, awardStatus]) => ({
        awardIndex: Number(type),
        awardStatus,
      })),
    }),
    'logic/notify/NotifyGameActivityDataList': () => ({ arrGameActivityDataList: this.runs }),
    'logic/notify/NotifyTaskDataList': () => ({
      arrTaskDataList: this.doneTasks.map((taskId) => ({ uin: this.player.uin, taskId, taskProgress: 1, complete: 1 })),
    }),
    'logic/notify/NotifyTaskAwardList': () => ({
      arrTaskAwardDataList: Object.entries(this.taskBits).map(([group, awardValue]) => ({
        uin: this.player.uin,
        awardIndex: Number(group),
        awardValue,
      })),
    }),
  };

  /** Answers in place of the stand-in until the test ends. */
  private replaceStandIn(): void {
    const { world } = this.player;
    // `handlers` is shared and changed in place, so a copy is needed to restore it.
    const before = new Map(handlers);
    for (const [route, answer] of Object.entries(this.answers) as [ApiRoute, Handler['run']][])
      handlers.set(route, { forPlayers: !route.startsWith('hall/'), run: answer });
    const push = world.push.bind(world);
    this.tell = (route, message) => push([this.player], route, message);
    // For routes in `lists` the given message is discarded and built afresh from this server's
    // state. Others pass unless `isOfStandIn` holds them back.
    world.push = (players, route, message) => {
      const list = this.lists[route] as (() => typeof message) | undefined;
      if (list) push(players, route, list());
      else if (!isOfStandIn(route, message)) push(players, route, message);
    };
    onTestFinished(() => {
      // Cleared first, so that routes which had no handler before do not keep one of this
      // server's.
      handlers.clear();
      for (const [route, handler] of before) handlers.set(route, handler);
    });
  }
}

/** What only the stand-in tells by itself: that something has begun anew, and every minute how long the player is here. */
function isOfStandIn(route: MsgRoute, message: object): boolean {
  const counters = (message as Partial<Msg<'logic/notify/NotifyUpdateBaseValue'>>).distUpdateRoleBaseValue;
  // A single counter other than 0 lets the message through. An empty set of counters is held back
  // too, because `every` is true for it.
  const areNew = counters !== undefined && Object.values(counters).every((value) => value === 0);
  // The word must follow `Update` directly and end the route: `NotifyUpdateAwardStatus` matches,
  // `NotifyUpdateActivityAwardData` and `NotifyAwardStatusList` do not.
  return areNew || /Update(AwardStatus|DailyData|TaskDataList)$/.test(route);
}
