/*
 * Marks which equipment calls are paid. Where a call works on a piece that the player names, the
 * reply mostly waits until that piece's cached record has changed.
 */
import { equipServerData } from '../../data/equipServerData';
import { heldCount } from '../../data/items';
import { changeOf, changeOfEquip } from './changeOf';
import type { Rows } from './consequence';

export const equip: Rows<'equip'> = {
  DecomposeEquipGem: {
    spends: true,
    // Every read must differ: two pieces and one gem make three. Empty lists leave nothing to wait
    // for.
    tells: ({ arrUniqueIds, arrDecomposeGems }) =>
      changeOf(
        ...arrUniqueIds.map((uniqueId) => () => equipServerData.getEquipDataByUniqueId(uniqueId)),
        ...arrDecomposeGems.map((gem) => () => heldCount(gem.propsId)),
      ),
  },
  DetachEquipGem: { spends: true, tells: changeOfEquip },
  InlayEquipGem: { spends: true, tells: changeOfEquip },
  MakeEquip: { spends: true },
  OpenEquipSlot: { spends: true, tells: changeOfEquip },
  RequestExchangeEquipData: { spends: true },
  TrainEquipAttr: { spends: true, tells: changeOfEquip },
  UpgradeEquipGem: { spends: true, tells: changeOfEquip },
  WearEquip: { spends: false },
};
