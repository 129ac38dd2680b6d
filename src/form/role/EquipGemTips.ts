/*
 * Lists the counterparts of an item in a grid of four columns: gems for equipment, equipment for a
 * gem. `initForm` sets the title, waits for the list to be set up and then gives it what
 * `matchesOf` finds.
 */
import { BaseForm, playTap } from '../../components/base';
import { setUpList } from '../../components/list';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { type ItemRecord, propRecord } from '../../data/items';
import { FormPath } from '../../define/client';
import { openItemTips } from '../../dialog/itemTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { NamedItem } from '../base/NamedItem';
import { firstGemOf, fittingGemIDs, gemLevelOf, isEquip, modelEntry } from './equipment';

/**
 * Equipment gives one record for each fitting gem ID, made from what `firstGemOf` names. Anything
 * else is looked up as a gem; if that finds nothing, or the gem has no list of pieces, the result
 * is empty. Pieces without a `modelID` are dropped.
 */
function matchesOf(item: ItemRecord): ItemRecord[] {
  if (isEquip(item)) return fittingGemIDs(item).map((gemID) => propRecord(firstGemOf(gemID)));
  // An item without a `propsId` is looked up as 0.
  const gem = gemLevelOf(item.propsId ?? 0);
  const models = gem && analysesEquipConfig.getGunGemByBaseID(gem.baseGemID)?.arrInlayEquipList;
  return (models ?? []).flatMap(({ modelID }) => (modelID ? [modelEntry(modelID)] : []));
}

function onClickPropGridEvent(_cell: NamedItem, item: ItemRecord): void {
  playTap();
  void openItemTips(item);
}

/** Lists the gems that fit a piece of equipment, or the pieces that a gem fits. */
export class EquipGemTips extends BaseForm {
  static override prefabPath = FormPath.EQUIP_GEM_TIPS;
  override isAboutOne = true;

  closeBtn!: Button;
  formTitleLabel!: Label;
  propsScrollViewNode!: Node;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  override async initForm(item: ItemRecord, title: string): Promise<void> {
    this.formTitleLabel.text = title;
    const list = await setUpList(this.propsScrollViewNode, NamedItem, {
      colCount: 4,
      itemSpaceX: 10,
      itemSpaceY: 8,
      callBack: onClickPropGridEvent,
    });
    // The data can be set only now, since `setUpList` gives the list after a wait.
    list.updateListData(matchesOf(item));
  }
}
register('EquipGemTips', EquipGemTips);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EQUIP_GEM_TIPS]: EquipGemTips;
  }
}
