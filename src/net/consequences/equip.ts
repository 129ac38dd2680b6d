import { equipServerData } from '../../data/equipServerData';
import { heldCount } from '../../data/items';
import { changeOf, changeOfEquip } from './changeOf';
import type { Rows } from './consequence';

/** What a socket that is still closed has in place of a gem. Sockets open one after another. */
const CLOSED = 0;

function firstClosed(uniqueId: string): number {
  const equip = equipServerData.getEquipDataByUniqueId(uniqueId);
  return equip ? equipServerData.getEquipGemIds(equip).indexOf(CLOSED) : 0;
}

export const equip: Rows<'equip'> = {
  DecomposeEquipGem: {
    spends: true,
    tells: ({ arrUniqueIds, arrDecomposeGems }) =>
      changeOf(
        ...arrUniqueIds.map((uniqueId) => () => equipServerData.getEquipDataByUniqueId(uniqueId)),
        ...arrDecomposeGems.map((gem) => () => heldCount(gem.propsId)),
      ),
  },
  DetachEquipGem: {
    spends: true,
    tells: changeOfEquip,
    fills: ({ uniqueId, slotIndex }) => ({ uniqueId: () => uniqueId, slotIndex: () => slotIndex }),
  },
  InlayEquipGem: { spends: true, tells: changeOfEquip },
  MakeEquip: { spends: true },
  OpenEquipSlot: {
    spends: true,
    tells: changeOfEquip,
    fills({ uniqueId }) {
      const slotIndex = firstClosed(uniqueId);
      return { uniqueId: () => uniqueId, slotIndex: () => slotIndex };
    },
  },
  RequestExchangeEquipData: { spends: true },
  TrainEquipAttr: { spends: true, tells: changeOfEquip },
  UpgradeEquipGem: { spends: true, tells: changeOfEquip },
  WearEquip: { spends: false },
};
