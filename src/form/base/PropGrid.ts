import { fillSlots, SkeletonView, setPicture } from '../../components/base';
import { picture } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import { type ItemRecord, isFree, LOCKED_ID } from '../../data/items';
import { CARD_MAX_STAR, DATA_TYPE, EQUIP_WEAR_STATUS, ITEM_BIND_STATUS } from '../../define';
import { RED_DOT_TYPE, SELECT_STATUS } from '../../define/client';
import { openItemTips } from '../../dialog/itemTips';
import { Blocker, Node, register, Sprite } from '../../engine';
import { CellParts } from './CellParts';
import { bindOfProp, frameGrade, type ItemLook, itemLook, propIcon, socketsOf } from './itemLook';
import { mouseIcon } from './modelPictures';
import { PROP_PARTS, PROP_SIZE, SHORT, WHITE } from './propParts';

const SPARKLE = 'spine/skills/0x80000003/root';
const STAR_LIFT = 40;
const SOCKETS = ['gem1Node', 'gem2Node', 'gem3Node'] as const;
const ALL_PARTS = Object.keys(PROP_PARTS) as (keyof typeof PROP_PARTS)[];

/** A cell has room for five characters of a readable size. Cut off, 1000w coins would look like 100. */
function amountInCell(count: number): string {
  const tenThousands = Math.floor(count / 10000);
  if (count <= 10000) return `x${count}`;
  if (tenThousands < 1000) return `x${tenThousands}w`;
  return tenThousands < 10000 ? `${tenThousands}w` : `${Math.floor(tenThousands / 10000)}亿`;
}

/** The general item cell: a prop, a gift's content, equipment, a card, a currency or a prize, with count and marks. */
export class PropGrid extends ScrollListItem<ItemRecord> {
  selectStatus = SELECT_STATUS.UNSELECT;
  readonly parts = new CellParts(this, PROP_PARTS);

  /** Creates a cell on a new child node of `parent`. It looks like one from the prefab, but needs no loading. */
  static create(parent: Node): PropGrid {
    const node = new Node('PropGrid');
    node.addComponent(Sprite).customSize = true;
    node.addComponent(Blocker);
    node.setSize(...PROP_SIZE);
    parent.addChild(node);
    return node.addComponent(PropGrid);
  }

  override onLoad(): void {
    this.node.on('touch-end', () => this.onClickItem());
  }

  private onClickItem(): unknown {
    if (!this.itemData) return;
    return this.callBack ? this.callBack(this, this.itemData, this.selectStatus) : openItemTips(this.itemData);
  }

  // ---------------------------------------------------------------- records

  override isBlank = isFree;

  /** With "checkRedDot" as `desc`, items that can be opened get a red dot. If `item` is null, nothing changes. */
  override updateItem(item: ItemRecord | null, index = 0, desc = ''): void {
    this.itemData = item;
    this.scrollItemIdx = index;
    this.itemDesc = desc;
    if (!item) return;
    this.clearParts();
    this.draw(item, desc);
  }

  /** Draws the item again, but keeps the cell's selection, grey colour and red dot. */
  override refreshItem(item: ItemRecord | null, _index = 0, desc = ''): void {
    this.itemData = item;
    if (!item || item.dataType === DATA_TYPE.MODEL || item.dataType === DATA_TYPE.HAPPY) return;
    if (item.dataType === DATA_TYPE.NONE) this.clearParts();
    this.draw(item, desc);
  }

  clearItem(): void {
    this.clearParts();
    this.showFrame({});
  }

  private clearParts(): void {
    this.setGridGrayscale(false);
    this.parts.hide(...ALL_PARTS);
  }

  private draw(item: ItemRecord, desc: string): void {
    const look = itemLook(item);
    this.setLockIcon(item.dataType === DATA_TYPE.NONE ? item.id : 0);
    this.showFrame(look);
    this.parts.setPicture('itemIconNode', look.icon ?? '');
    this.updatePropGrade(look.grade ?? 0);
    this.updateCount(look.count ?? 0);
    this.setStar(look.star ?? 0);
    this.setBindStatus(look.bind);
    this.setTaste(look.expiredTime);
    this.setEquipWearStatus(look.wearStatus);
    this.showSockets(look.sockets ?? []);
    this.updateProbability(look.probability ?? 0);
    if (look.isSpent) this.setGridGrayscale(true);
    if (look.isGift && desc === 'checkRedDot') this.setRedDot(RED_DOT_TYPE.DOT);
  }

  /** Cells on a node without a sprite have no frame. */
  private showFrame(look: ItemLook): void {
    void setPicture(this.node.getComponent(Sprite), picture(look.icon ? `grade_${frameGrade(look)}` : 'cell'));
  }

  // ---------------------------------------------------------------- single parts

  setGridIcon(name: string | null): void {
    this.parts.setPicture('itemIconNode', name ? propIcon(name) : '');
  }

  /** Spare. */
  setEnemyGridIcon(modelID: string | null): void {
    this.parts.setPicture('itemIconNode', modelID ? mouseIcon(modelID) : '');
  }

