import { roleServerData } from '../../data/roleServerData';
import { GAME_CODE } from '../../define';
import type { Reply } from '../../dialog/request';
import { logicClient } from '../../net/LogicClient';
import type { RoleData } from '../../protocols/records';

/**
 * For `lookAgain`: whether a call that changes the role's record has worked, though its reply was lost. Undefined if the
 * server doesn't tell.
 */
export async function hasRoleChanged(isChanged: (role: RoleData) => boolean): Promise<Reply | false | undefined> {
  const isSeen = () => {
    const role = roleServerData.getRoleData();
    return role !== null && isChanged(role);
  };
  const isTold = isSeen() || (await logicClient.refetchRole());
  if (isSeen()) return { code: GAME_CODE.SUCCESS };
  return isTold ? false : undefined;
}
