/** The pools of the treasures, and the hidden activity that unlocks one of them. */
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import type { TreasureActivityInfo, TreasureAwardInfo } from '../../src/config/records/activity';
import { MathUtil } from '../../src/core/mathUtil';
import { DAY } from '../../src/core/timeUtil';
import { COST_TYPE, GAME_CODE, GAME_PROP_ID, ROLE_BASE_ID } from '../../src/define';
import { HISTORY_PROPS, TREASURE_TYPE } from '../../src/define/client';
import { drawOne } from '../chance';
import { kept } from '../kept';
import { counterOf, type Player } from '../Player';
import { onSeed, serve } from '../serve';
import { sinceOpening } from './activity/schedule';
import { isCount } from './item';
import { onPaid } from './recharge';

/**
 * Lists the treasures, sells the props that open them, and hands out their prizes by paid draws or
 * as a final sweep. The stored draw counts are what a pool is worked out from: each request
 * subtracts them from the configured copies, and `handOut` adds to them. A payment starts the
 * period in which the hidden treasure is open, and `openTreasure` checks that period before a
 * purchase, a draw or a sweep.
 */
const { SUCCESS, INVALID_PARAM, ACTIVITY_NOT_EXIST, NEED_MORE_CONDITION } = GAME_CODE;
const { HIDDEN_TASK_TIME } = ROLE_BASE_ID;
const { PLAIN, STRATEGY, HIDDEN } = TREASURE_TYPE;
const HIDDEN_SECONDS = 7 * DAY;

const TREASURES = [
  { uniqueId: 1, activityType: PLAIN, activityName: '神秘宝藏', activityDesc: '奶奶的腌菜坛，摸一次少一件' },
  { uniqueId: 2, activityType: STRATEGY, activityName: '策略寻宝', activityDesc: '用元宝换一身新行头' },
  { uniqueId: 8, activityType: HIDDEN, activityName: '隐藏宝藏', activityDesc: '只给首充的厨师留着' },
];

/** How many copies of each prize the player has drawn, by treasure and prize. */
const draws = kept('treasures', (): Record<number, Record<number, number>> => ({}));

/**
 * A prize with 5 copies of which 2 were drawn has 3 left. A missing record counts as no draws. The
 * result must not be negative, since `poolOf` uses it as the length of an array.
 */
const leftOf = (player: Player, uniqueId: number, prize: TreasureAwardInfo) =>
  prize.awardCount - (draws(player)[uniqueId]?.[prize.awardIndex] ?? 0);

/**
 * The keys of an object come back as strings, so each index is turned into a number again. A
 * treasure without draws gives an empty list.
 */
const recordsOf = (player: Player, uniqueId: number) =>
  Object.entries(draws(player)[uniqueId] ?? {}).map(([index, receiveAwardCount]) => ({
    uniqueId,
    awardIndex: Number(index),
    receiveAwardCount,
  }));

/** The prizes that a player can still draw from a treasure, with one entry for each copy that is left. */
const poolOf = (player: Player, { uniqueId, arrTreasureAwardInfoList }: TreasureActivityInfo) =>
  arrTreasureAwardInfoList.flatMap((prize) => Array<TreasureAwardInfo>(leftOf(player, uniqueId, prize)).fill(prize));

/**
 * Returns undefined for a treasure without configuration as well as for the hidden one outside its
 * period, so callers need just one check.
 */
function openTreasure(player: Player, uniqueId: number): TreasureActivityInfo | undefined {
  const isHidden = TREASURES.some((one) => one.uniqueId === uniqueId && one.activityType === HIDDEN);
  // The stored time is the end of the period, and that second itself still counts as open. At 0,
  // with no payment yet, the end has long passed.
  if (isHidden && player.world.now() > player.value(HIDDEN_TASK_TIME)) return undefined;
  return analysesActivityConfig.getTreasureActivityInfoByUid(uniqueId);
}

/**
 * Expects prizes that come from `poolOf`, because it doesn't check again whether copies are left.
 */
