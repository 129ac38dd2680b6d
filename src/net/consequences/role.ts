import { roleServerData, roleValue } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

export const role: Rows<'role'> = {
  ChangeRoleName: {
    spends: true,
    // A role whose name is still its number is asked for one again and again, and would pay for a second one.
    learns({ roleName }) {
      const role = roleServerData.getRoleData();
      if (!role || role.roleName === roleName) return [];
      return [['logic/notify/NotifyRoleData', { roleData: { ...role, roleName } }]];
    },
  },
  CheckGameDailyData: { spends: false },
  LoadRoleGameData: { spends: false },
  RandomRoleName: { spends: false },
  UseDailyPrivilege: { spends: true, tells: () => changeOf(() => roleValue(ROLE_BASE_ID.DAILY_PRIVILEGE_COUNT)) },
};
