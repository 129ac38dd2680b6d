import { type Held, list, needed, num, or, row, text } from '../columns';

export const GuildBuildingLevelUp = row({
  level: num,
  /** The materials needed for this level. */
  propCount: num,
  propID: needed(text),
});
export type GuildBuildingLevelUp = Held<typeof GuildBuildingLevelUp>;

export const ContributionLevelUp = row({
  level: num,
  /** The contribution needed for this level. */
  contribution: num,
  ratio: or(num, 1),
});
export type ContributionLevelUp = Held<typeof ContributionLevelUp>;

export const GuildBattle = row({
  uniqueId: num,
  /** The battle is for guilds from `minLevel` to `maxLevel`. */
  minLevel: num,
  maxLevel: or(num, Number.MAX_SAFE_INTEGER),
  propID: text,
  propCount: num,
});
export type GuildBattle = Held<typeof GuildBattle>;

/** When something opens and closes each day, as "hours:minutes:seconds". */
export const hours = { startData: or(text, '00:00:00'), endData: or(text, '24:00:00') };

export const GuildBattleBoss = row({
  ...GuildBattle.columns,
  ...hours,
  mapId: needed(num),
  bossCount: num,
  /** Server groups with another number of bosses. */
  arrLogicGroupCountList: list(row({ logicGroupId: num, bossCount: num })),
});
export type GuildBattleBoss = Held<typeof GuildBattleBoss>;

export const GuildBattleTeam = row({
  ...GuildBattle.columns,
  ...hours,
  mapId: needed(num),
  mapName: text,
  bossID: text,
});
export type GuildBattleTeam = Held<typeof GuildBattleTeam>;

export const GuildExpeditionInfo = row({
  ...GuildBattle.columns,
  arrChapterIdList: list(row({ chapterId: needed(num) })),
});
export type GuildExpeditionInfo = Held<typeof GuildExpeditionInfo>;
