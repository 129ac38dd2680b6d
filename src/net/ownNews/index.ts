/**
 * What a player has changed himself. Servers may tell only the others of it: to him it then follows from his request
 * and from the success. It is passed on as if the server had told it, so everything that a message does also happens here.
 */
import { roleServerData } from '../../data/roleServerData';
import { PHONE_BINDING } from '../../define';
import type { RoleData } from '../../protocols/records';
import { claimNews } from './claims';
import { type News, newsOfChange, type OwnNews } from './news';
import { socialNews } from './social';
import { newsOfWin } from './wins';

export type { OwnNews } from './news';
export { isDoneAlready, newsOfRefusal, teamOwnNews } from './teams';

const roleWith = (fields: Partial<RoleData>): News[] =>
  newsOfChange(roleServerData.getRoleData(), fields, (roleData) => ['logic/notify/NotifyRoleData', { roleData }]);

export const logicOwnNews: OwnNews = {
  'logic/battle/SendBattleGameOver': (_request, { battleGameResultData }) =>
    battleGameResultData ? newsOfWin(battleGameResultData) : [],
  'logic/role/ChangeRoleName': ({ roleName }) => roleWith({ roleName }),
  'logic/game/RequestBindPhoneNumber': ({ phoneNumber, status }) =>
    roleWith({ phoneNumber: status === PHONE_BINDING.UNBIND ? '' : phoneNumber }),
  ...socialNews,
  ...claimNews,
};
