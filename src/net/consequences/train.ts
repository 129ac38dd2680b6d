/*
 * Marks which training calls spend something, and for two of them watches the skill that they
 * change.
 */
import { roleServerData } from '../../data/roleServerData';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

/**
 * The skill is looked up by the card that the request names.
 */
const changeOfSkill = ({ cardId }: { cardId: number }) => changeOf(() => roleServerData.getTrainSkillDataByID(cardId));

export const train: Rows<'train'> = {
  AutoTrainSkill: { spends: false },
  CompleteTrain: { spends: false },
  CostTrainTime: { spends: true },
  ReceiveTrainSkillAwardList: { spends: false },
  RequestVipTrainSkill: { spends: true, tells: changeOfSkill },
  UpgradeCardSkill: { spends: true, tells: changeOfSkill },
};
