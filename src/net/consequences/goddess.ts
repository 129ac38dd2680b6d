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
  SelectGoddessCardData: {
    spends: false,
    // The cards of an offer are sent one after another, and each needs the place after the one before.
    learns: (_request, { goddessCardData }) =>
      goddessCardData
        ? [['logic/notify/NotifyUpdateGoddessCardData', { goddessCardData, arrDeleteGoddessCardDataList: [] }]]
        : [],
  },
  UpdateGoddessCardData: { spends: false },
};
