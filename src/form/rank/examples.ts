/*
 * Opens the leaderboards and related ranking forms for the gallery, each in one or more states.
 * Most entries only pass a path and the arguments that choose a tab or activity. The two card
 * panels have no form of their own here, so `inHub` opens the activity screen and shows them
 * inside it.
 */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { formMgr } from '../../core/formMgr';
import { activityServerData } from '../../data/activityServerData';
import { ACTIVITY_TAB_TYPE, ACTIVITY_ID as ID, MAP_TYPE, TOTAL_RANK_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import type { ComponentClass } from '../../engine';
import type { Examples } from '../../gallery/examples';
import { type CardRankPanel, TransferCardItem, UpgradeCardItem } from '../activity/CardRankPanel';

/** These panels are spare. For the example they are put into the activity screen. */
const inHub = (type: ComponentClass<CardRankPanel>, activityId: ID) => async () => {
  // The tab named here only gets the screen open; the wanted panel is shown in its place
  // afterwards.
  const hub = await formMgr.openFormPath(FormPath.ACTIVITY_FORM, ACTIVITY_TAB_TYPE.CDK_EXCHANGE);
  const record = activityServerData.getOpenGroupActivityDataById(activityId, 1);
  const info = record && analysesActivityConfig.getActivityInfoById(record.uniqueId);
  // The panel needs both the running activity and its configuration. If either is not found, the
  // activity screen simply stays on the tab it was opened with.
  if (record && info) await (await hub?.panels?.show(type))?.updateActivityData(record, info);
};

export default {
  // No kind is passed, so `RankForm` falls back to its default, the level board.
  RankForm: () => formMgr.openFormPath(FormPath.RANK_FORM),
  'RankForm.tower': () => formMgr.openFormPath(FormPath.RANK_FORM, TOTAL_RANK_TYPE.MAGIC),
  'RankForm.arena': () => formMgr.openFormPath(FormPath.RANK_FORM, TOTAL_RANK_TYPE.PVP),
  'RankForm.couples': () => formMgr.openFormPath(FormPath.RANK_FORM, TOTAL_RANK_TYPE.LOVE),
  RankAwardDataForm: () => formMgr.openFormPath(FormPath.RANK_AWARD_DATA_FORM),
  WeeklyPassRankForm: () => formMgr.openFormPath(FormPath.WEEKLY_PASS_RANK_FORM, MAP_TYPE.BASE, 1),
  // Opened without an activity here, while the entry below names one. The pair for
  // `OpenGroupRankForm` works the same way.
  OpenGroupForm: () => formMgr.openFormPath(FormPath.OPEN_GROUP_FORM),
  'OpenGroupForm.recharge': () => formMgr.openFormPath(FormPath.OPEN_GROUP_FORM, ID.OPEN_SINGLE_RECHARGE),
  OpenGroupRankForm: () => formMgr.openFormPath(FormPath.OPEN_GROUP_RANK_FORM),
  'OpenGroupRankForm.upgrade': () => formMgr.openFormPath(FormPath.OPEN_GROUP_RANK_FORM, ID.OPEN_DAILY_UPGRADE_RANK),
  'ActivityForm.upgradeRank': inHub(UpgradeCardItem, ID.OPEN_DAILY_UPGRADE_RANK),
  'ActivityForm.transferRank': inHub(TransferCardItem, ID.OPEN_TRANSLATE_RANK),
} satisfies Examples;
