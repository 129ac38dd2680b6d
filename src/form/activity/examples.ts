/*
 * Lists the activity screens by name, each with a function that opens it in a typical state. The
 * hub's tabs share the helper `hub`; the other forms are opened directly with an activity id and
 * index where they need them. An example can also be an object that names an account and puts its
 * function under `show`.
 */
import { formMgr } from '../../core/formMgr';
import { ACTIVITY_ID as ID, ACTIVITY_TAB_TYPE as TAB } from '../../define';
import { ACTIVITY_INDEX, FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { LuckyCatItem } from './LuckyCatItem';

/**
 * The outer call only fixes the tab and entry. The form opens when the returned function is
 * called, so building the table below opens nothing.
 */
const hub =
  (tab: TAB, entry = 0) =>
  () =>
    formMgr.openFormPath(FormPath.ACTIVITY_FORM, tab, entry);

export default {
  ActivityForm: hub(TAB.ACTIVITY_WELFARE),
  'ActivityForm.notice': hub(TAB.NOTICE),
  'ActivityForm.exchange': hub(TAB.ACTIVITY_EXCHANGE),
  'ActivityForm.recharge': hub(TAB.ACTIVITY_LIMITED_TIME),
  'ActivityForm.continuous': hub(TAB.CONTINUOUS_DAILY_RECHARGE),
  'ActivityForm.giftCode': hub(TAB.CDK_EXCHANGE),
  'ActivityForm.giftCodeWithoutMail': { account: 'fresh', show: hub(TAB.CDK_EXCHANGE) },
  'ActivityForm.maintenance': hub(TAB.MAINTENANCE),
  /** The panel is spare. */
  async 'ActivityForm.luckyCat'() {
    // The second pair of brackets runs the function that `hub` returns. The form must be open
    // before its panels can show the cat, and the steps after it are skipped if either is missing.
    const form = await hub(TAB.CDK_EXCHANGE)();
    const cat = await form?.panels?.show(LuckyCatItem);
    // The panel gets its description and days by hand here, so the example needs no activity entry
    // for them.
    await cat?.updateActivityData({ awardDesc: '每天三次机会，停得越准招得越多', startDay: 1, endDay: 40 });
  },
  ActivityAwardForm: () => formMgr.openFormPath(FormPath.ACTIVITY_AWARD_FORM, ID.FIXED, 2),
  ActivityExchangeForm: () => formMgr.openFormPath(FormPath.ACTIVITY_EXCHANGE_FORM, ID.EXCHANGE, 1),
  ActivityRankAwardForm: () =>
    formMgr.openFormPath(FormPath.ACTIVITY_RANK_AWARD_FORM, ID.PASS_RANK, ACTIVITY_INDEX.PASS_RANK.VOTE),
  DailyActivityForm: () => formMgr.openFormPath(FormPath.DAILY_ACTIVITY_FORM, ID.DAILY_ONLINE, 1),
  DailyRechargeGiftForm: () => formMgr.openFormPath(FormPath.DAILY_RECHARGE_GIFT_FORM, ID.RECHARGE_RMB, 1),
  GroupExchangeForm: () => formMgr.openFormPath(FormPath.GROUP_EXCHANGE_FORM),
  HistoryActivityForm: () => formMgr.openFormPath(FormPath.HISTORY_ACTIVITY_FORM),
  'HistoryActivityForm.coupons': () => formMgr.openFormPath(FormPath.HISTORY_ACTIVITY_FORM, 3),
} satisfies Examples;
