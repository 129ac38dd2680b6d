/** What the panels of the recall event share. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_ID, MAP_TYPE, type RECALL } from '../../define';
import { FormPath } from '../../define/constant';
import type { Button } from '../../engine';
import type { RecallRoleData } from '../../protocols/records';
import { leadTo } from '../base/leadTo';
import { inviteToTeam } from '../team/invitation';

export const switchOf = (index: RECALL) =>
  activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.RECALL_ROLE, index);

export const entriesOf = (index: RECALL) =>
  analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.RECALL_ROLE, index)?.arrActivityAwardInfoList ?? [];

/** Only a returning player has one. */
export const ownRecord = (records: readonly RecallRoleData[]) =>
  records.find(({ uin }) => uin === roleServerData.getCurrentUin());

/** A player without a team is led to where he finds one. */
export const inviteOrFindTeam = (button: Button | null, uin: number, name: string): unknown =>
  inviteToTeam(button, uin, name) || leadTo(FormPath.TEAM_FORM, MAP_TYPE.BASE);
