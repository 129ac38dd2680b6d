import { TimeUtil } from '../../core/timeUtil';
import { roleServerData } from '../../data/roleServerData';
import { PUNISH_METHOD_TYPE } from '../../define';
import { baseTips } from '../tips/BaseTips';

/** Whether the player is banned from battles; he is then told why, and until when. */
export function refuseBannedRole(): boolean {
  const role = roleServerData.getRoleData();
  if (role?.punishMethod !== PUNISH_METHOD_TYPE.ACCOUNT_BANNED) return false;
  baseTips.openView(`${role.uin}${role.punishComment}账号被封禁${TimeUtil.formatDate(role.validTime * 1000)} `);
  return true;
}
