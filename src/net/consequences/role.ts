import { roleServerData } from '../../data/roleServerData';
import type { RoleData } from '../../protocols/records';
import type { Rows } from './consequence';
import { type News, newsOfChange } from './news';

export const roleWith = (fields: Partial<RoleData>): News[] =>
  newsOfChange(roleServerData.getRoleData(), fields, (roleData) => ['logic/notify/NotifyRoleData', { roleData }]);

export const role: Rows<'role'> = {
  ChangeRoleName: { spends: true, untold: ['NotifyRoleData'], learns: ({ roleName }) => roleWith({ roleName }) },
  CheckGameDailyData: { spends: false },
  LoadRoleGameData: { spends: false },
  RandomRoleName: { spends: false },
  UseDailyPrivilege: { spends: true },
};
