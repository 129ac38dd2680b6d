/*
 * Pays out awards that have steps, and remembers the taken steps as bits of one number per award
 * type or per chapter. A request passes the same gates in both services: the step exists, its bit
 * is clear, and the goal is reached. Only then is the bit set, the props given and the new status
 * pushed. What counts as reached comes from a table of measures, which other features can extend
 * through measure, or for chapters from the stars of their maps.
 */
import { analysesAwardConfig } from '../../src/config/analysesAwardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { type AWARD_TYPE, AWARD_VERIFY_TYPE, GAME_CODE, ROLE_BASE_ID } from '../../src/define';
import type { StarAwardStatus } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onLogin, serve } from '../serve';

const { SUCCESS, AWARD_DATA_NOT_EXIST, AWARD_HAS_AWARDED, AWARD_STATUS_NOT_EXIST } = GAME_CODE;

const SIDE_BAR_DIAMONDS = 500;

/** Bits of the taken awards, by award type, or by map type and chapter. */
const taken = kept('awards', () => ({
  byType: {} as Record<number, number>,
  byChapter: {} as Record<string, StarAwardStatus>,
}));

/**
 * A measure returns the amount reached, and the caller compares it with the goal. The award type
 * and goal are passed along for measures that depend on them.
 */
type Measure = (player: Player, awardType: number, goal: number) => number;

/** What a player has reached, by what an award's step can ask for. Steps that ask for anything else can't be taken. */
const MEASURES: Partial<Record<number, Measure>> = {
  [AWARD_VERIFY_TYPE.TOTAL_RECHARGE]: (player) => player.value(ROLE_BASE_ID.RECHARGE_POINT),
  [AWARD_VERIFY_TYPE.DAILY_ACTIVE]: (player) => player.value(ROLE_BASE_ID.TASK_ACTIVE_VALUE),
  [AWARD_VERIFY_TYPE.WEEKLY_ACTIVE]: (player) => player.value(ROLE_BASE_ID.WEEKLY_ACTIVE_VALUE),
  [AWARD_VERIFY_TYPE.ROLE_LEVEL]: (player) => player.level,
  [AWARD_VERIFY_TYPE.PASS_CHALLENGE]: (player) => player.value(ROLE_BASE_ID.CHALLENGE_MAX_INDEX),
  [AWARD_VERIFY_TYPE.PASS_MAGIC]: (player) => player.value(ROLE_BASE_ID.MAGIC_TOWER_CHAPTER_INDEX),
  [AWARD_VERIFY_TYPE.PVP_POINT]: (player) => player.value(ROLE_BASE_ID.PVP_POINT),
};

/** Lets awards ask for something that a feature counts itself. */
export function measure(verifyType: AWARD_VERIFY_TYPE, of: Measure): void {
  // A later call for the same verify type replaces the earlier measure, including the built-in
  // ones.
  MEASURES[verifyType] = of;
}

/** Lets the player take all steps of an award again. In messages about an award's status, `awardIndex` is its type. */
export function renewAwards(player: Player, awardType: AWARD_TYPE): void {
  taken(player).byType[awardType] = 0;
  player.push('logic/notify/NotifyUpdateAwardStatus', { awardStatus: { awardIndex: awardType, awardStatus: 0 } });
}

/** For `onSeed`: marks a step of an award as taken. */
export function markTaken(player: Player, awardType: AWARD_TYPE, awardIndex: number): void {
  // Nothing is pushed here, so the client learns of the step from the list sent at login. Indexes
  // must lie between 0 and 31, because shifts wrap around: 32 would share its bit with 0.
  taken(player).byType[awardType] = (taken(player).byType[awardType] ?? 0) | (1 << awardIndex);
}

onLogin((player) => {
  const { byType, byChapter } = taken(player);
  player.push('logic/notify/NotifyAwardStatusList', {
    arrAwardStatusList: Object.entries(byType).map(([type, awardStatus]) => ({
      awardIndex: Number(type),
      awardStatus,
    })),
  });
  player.push('logic/notify/NotifyStarAwardStatusList', { arrStarAwardStatusList: Object.values(byChapter) });
});

serve('logic/award/RequestGetAward', ({ awardType, awardIndex }, player) => {
  const step = analysesAwardConfig.getAwardVerifyInfoByIndex(awardType, awardIndex);
  if (!step) return AWARD_DATA_NOT_EXIST;
  const status = taken(player).byType[awardType] ?? 0;
  if (status & (1 << awardIndex)) return AWARD_HAS_AWARDED;
  // A type without a measure yields -1, which fails even a goal of 0.
  const isReached = ([type, value]: [string, number]) =>
    (MEASURES[Number(type)]?.(player, awardType, value) ?? -1) >= value;
  // All goals of a step must be met together, and a step that lists none is open to everyone.
  if (!Object.entries(step.verifyAwardValues).every(isReached)) return AWARD_STATUS_NOT_EXIST;

  // With steps 0 and 2 taken the status is 5, and taking step 1 makes it 7.
  const awardStatus = status | (1 << awardIndex);
  taken(player).byType[awardType] = awardStatus;
  const arrBasePropList = player.award(step.arrAwardPropInfoList);
  player.push('logic/notify/NotifyUpdateAwardStatus', { awardStatus: { awardIndex: awardType, awardStatus } });
  return { code: SUCCESS, arrBasePropList };
});

serve('logic/game/UpdateDouYinAward', (_request, player) => {
  // This award has no steps, so a role value serves as its flag. It is raised in the same change
  // that credits the diamonds.
  if (player.value(ROLE_BASE_ID.DOU_YIN_AWARD)) return AWARD_HAS_AWARDED;
  player.changeValues({ [ROLE_BASE_ID.DOU_YIN_AWARD]: 1, [ROLE_BASE_ID.INSURANCE]: SIDE_BAR_DIAMONDS });
  return SUCCESS;
});

serve('logic/award/RequestGetStarAward', ({ mapType, chapterId, awardIndex }, player) => {
  const awards = analysesAwardConfig.getStarAwardInfoListById(mapType, chapterId);
  const award = awards.find((info) => info.awardIndex === awardIndex);
  if (!award) return AWARD_DATA_NOT_EXIST;
  const key = `${mapType}-${chapterId}`;
  const status = taken(player).byChapter[key]?.awardStatus ?? 0;
  if (status & (1 << awardIndex)) return AWARD_HAS_AWARDED;
  const maps = analysesChapterConfig.getMapInfoByType(mapType, chapterId);
  // Maps that the player has no record of add 0, so maps with 3 and 2 stars and one not yet won
  // make 5. The award's maxCount is the number of stars needed.
  const stars = maps.reduce((sum, { mapId }) => sum + (player.maps.get(mapId)?.mapStar ?? 0), 0);
  if (stars < award.maxCount) return AWARD_STATUS_NOT_EXIST;

  const starAwardStatus = { mapType, chapterId, awardStatus: status | (1 << awardIndex) };
  // The whole record is stored, map type and chapter included, because login sends these values as
  // they are.
  taken(player).byChapter[key] = starAwardStatus;
  const arrBasePropList = player.award([award]);
  player.push('logic/notify/NotifyUpdateStarAwardStatus', { starAwardStatus });
  return { code: SUCCESS, arrBasePropList };
});
