/** War orders: three for a role's first days, and afterwards those that are open to everybody. */
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import type { WarOrderInfo } from '../../src/config/records/activity';
import type { AwardPropInfo } from '../../src/config/records/prop';
import { TimeUtil } from '../../src/core/timeUtil';
import {
  ARR_WAR_NEW_AWARD_LIST,
  GAME_CODE,
  ROLE_BASE_ID,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
  WAR_ORDER_AWARD_VERIFY_TYPE,
} from '../../src/define';
import type { WarOrderAwardData } from '../../src/protocols/records';
import { kept, live } from '../kept';
import type { Player } from '../Player';
import { afterCalls, onSeed, serve } from '../serve';
import { sinceOpening } from './activity/schedule';
import { onPaid } from './recharge';
import { spentSoFar } from './spending';

/**
 * Works out how far a player has come in each war order, and hands out the awards of its tiers and
 * its final award. Payments and taken awards are stored, while `recordsOf` computes afresh what is
 * reached, from a counter that the order's type selects. Claims and payments mark an award as
 * taken before it is given. `tellChanges` then compares the records with those last seen, and it
 * also runs after calls, so that progress made elsewhere reaches the client.
 */
const { VITALITY, EXP, UPGRADE_COUNT } = WAR_ORDER_AWARD_VERIFY_TYPE;
const NEW_ROLE_DAYS = 8;

interface Progress {
  /**
   * Time of the first payment, or 0 while the order is unpaid.
   */
  paidTime: number;
  /** Tiers whose free award was taken. */
  free: number[];
  /** Tiers whose award for paying players was taken. */
  paid: number[];
  /**
   * Holds for the whole order, so `recordsOf` repeats it in the record of each tier.
   */
  hasFinal: boolean;
}

const stateOf = kept('warOrders', () => ({ isVeteran: false, orders: {} as Record<number, Progress> }));
const toldOf = live((_player: Player) => ({ records: '' }));

const MEASURES: Record<number, (player: Player) => number> = {
  // Counts what was spent, because the vitality a player holds goes up and down and can't measure
  // progress.
  [VITALITY]: (player) => spentSoFar(player, ROLE_BASE_ID.PASS_VITALITY),
  [EXP]: (player) => player.value(ROLE_BASE_ID.EXP),
  [UPGRADE_COUNT]: (player) => player.value(ROLE_BASE_ID.UPGRADE_CARD_COUNT),
};

/**
 * Also serves as the test for an order for new roles: these are the ones with an entry in the
 * list.
 */
const finalOf = (info: WarOrderInfo) => ARR_WAR_NEW_AWARD_LIST.find(({ uniqueId }) => uniqueId === info.uniqueId);
const allOrders = () => Object.values(analysesActivityConfig.distWarOrderInfos);
/** An order counts one thing. The number of that thing is also the order's type. */
const typeOf = (info: WarOrderInfo) =>
  Number(Object.keys(info.arrWarOrderAwardInfoList[0]?.verifyAwardValues ?? {})[0]);

/** Who has had the orders for new roles keeps them, so that he can claim what he has reached. */
function ordersOf(player: Player): WarOrderInfo[] {
  // The period ends at a midnight and not at the hour of creation: a role made on the 1st is new
  // until the 9th begins.
  const isNew = player.world.now() < TimeUtil.systemZeroTime(NEW_ROLE_DAYS, player.role.buildTime);
  const { isVeteran } = stateOf(player);
  // A new role sees just the orders with a final award. After its first days it sees both kinds,
  // and a veteran sees just the others.
  return allOrders().filter((info) => (finalOf(info) ? !isVeteran : isVeteran || !isNew));
}

function progressOf(player: Player, { uniqueId }: WarOrderInfo): Progress {
  const { orders } = stateOf(player);
  // Even reading creates the entry. Callers change the returned object directly, so it must be the
  // stored one and not a copy.
  orders[uniqueId] ??= { paidTime: 0, free: [], paid: [], hasFinal: false };
  return orders[uniqueId];
}

const statusOf = (isTaken: boolean, isEarned: boolean) =>
  isTaken ? STATUS.RECEIVED : isEarned ? STATUS.RECEIVE_AWARD : STATUS.NOT_FINISHED;

function recordsOf(player: Player, info: WarOrderInfo): WarOrderAwardData[] {
  const { paidTime, free, paid, hasFinal } = progressOf(player, info);
  // An order whose type has no measure stays at 0.
  const value = MEASURES[typeOf(info)]?.(player) ?? 0;
  return info.arrWarOrderAwardInfoList.map(({ awardIndex, verifyAwardValues }) => {
    // With a value of 150, a tier with the goal 100 is reached and one with 200 isn't. A tier
    // without goals would count as reached.
    const isReached = Object.values(verifyAwardValues).every((goal) => value >= goal);
    return {
      uniqueId: info.uniqueId,
      awardIndex,
      value,
      rechargeTime: paidTime,
      rechargeValue: paidTime ? info.rechargeValue : 0,
      freeAwardStatus: statusOf(free.includes(awardIndex), isReached),
      awardStatus: statusOf(paid.includes(awardIndex), isReached && paidTime > 0),
      newAwardStatus: statusOf(hasFinal, Boolean(finalOf(info)) && value >= info.totalValue),
    };
  });
}

