/*
 * Decides when a login award can be claimed and how its progress is shown, on top of what
 * ActivityListItem does. The entry's activity gives a start day, which is compared with the
 * player's login days; from that day on the shared status rules decide.
 */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo, ActivityInfo } from '../../config/records/activity';
import { MEASURES, NO_WINDOW, progressOf, statusOf } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import { ACTIVITY_AWARD_RECEIVE_STATUS, ACTIVITY_VERIFY_TYPE, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import { register } from '../../engine';
import { ActivityListItem } from '../activity/ActivityListItem';

const SHOWN = [KEY.ONLINE_TIME, KEY.PASS_MAP_COUNT, KEY.PVP_COUNT, KEY.DAILY_ACTIVE, KEY.TOTAL_RECHARGE];
const LOGIN_MEASURES = MEASURES.filter(([key]) => SHOWN.includes(key));

/** The login day from which an activity's awards can be claimed. */
export const startDayOf = (info: ActivityInfo | undefined): number =>
  info?.verifyActivityValues[ACTIVITY_VERIFY_TYPE.START_DAY] ?? Number.NaN;

/** A login award. It can't be claimed before its login day, and payments don't count for it. */
export class LoginAwardListItem extends ActivityListItem {
  protected override statusOf(entry: ActivityAwardInfo): ACTIVITY_AWARD_RECEIVE_STATUS {
    // Without daily data the player counts as having 0 login days, so an award with start day 1
    // stays closed.
    const loginDays = activityServerData.getDailyUpdateData()?.loginDays ?? 0;
    const hasBegun = startDayOf(analysesActivityConfig.getActivityInfoById(entry.uniqueId ?? 0)) <= loginDays;
    // This calls the imported statusOf, not this method, so there is no recursion. With start day
    // 3, two login days give NOT_FINISHED whatever the entry's own progress is.
    return hasBegun ? statusOf(entry, NO_WINDOW) : ACTIVITY_AWARD_RECEIVE_STATUS.NOT_FINISHED;
  }

  protected override progressOf(entry: ActivityAwardInfo) {
    return progressOf(entry, NO_WINDOW, LOGIN_MEASURES);
  }

  protected override caption(verb: string): string {
    return verb;
  }
}
register('LoginAwardListItem', LoginAwardListItem);
