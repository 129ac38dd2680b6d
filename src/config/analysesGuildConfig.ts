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

/** Tables of the levels of guilds, buildings and members, and of guild battles. */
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

  /** The level that a building is working towards, and the materials already given for it. */
  getGuildBuildingLevelUp(buildingId: number, materials: number) {
    const levels = this.distGuildBuildingLevelUps[buildingId] ?? [];
    const { reached, rest } = climb(levels, materials, (info) => info.propCount, true);
    return { currentPropCount: rest, guildBuildingLevelUp: reached };
  }

  /** A member's level and the contribution within that level. The next level only begins with one point more. */
  getContributionLevelUp(contribution: number) {
    const { reached, rest } = climb(this.arrContributionLevelUpList, contribution, (info) => info.contribution);
    return { currentContribution: rest, contributionLevelUp: reached };
  }

  getGuildContributionLevel(contribution: number): ContributionLevelUp | null {
    return climb(this.arrGuildContributionLevelList, contribution, (info) => info.contribution).reached;
  }

  /** The level that a guild has by its contribution. More than the table lists gives the highest level. */
  levelOfGuild({ contribution }: { contribution: number }): number {
    const reached = this.getGuildContributionLevel(contribution) ?? this.arrGuildContributionLevelList.at(-1);
    return reached?.level ?? 0;
  }

  getGuildBattleBossList(): GuildBattleBoss[] {
    return this.arrGuildBattleBossList;
  }

  /** The bosses of a day, whom an operator may list in any order. */
  getGuildBossesOfLevel(buildingLevel: number): GuildBattleBoss[] {
    return this.arrGuildBattleBossList.filter(serves(buildingLevel));
  }

  /** The guild boss that is open now or opens next today; after the last boss of the day, that last one. */
  getGuildBossInfoByLevel(buildingLevel: number, now: number): GuildBattleBoss | null {
    const bosses = this.getGuildBossesOfLevel(buildingLevel);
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

  getGuildTeamInfoByLevel(buildingLevel: number): GuildBattleTeam | undefined {
    return this.arrGuildBattleTeamList.find(serves(buildingLevel));
  }

  getGuildExpeditionInfoByLevel(buildingLevel: number): GuildExpeditionInfo | undefined {
    return this.arrGuildExpeditionInfoList.find(serves(buildingLevel));
  }

  /** The expedition that contains a chapter. In spite of its name, the method takes a chapter's id. */
  getGuildExpeditionInfoByMapId(chapterId: number): GuildExpeditionInfo | null {
    const holds = (info: GuildExpeditionInfo) => info.arrChapterIdList.some((entry) => entry.chapterId === chapterId);
    return this.arrGuildExpeditionInfoList.find(holds) ?? null;
  }
}

/**
 * Pays for one level after another from `amount`. Returns the first level that it cannot pay for and what is left then.
 * With `isFullDone`, a level that is paid exactly counts as finished, otherwise as still reached.
 */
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
