export interface GuildBuildingLevelUp {
  level: number;
  /** Materials that complete the level. */
  propCount: number;
  propID: string;
}

export interface ContributionLevelUp {
  level: number;
  /** Contribution that completes the level. */
  contribution: number;
  ratio: number;
}

export interface GuildBattle {
  uniqueId: number;
  /** Guild levels that it serves. */
  minLevel: number;
  maxLevel: number;
  propID: string;
  propCount: number;
}

export interface GuildBattleBoss extends GuildBattle {
  mapId: number;
  /** Daily window, as "hours:minutes:seconds". */
  startData: string;
  endData: string;
  bossCount: number;
  /** Server groups that get fewer. */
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
