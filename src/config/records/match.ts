import { type Held, key, list, num, row, text } from '../columns';

export const PvpLevelInfo = row({
  level: key(num),
  /** The level is reached when the player's points exceed this. */
  point: num,
  name: text,
});
export type PvpLevelInfo = Held<typeof PvpLevelInfo>;

export const MatchCardInfo = row({
  minLevel: num,
  maxLevel: num,
  arrUseCardList: list(text),
});
export type MatchCardInfo = Held<typeof MatchCardInfo>;
