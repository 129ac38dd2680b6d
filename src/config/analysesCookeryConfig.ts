import { CONFIG_TABLES, fillTables } from './configTables';
import type {
  CookeryAttr,
  CookeryBonus,
  CookeryCard,
  CookeryInfo,
  CookeryMaterial,
  CookeryUpgradeRule,
} from './records/cookery';

/** Dishes: what they need, what they cost to improve, and what they do to cards. Keys are hex ids. */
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

  /** The cards that the player must have collected. */
  getCookeryComposeRuleByID(cookeryID: string): CookeryCard[] | undefined {
    return this.distCookeryComposeRule[cookeryID];
  }

  /** What it takes to bring a dish to a level; null past the highest. */
  getCookeryUpgradeMatByLevel(cookeryID: string, level: number): CookeryMaterial | null {
    const materials = this.distCookeryUpgradeRule[cookeryID]?.arrUpgradeMaterialList;
    return materials?.find((material) => material.level === level) ?? null;
  }

  /** The dishes that change a card, as a map from dish to card. */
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