const allRecords = (player: Player) => ordersOf(player).flatMap((info) => recordsOf(player, info));

function tellChanges(player: Player): void {
  const arrWarOrderAwardDataList = allRecords(player);
  const [told, records] = [toldOf(player), JSON.stringify(arrWarOrderAwardDataList)];
  // While no earlier records are remembered, there is nothing to compare with, so they are stored
  // without a push.
  if (told.records && told.records !== records)
    player.push('logic/notify/NotifyUpdateWarOrderAwardData', { arrWarOrderAwardDataList });
  told.records = records;
}
afterCalls(tellChanges);

/** The final award of a new role's order. It comes once: with the payment, or with the last free tier. */
function takeFinal(player: Player, info: WarOrderInfo): AwardPropInfo[] {
  const [progress, final] = [progressOf(player, info), finalOf(info)];
  const isEarned = progress.paidTime > 0 || progress.free.length === info.arrWarOrderAwardInfoList.length;
  if (!final || progress.hasFinal || !isEarned) return [];
  // Set before the award is returned, so that a second tier in the same request can't bring it
  // again.
  progress.hasFinal = true;
  return [final];
}

function takeTier(player: Player, { uniqueId, awardIndex }: WarOrderAwardData): AwardPropInfo[] {
  const info = ordersOf(player).find((order) => order.uniqueId === uniqueId);
  const tier = analysesActivityConfig.getWarOrderAwardByIndex(uniqueId, awardIndex);
  // The server's own record counts, and not what the client says about it.
  const record = info && recordsOf(player, info).find((own) => own.awardIndex === awardIndex);
  if (!info || !tier || !record) return [];
  // `taken` is the stored list itself, so the push records the claim. If the same tier comes twice
  // in a request, the second finds it received and gets nothing.
  const take = (status: number, taken: number[], goods: AwardPropInfo[]) => {
    if (status !== STATUS.RECEIVE_AWARD) return [];
    taken.push(awardIndex);
    return goods;
  };
  const { free, paid } = progressOf(player, info);
  // The order matters: `takeFinal` counts the free tiers taken. In an order of ten tiers, claiming
  // the tenth one first makes the list ten long, and the final award comes with it.
  return [
    ...take(record.freeAwardStatus, free, tier.arrFreeAwardPropInfoList),
    ...take(record.awardStatus, paid, tier.arrAwardPropInfoList),
    ...takeFinal(player, info),
  ];
}

serve('logic/activity/ReceiveWarOrderReward', ({ arrWarOrderAwardDataList }, player) => {
  const goods = arrWarOrderAwardDataList.flatMap((record) => takeTier(player, record));
  if (goods.length === 0) return GAME_CODE.AWARD_HAS_AWARDED;
  const arrBasePropList = player.award(goods);
  tellChanges(player);
  return { code: GAME_CODE.SUCCESS, arrBasePropList };
});

// The records cover the player's own orders, including those for new roles, while the list of open
// orders leaves the latter out for everybody.
serve('logic/activity/GetWarOrderOpenDataList', (_request, player) => ({
  code: GAME_CODE.SUCCESS,
  arrWarOrderAwardDataList: allRecords(player),
  arrWarOrderOpenDataList: allOrders()
    .filter((info) => !finalOf(info))
    .map((info, sort) => ({
      uniqueId: info.uniqueId,
      orderName: info.orderName,
      orderDesc: info.orderDesc,
      orderType: typeOf(info),
      platformId: 1,
      logicGroupId: player.role.groupId,
      status: 1,
      sort,
      ...sinceOpening(player.world),
    })),
}));

onPaid((player, { activityId, awardIndex, yuan }) => {
  const info = analysesActivityConfig.getWarOrderInfoByUid(awardIndex);
  // Both the activity and the price must match, since the hook hears of other payments too.
  if (info?.activityId !== activityId || info.rechargeValue !== yuan) return;
  // Keeps the time of the first payment if the order is paid for again.
  progressOf(player, info).paidTime ||= player.world.now();
  player.award(takeFinal(player, info));
  tellChanges(player);
});

onSeed((player, kind) => {
  // Makes the demo role see the general orders at once, however young it is.
  if (kind === 'demo') stateOf(player).isVeteran = true;
});
