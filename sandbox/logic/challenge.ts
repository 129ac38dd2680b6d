/** The endless challenge: how far the current run has come, its cards and field, and the best run of the month. */
import { isNext } from '../../src/config/stageProgress';
import {
  ACTIVITY_RANK_TYPE,
  AWARD_TYPE,
  CHALLENGE_RANK_SECONDS,
  DIST_CHALLENGE_RESET_LIST,
  GAME_CODE,
  MAP_TYPE,
  ROLE_BASE_ID,
} from '../../src/define';
import type { BattleSelectCardData } from '../../src/protocols/records';
import { kept } from '../kept';
import { onSeed, serve } from '../serve';
import { markTaken, renewAwards } from './award';
import { onNewMonth } from './daily';
import { layouts } from './layouts';
import { onMode } from './modes';
import { onActivityRank } from './rank';

const { SUCCESS, INVALID_PARAM } = GAME_CODE;
const { CHALLENGE_INDEX, CHALLENGE_MAX_INDEX, CHALLENGE_RESET_COUNT } = ROLE_BASE_ID;
const MAX_HAND = 64;

/** The cards of the run, with the number of times that each can still be placed. */
export const challengeHand = kept('challengeHand', () => ({ cards: [] as BattleSelectCardData[] }));
const best = kept('challengeBest', () => ({ rankValue: 0 }));

const rankValue = (stage: number, seconds: number) =>
  (stage << 16) + Math.min(CHALLENGE_RANK_SECONDS, Math.max(0, CHALLENGE_RANK_SECONDS - Math.round(seconds)));

onMode(MAP_TYPE.CHALLENGE, {
  refusal: (player, map) =>
    isNext(map, player.value(CHALLENGE_INDEX)) ? undefined : GAME_CODE.CHAPTER_PROGRESS_INVALID,
  settle(player, { index }, { passStar, passTime }) {
    if (!passStar) return;
    best(player).rankValue = Math.max(best(player).rankValue, rankValue(index, passTime));
    player.setValues({
      [CHALLENGE_INDEX]: index,
      [CHALLENGE_MAX_INDEX]: Math.max(index, player.value(CHALLENGE_MAX_INDEX)),
    });
  },
});

// From one invented player to the next the values differ by one stage and eleven seconds.
onActivityRank(ACTIVITY_RANK_TYPE.MONTH_CHALLENGE_RANK, {
  reached: (player) => best(player).rankValue,
  crowd: [rankValue(15, 214), rankValue(4, 93)],
});

serve('logic/game/GetChallengeSelectCardUidList', (_request, player) => ({
  code: SUCCESS,
  arrBattleCardDataList: challengeHand(player).cards,
}));

serve('logic/game/SaveChallengeSelectCardUidList', ({ arrBattleCardDataList }, player) => {
  if (arrBattleCardDataList.length > MAX_HAND) return INVALID_PARAM;
  challengeHand(player).cards = arrBattleCardDataList;
  return SUCCESS;
});

serve('logic/game/ResetChallengeIndexData', (_request, player) => {
  const resets = player.value(CHALLENGE_RESET_COUNT);
  const cost = DIST_CHALLENGE_RESET_LIST[resets];
  const paid = cost ? player.pay({ [cost.costType]: cost.costValue }) : INVALID_PARAM;
  if (paid !== SUCCESS) return paid;
  challengeHand(player).cards = [];
  delete layouts(player).challenge;
  player.setValues({ [CHALLENGE_INDEX]: 0, [CHALLENGE_RESET_COUNT]: resets + 1 });
  return SUCCESS;
});

// Only the records of the month end. A run that is under way goes on.
onNewMonth((player) => {
  best(player).rankValue = 0;
  player.setValues({ [CHALLENGE_MAX_INDEX]: 0, [CHALLENGE_RESET_COUNT]: 0 });
  renewAwards(player, AWARD_TYPE.PASS_CHALLENGE);
});

// Gives the demo role an award to take, and a place in the ranking.
onSeed((player, kind) => {
  if (kind !== 'demo') return;
  player.values[CHALLENGE_MAX_INDEX] = 6;
  best(player).rankValue = rankValue(6, 108);
  markTaken(player, AWARD_TYPE.PASS_CHALLENGE, 1);
});
