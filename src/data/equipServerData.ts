import { MathUtil } from '../core/mathUtil';
import { DATA_TYPE, EQUIP_WEAR_STATUS } from '../define';
import { EQUIP_LIMIT_ID } from '../define/client';
import type { EquipData } from '../protocols/records';

/** The value of a gem socket that is open but empty. A higher value is the id of the gem in the socket. */
export const EMPTY_SOCKET = 1;

const isValidAt = (now: number) => (equip: EquipData) => equip.expiredTime === 0 || equip.expiredTime > now;
const isPermanent = (equip: EquipData) => equip.expiredTime === 0;
const isWorn = (equip: EquipData) => equip.status === EQUIP_WEAR_STATUS.WEARING;

/** The player's equipment. */
export class EquipServerData {
  /** By unique id, in the order in which the pieces were received. */
  distEquipDatas = new Map<string, EquipData>();

  logout(): void {
    Object.assign(this, new EquipServerData());
  }

  setEquipDataList(list: EquipData[]): void {
    for (const equip of list) this.distEquipDatas.set(equip.uniqueId, equip);
  }

  /** A piece that is in both lists is removed. */
  updateEquipDataList(updated: EquipData[], deletedUniqueIds: string[]): void {
    this.setEquipDataList(updated);
    for (const uniqueId of deletedUniqueIds) this.distEquipDatas.delete(uniqueId);
  }

  getEquipDataByUniqueId(uniqueId: string): EquipData | undefined {
    return this.distEquipDatas.get(uniqueId);
  }

  getEquipDataListByTime(now: number): EquipData[] {
    return this.bagCopies(isValidAt(now));
  }

  /** Without pieces that are lent for some time. */
  getEquipDataList(): EquipData[] {
    return this.bagCopies(isPermanent);
  }

  /** All pieces that have not expired, including those that the bag does not show. */
  getAllEquipDataList(now: number): EquipData[] {
    return [...this.distEquipDatas.values()].filter(isValidAt(now));
  }

  getUpgradeEquipDataList(distUpgradeInfos: Record<string, unknown>): EquipData[] {
    return this.bagCopies((equip) => isPermanent(equip) && MathUtil.dec2hex(equip.itemId) in distUpgradeInfos);
  }

  /** Equipment that can be taken apart: permanent, not worn, and without gems. */
  getNoGemEquipDataList(): EquipData[] {
    const holdsGem = (equip: EquipData) => this.getEquipGemIds(equip).some((gem) => gem > EMPTY_SOCKET);
    return this.bagCopies((equip) => isPermanent(equip) && !isWorn(equip) && !holdsGem(equip));
  }

  getRoleWearEquipList(now: number): EquipData[] {
    return this.getAllEquipDataList(now).filter(isWorn);
  }

  getRoleWearEquipDataByUid(uniqueId: string): EquipData | undefined {
    const equip = this.distEquipDatas.get(uniqueId);
    return equip && isWorn(equip) ? equip : undefined;
  }

  getEquipGemIds({ gem0, gem1, gem2 }: Partial<EquipData>): number[] {
    return [gem0 ?? 0, gem1 ?? 0, gem2 ?? 0];
  }

  /** Copies that item cells can show, without the pieces that the bag hides. */
  private bagCopies(fits: (equip: EquipData) => boolean): EquipData[] {
    return [...this.distEquipDatas.values()]
      .filter((equip) => fits(equip) && !(MathUtil.dec2hex(equip.itemId) in EQUIP_LIMIT_ID))
      .map((equip) => ({ ...equip, dataType: DATA_TYPE.EQUIP }));
  }
}

export const equipServerData = new EquipServerData();
