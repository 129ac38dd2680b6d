/** The stop-watch game: each entry of its activity is one turn of the day. */
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { ACTIVITY_ID, GAME_CODE, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../../src/define';
import { live } from '../../kept';
import type { Player } from '../../Player';
import { serve } from '../../serve';
import { countClaim, takenCount } from './claims';

/**
 * Hands out the day's turns in table order, the next one being the first without a claim.
 * StartLuckyWatch must name that turn and sets the running flag. GetLuckyCatAwardData pays only
 * while the flag is set, then counts the claim, which moves the game on to the following turn.
 */
const ASK_TURN = 0;
/** Stopping the watch at most so many seconds before or after the target doubles the award. */
const NEAR = 0.2;

const watchOf = live((_player: Player) => ({ isRunning: false }));
const turns = () =>
  analysesActivityConfig.getActivityInfoByActivityId(ACTIVITY_ID.OPEN_LUCKY_CAR)[0]?.arrActivityAwardInfoList ?? [];
const nextTurn = (player: Player) => turns().find((turn) => takenCount(player, turn) === 0);

function tellTurn(player: Player) {
  // When all turns are taken the last one is named again, while an empty table gives
  // ACTIVITY_NOT_EXIST.
  const { awardIndex, uniqueId } = nextTurn(player) ?? turns().at(-1) ?? {};
  return { code: uniqueId ? GAME_CODE.SUCCESS : GAME_CODE.ACTIVITY_NOT_EXIST, awardIndex, uniqueId };
}

serve('logic/activity/StartLuckyWatch', ({ awardIndex }, player) => {
  if (nextTurn(player)?.awardIndex !== awardIndex) return GAME_CODE.ACTIVITY_AWARD_HAS_AWARDED;
  watchOf(player).isRunning = true;
  return GAME_CODE.SUCCESS;
});

serve('logic/activity/GetLuckyCatAwardData', ({ receiveLuckyAwardType, watchTime }, player) => {
  if (receiveLuckyAwardType === ASK_TURN) return tellTurn(player);
  const turn = nextTurn(player);
  if (!turn || !watchOf(player).isRunning) return GAME_CODE.NEED_MORE_CONDITION;
  // Clearing the flag makes each start good for one award.
  watchOf(player).isRunning = false;
  // With a target of 5 seconds, stopping at 5.1 pays double and at 5.3 pays once.
  const isNear = Math.abs(watchTime - (turn.verifyAwardValues[KEY.LUCKY_WATCH_TIME] ?? 0)) <= NEAR;
  const arrBasePropList = player.award(turn.arrAwardPropInfoList, isNear ? 2 : 1);
  countClaim(player, turn);
  // This must follow countClaim, so that the reply names the following turn.
  return { ...tellTurn(player), arrBasePropList };
});
