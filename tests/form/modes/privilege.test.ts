import { expect, test, vi } from 'vitest';
import { activityServerData } from '../../../src/data/activityServerData';
import { roleServerData } from '../../../src/data/roleServerData';
import { ROLE_PRIVILEGE_TYPE } from '../../../src/define';
import { discounted, privilege } from '../../../src/form/base/privilege';

test.each([
  [0, [], 99],
  [0.8, [], 79],
  [0, [0.8], 79],
  [0.9, [0.7, 0.8], 79],
  [0.5, [0.8], 49],
])("with an own factor of %d and the group's %j, 99 becomes %i", (value, granted, price) => {
  vi.spyOn(roleServerData, 'getRolePrivilegeDataByType').mockReturnValue((value ? { value } : undefined) as never);
  vi.spyOn(activityServerData, 'getSystemPrivilegeDataByType').mockReturnValue(
    granted.map((privilegeValue) => ({ privilegeValue, arrDailyIntervalTimeList: [] })) as never,
  );
  expect(discounted(99, privilege(ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT))).toBe(price);
});
