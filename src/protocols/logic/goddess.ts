/*
 * Defines the calls for goddess cards and role skills. Changing or selecting a card sends its
 * whole `GoddessCardData` record, not just an id, so the caller needs a complete record first.
 */
import { code } from '../fields';
import { GoddessCardData } from '../records';
import { api, f, list, num, opt } from '../schema';

export const goddess = {
  ChangeGoddessBattleCard: api(278, [f('goddessCardData', GoddessCardData)], [code]),
  GetGoddessCardDataList: api(279, [], [code, opt('arrGoddessCardDataList', list(GoddessCardData))]),
  RefreshGoddessBattleCard: api(280, [], [code]),
  RoleSkillLevelUp: api(281, [f('skillId', num)], [code]),
  SelectGoddessCardData: api(
    282,
    [f('goddessCardData', GoddessCardData)],
    [code, opt('goddessCardData', GoddessCardData)],
  ),
  UpdateGoddessCardData: api(283, [], [code]),
};
