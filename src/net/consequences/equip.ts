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
import { newsOfChange } from './news';

const LOOK_EVERY_MS = 1000;
const LOOKS = 5;
/** The piece that was put on last, by position. */
const latest = new Map<number, string>();

/** What is worn there besides the piece that was put on last; null until that one is worn. */
function leftOn(pos: number): EquipData[] | null {
  const isThere = ({ itemId }: EquipData) => analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(itemId))?.pos === pos;
  const worn = equipServerData.getRoleWearEquipList(systemTimeMgr.systemTime).filter(isThere);
  const earlier = worn.filter(({ uniqueId }) => uniqueId !== latest.get(pos));
  return earlier.length < worn.length ? earlier : null;
}

/**
 * Some servers only note what they are told, and leave on what was worn at the same place before. The player would still
 * see himself in that. So it is taken off once they have told that the new piece is worn. Others take it off by themselves
 * and don't tell, and would then take off the new piece: the role's lists show which kind it is.
 */
const takeOffEarlier =
  (pos: number): Errand<LogicClient> =>
  async (client) => {
    for (let look = 0; look < LOOKS; look++) {
      await timers.delay(LOOK_EVERY_MS);
      const earlier = leftOn(pos);
      if (!earlier) continue;
      if (earlier.length) await client.refetchRole();
      for (const { uniqueId } of leftOn(pos) ?? []) {
        const reply = await client.ApiWearEquip(uniqueId, EQUIP_WEAR_STATUS.UN_WEAR, pos);
        if (!reply.isSucc) return false;
      }
      return true;
    }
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
    // Some servers only send `NotifyWearEquipIds`, which doesn't say what is worn.
    learns: ({ uniqueId, status }) =>
      newsOfChange(equipServerData.getEquipDataByUniqueId(uniqueId), { status }, (changed) => [
        'logic/notify/NotifyUpdateEquipDataList',
        { arrUpdateEquipDataList: [changed], arrDeleteUniqueIdList: [] },
      ]),
    fetches({ uniqueId, status, pos }) {
      if (status !== EQUIP_WEAR_STATUS.WEARING) return undefined;
      latest.set(pos, uniqueId);
      return takeOffEarlier(pos);
    },
  },
};
