import { f, list, mapByNumber, mapByText, num, opt, orNull, record, text, type ValueOf } from '../schema';
import { TeamData } from './team';

/** The player's best result on a map. `passTime` is in seconds. */
export const MapData = record(f('mapId', num), f('mapStar', num), f('passTime', num));
export type MapData = ValueOf<typeof MapData>;

/** A card taken into a battle. `cardCount` is how often it can be placed, or -1 without a limit. */
export const BattleCardInfo = record(f('cardId', num), f('uniqueId', text), f('star', num), f('cardCount', num));
export type BattleCardInfo = ValueOf<typeof BattleCardInfo>;

export const BattleSelectCardData = record(f('uniqueId', text), f('cardCount', num));
export type BattleSelectCardData = ValueOf<typeof BattleSelectCardData>;

/** A card on the field. For the player's own figure, `modelID` is the player's id. */
export const BattleGridData = record(f('row', num), f('column', num), f('modelID', text), f('level', num));
export type BattleGridData = ValueOf<typeof BattleGridData>;

export const CardRandAttr = record(f('attrLevel', num), f('value1', num), f('value2', num));
export type CardRandAttr = ValueOf<typeof CardRandAttr>;

/** A card's values in battle, including all bonuses. */
export const BattleCardData = record(
  f('uniqueId', text),
  f('modelID', text),
  f('cardId', num),
  f('baseCardId', num),
  f('level', num),
  f('skillLevel', num),
  f('modelType', num),
  f('battleCardType', num),
  f('maxPutOnMap', num),
  f('expiredTime', num),
  f('cardTransGrade', num),
  f('distRandAttrs', mapByNumber(CardRandAttr)),
  f('fireCost', num),
  f('upFireCost', num),
  f('coolingTime', num),
  f('startCool', num),
  f('removeTime', num),
  f('defaultHp1', num),
  f('defaultHp2', num),
  f('defaultAttack1', num),
  f('defaultAttack2', num),
  f('defaultTime1', num),
  f('defaultTime2', num),
  f('uin', num),
  f('star', num),
);
export type BattleCardData = ValueOf<typeof BattleCardData>;

export const BattleGemData = record(
  f('gemID', text),
  f('baseGemID', text),
  f('level', num),
  f('value', num),
  f('cd', num),
);
export type BattleGemData = ValueOf<typeof BattleGemData>;

/** A player in a battle. Gems are stored by equipment id, attribute values by attribute type. */
export const BattlePlayerData = record(
  f('uin', num),
  f('level', num),
  f('costumeEquipID', text),
  f('distEquipGems', mapByText(list(BattleGemData))),
  f('distBattleAttrs', mapByNumber(num)),
  opt('teamId', num),
  opt('campGroup', num),
);
export type BattlePlayerData = ValueOf<typeof BattlePlayerData>;

export const DieCardInfo = record(
  f('uniqueId', text),
  f('cardId', num),
  f('star', num),
  f('row', num),
  f('column', num),
);
export type DieCardInfo = ValueOf<typeof DieCardInfo>;

export const UseCardInfo = record(f('cardId', num), f('useCount', num), f('costValue', num), f('star', num));
export type UseCardInfo = ValueOf<typeof UseCardInfo>;

export const BattleScoreData = record(f('uin', num), f('baseScore', num), f('battleScore', num), f('cardCount', num));
export type BattleScoreData = ValueOf<typeof BattleScoreData>;

/**
 * The client's report at the end of a battle, which the server knows by `passUniqueId`. `uniqueId` is the guild activity
 * that the battle counts for, or 0. `time` is in seconds.
 */
export const BattleGameOverData = record(
  f('passUniqueId', text),
  f('mapId', num),
  f('uniqueId', num),
  f('battleResult', num),
  f('time', num),
  f('totalFireValue', num),
  f('surplusFireValue', num),
  f('ourTowerCount', num),
  f('speedValue', num),
  f('arrDieCardInfoList', list(DieCardInfo)),
  f('waveSkipTimes', num),
  f('autoFight', num),
  f('teamData', orNull(TeamData)),
  f('distUseCardInfos', mapByText(UseCardInfo)),
  f('distKillEnemyCount', mapByText(num)),
  f('distKillBossCount', mapByText(num)),
  f('distDropPropCount', mapByText(num)),
  f('arrBattleScoreDataList', list(BattleScoreData)),
);
export type BattleGameOverData = ValueOf<typeof BattleGameOverData>;

/** The logic server's answer to the report of a battle: its result, with awards and progress. `passTime` is in seconds. */
export const BattleGameResultData = record(
  f('resultType', num),
  f('battleType', num),
  f('mapType', num),
  f('mapId', num),
  f('passStar', num),
  f('passTime', num),
  f('coin', num),
  f('exp', num),
  f('battleScoreRatio', num),
  f('distDropPropCount', mapByText(num)),
  f('honor', num),
  f('deltaPoint', num),
);
export type BattleGameResultData = ValueOf<typeof BattleGameResultData>;
