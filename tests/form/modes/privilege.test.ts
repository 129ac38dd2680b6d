/*
 * Checks how a privilege of the player is weighed against those of his group, first for the price
 * and then for what is shown. Both sources are replaced or set for each case, and the spies are
 * taken back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { systemTimeMgr } from '../../../src/core/systemTimeMgr';
import { activityServerData } from '../../../src/data/activityServerData';
import { roleServerData } from '../../../src/data/roleServerData';
import { ROLE_PRIVILEGE_TYPE } from '../../../src/define';
import { discounted, privilege } from '../../../src/form/base/privilege';
import { activePrivilege } from '../../../src/form/privilege/privileges';

const { SHOP_MONEY_DISCOUNT, UPGRADE_RATIO, DOUBLE_DROP } = ROLE_PRIVILEGE_TYPE;

afterEach(() => void vi.restoreAllMocks());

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

// Better means lower for a price and higher for a chance; on a tie the later end decides. At noon
// his own has 60 seconds left, and the group's runs until 13:00, which is 3600 seconds.
test.each([
  ['the lower price, his own', SHOP_MONEY_DISCOUNT, 0.7, 0.9, { value: 0.7, endsIn: 60 }],
  ["the lower price, the group's", SHOP_MONEY_DISCOUNT, 0.9, 0.7, { value: 0.7, endsIn: 3600 }],
  ['the higher chance, his own', UPGRADE_RATIO, 5, 3, { value: 5, endsIn: 60 }],
  ['the longer one of two that are equal', DOUBLE_DROP, 2, 2, { value: 2, endsIn: 3600 }],
])('of a privilege that the player and his group have, %s is shown', (_, privilegeType, own, granted, shown) => {
  const now = new Date('2026-03-20T12:00:00').getTime() / 1000;
  systemTimeMgr.systemTime = now;
  roleServerData.setRolePrivilegeDataList([{ privilegeType, value: own, privilegeTime: now + 60 }]);
  vi.spyOn(activityServerData, 'getSystemPrivilegeDataByType').mockReturnValue([
    { privilegeValue: granted, arrDailyIntervalTimeList: [{ startSecondTime: 0, endSecondTime: 13 * 3600 }] },
  ] as never);
  const { value, endTime } = activePrivilege(privilegeType)!;
  expect({ value, endsIn: endTime - now }).toEqual(shown);
});
