import { roleServerData } from '../../data/roleServerData';
import { MAX_LIMIT } from '../../define';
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
    // For an offered card. Of one that is picked, the reply need not say at which place of the team it is.
    learns: ({ goddessCardData: sent }, { goddessCardData }) =>
      goddessCardData && sent.setTradeFlag >= MAX_LIMIT.MAX_GODDESS_CARD_COUNT
        ? [['logic/notify/NotifyUpdateGoddessCardData', { goddessCardData, arrDeleteGoddessCardDataList: [] }]]
        : [],
  },
  UpdateGoddessCardData: { spends: false },
};
