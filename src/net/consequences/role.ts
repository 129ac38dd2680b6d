import { roleServerData, roleValue } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import type { RoleData } from '../../protocols/records';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';
import { type News, newsOfChange } from './news';

export const roleWith = (fields: Partial<RoleData>): News[] =>
  newsOfChange(roleServerData.getRoleData(), fields, (roleData) => ['logic/notify/NotifyRoleData', { roleData }]);

export const role: Rows<'role'> = {
  ChangeRoleName: { spends: true, untold: ['NotifyRoleData'], learns: ({ roleName }) => roleWith({ roleName }) },
  CheckGameDailyData: { spends: false },
  LoadRoleGameData: { spends: false },
  RandomRoleName: { spends: false },
  UseDailyPrivilege: { spends: true, tells: () => changeOf(() => roleValue(ROLE_BASE_ID.DAILY_PRIVILEGE_COUNT)) },
};
