/** The daily VIP award, and making up for the days of the month on which it was missed. */
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import { monthDayOf, TimeUtil } from '../../src/core/timeUtil';
import { AWARD_TYPE, GAME_CODE, ROLE_BASE_ID } from '../../src/define';
import { kept } from '../kept';
import { onSeed, serve } from '../serve';
import { markTaken } from './award';
import { onNewDay } from './daily';

/**
 * Gives the VIP award of the day, and lets the same request make up for missed days once today's
 * is taken. Monthly counters limit this, and the stored time of the last claim tells the daily
 * hook when a new month needs them at zero.
 */
const { DAILY_VIP_AWARD_STATUS, MONTH_AWARD_COUNT, MONTH_LOST_AWARD_COUNT, EXP, PASS_VITALITY } = ROLE_BASE_ID;

const lastClaim = kept('vipAward', () => ({ time: 0 }));

onNewDay((player) => {
  const now = player.world.now();
  // On the 15th the offset is -14 days, which leads to the first of the month. Comparing with the
  // last claim also works if the player first returns later in the month.
  const monthBegan = TimeUtil.systemZeroTime(1 - monthDayOf(now), now);
  if (lastClaim(player).time < monthBegan) player.setValues({ [MONTH_AWARD_COUNT]: 0, [MONTH_LOST_AWARD_COUNT]: 0 });
  player.setValues({ [DAILY_VIP_AWARD_STATUS]: 0 });
});

serve('logic/award/RequestGetDailyVipAward', (_request, player) => {
  const info = analysesRoleConfig.getVipInfoByLevel(player.vip);
  if (!info) return GAME_CODE.CONFIG_NOT_EXIST;
  const now = player.world.now();
  const isMakeUp = player.value(DAILY_VIP_AWARD_STATUS) > 0;
  // On the 10th with 7 awards taken, 3 days are still open.
  const hasMissed = player.value(MONTH_AWARD_COUNT) < monthDayOf(now);
  if (isMakeUp && !(hasMissed && player.value(MONTH_LOST_AWARD_COUNT) < info.monthLostAwardTimes))
    return GAME_CODE.AWARD_HAS_AWARDED;

  lastClaim(player).time = now;
  player.changeValues({
    [isMakeUp ? MONTH_LOST_AWARD_COUNT : DAILY_VIP_AWARD_STATUS]: 1,
    [MONTH_AWARD_COUNT]: 1,
    [EXP]: info.dailyAwardExp,
    [PASS_VITALITY]: info.dailyPassVitality,
  });
  return { code: GAME_CODE.SUCCESS, arrBasePropList: player.award(info.arrAwardPropInfoList) };
});

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  player.values[ROLE_BASE_ID.RECHARGE_POINT] = 1000;
  markTaken(player, AWARD_TYPE.TOTAL_RECHARGE, 1);
});
