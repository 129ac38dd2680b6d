/** The role screen's tabs, and what each lists. */
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { equipServerData } from '../../data/equipServerData';
import type { EquipData, PropData } from '../../protocols/records';
import type { ItemRecord } from '../base/items';
import { fittingGemIDs, getEquipGmePropList } from './equipment';

export enum ROLE_TAB {
  ATTRS,
  WEAR,
  GEMS,
  DECOMPOSE,
}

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

/** The list of the gem tab once a piece is chosen. */
export const withItsGems = (equip: EquipData): ItemRecord[] =>
  inOrder([equip], getEquipGmePropList(fittingGemIDs(equip)));
