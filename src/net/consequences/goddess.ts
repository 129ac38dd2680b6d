import { roleServerData } from '../../data/roleServerData';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

export const goddess: Rows<'goddess'> = {
  ChangeGoddessBattleCard: { spends: false },
  RefreshGoddessBattleCard: { spends: true },
  RoleSkillLevelUp: {
    spends: true,
    tells: ({ skillId }) => changeOf(() => roleServerData.getRoleSkillById(skillId).skillLevel),
  },
  SelectGoddessCardData: { spends: false },
  UpdateGoddessCardData: { spends: false },
};
