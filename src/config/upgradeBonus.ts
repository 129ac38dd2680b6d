/** What a role adds to the chance of its upgrades and transfers: the client shows it, and the servers roll by it. */
import type { ROLE_SKILL_TYPE } from '../define';
import { analysesRoleConfig } from './analysesRoleConfig';

export const vipBonus = (vipLevel: number): number =>
  analysesRoleConfig.getVipInfoByLevel(vipLevel)?.upgradeProbabilityBonus ?? 0;

/** A percent for each level of the role's skills of that type. */
export const skillBonus = (type: ROLE_SKILL_TYPE, levelOf: (roleSkillId: number) => number): number =>
  analysesRoleConfig.getRoleSkillByType(type).reduce((sum, { roleSkillId }) => sum + levelOf(roleSkillId) / 100, 0);
