/** The items that each tab of the role screen lists. */
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { equipServerData } from '../../data/equipServerData';
import type { ItemRecord } from '../../data/items';
import { ROLE_TAB } from '../../define/client';
import type { EquipData, PropData } from '../../protocols/records';
import { positionOf } from '../base/RoleFigure';
import type { Choice } from './decomposing';
import { type EquipEntry, fittingGemIDs, getEquipGmePropList, isEquip } from './equipment';

const inOrder = (equips: EquipData[], gems: PropData[] = []): ItemRecord[] => [
  ...equips.sort((one, other) => one.itemId - other.itemId),
  ...gems.sort((one, other) => one.propsId - other.propsId),
];

export const TAB_ITEMS: Record<ROLE_TAB, () => ItemRecord[]> = {
  [ROLE_TAB.ATTRS]: () => [],
  [ROLE_TAB.WEAR]: () => inOrder(equipServerData.getEquipDataListByTime(systemTimeMgr.systemTime)),
  [ROLE_TAB.GEMS]: () =>
    inOrder(equipServerData.getUpgradeEquipDataList(analysesEquipConfig.getUpgradeEquipIDs()), getEquipGmePropList()),
  [ROLE_TAB.DECOMPOSE]: () => inOrder(equipServerData.getNoGemEquipDataList(), getEquipGmePropList()),
};

/** Only items of one kind can be taken apart together: equipment for the same slot, or gems. */
const kindOf = (item: ItemRecord) => (isEquip(item) ? String(positionOf(item.itemId)) : 'gem');

/**
 * The items that a tab lists. With a `piece`, whose gems the player is changing, only this piece and the gems that fit
 * it. With a `batch`, which he is going to take apart, only items of the same kind. The list has to be built anew when
 * `topic` has changed, since other items are listed then.
 */
export function listBeside(tab: ROLE_TAB, piece: EquipEntry | null, batch: Choice) {
  if (piece) return { topic: piece.uniqueId, items: inOrder([piece], getEquipGmePropList(fittingGemIDs(piece))) };
  const all = TAB_ITEMS[tab]();
  const [first] = batch.values();
  const alike = all.filter((item) => !first || kindOf(item) === kindOf(first));
  return { topic: first && alike.length < all.length ? kindOf(first) : '', items: alike };
}
