export interface PvpLevelInfo {
  level: number;
  /** The level is reached when the player's points exceed this. */
  point: number;
  name: string;
}

export interface MatchCardInfo {
  minLevel: number;
  maxLevel: number;
  arrUseCardList: string[];
}
