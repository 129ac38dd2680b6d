/** The happy wheel and the wheel of wishes. */
import { analysesAwardConfig } from '../../src/config/analysesAwardConfig';
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import type { HappyAwardPropInfo } from '../../src/config/records/award';
import { MathUtil } from '../../src/core/mathUtil';
import { DAY } from '../../src/core/timeUtil';
import { COST_TYPE, GAME_CODE, GAME_PROP_ID, MAX_LIMIT, ROLE_BASE_ID, WISH_AWARD_TYPE } from '../../src/define';
import type { HappyAwardData } from '../../src/protocols/records';
import { drawOne } from '../chance';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onSeed, serve } from '../serve';
import { onNewDay } from './daily';
import { countTasks } from './task';

/**
 * Runs two games of chance. The happy wheel is a stored set of prizes that are used up one by one
 * until a reset deals new ones, while wishes are drawn from a fixed list in which nothing runs
 * out. In both, the checks come first, then the payment, and the draw last, so a refused request
 * changes nothing. Daily counters limit both games, and free wishes also have waiting times.
 */
const { SUCCESS, INVALID_PARAM, NEED_MORE_CONDITION } = GAME_CODE;
const { HAPPY_POINT, DAILY_HAPPY_COUNT, DAILY_WISH_COUNT, DAILY_FREE_WISH_COUNT } = ROLE_BASE_ID;
const { HAPPY_PROP, WISH_PROP } = GAME_PROP_ID;

// The times of the next free wishes are left alone, so a wait that has begun goes on past
// midnight.
onNewDay((player) => player.setValues({ [DAILY_HAPPY_COUNT]: 0, [DAILY_WISH_COUNT]: 0, [DAILY_FREE_WISH_COUNT]: 0 }));

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  player.values[HAPPY_POINT] = 1260;
  player.props.set(MathUtil.hex2int(HAPPY_PROP), 120).set(MathUtil.hex2int(WISH_PROP), 40);
});

// ---------------------------------------------------------------- the happy wheel

const RESET_COST = 100;
const POINTS_PER_RESET = 50;
/** A draw takes some keys: the props with the id `HAPPY_PROP`. */
const POINTS_PER_KEY = 10;

/**
 * Picks the prizes of one group without repeats. `probability` decides here what gets onto the
 * wheel, and the group's `weight` later decides what is won from it. If 5 are wanted and 3 exist,
 * 3 are dealt.
 */
function dealGroup({ awardType, selectCount, weight, arrHappyPropInfoList }: HappyAwardPropInfo): HappyAwardData[] {
  let left = arrHappyPropInfoList;
  return Array.from({ length: Math.min(selectCount, left.length) }, () => {
    const prize = drawOne(left, ({ probability }) => probability);
    // Makes a new list, because removing the prize in place would change the configuration.
    left = left.filter((other) => other !== prize);
    return { awardType, awardIndex: prize.awardIndex, awardStatus: 0, weight };
  });
}

const deal = () => analysesAwardConfig.getHappyAwardPropInfoList().flatMap(dealGroup);
const happy = kept('happyWheel', () => ({ wheel: deal() }));
/**
 * Returns the entries of the stored wheel themselves, which the draw relies on to mark a prize.
 */
const leftOn = (player: Player) => happy(player).wheel.filter(({ awardStatus }) => !awardStatus);

serve('logic/award/GetHappyAwardDataList', (_request, player) => ({
  code: SUCCESS,
  arrHappyAwardDataList: happy(player).wheel,
}));

serve('logic/award/RequestGetHappyAward', (_request, player) => {
  const left = leftOn(player);
  // The price depends on the number of the draw: with 3 prizes gone, it is that of the fourth.
  const cost = analysesAwardConfig.getHappyCostPropInfoByCount(happy(player).wheel.length - left.length + 1);
  if (!left.length || !cost) return GAME_CODE.HAPPY_AWARD_RANDOM_ERROR;
  if (player.value(DAILY_HAPPY_COUNT) >= MAX_LIMIT.MAX_HAPPY_DAILY_COUNT) return GAME_CODE.ACTIVITY_AWARD_MAX_COUNT;
  if (!player.takeProp(MathUtil.hex2int(HAPPY_PROP), cost.propCount)) return GAME_CODE.PROP_NOT_ENOUGH;

  // Changes the entry on the stored wheel. With a copy, the prize would stay there and could be
  // won again.
  const happyAwardData = Object.assign(
    drawOne(left, ({ weight }) => weight),
    { awardStatus: 1 },
  );
  player.changeValues({ [DAILY_HAPPY_COUNT]: 1, [HAPPY_POINT]: POINTS_PER_KEY * cost.propCount });
  player.award([
    analysesAwardConfig.getHappyAwardPropInfoByIndex(happyAwardData.awardType, happyAwardData.awardIndex)!,
  ]);
  return { code: SUCCESS, happyAwardData };
});

