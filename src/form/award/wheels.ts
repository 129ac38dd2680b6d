/** What the happy wheel and the wish wheel share, and their arithmetic. */
import type { WishAwardInfo } from '../../config/records/award';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { COST_TYPE, DATA_TYPE } from '../../define';
import { BUY_TYPE, FormPath } from '../../define/constant';
import { type Node, tween } from '../../engine';
import type { HappyAwardData } from '../../protocols/records';
import { type ItemRecord, propRecord } from '../base/items';

export const HAPPY_SLOTS = 8;
export const WISH_SLOTS = 12;

const THREE_TURNS = 1080;
const TURN_SECONDS = 2;
const MOST_AT_ONCE = 100;

/** Slots lie clockwise from the top. Here the wheel turns under a pointer at the top… */
export const happyAngle = (slot: number) => -(THREE_TURNS + (360 / HAPPY_SLOTS) * (HAPPY_SLOTS - slot));
/** …and here the pointer turns over the wheel. */
export const wishAngle = (slot: number) => -(THREE_TURNS + (360 / WISH_SLOTS) * slot);

/** Clockwise, from wherever it stands. What rides on the wheel stays upright. */
export function spin(wheel: Node, angle: number, onEnd: () => unknown, riders: readonly Node[] = []): void {
  wheel.angle %= 360;
  for (const rider of riders) {
    rider.angle = -wheel.angle;
    tween(rider).to(TURN_SECONDS, { angle: -angle }, 'quadInOut').start();
  }
  tween(wheel).to(TURN_SECONDS, { angle }, 'quadInOut').call(onEnd).start();
}

export const twoDecimals = (value: number) => Math.round(value * 100) / 100;

/** In percent: the prizes that are not yet won share all the chance. */
export function happyOdds(wheel: readonly HappyAwardData[]): number[] {
  const weights = wheel.map(({ awardStatus, weight }) => (awardStatus ? 0 : weight));
  const all = weights.reduce((sum, weight) => sum + weight, 0);
  return weights.map((weight) => (all > 0 ? twoDecimals((weight / all) * 100) : 0));
}

/** In whole percent, rounded down. */
export function wishOdds(
  { arrWishPropInfoList: prizes }: Pick<WishAwardInfo, 'arrWishPropInfoList'>,
  kind: string,
): number {
  const sum = (list: typeof prizes) => list.reduce((total, { probability }) => total + probability, 0);
  const share = sum(prizes.filter(({ propType, probability }) => propType === kind && probability > 0));
  return share > 0 ? Math.floor((share * 100) / sum(prizes)) : 0;
}

/** An item with its odds. */
export const prizeRecord = (propID: string, count: number, more: ItemRecord): ItemRecord => ({
  ...propRecord(propID, count),
  dataType: DATA_TYPE.HAPPY,
  ...more,
});

/** Without the list of what was bought: the wheel's own count tells. */
export const buyDrawProp = (propID: string) =>
  formMgr.openFormPath(
    FormPath.BUY_TIP_FORM,
    BUY_TYPE.QUICK,
    COST_TYPE.MONEY,
    MathUtil.hex2int(propID),
    MOST_AT_ONCE,
    () => {},
  );
