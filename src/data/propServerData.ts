import type { PropInfo } from '../config/records/prop';
import { MathUtil } from '../core/mathUtil';
import { DATA_TYPE, DIST_DELETE_GIFT_LIST } from '../define';
import type { PropData } from '../protocols/records';

const PEBBLE = 0x12700020;
const BOUND_PEBBLE = 0x12700010;

/** How many of each prop the player holds. */
export class PropServerData {
  distPropDatas: Record<number, number> = {};

  logout(): void {
    Object.assign(this, new PropServerData());
  }

  /** Skips retired gifts. `updatePropDataList` does not skip them. */
  setPropDataList(list: PropData[]): void {
    this.updatePropDataList(
      list.filter(({ propsId }) => !(propsId in DIST_DELETE_GIFT_LIST)),
      [],
    );
  }

  /** A prop that is in both lists is removed. */
  updatePropDataList(updated: PropData[], deletedPropIds: number[]): void {
    for (const { propsId, propsCount } of updated) this.distPropDatas[propsId] = propsCount;
    for (const propsId of deletedPropIds) delete this.distPropDatas[propsId];
  }

  /** Used-up props may be among them, with the count 0: `heldProps` leaves them out. */
  getPropDataList(): Record<number, number> {
    return this.distPropDatas;
  }

  getPropDataById(propsId: number): PropData {
    return { dataType: DATA_TYPE.PROP, propsId, propsCount: Math.floor(this.distPropDatas[propsId] ?? 0) };
  }

  /** How many the player has of a prop, by its id in the tables (hexadecimal text). */
  getPropCountByID(propID: string): number {
    return this.getPropDataById(MathUtil.hex2int(propID)).propsCount;
  }

  /** Spare. */
  getPropDataByType(propType: number, distPropInfos: Record<string, PropInfo>): PropData[] {
    return Object.entries(this.distPropDatas)
      .map(([id, propsCount]) => ({ dataType: DATA_TYPE.PROP, propsId: Number(id), propsCount }))
      .filter(({ propsId }) => distPropInfos[MathUtil.dec2hex(propsId)]?.propType === propType);
  }

  getPebblePropDataById(): { propsCount: number; bindPropsCount: number } {
    return { propsCount: this.distPropDatas[PEBBLE] ?? 0, bindPropsCount: this.distPropDatas[BOUND_PEBBLE] ?? 0 };
  }

  getPropBagCount(): number {
    return Object.keys(this.distPropDatas).length;
  }
}

export const propServerData = new PropServerData();

/** All props that the player holds, by rising id. Used-up ones have the count 0. */
export const heldProps = () =>
  Object.entries(propServerData.getPropDataList())
    .map(([id, propsCount]) => ({ dataType: DATA_TYPE.PROP, propsId: Number(id), propsCount }))
    .filter(({ propsCount }) => propsCount > 0)
    .sort((one, other) => one.propsId - other.propsId);