serve('logic/award/ResetHappyAwardDataList', (_request, player) => {
  // Resetting is free once the wheel is empty.
  const costValue = leftOn(player).length ? RESET_COST : 0;
  const paid = player.pay({ [COST_TYPE.MONEY]: costValue });
  if (paid !== SUCCESS) return paid;
  player.changeValues({ [HAPPY_POINT]: POINTS_PER_RESET });
  happy(player).wheel = deal();
  return { code: SUCCESS, costValue, happyPoint: POINTS_PER_RESET, arrHappyAwardDataList: happy(player).wheel };
});

// ---------------------------------------------------------------- wishes

/** Free draws, by their number of wishes: the counter that holds the time of the next one, and the seconds between. */
const FREE: Record<number, [ROLE_BASE_ID, seconds: number]> = {
  1: [ROLE_BASE_ID.FREE_WISH_TIME, 600],
  10: [ROLE_BASE_ID.FREE_TEN_WISH_TIME, DAY],
};

/**
 * Needs a `wishCount` that is a key of `FREE`, which the request handler checks beforehand.
 */
function useFreeWish(player: Player, wishType: number, wishCount: number): GAME_CODE {
  const [freeTime, seconds] = FREE[wishCount]!;
  const allowed = analysesRoleConfig.getRoleVipInfoByExp(player.value(ROLE_BASE_ID.VIP))?.dailyFreeWishCount ?? 0;
  const [now, used] = [player.world.now(), player.value(DAILY_FREE_WISH_COUNT)];
  if (wishType !== WISH_AWARD_TYPE.COIN || used >= allowed || now < player.value(freeTime)) return NEED_MORE_CONDITION;
  // A free draw of ten uses up one of the day's free draws, just like a single one, but its next
  // turn comes after a day instead of 600 seconds.
  player.setValues({ [freeTime]: now + seconds, [DAILY_FREE_WISH_COUNT]: used + 1 });
  return SUCCESS;
}

function payForWish(player: Player, costType: number, price: number): GAME_CODE {
  if (costType === COST_TYPE.COIN) return player.pay({ [costType]: price });
  return player.payWith({}, [{ propID: WISH_PROP, propCount: price }]);
}

serve('logic/award/RequestGetWishAward', ({ wishAwardType, wishCount, freeWish }, player) => {
  const info = analysesAwardConfig.getWishAwardInfoIndex(wishAwardType);
  if (!info || !(wishCount in FREE)) return INVALID_PARAM;
  // Ten wishes that would pass the limit are refused as a whole and not cut down. Free wishes
  // count as well.
  if (player.value(DAILY_WISH_COUNT) + wishCount > MAX_LIMIT.MAX_WISH_AWARD_COUNT)
    return GAME_CODE.ACTIVITY_AWARD_MAX_COUNT;
  const price = wishCount === 1 ? info.costValue : info.tenCostValue;
  const paid = freeWish
    ? useFreeWish(player, wishAwardType, wishCount)
    : payForWish(player, info.costCurrencyType, price);
  if (paid !== SUCCESS) return paid;

  // Each wish draws from the full list, so the same prize can come several times.
  const arrWishPropInfoList = Array.from({ length: wishCount }, () => {
    const {
      propType,
      propID = propType,
      propCount = 1,
    } = drawOne(info.arrWishPropInfoList, ({ probability }) => probability);
    return { propType, propID, propCount };
  });
  player.changeValues({ [DAILY_WISH_COUNT]: wishCount });
  player.award(arrWishPropInfoList);
  countTasks(player, 'IsWishCount', { wishType: wishAwardType }, wishCount);
  return { code: SUCCESS, arrWishPropInfoList };
});
