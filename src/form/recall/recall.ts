/** The recall event's dates, awards and records, as its panels need them. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { formMgr } from '../../core/formMgr';
import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_ID, MAP_TYPE } from '../../define';
import { FormPath, type RECALL } from '../../define/client';
import type { Button } from '../../engine';
import type { RecallRoleData } from '../../protocols/records';
import { inviteToTeam } from '../team/invitation';

export const switchOf = (index: RECALL) =>
  activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.RECALL_ROLE, index);

export const entriesOf = (index: RECALL) =>
  analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.RECALL_ROLE, index)?.arrActivityAwardInfoList ?? [];

/** The record about the logged-in player himself. Only returning players have one. */
export const ownRecord = (records: readonly RecallRoleData[]) =>
  records.find(({ uin }) => uin === roleServerData.getCurrentUin());

/** Invites somebody to the player's team. Without a team, it opens the screen where he can find or make one. */
export const inviteOrFindTeam = (button: Button | null, uin: number, name: string): unknown =>
  inviteToTeam(button, uin, name) || formMgr.openFormPath(FormPath.TEAM_FORM, MAP_TYPE.BASE);
