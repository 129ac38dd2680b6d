/*
 * Answers lookups on the tables of shops, mail, weddings, love levels and help, and computes a
 * role's final attributes. For the latter, `getRoleAllAttrAddition` starts a fresh map and passes
 * it through the equipment and role configs, which add to it in place. Only then does it turn
 * points into percentages and apply these to attack and hit points. Those other configs must
 * therefore be loaded as well before the total is right.
 */
import { EQUIP_ATTR_TYPE } from '../define';
import type { EquipData, RoleSkillData } from '../protocols/records';
import { analysesEquipConfig } from './analysesEquipConfig';
import { analysesRoleConfig } from './analysesRoleConfig';
import { CONFIG_TABLES, fillTables } from './configTables';
import type {
  GoddessSelectCardInfo,
  HelpInfo,
  LoveLevelInfo,
  LovePassMapInfo,
  MailPostage,
  PersonalShopInfo,
  ShopPropInfo,
  WeddingInfo,
} from './records/game';
import type { AwardPropInfo } from './records/prop';
import { addAttr, type RoleAttrMap } from './records/role';

const { ATTACK, HP, COLLECT_FIRE_TIME, VITALITY, STRENGTH, ATTACK_POWER_BONUS, HEALTH_BONUS } = EQUIP_ATTR_TYPE;
/**
 * A numeric enum object also lists its member names among its values, and the filter keeps only
 * the numbers.
 */
const ALL_ATTRS = Object.values(EQUIP_ATTR_TYPE).filter((type) => typeof type === 'number');
/** A role's attributes without any equipment. */
const BASE_ATTRS: RoleAttrMap = { [COLLECT_FIRE_TIME]: 200, [ATTACK]: 100, [HP]: 500 };

/**
 * Rounds down: 505 raised by 10 percent is 555.5 and gives 555.
 */
const raise = (value = 0, percent = 0) => Math.floor(value * (1 + percent / 100));

/** Tables of shops, trade, mail, marriage and help; also adds up a role's attributes. */
export class AnalysesGameConfig {
  // The client loads the tables of pets and notices but does not use them.
  distPetFeeds: unknown = {};
  distPetFights: unknown = {};
  distPetInfos: unknown = {};
  distPetLevels: unknown = {};
  distNotices: unknown = {};
  distGameProtocols: Record<string, string[]> = {};
  distShopInfos: Record<number, ShopPropInfo[]> = {};
  distPersonalShopInfos: Record<number, PersonalShopInfo> = {};
  distGoddessSelectCardInfos: Record<number, GoddessSelectCardInfo> = {};
  distMailPostageProps: Record<string, MailPostage> = {};
  arrWeddingInfoList: WeddingInfo[] = [];
  arrLoveLevelInfoList: LoveLevelInfo[] = [];
  arrLovePassMapInfoList: LovePassMapInfo[] = [];
  distHelpInfos: Record<number, HelpInfo[]> = {};

  initGameConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.game, fileName, table);
  }

  /** The role's attributes in total, from equipment, skills and VIP level. */
  getRoleAllAttrAddition(vipLevel: number, skills: RoleSkillData[], equips: EquipData[]): RoleAttrMap {
    const attrs: RoleAttrMap = Object.fromEntries(ALL_ATTRS.map((type) => [type, 0]));
    // The base values must be in place before the equipment is added, because a ring replaces the
    // 200 of COLLECT_FIRE_TIME, and setting the base later would undo that.
    Object.assign(attrs, BASE_ATTRS);
    analysesEquipConfig.getRoleEquipBaseAddition(attrs, equips);
    analysesEquipConfig.getRoleEquipAttrAddition(attrs, equips);
    analysesRoleConfig.getRoleSkillAttrAddition(attrs, skills);
    analysesEquipConfig.getRoleEquipGemAddition(attrs, equips);

    // Vitality and strength are converted only after equipment, skills and gems have all been
    // added. The conversion is not linear, so converting each source separately would give a
    // different percentage.
    addAttr(attrs, HEALTH_BONUS, this.convertAttrPreAddition(attrs[VITALITY] ?? 0));
    addAttr(attrs, ATTACK_POWER_BONUS, this.convertAttrPreAddition(attrs[STRENGTH] ?? 0));
    for (const [type, value] of Object.entries(analysesRoleConfig.getRoleVipAttrAddition(vipLevel))) {
      addAttr(attrs, Number(type), value);
    }
    // Percentages come last so that they apply to the whole flat sum. Base 500 plus 300 from
    // equipment, with a bonus of 100 percent, gives 1600.
    attrs[HP] = raise(attrs[HP], attrs[HEALTH_BONUS]);
    attrs[ATTACK] = raise(attrs[ATTACK], attrs[ATTACK_POWER_BONUS]);
    return attrs;
  }

  /** The percentage for VITALITY or STRENGTH points: 10 for each of the first 20, then 5, and 2 from the 51st on. */
  convertAttrPreAddition(points: number): number {
    if (points <= 0) return 0;
    // Each term takes back the excess of the one before. For 60 points: 600 - 5 * 40 - 3 * 10 =
    // 370, the same as 200 + 150 + 20.
    return 10 * points - 5 * Math.max(0, points - 20) - 3 * Math.max(0, points - 50);
  }

  getShopPropInfos(): Record<number, ShopPropInfo[]> {
    return this.distShopInfos;
  }

  getShopPropInfosByType(shopType: number): ShopPropInfo[] | undefined {
    return this.distShopInfos[shopType];
  }

  /** For each shop that sells the prop, its first offer, by shop type. */
  getShopPropFrom(propID: string): Record<number, ShopPropInfo> {
    const offers: Record<number, ShopPropInfo> = {};
    for (const [shopType, goods] of Object.entries(this.distShopInfos)) {
      const offer = goods.find((entry) => entry.propID === propID);
      // Object keys arrive as strings, hence the conversion. Shops without the prop get no entry.
      if (offer) offers[Number(shopType)] = offer;
    }
    return offers;
  }

  getPersonalShopInfos(): Record<number, PersonalShopInfo> {
    return this.distPersonalShopInfos;
  }

  getPersonalShopInfoByType(shopType: number): PersonalShopInfo | undefined {
    return this.distPersonalShopInfos[shopType];
  }

  getGoddessSelectCardInfoByIndex(index: number): GoddessSelectCardInfo | undefined {
    return this.distGoddessSelectCardInfos[index];
  }

  getMailPostageInfoByID(propID: string): MailPostage | undefined {
    return this.distMailPostageProps[propID];
  }

  getHelpInfoByType(helpType: number): HelpInfo[] | undefined {
    return this.distHelpInfos[helpType];
  }

  getWeddingInfoList(): WeddingInfo[] {
    return this.arrWeddingInfoList;
  }

  /** The first wedding gift that contains the prop. */
  getWeddingPropFrom(propID: string): AwardPropInfo[] | null {
    const gifts = this.arrWeddingInfoList.flatMap((wedding) => Object.values(wedding.distAwardPropInfos));
    // Returns the whole gift, including its other props.
    return gifts.find((gift) => gift.some((prop) => prop.propID === propID)) ?? null;
  }

  getLovePassMapInfoList(): LovePassMapInfo[] {
    return this.arrLovePassMapInfoList;
  }

  getLoveLevelInfoByPoint(points: number): LoveLevelInfo | null {
    // Relies on the list being sorted by rising `lovePoint`. With thresholds 0, 100 and 300, 150
    // points give the entry of 100, and exactly 300 already give the last. Below the first
    // threshold the result is null.
    return this.arrLoveLevelInfoList.findLast((info) => info.lovePoint <= points) ?? null;
  }

  /** The next level, or the current one if it is the highest. */
  getNextLoveLevelInfoByPoint(points: number): LoveLevelInfo | null {
    const current = this.getLoveLevelInfoByPoint(points);
    // At the highest level nothing has `loveLevel + 1`, so the search from the end stops at the
    // current entry. This needs levels in rising order. Without a current level the result is
    // null, not the first level.
    return (current && this.arrLoveLevelInfoList.findLast((info) => info.loveLevel <= current.loveLevel + 1)) ?? null;
  }
}

export const analysesGameConfig = new AnalysesGameConfig();
