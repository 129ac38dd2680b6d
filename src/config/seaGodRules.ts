/*
 * Judges a battle by its own figures. Each script name selects a limit and a test that tells
 * whether the battle went past it, and a single broken rule fails the map. A figure that exactly
 * equals its limit in time, fire or counts still passes.
 */
import { MathUtil } from '../core/mathUtil';
import { SEA_VERIFY_PASS_TYPE as LIMIT } from '../define';
import type { BattleGameOverData } from '../protocols/records';
import { analysesCardConfig } from './analysesCardConfig';
import type { SeaGodScript } from './records/activity';

type Battle = Pick<
  BattleGameOverData,
  'time' | 'surplusFireValue' | 'totalFireValue' | 'distUseCardInfos' | 'arrDieCardInfoList'
>;

const usedCards = (battle: Battle) => Object.values(battle.distUseCardInfos);
/**
 * An id without a card gives undefined, which equals no type number, so such a card cannot break
 * `IsNotUseCardType`.
 */
const battleCardType = (cardId: number) => analysesCardConfig.getCardInfoByID(MathUtil.dec2hex(cardId))?.battleCardType;

/** For each rule, by SEA_GOD_SCRIPT_NAME, which limit it uses and whether a battle has broken it. */
const FAILURES: Partial<Record<string, { limitType: LIMIT; fails: (battle: Battle, limit: number) => boolean }>> = {
  IsPassTime: { limitType: LIMIT.PASS_TIME, fails: (battle, limit) => battle.time > limit },
  IsRemainFireCount: {
    limitType: LIMIT.REMAIN_FIRE_COUNT,
    fails: (battle, limit) => battle.surplusFireValue < limit,
  },
  IsNotUseCardType: {
    limitType: LIMIT.NOT_USE_CARD_TYPE,
    fails: (battle, type) => usedCards(battle).some(({ cardId }) => battleCardType(cardId) === type),
  },
  IsNotUseCard: {
    limitType: LIMIT.NOT_USE_CARD,
    fails: (battle, forbidden) => usedCards(battle).some(({ cardId }) => cardId === forbidden),
  },
  IsHaveCardCount: {
    limitType: LIMIT.HAVE_CARD_COUNT,
    fails: (battle, limit) => usedCards(battle).length > limit,
  },
  IsNotDieCardCount: {
    limitType: LIMIT.NOT_DIE_CARD_COUNT,
    fails: (battle, limit) => battle.arrDieCardInfoList.length > limit,
  },
  IsConsumeFireCount: {
    limitType: LIMIT.CONSUME_FIRE_COUNT,
    // With 500 fire in total and 120 left, 380 was used: a limit of 380 is kept, one of 379 is
    // broken.
    fails: (battle, limit) => battle.totalFireValue - battle.surplusFireValue > limit,
  },
  IsUseCardCount: {
    limitType: LIMIT.TOTAL_USE_CARD_COUNT,
    // Adds up the uses, while `IsHaveCardCount` counts entries: two cards used 3 and 4 times give
    // 7 here and 2 there.
    fails: (battle, limit) => usedCards(battle).reduce((sum, { useCount }) => sum + useCount, 0) > limit,
  },
};

/** Whether a battle has kept all rules of a sea-god map. */
export function checkSeaGodScript(
  rules: Pick<SeaGodScript, 'scriptName' | 'verifyPassValues'>[],
  battle: Battle,
): boolean {
  return rules.every(({ scriptName, verifyPassValues }) => {
    const rule = FAILURES[scriptName];
    // A script name without an entry counts as kept. A missing limit is read as 0.
    return !rule?.fails(battle, verifyPassValues[rule.limitType] ?? 0);
  });
}
