import { CONFIG_TABLES, fillTables } from './configTables';
import type {
  ActivityInfo,
  FourPassBattleInfo,
  FullGroupBuyActivityInfo,
  SeaGodRule,
  TreasureActivityInfo,
  WarOrderInfo,
} from './records/activity';

export class AnalysesActivityConfig {
  distActivityInfos: Record<number, ActivityInfo> = {};
  distSeaGodRules: Record<number, SeaGodRule> = {};
  distFourPassBattleInfos: Record<number, FourPassBattleInfo> = {};
  distWarOrderInfos: Record<number, WarOrderInfo> = {};
  distTreasureActivityInfos: Record<number, TreasureActivityInfo> = {};
  distFullGroupBuyActivityInfos: Record<number, FullGroupBuyActivityInfo> = {};

  initActivityConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.activity, fileName, table);
  }

  getActivityInfos(): Record<number, ActivityInfo> {
    return this.distActivityInfos;
  }
}

export const analysesActivityConfig = new AnalysesActivityConfig();
