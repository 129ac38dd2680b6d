import { roleValue } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

export const role: Rows<'role'> = {
  ChangeRoleName: { spends: true },
  CheckGameDailyData: { spends: false },
  LoadRoleGameData: { spends: false },
  RandomRoleName: { spends: false },
  UseDailyPrivilege: { spends: true, tells: () => changeOf(() => roleValue(ROLE_BASE_ID.DAILY_PRIVILEGE_COUNT)) },
};
