/*
 * Draws a list cell for either a card's talent slot or an attribute of equipment. `updateItem`
 * stores the record, clears what the last one left behind, and chooses the drawing by `itemType`.
 * Icon, star and highlight are created by `parts` on first use, while the background and the text
 * are separate fields. A tap hands the record and the selection status to `callBack`.
 */
import { picture } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { RAND_ATTR_ITEM_TYPE } from '../../define';
import { ARR_EQUIP_ATTR_DESC_LIST, RandAttrColor, SELECT_STATUS } from '../../define/client';
import { type Label, type Node, register } from '../../engine';
import { CellParts } from './CellParts';
import { propIcon } from './itemLook';
import { HIGHLIGHT } from './propParts';

/** A talent slot of a card, or an attribute of equipment. */
export interface AttrValueData {
  itemType: number;
  slotIndex: number;
  /** 0 for an empty slot. */
  attrId: number;
  attrLevel: number;
}

export const ATTR_SIZE = [52, 52] as const;

const STAR_SIDE = 20;

/**
 * The order counts: the star covers the icon, and the highlight covers both.
 */
const PARTS = {
  attrIconNode: { name: 'setGridIcon', size: ATTR_SIZE },
  starNode: { name: 'star', picture: picture('star_on'), size: [STAR_SIDE, STAR_SIDE] },
  selectNode: { name: 'updateItemStatus', picture: HIGHLIGHT, size: [60, 60] },
} as const;

export class AttrGrid extends ScrollListItem<AttrValueData> {
  baseGridNode!: Node;
  attrLimitLabel!: Label;
  selectStatus = SELECT_STATUS.UNSELECT;
  readonly parts = new CellParts(this, PARTS);

  override onLoad(): void {
    this.node.on('touch-end', () => this.callBack?.(this, this.itemData, this.selectStatus));
  }

  override updateItem(attr: AttrValueData | null, index = 0): void {
    this.itemData = attr;
    this.scrollItemIdx = index;
    this.attrLimitLabel.text = '';
    this.clearItem();
    // A talent slot is drawn even with `attrId` 0, because it then shows its star. Equipment
    // without an attribute stays blank.
    if (attr?.itemType === RAND_ATTR_ITEM_TYPE.CARD) this.showTalent(attr);
    else if (attr?.attrId) this.showEquipAttr(attr);
    // Keeps the text in front of parts that were created after it.
    this.attrLimitLabel.node.setIndex(this.node.children.length);
  }

  /** An empty slot shows how many stars the card needs to open it. */
  private showTalent({ slotIndex, attrId, attrLevel }: AttrValueData): void {
    if (attrLevel === 0) this.showOpeningStar(RandAttrColor[slotIndex]!.desc);
    const rule = attrId ? analysesCardConfig.getPropsInheritAttr(attrId, attrLevel) : null;
    if (rule) this.parts.setPicture('attrIconNode', propIcon(rule.propID));
  }

  private showOpeningStar(star: string): void {
    const { node } = this.attrLimitLabel;
    this.attrLimitLabel.text = star;
    // The width depends on the text, so the text must be set first. With a width of 30, the text
    // goes to x = 25 and the star to x = -15.
    node.setPosition((node.width + STAR_SIDE) / 2, 0);
    this.parts.show('starNode');
    this.parts.need('starNode').setPosition(-node.width / 2, 0);
  }

  private showEquipAttr({ attrId, attrLevel }: AttrValueData): void {
    this.parts.setPicture('attrIconNode', `image/form/role/rand_attr_${attrId}`);
    // Attributes outside this list show their icon only, without a level.
    if (!ARR_EQUIP_ATTR_DESC_LIST.some((attr) => attr.attrId === attrId)) return;
    this.attrLimitLabel.text = attrLevel > 0 ? `lv.${attrLevel}` : '';
    this.attrLimitLabel.color = attrLevel > 0 ? '#F7C600' : '#14D9FF';
  }

  /**
   * Keeps `itemData` and the text; `updateItem` resets those itself.
   */
  clearItem(): void {
    this.parts.hide('attrIconNode', 'starNode');
    this.resetItemStatus(SELECT_STATUS.UNSELECT);
  }

  override updateItemStatus(attr: AttrValueData | null, status: SELECT_STATUS): boolean {
    this.selectStatus = status;
    // Records are compared by identity, so an equal copy doesn't mark the cell. The null check
    // stops an empty cell from matching null.
    this.parts.show('selectNode', status === SELECT_STATUS.SELECT && attr !== null && attr === this.itemData);
    return this.parts.isShown('selectNode');
  }

  override resetItemStatus(status: SELECT_STATUS): void {
    // Passing the cell's own record makes the comparison succeed, so `SELECT` marks any cell that
    // isn't empty.
    this.updateItemStatus(this.itemData, status);
  }

  /**
   * Has no effect until the icon has been created, so call it after `updateItem`.
   */
  override setGridGrayscale(gray = false): void {
    this.parts.setGrey('attrIconNode', gray);
  }

  override getGirdGrayscale(): boolean {
    return this.parts.isGrey('attrIconNode');
  }
}
register('AttrGrid', AttrGrid);
