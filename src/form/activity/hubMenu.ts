/** The menu of the activity hub: its tabs, the activities below each tab, and which of them get a red dot. */
import type { ActivityWindow } from '../../config/analysesActivityConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { ActivityInfo } from '../../config/records/activity';
import type { MenuLabelInfo, SubMenuLabelInfo } from '../../config/records/scene';
import { spanText } from '../../core/timeUtil';
import { periodOf, runningActivity } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import { isListedToday } from '../../data/hubActivities';
import { hasActivityAward } from '../../data/redDotChecks';
import { ACTIVITY_ID, ACTIVITY_RESET_TYPE, ACTIVITY_TAB_TYPE as TAB } from '../../define';

const ALWAYS_LISTED = [TAB.NOTICE, TAB.CDK_EXCHANGE, TAB.MAINTENANCE];
/** Tabs that are listed only while an activity of the given kind runs. */
const NEEDS_RUNNING: Partial<Record<number, ACTIVITY_ID>> = {
  [TAB.CONTINUOUS_DAILY_RECHARGE]: ACTIVITY_ID.CONTINUOUS_DAILY_RECHARGE,
  [TAB.RECHARGE_RMB]: ACTIVITY_ID.RECHARGE_RMB,
};
/** The activities below a tab. Their numbers are their places in the server's list, so hidden ones leave a gap. */
const subMenusOf = (menuIndex: number): SubMenuLabelInfo[] =>
  activityServerData.getGameActivityDataListByType(menuIndex).flatMap((activity, subMenuIndex) => {
    const distMenuVerifyType = { [menuIndex]: activity.uniqueId };
    return isListedToday(activity)
      ? { menuIndex, subMenuIndex, subMenuLabel: activity.activityName, distMenuVerifyType }
      : [];
  });

export const hubTabs = (): MenuLabelInfo[] =>
  (analysesConfig.getFormMenuLabelByType('activity') ?? []).flatMap((tab) => {
    if (ALWAYS_LISTED.includes(tab.menuIndex)) return tab;
    const needed = NEEDS_RUNNING[tab.menuIndex];
    if (tab.menuIndex === TAB.GAME_EXCHANGE || (needed && !runningActivity(needed))) return [];
    const arrSubMenuLabelList = subMenusOf(tab.menuIndex);
    return arrSubMenuLabelList.length ? { ...tab, arrSubMenuLabelList } : [];
  });

/** The wanted activity if it is still listed, else the first one of its tab, or the notices if the tab is gone too. */
export function listedSubMenu(tabs: readonly MenuLabelInfo[], menu: number, subMenu: number): [number, number] {
  const tab = tabs.find(({ menuIndex }) => menuIndex === menu);
  if (!tab) return [TAB.NOTICE, 0];
  const subMenus = (tab.arrSubMenuLabelList ?? []).map(({ subMenuIndex }) => subMenuIndex);
  return [menu, subMenus.includes(subMenu) ? subMenu : (subMenus[0] ?? subMenu)];
}

export function dottedSubMenus(tab: number): number[] {
  if (tab === TAB.ACTIVITY_EXCHANGE) return [];
  const activities = activityServerData.getGameActivityDataListByType(tab);
  return activities.flatMap((activity, subMenuIndex) => (hasActivityAward(activity) ? subMenuIndex : []));
}

export const windowText = (window: ActivityWindow) => `活动时间:${spanText(window)}`;

/** The activity's time as text. Daily and monthly activities show their current day or month. */
export function timeText(info: ActivityInfo, window: ActivityWindow): string {
  const period = periodOf(info);
  if (info.activityResetType === ACTIVITY_RESET_TYPE.DAILY)
    return windowText({ ...period, endTime: period.endTime - 1 });
  return windowText(info.activityResetType === ACTIVITY_RESET_TYPE.MONTH ? period : window);
}
