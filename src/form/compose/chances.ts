/** Calculates chances and costs with all that helps this player: his VIP level, his skills and his privileges. */
import { analysesCardConfig, type RateResult } from '../../config/analysesCardConfig';
import { skillBonus, vipBonus } from '../../config/upgradeBonus';
import { roleServerData, roleValue, vipLevel } from '../../data/roleServerData';
import { ROLE_BASE_ID, ROLE_PRIVILEGE_TYPE, ROLE_SKILL_TYPE } from '../../define';
import type { CardData } from '../../protocols/records';
import { ownPrivilege, type Privilege, privilege } from '../base/privilege';

export const ownSkillBonus = (type: ROLE_SKILL_TYPE): number =>
  skillBonus(type, (roleSkillId) => roleServerData.getRoleSkillById(roleSkillId).skillLevel);

export const upgradePrivilege = () => privilege(ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO, Math.max);
export const makingPrivilege = () => privilege(ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT);

/** Only the player's own privilege counts for transfers, not that of his server group. */
export function transferPrivilege(): Privilege {
  const own = ownPrivilege(ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO);
  return { value: own?.value ?? 0, endTime: own?.privilegeTime ?? 0 };
}

export const costIn = (rate: RateResult | null, currency: number): number =>
  Math.abs(rate?.distDeltaBaseValues[currency] ?? 0);

export function upgradeRate(card: CardData, materials: CardData[], costType: number, cloverId: number) {
  const failures = ROLE_BASE_ID[`NOW_UPGRADE_INSURANCE${card.level}` as keyof typeof ROLE_BASE_ID];
  return analysesCardConfig.calculateUpgradeCardRate(
    card,
    materials,
    costType,
    cloverId,
    vipBonus(vipLevel()),
    ownSkillBonus(ROLE_SKILL_TYPE.CARD_UPGRADE),
    100 * upgradePrivilege().value,
    costType && failures ? roleValue(failures) : 0,
  );
}

/** VIP levels don't improve the chance of a transfer. */
export const transferRate = (card: CardData, costType: number): RateResult =>
  analysesCardConfig.calculateTransferCardRate(
    card,
    costType,
    vipBonus(0),
    100 * transferPrivilege().value,
    ownSkillBonus(ROLE_SKILL_TYPE.TRANSFER),
  );
