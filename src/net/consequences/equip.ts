import { analysesCardConfig } from '../../config/analysesCardConfig';
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { equipServerData } from '../../data/equipServerData';
import { heldCount } from '../../data/items';
import { EQUIP_WEAR_STATUS } from '../../define';
import { timers } from '../../engine';
import type { EquipData } from '../../protocols/records';
import type { Errand } from '../Errands';
import type { LogicClient } from '../LogicClient';
import { changeOf, changeOfEquip } from './changeOf';
import type { Rows } from './consequence';

/** The time in which most servers have told what is worn. */
const TOLD_WITHIN_MS = 1000;
/** The piece that was put on last, by position. */
const latest = new Map<number, string>();

/**
 * Some servers only note what they are told, and leave on what was worn at the same place before. The player would still
 * see himself in that, so it is taken off.
 */
const takeOffEarlier =
  (pos: number): Errand<LogicClient> =>
  async (client) => {
    await timers.delay(TOLD_WITHIN_MS);
    const isThere = ({ itemId }: EquipData) =>
      analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(itemId))?.pos === pos;
    const worn = equipServerData.getRoleWearEquipList(systemTimeMgr.systemTime).filter(isThere);
    const earlier = worn.filter(({ uniqueId }) => uniqueId !== latest.get(pos));
    if (earlier.length === worn.length) return true;
    for (const { uniqueId } of earlier) await client.ApiWearEquip(uniqueId, EQUIP_WEAR_STATUS.UN_WEAR, pos);
    return true;
  };

export const equip: Rows<'equip'> = {
  DecomposeEquipGem: {
    spends: true,
    tells: ({ arrUniqueIds, arrDecomposeGems }) =>
      changeOf(
        ...arrUniqueIds.map((uniqueId) => () => equipServerData.getEquipDataByUniqueId(uniqueId)),
        ...arrDecomposeGems.map((gem) => () => heldCount(gem.propsId)),
      ),
  },
  DetachEquipGem: { spends: true, tells: changeOfEquip, unsaid: ['uniqueId', 'slotIndex'] },
  InlayEquipGem: { spends: true, tells: changeOfEquip },
  MakeEquip: { spends: true },
  OpenEquipSlot: { spends: true, tells: changeOfEquip, unsaid: ['uniqueId', 'slotIndex'] },
  RequestExchangeEquipData: { spends: true },
  TrainEquipAttr: { spends: true, tells: changeOfEquip },
  UpgradeEquipGem: { spends: true, tells: changeOfEquip },
  WearEquip: {
    spends: false,
    fetches({ uniqueId, status, pos }) {
      if (status !== EQUIP_WEAR_STATUS.WEARING) return undefined;
      latest.set(pos, uniqueId);
      return takeOffEarlier(pos);
    },
  },
};
