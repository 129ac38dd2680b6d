/*
 * Runs the part that equipment panels share: a list of pieces for one position, one chosen piece,
 * its attribute cells and its materials. bindComponent has to finish first, as it creates the
 * cells and the list; then updateEquipListByType fills the list and chooses the first piece. From
 * there choose starts follow, and draw reads the pieces afresh, settles equipData and calls
 * showTerms. A subclass decides which pieces are listed and, within showTerms, uses showAttrs and
 * showMaterials to fill the cells and switch the work button.
 */
import { BinderForm, binder, fillSlots, follow, playTap, showAnew } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import type { EquipAttrValue, TrainEquipRule } from '../../config/records/equip';
import { type ItemRecord, modelNameOf, padList, propRecord } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { roleServerData } from '../../data/roleServerData';
import { DIST_EQUIP_POS_TYPE, DIST_MAKE_EQUIP_ATTR_ID_LIST } from '../../define';
import { onRequest, type Reply, type Send } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, Label, type Node } from '../../engine';
import { AttrGrid } from '../base/AttrGrid';
import { isSame, mergeInPlace } from '../base/inPlace';
import { PropGrid, showItem } from '../base/PropGrid';
import { SHORT } from '../base/propParts';
import { positionOf } from '../base/RoleFigure';
import { type EquipEntry, isEquip, playSuccess } from '../role/equipment';

export const LIST_CELLS = 35;

/** The ids of all attributes that equipment of this position can have. */
export const attrIdsOf = ({ itemId }: EquipEntry): readonly number[] =>
  DIST_MAKE_EQUIP_ATTR_ID_LIST[positionOf(itemId)]?.arrEquipAttrIdList ?? [];

/**
 * The base of the panels for forging and refining: a list of equipment for one position, and the chosen piece with its
 * materials and attributes.
 */
export abstract class EquipWorkshop extends BinderForm {
  equipNameLabel!: Label;
  pieceNameLabel!: Label;
  propsScrollViewNode!: Node;
  makeEquipNode!: Node;
  equipAttrNode!: Node;
  makeMaterialNode!: Node;
  makeEquipDescLabel!: Label;

  /** The chosen piece. */
  equipData: EquipEntry | null = null;
  propsScrollList!: ScrollList<ItemRecord | null>;
  /**
   * In the order of the slots under equipAttrNode, so that one index serves slot, cell and
   * attribute in showAttrs.
   */
  protected arrEquipAttrGridList: AttrGrid[] = [];

  /**
   * The position on show. It is kept because draw runs again later without an argument.
   */
  private pos = 0;

