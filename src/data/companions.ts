import { FRIEND_TYPE, ROLE_BASE_ID } from '../define';
import { battleServerData } from './battleServerData';
import { guildServerData } from './guildServerData';
import { roleServerData, roleValue } from './roleServerData';

/**
 * Has the town ask for those who seem to be away and whom the player may want to meet: his partner, friends and guild
 * members, and the captains of open teams. Some servers tell only of players on his own line, so that he could neither
 * speak to the others nor play with them.
 */
export function lookForCompanions(): void {
  const captains = battleServerData.getTeamDataList().map(({ captainUin }) => captainUin);
  const members = guildServerData.getGuildMemberList().map(({ roleUin }) => roleUin);
  const friends = roleServerData.getFriendDataListByType(FRIEND_TYPE.WHITE).map(({ friendUin }) => friendUin);
  const missing = [...captains, ...members, ...friends, roleValue(ROLE_BASE_ID.MARRY_LOVE_UIN)].filter(
    (uin) => uin && !roleServerData.getRoomRoleDataByUin(uin),
  );
  roleServerData.arrRoomRoleUinList = [...new Set([...roleServerData.arrRoomRoleUinList, ...missing])];
}
