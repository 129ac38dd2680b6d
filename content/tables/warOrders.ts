/** War orders: the three of a new role, and two that are open to all. */
import type { WarOrderInfo } from '../../src/config/records/activity';
import { ACTIVITY_ID, WAR_ORDER_AWARD_VERIFY_TYPE } from '../../src/define';
import { award } from './awards';
import type { FeatureTables } from './feature';
import { experiences } from './role';

const { VITALITY, EXP, UPGRADE_COUNT } = WAR_ORDER_AWARD_VERIFY_TYPE;

/**
 * Keyed by the verify type that order also writes into verifyAwardValues. The EXP text speaks of
 * LEVEL, although its goals are amounts of experience.
 */
const COUNTS = {
  [VITALITY]: { goal: '消耗VITALITY点体力', desc: '多出征，多领钻石', prize: 'clover' },
  [EXP]: { goal: '角色达到LEVEL级', desc: '等级越高，加菜越多', prize: 'skillBook' },
  [UPGRADE_COUNT]: { goal: '强化UPGRADE_COUNT次', desc: '勤练手艺，成败都算', prize: 'goldClover' },
} as const;

/** The experience with which a level begins. */
const level = (reached: number) => experiences[reached - 1]! + 1;

/**
 * Goals must be ascending and not empty, because the last one becomes totalValue. Free and paid
 * prizes grow with the position, but the paid diamonds depend on the price alone. For order 1, the
 * second goal of 100 vitality gives 2000 coin and 20 diamonds free, and 54 diamonds, 3 clover and
 * a key in the paid list.
 */
function order(
  uniqueId: number,
  orderName: string,
  rechargeValue: number,
  key: keyof typeof COUNTS,
  goals: number[],
): WarOrderInfo {
  const { goal: awardDesc, desc: orderDesc, prize } = COUNTS[key];
  return {
    uniqueId,
    activityId: ACTIVITY_ID.WAR_ORDER,
    orderName,
    orderDesc,
    rechargeValue,
    totalValue: goals.at(-1)!,
    arrWarOrderAwardInfoList: goals.map((goal, i) => ({
      awardIndex: i + 1,
      awardDesc,
      rechargeValue,
      verifyAwardValues: { [key]: goal },
      arrFreeAwardPropInfoList: [award('coin', 1000 * (i + 1)), award('diamond', 10 * (i + 1))],
      arrAwardPropInfoList: [award('diamond', 3 * rechargeValue), award(prize, i + 2), award('key', 1)],
    })),
  };
}

/**
 * EXP goals are written as levels and turned into experience by level, which needs an entry in
 * experiences for the level before; without one the goal would be NaN.
 */
const ORDERS = [
  order(1, '钻石福利', 18, VITALITY, [30, 100, 300]),
  order(2, '角色福利', 18, EXP, [2, 4, 9].map(level)),
  order(3, '强化福利', 18, UPGRADE_COUNT, [3, 10, 30]),
  order(6, '角色战令', 68, EXP, [9, 19, 29, 41, 44, 48].map(level)),
  order(9, '强化战令', 68, UPGRADE_COUNT, [10, 20, 40, 70, 100, 150]),
];

/**
 * Keyed by uniqueId, so a repeated id would silently replace the earlier order.
 */
export default {
  warOrderInfos: Object.fromEntries(ORDERS.map((info) => [info.uniqueId, info])),
} satisfies FeatureTables;
