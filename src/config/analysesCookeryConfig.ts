import { CONFIG_TABLES, fillTables } from './configTables';
import type {
  CookeryAttr,
  CookeryBonus,
  CookeryCard,
  CookeryInfo,
  CookeryMaterial,
  CookeryUpgradeRule,
} from './records/cookery';

/**
 * Tables of dishes: what each one needs, what its levels cost, and what it does for cards. Keys are hexadecimal ids.
 */
export class AnalysesCookeryConfig {
  distCookeryAttrs: Record<string, CookeryAttr> = {};
  distCookeryInfos: Record<string, CookeryInfo> = {};
  distCookeryComposeRule: Record<string, CookeryCard[]> = {};
  distCookeryUpgradeRule: Record<string, CookeryUpgradeRule> = {};

  initCookeryConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.cookery, fileName, table);
  }

  getCookeryInfos(): Record<string, CookeryInfo> {
    return this.distCookeryInfos;
  }

  getCookeryInfoByType(cookeryType: number): CookeryInfo[] {
    return Object.values(this.distCookeryInfos).filter((info) => info.cookeryType === cookeryType);
  }

  getCookeryAttrById(cookeryID: string): CookeryAttr | undefined {
    return this.distCookeryAttrs[cookeryID];
  }

  /** The cards that the player must have collected to make the dish. */
  getCookeryComposeRuleByID(cookeryID: string): CookeryCard[] | undefined {
    return this.distCookeryComposeRule[cookeryID];
  }

  /** What raising the dish to this level costs; null above the highest level. */
  getCookeryUpgradeMatByLevel(cookeryID: string, level: number): CookeryMaterial | null {
    const materials = this.distCookeryUpgradeRule[cookeryID]?.arrUpgradeMaterialList;
    return materials?.find((material) => material.level === level) ?? null;
  }

  /** The dishes that change this card: the keys are the dishes' ids, the values always the card's id. */
  getCookeryIdByModelID(modelID: string): Record<string, string> {
    const dishes = Object.entries(this.distCookeryAttrs).filter(([, attr]) => attr.arrAttrCardList.includes(modelID));
    return Object.fromEntries(dishes.map(([cookeryID]) => [cookeryID, modelID]));
  }

  getCookeryAttrByModelID(modelID: string, cookeryID: string, level: number): CookeryBonus | null {
    const attr = this.distCookeryAttrs[cookeryID];
    const value = attr?.arrAttrCardList.includes(modelID) && attr.arrAttrValues.find((entry) => entry.level === level);
    return attr && value ? { attrType: attr.attrType, addType: attr.addType, attrAddValue: value.add } : null;
  }
}

export const analysesCookeryConfig = new AnalysesCookeryConfig();
