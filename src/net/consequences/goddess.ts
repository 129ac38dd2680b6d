import { cardServerData } from '../../data/cardServerData';
import { roleServerData, roleValue } from '../../data/roleServerData';
import { MAX_LIMIT, ROLE_BASE_ID } from '../../define';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

const TEAM_SIZE: number = MAX_LIMIT.MAX_GODDESS_CARD_COUNT;
const offeredIds = () =>
  cardServerData
    .getGoddessSelectCardDataList(TEAM_SIZE)
    .map(({ uniqueId }) => uniqueId)
    .join();

export const goddess: Rows<'goddess'> = {
  ChangeGoddessBattleCard: { spends: false },
  RefreshGoddessBattleCard: { spends: true, tells: () => changeOf(offeredIds) },
  RoleSkillLevelUp: {
    spends: true,
    tells: ({ skillId }) => changeOf(() => roleServerData.getRoleSkillById(skillId).skillLevel),
  },
  SelectGoddessCardData: {
    spends: false,
    // The next tap would take a card of the same offer. The client only registers the cards from `TEAM_SIZE` on.
    tells: ({ goddessCardData }) =>
      goddessCardData.setTradeFlag < TEAM_SIZE
        ? changeOf(() => roleValue(ROLE_BASE_ID.GODDESS_SELECT_INDEX))
        : () => true,
    // The cards of an offer are sent one after another, and each needs the place after the one before.
    learns: (_request, { goddessCardData }) =>
      goddessCardData
        ? [['logic/notify/NotifyUpdateGoddessCardData', { goddessCardData, arrDeleteGoddessCardDataList: [] }]]
        : [],
  },
  UpdateGoddessCardData: { spends: false },
};
