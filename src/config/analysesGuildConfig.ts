import { CONFIG_TABLES, fillTables } from './configTables';
import type {
  ContributionLevelUp,
  GuildBattleBoss,
  GuildBattleTeam,
  GuildBuildingLevelUp,
  GuildExpeditionInfo,
} from './records/guild';

export class AnalysesGuildConfig {
  distGuildBuildingLevelUps: Record<number, GuildBuildingLevelUp[]> = {};
  arrContributionLevelUpList: ContributionLevelUp[] = [];
  arrGuildBattleBossList: GuildBattleBoss[] = [];
  arrGuildBattleTeamList: GuildBattleTeam[] = [];
  arrGuildExpeditionInfoList: GuildExpeditionInfo[] = [];
  arrGuildContributionLevelList: ContributionLevelUp[] = [];

  initGuildConfig(fileName: string, table: unknown): void {
    fillTables(this, CONFIG_TABLES.guild, fileName, table);
  }
}

export const analysesGuildConfig = new AnalysesGuildConfig();