  updateCount(count: number): void {
    this.updateNeedCountColor(count > 1 ? amountInCell(count) : '', WHITE);
  }

  /** Changes the count if the cell shows one; otherwise does nothing. */
  updateCountColor(count: number, color: string): void {
    if (this.parts.isShown('countLabel')) this.updateNeedCountColor(`x${count}`, color);
  }

  /** Shows any text in place of the count, such as "3/5". */
  updateNeedCountColor(text: string, color: string): void {
    this.parts.setText('countLabel', text);
    const label = this.parts.label('countLabel');
    if (label) label.color = color;
    this.placeStar();
  }

  /** Shows how many are needed and held, such as "3/5". */
  showNeed(needed: number, held: number): void {
    const isShort = held < needed;
    this.updateNeedCountColor(`${needed}/${held}`, isShort ? SHORT : WHITE);
    this.setGridGrayscale(isShort);
  }

  updateProbability(percent: number): void {
    this.parts.show('probabilityNode', percent > 0);
    this.parts.setText('probabilityLabel', percent > 0 ? `${percent}%` : '');
  }

  updatePropGrade(grade: number): void {
    this.parts.show('propGradeNode', grade > 0);
    const holder = this.parts.find('propGradeNode');
    if (!holder || holder.children.length) return;
    const sparkle = SkeletonView.create(holder, 'sparkle');
    void sparkle.load(SPARKLE).then(() => sparkle.loop());
  }

  setStar(star: number): void {
    if (star <= CARD_MAX_STAR) this.parts.setPicture('starNode', star > 0 ? `image/star/${star}` : '');
    this.placeStar();
  }

  /** Side by side, three stars and "x20" would read "3x20", so the stars go to the upper corner. */
  private placeStar(): void {
    const star = this.parts.find('starNode');
    if (star) star.y = PROP_PARTS.starNode.at[1] + (this.showsCount ? STAR_LIFT : 0);
  }

  /** Whether a number stands at the cell's lower edge. */
  protected get showsCount(): boolean {
    return this.parts.isShown('countLabel');
  }

  setBindStatus(bind: number | undefined): void {
    this.parts.show('bindNode', bind === ITEM_BIND_STATUS.BIND_ED);
  }

  /** Spare. */
  updateBindStatus(propID: string): void {
    this.setBindStatus(bindOfProp(propID));
  }

  /** Marks an item that is only lent for a trial: it expires. */
  setTaste(expiredTime: number | undefined): void {
    this.parts.show('tasteNode', Boolean(expiredTime));
  }

  setLockIcon(slotId: number | undefined): void {
    this.parts.show('lockStatusNode', slotId === LOCKED_ID);
  }

  setEquipWearStatus(status: number | undefined): void {
    this.parts.show('equipStatusNode', status === EQUIP_WEAR_STATUS.WEARING);
  }

  /** Spare. */
  setEquipGem(equip: ItemRecord | null, model?: { pos: number }): void {
    this.showSockets(equip?.itemId ? socketsOf(equip, model?.pos) : []);
  }

  private showSockets(sockets: readonly number[]): void {
    SOCKETS.forEach((part, i) => {
      const gem = sockets[i] ?? 0;
      this.parts.setPicture(part, gem > 0 ? picture(gem > 1 ? 'kong2' : 'kong1') : '');
    });
  }

  override setRedDot(type: RED_DOT_TYPE | undefined): void {
    this.parts.show('redDotNode', type === RED_DOT_TYPE.DOT);
  }

  override setGridGrayscale(gray = false): void {
    this.parts.setGrey('itemIconNode', gray);
    // On things of steel, only a grey frame is seen.
    const frame = this.node.getComponent(Sprite);
    if (frame) frame.grey = gray;
  }

  override getGirdGrayscale(): boolean {
    return this.parts.isGrey('itemIconNode');
  }

  // ---------------------------------------------------------------- selection

  override updateItemStatus(item: ItemRecord | null, status: SELECT_STATUS): boolean {
    this.selectStatus = status;
    const isChosen = status === SELECT_STATUS.SELECT && item !== null && item === this.itemData;
    this.parts.show('selectNode', isChosen);
    return isChosen;
  }

  /** `SELECT` only marks a cell that `updateItemStatus` has marked before. */
  override resetItemStatus(status: SELECT_STATUS): void {
    if (this.parts.find('selectNode')) this.parts.show('selectNode', status === SELECT_STATUS.SELECT);
  }
}
register('PropGrid', PropGrid);

type FillOptions = Parameters<typeof fillSlots<ItemRecord, PropGrid>>[3];

/** Fills a row of places, made by the kit's `cells`, with item cells. Items beyond the last place are not shown. */
export const fillItems = (slots: Node | null, items: readonly ItemRecord[], options?: FillOptions) =>
  fillSlots(slots, PropGrid, items, options);

/** Shows `item` in the only cell of `holder`, which the first call creates. Without an item the cell is hidden. */
export function showItem(holder: Node, item: ItemRecord | null): PropGrid {
  const cell = holder.findComponent(PropGrid) ?? PropGrid.create(holder);
  cell.node.active = item !== null;
  cell.updateItem(item);
  return cell;
}