function handOut(player: Player, uniqueId: number, prizes: TreasureAwardInfo[]) {
  const drawn = draws(player)[uniqueId] ?? {};
  for (const { awardIndex } of prizes) drawn[awardIndex] = (drawn[awardIndex] ?? 0) + 1;
  // For the first draw from a treasure, `drawn` is a new object that isn't stored yet. It has to
  // be put back before the push, which reads the stored counts.
  draws(player)[uniqueId] = drawn;
  player.push('logic/notify/NotifyUpdateTreasureAwardData', { arrTreasureAwardDataList: recordsOf(player, uniqueId) });
  return { code: SUCCESS, arrBasePropList: player.award(prizes) };
}

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  for (const propID of [GAME_PROP_ID.GROUP_PROP, ...Object.values(HISTORY_PROPS)])
    player.props.set(MathUtil.hex2int(propID), 60);
});

onPaid((player) => {
  // A later payment finds the end already set, so it neither extends the period nor opens a new
  // one.
  if (!player.value(HIDDEN_TASK_TIME)) player.setValues({ [HIDDEN_TASK_TIME]: player.world.now() + HIDDEN_SECONDS });
});

serve('logic/activity/GetTreasureAwardOpenData', (_request, player) => {
  // A treasure that the configuration doesn't know is left out of both lists. The period of the
  // hidden one plays no part here.
  const known = TREASURES.filter(({ uniqueId }) => analysesActivityConfig.getTreasureActivityInfoByUid(uniqueId));
  const common = {
    ...sinceOpening(player.world),
    platformId: 0,
    logicGroupId: player.role.groupId,
    status: 1,
    sort: 0,
  };
  return {
    code: SUCCESS,
    arrTreasureAwardOpenDataList: known.map((treasure) => ({ ...treasure, ...common })),
    arrTreasureAwardDataList: known.flatMap(({ uniqueId }) => recordsOf(player, uniqueId)),
  };
});

serve('logic/activity/BuyTreasureProp', ({ uniqueId, buyCount }, player) => {
  const activity = openTreasure(player, uniqueId);
  // If a treasure is opened with a currency, there is no prop to sell.
  if (!activity || counterOf(activity.buyPropID)) return ACTIVITY_NOT_EXIST;
  if (!isCount(buyCount, activity.buyMaxCount)) return INVALID_PARAM;
  const paid = player.pay({ [COST_TYPE.MONEY]: activity.costMoney * buyCount });
  if (paid !== SUCCESS) return paid;
  return { code: SUCCESS, arrBasePropList: player.award([{ propID: activity.buyPropID, propCount: buyCount }]) };
});

// A draw of ten costs less if fewer than ten prizes are left.
serve('logic/activity/OpenTreasureAward', ({ uniqueId, openAwardCount }, player) => {
  const info = openTreasure(player, uniqueId);
  if (!info) return GAME_CODE.ACTIVITY_NOT_IN_TIME;
  const option = info.arrOpenPropInfoList.find((one) => one.openAwardCount === openAwardCount);
  if (!option) return INVALID_PARAM;
  const pool = poolOf(player, info);
  // The pool limits the draw, so `takeOne` never meets an empty pool.
  const count = Math.min(openAwardCount, pool.length);
  if (!count) return GAME_CODE.ACTIVITY_AWARD_MAX_COUNT;
  // Rounds up: if ten draws cost 9 and 4 prizes are left, 9 * 4 / 10 = 3.6 becomes 4.
  const propCount = Math.ceil((option.propCount * count) / openAwardCount);
  const currency = counterOf(info.buyPropID);
  const paid = currency
    ? player.pay({ [currency]: propCount })
    : player.payWith({}, [{ propID: info.buyPropID, propCount }]);
  if (paid !== SUCCESS) return paid;

  // The set holds each prize once, so the number of its copies doesn't raise its chance. One copy
  // is then removed, and the prize can come again until its last copy is gone.
  const takeOne = () => pool.splice(pool.indexOf(drawOne([...new Set(pool)], ({ probability }) => probability)), 1);
  return handOut(player, uniqueId, Array.from({ length: count }, takeOne).flat());
});

serve('logic/activity/ReceiveTreasureSurplusAward', ({ uniqueId }, player) => {
  const info = openTreasure(player, uniqueId);
  if (!info) return GAME_CODE.ACTIVITY_NOT_IN_TIME;
  const pool = poolOf(player, info);
  if (!pool.length) return GAME_CODE.ACTIVITY_AWARD_HAS_AWARDED;
  // The rest is free of charge, but just after all copies of the rare prizes have been drawn.
  return pool.some(({ rareAward }) => rareAward) ? NEED_MORE_CONDITION : handOut(player, uniqueId, pool);
});
