import { CONFIG_TABLES, fillTables } from './configTables';
import type { CookeryAttr, CookeryBonus, CookeryInfo, CookeryUpgradeRule } from './records/cookery';

export class AnalysesCookeryConfig {
  distCookeryAttrs: Record<string, CookeryAttr> = {};
  distCookeryInfos: Record<string, CookeryInfo> = {};
  distCookeryComposeRule: Record<string, { modelID: string }[]> = {};
  distCookeryUpgradeRule: Record<string, CookeryUpgradeRule> = {};

  initCookeryConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.cookery, fileName, table);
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
