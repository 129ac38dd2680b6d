/**
 * Bonuses of a role on the chances of upgrades and transfers. The client and the stand-in servers share these rules.
 */
import type { ROLE_SKILL_TYPE } from '../define';
import { analysesRoleConfig } from './analysesRoleConfig';

/** A factor, unlike the other bonuses: 1 changes nothing. */
export const vipBonus = (vipLevel: number): number =>
  analysesRoleConfig.getVipInfoByLevel(vipLevel)?.upgradeProbabilityBonus ?? 0;

/** One percent for each level of the role's skills of this type, as a fraction. */
export const skillBonus = (type: ROLE_SKILL_TYPE, levelOf: (roleSkillId: number) => number): number =>
  analysesRoleConfig.getRoleSkillByType(type).reduce((sum, { roleSkillId }) => sum + levelOf(roleSkillId) / 100, 0);
