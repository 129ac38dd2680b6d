/*
 * Defines the calls that make, wear and train equipment and that handle its gems and slots. The
 * text `uniqueId` names one piece, while gems and kinds of equipment have numbers.
 */
import { awards, code } from '../fields';
import { PropData } from '../records';
import { api, f, list, num, opt, text } from '../schema';

/**
 * `OpenEquipSlot` sends no slot, so the `slotIndex` in its reply is what tells the caller which
 * one was opened.
 */
export const equip = {
  DecomposeEquipGem: api(237, [f('arrUniqueIds', list(text)), f('arrDecomposeGems', list(PropData))], [code]),
  DetachEquipGem: api(
    238,
    [f('uniqueId', text), f('slotIndex', num), f('id', num)],
    [code, opt('uniqueId', text), opt('slotIndex', num)],
  ),
  GetEquipByUin: api(239, [], [code]),
  InlayEquipGem: api(240, [f('uniqueId', text), f('gemId', num)], [code]),
  MakeEquip: api(241, [f('equipID', num)], [code]),
  OpenEquipSlot: api(242, [f('uniqueId', text), f('id', num)], [code, opt('uniqueId', text), opt('slotIndex', num)]),
  RequestExchangeEquipData: api(243, [f('uniqueId', text)], [code, awards]),
  TrainEquipAttr: api(244, [f('uniqueId', text), f('equipId', num), f('arrFixedAttrIdList', list(num))], [code]),
  UpgradeEquipGem: api(245, [f('uniqueId', text), f('gemId', num)], [code]),
  WearEquip: api(246, [f('uniqueId', text), f('status', num), f('pos', num)], [code]),
};