  protected abstract get workBtn(): Button;
  /**
   * Called on each draw, so it has to read the present equipment instead of a stored list.
   */
  protected abstract piecesAt(pos: number): EquipEntry[];
  /** Shows price, materials and attributes of the chosen piece; null when there is none. */
  protected abstract showTerms(equip: EquipEntry | null): void;
  protected abstract showAttrGridTips(attr: EquipAttrValue): unknown;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.arrEquipAttrGridList = await fillSlots(this.equipAttrNode, AttrGrid, [], {
      // The tap handler is attached when a cell is made and takes the attribute from the event, so
      // later updates of the cell need no new handler.
      onMake: (cell) =>
        cell.addGridEvent((_cell, attr: EquipAttrValue) => {
          playTap();
          return this.showAttrGridTips(attr);
        }),
    });
    this.propsScrollList = await setUpList(this.propsScrollViewNode, PropGrid, {
      colCount: 5,
      itemSpaceX: 3,
      itemSpaceY: 3,
      // The list is padded with cells that hold no equipment; isEquip makes taps on those do
      // nothing.
      callBack: (_cell, entry) => isEquip(entry) && this.onClickEquipBagGridEvent(entry),
    });
  }

  updateEquipListByType(pos: number): void {
    const pieces = this.piecesAt(pos);
    this.pos = pos;
    this.equipNameLabel.text = DIST_EQUIP_POS_TYPE[pos];
    this.propsScrollList.updateListData(padList(pieces, LIST_CELLS));
    this.choose(pieces[0] ?? null);
  }

  protected onClickEquipBagGridEvent(equip: EquipEntry): void {
    playTap();
    this.choose(equip);
  }

  protected choose(equip: EquipEntry | null): void {
    showAnew(this);
    this.equipData = equip;
    void follow(this, this.draw);
  }

  /** Runs again on news from the server: the player's equipment and materials may have changed. */
  private draw(): void {
    const list = this.propsScrollList;
    const pieces = this.piecesAt(this.pos);
    // Looks the chosen piece up again, since its data may be new. If it is gone, the first piece
    // takes its place, or null when the list is empty.
    const equip = pieces.find((piece) => isSame(piece, this.equipData)) ?? pieces[0] ?? null;
    mergeInPlace(list.arrItemGridDatas as ItemRecord[], pieces);
    list.refreshChangedItems();
    list.mark({ isChosen: (entry) => isSame(entry, equip) });
    // Must be set before showTerms, because code called from there, such as updateAttrRule, reads
    // equipData and not the argument.
    this.equipData = equip;
    showItem(this.makeEquipNode, equip);
    this.pieceNameLabel.text = equip ? modelNameOf(equip.itemId) : '暂无装备';
    this.showTerms(equip);
  }

  protected showAttrs(attrs: readonly EquipAttrValue[]): void {
    this.equipAttrNode.children.forEach((slot, i) => {
      const attr = attrs[i];
      // Slots without an attribute are hidden: with 4 attributes and 6 slots, the last two go off.
      slot.active = attr !== undefined;
      if (!attr) return;
      this.arrEquipAttrGridList[i]?.updateItem(attr, i);
      this.arrEquipAttrGridList[i]?.setGridGrayscale(attr.attrLevel === 0);
      slot.child('name')!.getComponent(Label)!.text = analysesEquipConfig.getEquipRandAttrById(attr.attrId)?.name;
    });
  }

  /** Shows the materials, `factor` times as many for attributes that stay. Too few of one switch the button off. */
  protected showMaterials(rule: TrainEquipRule | undefined, factor = 1): void {
    let isShort = false;
    this.makeMaterialNode.children.forEach((slot, i) => {
      const material = rule?.arrMaterialInfoList[i];
      // With factor 3, a need of 5 becomes 15, and owning 12 marks the cell as short. A slot
      // without material needs 0 and owns 0, so it doesn't count as short.
      const need = (material?.propCount ?? 0) * factor;
      const cell = showItem(slot, material ? propRecord(material.propID, need) : null);
      const owned = material ? ownedCount(material.propID) : 0;
      if (owned >= need) return;
      isShort = true;
      cell.setGridGrayscale(true);
      cell.updateCountColor(owned, SHORT);
    });
    // Set once after all slots are checked. Setting it inside the loop would let a later,
    // sufficient material undo the result of an earlier one.
    this.workBtn.interactable = !isShort;
  }

  protected onWork<R extends Reply>(send: Send<R>, success: string): void {
    const granted = () => {
      playSuccess();
      slideTips.addTips(success);
    };
    onRequest(this.workBtn, send, { granted });
  }

  /** Whether the player can pay the basic price. Tells him what is missing. */
  protected canPay({ distCostCurrency, arrMaterialInfoList }: TrainEquipRule): boolean {
    // Math.abs lets a cost be written as a negative amount: -200 asks for 200.
    const lacksMoney = Object.entries(distCostCurrency).some(
      ([id, cost]) => roleServerData.getRoleBaseValueById(Number(id)) < Math.abs(cost),
    );
    const lacksProps = arrMaterialInfoList.some(({ propID, propCount }) => ownedCount(propID) < propCount);
    // If both are lacking, only the currency is named.
    if (lacksMoney || lacksProps) slideTips.addTips(lacksMoney ? '花费货币不足' : '材料不足');
    return !lacksMoney && !lacksProps;
  }
}
