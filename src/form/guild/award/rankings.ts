/** Order and dates of the rankings of members and of guilds. */
import { analysesActivityConfig } from '../../../config/analysesActivityConfig';
import type { ActivityInfo } from '../../../config/records/activity';
import { periodOf } from '../../../data/activityEntries';
import { activityServerData } from '../../../data/activityServerData';
import { type ACTIVITY_ID, ACTIVITY_RESET_TYPE } from '../../../define';
import type { GameActivityData, GuildData, GuildMember } from '../../../protocols/records';
import { windowText } from '../../activity/hubMenu';

/**
 * Pairs the config record of an activity with the window that the server sent for it.
 */
interface Running {
  info: ActivityInfo;
  window: GameActivityData;
}

/** The first activity of a kind that the server has switched on. */
export function firstActivity(activityId: ACTIVITY_ID): Running | undefined {
  // Takes the first window in the list. An empty list leaves window undefined, and the && passes
  // that on, so the result is undefined, as it is when the config has no record for the window's
  // uniqueId.
  const [window] = activityServerData.getGameActivityDataByActivityId(activityId);
  const info = window && analysesActivityConfig.getActivityInfoById(window.uniqueId);
  return info ? { info, window } : undefined;
}

const BY_CALENDAR = [ACTIVITY_RESET_TYPE.MONTH, ACTIVITY_RESET_TYPE.QUARTER];

/**
 * Monthly and quarterly activities take their dates from periodOf(info), the others from the
 * server's window.
 */
export const rankingTimeText = ({ info, window }: Running): string =>
  windowText(BY_CALENDAR.includes(info.activityResetType) ? periodOf(info) : window);

/**
 * Sorts a copy, since sort works in place. Contributions of 30, 80 and 50 come out as 80, 50, 30.
 */
export const rankMembers = (members: readonly GuildMember[]): GuildMember[] =>
  [...members].sort((a, b) => b.monthContribute - a.monthContribute);

export const rankGuilds = (guilds: readonly GuildData[]): GuildData[] =>
  [...guilds].sort((a, b) => b.contribution - a.contribution);
