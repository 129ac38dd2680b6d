/** What a new guild costs, in ingots. The player's VIP level decides. */
import { analysesRoleConfig } from '../../../config/analysesRoleConfig';
import { usualFoundingCost } from '../../../config/records/role';
import { vipLevel } from '../../../data/roleServerData';

const costAt = (level: number): number =>
  analysesRoleConfig.getVipInfoByLevel(level)?.createGuildCost ?? usualFoundingCost(level);

export const foundingCost = (): number => costAt(vipLevel());

/** The first level above `level` that pays nothing, if there is one. */
function freeFrom(level: number): number | undefined {
  const levels = Object.keys(analysesRoleConfig.getVipInfos()).map(Number);
  return levels.find((one) => one > level && costAt(one) === 0);
}

/** Who pays nothing reads what beginners pay. */
export function costNote(): string {
  const level = foundingCost() ? vipLevel() : 0;
  const free = freeFrom(level);
  return `创建费用消耗${costAt(level)}元宝${free ? `，vip${free}可免费创建公会` : ''}`;
}

export function costQuestion(): string {
  const free = freeFrom(vipLevel());
  return `${free ? `vip等级小于${free}级` : ''}需要消耗${foundingCost()}元宝创建公会,是否创建？`;
}
