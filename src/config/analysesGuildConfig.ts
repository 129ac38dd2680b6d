import { TimeUtil } from '../core/timeUtil';
import { CONFIG_TABLES, fillTables } from './configTables';
import type {
  ContributionLevelUp,
  GuildBattleBoss,
  GuildBattleTeam,
  GuildBuildingLevelUp,
  GuildExpeditionInfo,
} from './records/guild';

const serves = (level: number) => (info: { minLevel: number; maxLevel: number }) =>
  info.minLevel <= level && level <= info.maxLevel;

/** The ladders of guilds and their members, and the battles that guilds fight. */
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

  /** The level that a building works on and the materials already in it. A full level is done. */
  getGuildBuildingLevelUp(buildingId: number, materials: number) {
    const levels = this.distGuildBuildingLevelUps[buildingId] ?? [];
    const { reached, rest } = climb(levels, materials, (info) => info.propCount, true);
    return { currentPropCount: rest, guildBuildingLevelUp: reached };
  }

  /** A member's level and the contribution within it. A full level stays, with a full bar. */
  getContributionLevelUp(contribution: number) {
    const { reached, rest } = climb(this.arrContributionLevelUpList, contribution, (info) => info.contribution);
    return { currentContribution: rest, contributionLevelUp: reached };
  }

  getGuildContributionLevel(contribution: number): ContributionLevelUp | null {
    return climb(this.arrGuildContributionLevelList, contribution, (info) => info.contribution).reached;
  }

  getGuildBattleBossList(): GuildBattleBoss[] {
    return this.arrGuildBattleBossList;
  }

  /** The boss that is open now or opens next today; after the last one, the last. */
  getGuildBossInfoByLevel(guildLevel: number, now: number): GuildBattleBoss | null {
    const bosses = this.arrGuildBattleBossList.filter(serves(guildLevel));
    const timeOfDay = now - TimeUtil.systemZeroTime(0, now);
    const isAhead = ({ startData, endData }: GuildBattleBoss) =>
      timeOfDay < TimeUtil.formatHourTimeStr(startData) || timeOfDay <= TimeUtil.formatHourTimeStr(endData);
    return bosses.find(isAhead) ?? bosses.at(-1) ?? null;
  }

  getGuildBossInfoByMapId(mapId: number): GuildBattleBoss | undefined {
    return this.arrGuildBattleBossList.find((boss) => boss.mapId === mapId);
  }

  getGuildTeamInfoByMapId(mapId: number): GuildBattleTeam | undefined {
    return this.arrGuildBattleTeamList.find((team) => team.mapId === mapId);
  }

  getGuildTeamInfoByLevel(guildLevel: number): GuildBattleTeam | undefined {
    return this.arrGuildBattleTeamList.find(serves(guildLevel));
  }

  getGuildExpeditionInfoByLevel(guildLevel: number): GuildExpeditionInfo | undefined {
    return this.arrGuildExpeditionInfoList.find(serves(guildLevel));
  }

  /** Expeditions go through whole chapters: battles ask with the chapter of their map. */
  getGuildExpeditionInfoByMapId(chapterId: number): GuildExpeditionInfo | null {
    const holds = (info: GuildExpeditionInfo) => info.arrChapterIdList.some((entry) => entry.chapterId === chapterId);
    return this.arrGuildExpeditionInfoList.find(holds) ?? null;
  }
}

/** Takes level after level off an amount: the level where it runs out, and what it leaves there. */
function climb<Level>(levels: Level[], amount: number, costOf: (level: Level) => number, isFullDone = false) {
  let rest = amount;
  for (const level of levels) {
    const cost = costOf(level);
    if (rest < cost || (rest === cost && !isFullDone)) return { reached: level, rest };
    rest -= cost;
  }
  return { reached: null, rest: 0 };
}

export const analysesGuildConfig = new AnalysesGuildConfig();
