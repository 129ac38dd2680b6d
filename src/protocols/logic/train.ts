/*
 * Defines the calls that train the skills of cards. Their replies hold `code` alone, so new values
 * must come from elsewhere.
 */
import { code } from '../fields';
import { api, f, num } from '../schema';

export const train = {
  AutoTrainSkill: api(427, [f('cardId', num)], [code]),
  CompleteTrain: api(428, [f('cardId', num)], [code]),
  CostTrainTime: api(429, [f('cardId', num)], [code]),
  ReceiveTrainSkillAwardList: api(494, [], [code]),
  RequestVipTrainSkill: api(495, [f('cardId', num)], [code]),
  UpgradeCardSkill: api(430, [f('cardId', num), f('propsId', num)], [code]),
};
