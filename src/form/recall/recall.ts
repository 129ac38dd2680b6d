/** What the panels of the recall event share. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_ID, MAP_TYPE } from '../../define';
import { FormPath } from '../../define/constant';
import type { Button } from '../../engine';
import type { RecallRoleData } from '../../protocols/records';
import { leadTo } from '../base/leadTo';
import { inviteToTeam } from '../team/invitation';

/** The event's activities, by their index. The first is its switch. */
export enum RECALL {
  INVITES,
  INVITEE_RECHARGE,
  TEAM,
  OWN_RECHARGE,
  LOGIN_TASKS,
  TEAM_TASKS,
}

export const switchOf = (index: RECALL) =>
  activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.RECALL_ROLE, index);

export const entriesOf = (index: RECALL) =>
  analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.RECALL_ROLE, index)?.arrActivityAwardInfoList ?? [];

/** Only a returning player has one. */
export const ownRecord = (records: readonly RecallRoleData[]) =>
  records.find(({ uin }) => uin === roleServerData.getCurrentUin());

/** A player without a team is led to where he finds one. */
export const inviteOrFindTeam = (button: Button | null, uin: number, name: string | number): unknown =>
  inviteToTeam(button, uin, name) || leadTo(FormPath.TEAM_FORM, MAP_TYPE.BASE);
