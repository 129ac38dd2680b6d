/*
 * Draws one dish in a list and hands taps on it, with the dish, to the cell's callback. Filling
 * the cell first wipes the marks of the earlier dish, then sets icon and name. The missing flag
 * and the selection are set by separate calls, and both end in the same step, which works out
 * ground, icon and name colour from the two together.
 */
import { COLOR, FONT, picture } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import type { CookeryInfo } from '../../config/records/cookery';
import { RED_DOT_TYPE, SELECT_STATUS } from '../../define/client';
import { register } from '../../engine';
import { CellParts, type PartPlace } from './CellParts';

const dishPicture = (name: string) => `image/form/cookery/${name}`;

/**
 * The ground and the dish's icon have no picture here, because it depends on the dish and its
 * state.
 */
const PARTS = {
  groundNode: { name: 'ground' },
  itemIconNode: { name: 'setGridIcon', size: [90, 90] },
  lockStatusNode: { name: 'setLockIcon', picture: picture('lock'), size: [40, 40] },
  selectNode: { name: 'updateItemStatus', picture: dishPicture('chosen') },
  missingNode: { name: 'setGridGrayscale', picture: picture('missing'), at: [40, -38] },
  levelLabel: {
    name: 'updateLevel',
    style: { fontSize: FONT.body, bold: true, color: '#FFFFFF', outline: { color: COLOR.ink, width: 2 }, maxWidth: 90 },
    anchor: [1, 0.5],
    at: [46, -36],
  },
  nameLabel: { name: 'nameLabel', style: { fontSize: FONT.note, bold: true, maxWidth: 116 }, at: [0, -69] },
  redDotNode: { name: 'setRedDot', picture: picture('lamp_red'), at: [-44, 44] },
} satisfies Record<string, PartPlace>;

/**
 * A dish on the menu, with its level and its name. A dish that the player hasn't learnt yet (`setGridGrayscale(true)`)
 * is drawn as a sketch with a lock. The chosen dish always shows its colours.
 */
export class CookeryGrid extends ScrollListItem<CookeryInfo | null> {
  readonly parts = new CellParts(this, PARTS);
  /**
   * Outlasts a selection, so that a missing dish turns back into a sketch once it is no longer
   * chosen.
   */
  private isMissing = false;

  override onLoad(): void {
    this.node.on('touch-end', () => this.callBack?.(this, this.itemData));
  }

  override updateItem(dish: CookeryInfo | null, index = 0): void {
    super.updateItem(dish, index);
    // Has to run before `showDish`, which reads the missing flag and the selection mark: a reused
    // cell would otherwise keep those of its former dish.
    this.clearItem();
    this.node.active = Boolean(dish?.cookeryID);
    if (dish?.cookeryID) this.showDish(dish);
  }

  protected showDish({ formulaID, name }: CookeryInfo): void {
    this.parts.setPicture('itemIconNode', `image/props/${formulaID}`);
    this.parts.setText('nameLabel', name);
    this.showState();
  }

  /**
   * Leaves ground and name alone, since `showDish` sets both again.
   */
  clearItem(): void {
    this.isMissing = false;
    this.parts.hide('itemIconNode', 'lockStatusNode', 'selectNode', 'missingNode', 'levelLabel', 'redDotNode');
  }

  /**
   * Level 3 reads "lv.3"; 0 or less empties the label.
   */
  updateLevel(level = 0): void {
    this.parts.setText('levelLabel', level > 0 ? `lv.${level}` : '');
  }

  override setGridGrayscale(isMissing = false): void {
    this.isMissing = isMissing;
    this.showState();
  }

  override getGirdGrayscale(): boolean {
    return this.isMissing;
  }

  /**
   * Compares the dish by reference, so an equal copy is not marked. The mark must be set before
   * `showState` reads it.
   */
  override updateItemStatus(dish: CookeryInfo | null, status: SELECT_STATUS): boolean {
    this.parts.show('selectNode', status === SELECT_STATUS.SELECT && dish !== null && dish === this.itemData);
    this.showState();
    return this.parts.isShown('selectNode');
  }

  private showState(): void {
    this.parts.show('missingNode', this.isMissing);
    // A missing dish that is chosen gets the full colours, but keeps its missing mark.
    this.showGround(this.isMissing && !this.parts.isShown('selectNode'));
  }

  protected showGround(isSketched: boolean): void {
    this.parts.setPicture('groundNode', dishPicture(isSketched ? 'place' : 'place_taken'));
    this.parts.setSketched('itemIconNode', isSketched);
    const name = this.parts.label('nameLabel');
    if (name) name.color = isSketched ? COLOR.muted : COLOR.ink;
  }

  override setRedDot(type: RED_DOT_TYPE | undefined): void {
    this.parts.show('redDotNode', type === RED_DOT_TYPE.DOT);
  }

  setLockIcon(isLocked: boolean): void {
    this.parts.show('lockStatusNode', isLocked);
  }
}
register('CookeryGrid', CookeryGrid);
