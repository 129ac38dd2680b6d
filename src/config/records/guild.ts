export interface GuildBuildingLevelUp {
  level: number;
  /** The materials needed for this level. */
  propCount: number;
  propID: string;
}

export interface ContributionLevelUp {
  level: number;
  /** The contribution needed for this level. */
  contribution: number;
  ratio: number;
}

export interface GuildBattle {
  uniqueId: number;
  /** The battle is for guilds from `minLevel` to `maxLevel`. */
  minLevel: number;
  maxLevel: number;
  propID: string;
  propCount: number;
}

export interface GuildBattleBoss extends GuildBattle {
  mapId: number;
  /** When the boss appears and leaves each day, as "hours:minutes:seconds". */
  startData: string;
  endData: string;
  bossCount: number;
  /** Server groups with another number of bosses. */
  arrLogicGroupCountList: { logicGroupId: number; bossCount: number }[];
}

export interface GuildBattleTeam extends GuildBattle {
  mapId: number;
  mapName: string;
  bossID: string;
  startData: string;
  endData: string;
}

export interface GuildExpeditionInfo extends GuildBattle {
  arrChapterIdList: { chapterId: number }[];
}
