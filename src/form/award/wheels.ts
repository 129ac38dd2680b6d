/** Shared code of the happy wheel and the wish wheel: how they turn, and the chances of their prizes. */
import type { WishAwardInfo } from '../../config/records/award';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { type ItemRecord, propRecord } from '../../data/items';
import { COST_TYPE, DATA_TYPE } from '../../define';
import { BUY_TYPE, FormPath } from '../../define/client';
import { type Node, tween } from '../../engine';
import type { HappyAwardData } from '../../protocols/records';

export const HAPPY_SLOTS = 8;
export const WISH_SLOTS = 12;

const THREE_TURNS = 1080;
const TURN_SECONDS = 2;
const MOST_AT_ONCE = 100;

/** The angle that brings a slot of the happy wheel to the pointer at its top. Slots are numbered clockwise. */
export const happyAngle = (slot: number) => -(THREE_TURNS + (360 / HAPPY_SLOTS) * (HAPPY_SLOTS - slot));
/** The angle that brings the pointer of the wish wheel to a slot. Slots are numbered clockwise from the top. */
export const wishAngle = (slot: number) => -(THREE_TURNS + (360 / WISH_SLOTS) * slot);

/** Turns a wheel clockwise from its current angle. The `riders`, which are nodes on the wheel, stay upright. */
export function spin(wheel: Node, angle: number, onEnd: () => unknown, riders: readonly Node[] = []): void {
  wheel.angle %= 360;
  for (const rider of riders) {
    rider.angle = -wheel.angle;
    tween(rider).to(TURN_SECONDS, { angle: -angle }, 'quadInOut').start();
  }
  tween(wheel).to(TURN_SECONDS, { angle }, 'quadInOut').call(onEnd).start();
}

export const twoDecimals = (value: number) => Math.round(value * 100) / 100;

/** The chance of each prize in percent. Prizes that were won already have none. */
export function happyOdds(wheel: readonly HappyAwardData[]): number[] {
  const weights = wheel.map(({ awardStatus, weight }) => (awardStatus ? 0 : weight));
  const all = weights.reduce((sum, weight) => sum + weight, 0);
  return weights.map((weight) => (all > 0 ? twoDecimals((weight / all) * 100) : 0));
}

/** The chance of one kind of prize, in whole percent, rounded down. */
export function wishOdds(
  { arrWishPropInfoList: prizes }: Pick<WishAwardInfo, 'arrWishPropInfoList'>,
  kind: string,
): number {
  const sum = (list: typeof prizes) => list.reduce((total, { probability }) => total + probability, 0);
  const share = sum(prizes.filter(({ propType, probability }) => propType === kind && probability > 0));
  return share > 0 ? Math.floor((share * 100) / sum(prizes)) : 0;
}

/** The item record for a prize of a wheel. `more` adds its chance and its state. */
export const prizeRecord = (propID: string, count: number, more: ItemRecord): ItemRecord => ({
  ...propRecord(propID, count),
  dataType: DATA_TYPE.HAPPY,
  ...more,
});

/** Sells more of a wheel's draw prop. What was bought isn't listed, because the wheel shows the new count. */
export const buyDrawProp = (propID: string) =>
  formMgr.openFormPath(
    FormPath.BUY_TIP_FORM,
    BUY_TYPE.QUICK,
    COST_TYPE.MONEY,
    MathUtil.hex2int(propID),
    MOST_AT_ONCE,
    () => {},
  );
