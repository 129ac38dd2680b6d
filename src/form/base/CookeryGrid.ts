import { setPicture } from '../../components/base';
import { picture } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import type { CookeryInfo } from '../../config/records/cookery';
import { RED_DOT_TYPE, SELECT_STATUS } from '../../define/constant';
import { register, Sprite } from '../../engine';
import { CellParts } from './CellParts';
import { PROP_PARTS } from './propParts';

const { itemIconNode, lockStatusNode, selectNode, countLabel, redDotNode } = PROP_PARTS;
/** Screens show these cells blown up. */
const levelLabel = { ...countLabel, style: { ...countLabel.style, fontSize: 14 } };
const PARTS = { itemIconNode, lockStatusNode, selectNode, levelLabel, redDotNode };

/** A dish with its level, in the shape of an item cell. */
export class CookeryGrid extends ScrollListItem<CookeryInfo | null> {
  static readonly prefabPath = 'prefabs/form/base/CookeryGrid';

  readonly parts = new CellParts(this, PARTS);

  override onLoad(): void {
    this.node.on('touch-end', () => this.callBack?.(this, this.itemData));
  }

  override updateItem(dish: CookeryInfo | null, index = 0): void {
    super.updateItem(dish, index);
    this.clearItem();
    void setPicture(this.node.getComponent(Sprite), picture(dish?.cookeryID ? 'grade_2' : 'cell'));
    if (dish?.cookeryID) this.parts.setPicture('itemIconNode', `image/props/${dish.formulaID}`);
  }

  clearItem(): void {
    this.setGridGrayscale(false);
    this.parts.hide('itemIconNode', 'lockStatusNode', 'selectNode', 'levelLabel', 'redDotNode');
  }

  updateLevel(level = 0): void {
    this.parts.setText('levelLabel', level > 0 ? `lv.${level}` : '');
  }

  override setGridGrayscale(gray = false): void {
    this.parts.setGrey('itemIconNode', gray);
  }

  override getGirdGrayscale(): boolean {
    return this.parts.isGrey('itemIconNode');
  }

  override updateItemStatus(dish: CookeryInfo | null, status: SELECT_STATUS): boolean {
    this.parts.show('selectNode', status === SELECT_STATUS.SELECT && dish !== null && dish === this.itemData);
    return this.parts.isShown('selectNode');
  }

  override setRedDot(type: RED_DOT_TYPE | undefined): void {
    this.parts.show('redDotNode', type === RED_DOT_TYPE.DOT);
  }

  setLockIcon(isLocked: boolean): void {
    this.parts.show('lockStatusNode', isLocked);
  }
}
register('CookeryGrid', CookeryGrid);
