import { binder } from '../../core/binder';
import { fillRows, showRecord } from '../../core/pending';
import { RED_DOT_TYPE, SELECT_STATUS } from '../../define/client';
import { Component, instantiate, type Node, Prefab, register, ScrollView } from '../../engine';
import { BinderForm } from '../base/BinderForm';
import type { CellCallBack, ScrollListItem } from './ScrollListItem';

export interface ScrollListOption {
  /** Seconds between two cells beyond `delayItemCount`; below 0.01 all cells are made at once. */
  updateInterval: number;
  /** How many rows of cells are made. Together they must be at least one row higher than the view. */
  rowCount: number;
  colCount: number;
  itemSpaceY: number;
  itemSpaceX: number;
  /** Cells that are made at once. The others follow one by one, to spread the work over several frames. */
  delayItemCount: number;
  /** The registered class of the cells. */
  itemClassName: string;
  /** Handed to every cell. */
  itemDesc?: string;
  callBack?: CellCallBack | null;
  /**
   * Whether a record is only a free place; by default, the `isBlank` of the cells decides. Free rows at the end are not
   * drawn.
   */
  isBlank?: (record: never) => boolean;
}

/** Tells by the record whether its cell gets a mark. */
type Mark<T> = (record: NonNullable<T>, index: number) => boolean;

interface Marks<T> {
  isChosen?: Mark<T>;
  isGrey?: Mark<T>;
  hasDot?: Mark<T>;
}

const defaultOption = (): ScrollListOption => ({
  updateInterval: 0.1,
  rowCount: 14,
  colCount: 1,
  itemSpaceY: 2,
  itemSpaceX: 3,
  delayItemCount: 10,
  itemClassName: 'ScrollListItem',
  itemDesc: '',
  callBack: null,
});

/** A component on the node of a `ScrollList`, from the prefab's `with`. The list calls it before it fills its cells. */
export abstract class ListCompanion extends Component {
  /** `height` is the height of all rows together. */
  abstract onRows(list: ScrollList, count: number, height: number): void;
}

/**
 * Shows any number of records in a window of few cells, which move along as the player scrolls. What is selected, grey
 * or dotted is kept by the index of the record:
 *
 *     this.mailList = await setUpList(this.mailListNode, MailListItem, { itemSpaceY: 10 });
 *     this.mailList.updateListData(mails);
 */
export class ScrollList<T = unknown> extends BinderForm {
  /** The cell that all others are copied from. */
  itemNode: Node | null = null;
  view!: Node;
  /** Holds the cells; its y is how far the list is scrolled. */
  content!: Node;
  option = defaultOption();

  arrItemNodeList: Node[] = [];
  /** Cells from before the last `updateOption`, which are used again. */
  arrCacheItemNodeList: Node[] = [];
  /** The records: the owner's own list, not a copy. */
  arrItemGridDatas: T[] = [];
  /** How many of the records are drawn: all but the free places at the end. */
  private drawnCount = 0;

  /** The `page` that `showPage` showed last. */
  private page: unknown;
  lastContentY = 0;
  /** The height of all rows of cells that are made. */
  itemCachePosY = 0;
  /** A cell is out of sight if its middle is farther than this from the middle of the view. */
  zoneBuffer = 0;
  itemHeight = 0;
  itemWidth = 0;
  viewHeight = 0;

  /** Selected records by their index. Owners that change it call `refreshMultipleGridStatus` afterwards. */
  distSelectItemIdx: Record<number, SELECT_STATUS> = {};
  /** Records with a grey cell, by their index. Owners that change it call `refreshGridGray` afterwards. */
  distGirdGrayIdx: Record<number, boolean> = {};
  /** Records with a red dot, by their index. Owners that change it call `refreshGridRedDot` afterwards. */
  distItemRedDotIdx: Record<number, RED_DOT_TYPE> = {};

  /** Functions that cancel the cells which are still to be made. */
  private lateCells: (() => void)[] = [];

  get scrollView(): ScrollView | null {
    return this.node.getComponent(ScrollView);
  }

  // ---------------------------------------------------------------- set-up

  /** Without a template, as after a failed load, the list stays empty. */
  init(template: Prefab | Node | null, option = defaultOption()): void {
    this.itemNode = template instanceof Prefab ? template.root : template;
    binder.bindComponent(this);
    this.updateOption(option);
    this.node.on('scrolling', this.updateScroll, this);
  }

  updateOption(option: ScrollListOption): void {
    if (!this.itemNode) return;
    this.option = option;
    this.dropLateCells();
    for (const node of this.arrItemNodeList) node.remove();
    this.arrCacheItemNodeList.push(...this.arrItemNodeList);
    this.arrItemNodeList = [];
    this.arrItemGridDatas = [];
    this.drawnCount = 0;
    this.lastContentY = 0;

    this.itemHeight = this.itemNode.height;
    this.itemWidth = this.itemNode.width;
    this.itemCachePosY = (this.itemHeight + option.itemSpaceY) * option.rowCount;
    this.setHeight(this.node.height);
  }

  /**
   * Sets the height of the view. It must not be higher than at the set-up, because there are no cells for more rows.
   */
  setHeight(height: number): void {
    this.viewHeight = height;
    this.zoneBuffer = (this.itemHeight + height) / 2;
    this.node.height = height;
    this.view.setSize(this.node.width, height);
  }

  // ---------------------------------------------------------------- filling

  /**
   * Shows the records from the top, or from the row of the record with the index `start`. A negative `start` shows the
   * end of the list.
   */
  updateListData(list: T[] | null | undefined, start = 0): void {
    for (const node of this.arrItemNodeList) node.active = false;
    const height = this.take(list ?? []);
    if (!this.itemNode || !list?.length) return;

    const { content, viewHeight } = this;
    const topRow = this.topRowFor(start);
    // A list that is shorter than the view stands at the lower edge if it is to show its end.
    this.lastContentY =
      topRow > 0 ? Math.min(viewHeight / 2 + topRow * this.rowHeight, height - viewHeight / 2) : viewHeight / 2;

    content.active = false;
    const first = this.firstIndexFor(topRow);
    this.fillCells(
      first,
      this.arrItemNodeList.map((_, slot) => first + slot),
    );
    content.y = this.lastContentY;
    content.setSize(this.view.width, height);
    content.active = true;
  }

  /**
   * Shows other records without disturbing the player: the list stays scrolled, and a drag that is under way goes on.
   * `came` is the number of new rows at the top. A player who has scrolled goes on seeing the same rows below these.
   * Visible cells keep their places, so that no tap meets another record than the one in its row.
   */
  replaceListData(list: T[], came = 0): void {
    if (!this.countDrawn(list) || !this.cells.length) {
      this.updateListData(list);
      return;
    }
    const { content, rowHeight } = this;
    const scrollView = this.scrollView!;
    const pulled = scrollView.pulledY;
    const scrolled = content.y - this.viewHeight / 2 - pulled;
    const newRows = scrolled > 0 ? came : 0;

    const height = this.take(list);
    content.setSize(this.view.width, height);
    const reach = Math.max(0, height - this.viewHeight);
    const stays = Math.max(0, Math.min(scrolled + newRows * rowHeight, reach));
    scrollView.carryTo(this.viewHeight / 2 + stays + pulled);
    this.lastContentY = content.y;

    const { rowCount, colCount } = this.option;
    const first = this.firstIndexFor(Math.floor(stays / rowHeight));
    const inWindow = (index: number) => first + wrap(index - first, rowCount * colCount);
    this.fillCells(
      first,
      this.allCells.map(({ scrollItemIdx }) => inWindow(scrollItemIdx + newRows * colCount)),
    );
    this.sortCells(content);
  }

  /** For lists that are filled again and again: they stay scrolled if `page` is the same, and else begin at the top. */
  showPage(page: unknown, list: T[]): void {
    if (page === this.page) this.replaceListData(list);
    else this.updateListData(list);
    this.page = page;
  }

  private get rowHeight(): number {
    return this.itemHeight + this.option.itemSpaceY;
  }

  /** Takes over new records and returns the height of all rows. Companions may change the height of the view. */
  private take(list: T[]): number {
    this.dropLateCells();
    this.arrItemGridDatas = list;
    if (!this.itemNode) return 0;
    this.drawnCount = this.countDrawn(list);
    const height = Math.ceil(this.drawnCount / this.option.colCount) * this.rowHeight;
    for (const companion of this.node.getComponents(ListCompanion)) companion.onRows(this, this.drawnCount, height);
    return height;
  }

  private countDrawn(list: readonly T[]): number {
    const cell = this.itemNode && this.cellOf(this.itemNode);
    const { colCount, isBlank = (record: T) => cell?.isBlank(record) } = this.option;
    const last = list.findLastIndex((record) => !isBlank(record as never));
    return Math.min(list.length, Math.ceil((last + 1) / colCount) * colCount);
  }

  /**
   * Draws the list again if the number of free rows at its end has changed, since the owner may replace records in it.
   */
  private followRows(): void {
    if (this.countDrawn(this.arrItemGridDatas) !== this.drawnCount) this.replaceListData(this.arrItemGridDatas);
  }

  /** The row that comes to the top, so that the record `start` is visible. */
  private topRowFor(start: number): number {
    const { rowCount, colCount } = this.option;
    if (start === 0 || rowCount <= 0) return 0;
    const isInside = start > 0 && start < this.drawnCount;
    return Math.floor((isInside ? start : this.drawnCount) / colCount);
  }

  /** The first record that gets a cell when `topRow` is at the top: near the end there are cells above it, too. */
  private firstIndexFor(topRow: number): number {
    const { rowCount, colCount } = this.option;
    const last = Math.max(0, this.drawnCount - (rowCount - 1) * colCount - 1);
    return Math.min(topRow, Math.floor(last / colCount)) * colCount;
  }

  /**
   * Shows the records from `first` on. The cells that exist get the records with these `indexes`, and new cells are
   * made for the others. A cell whose index has no record is placed like the others, but hidden.
   */
  private fillCells(first: number, indexes: number[]): void {
    const places = [...this.arrItemNodeList.entries()];
    fillRows(this.allCells, () => {
      for (const [slot, node] of places) this.placeAt(node, indexes[slot]!);
    });
    const { rowCount, colCount } = this.option;
    const end = first + Math.min(this.drawnCount, rowCount * colCount);
    for (let index = first; index < end; index++) if (!indexes.includes(index)) this.makeCell(index);
  }

  private makeCell(index: number): void {
    const { updateInterval, delayItemCount } = this.option;
    const isLate = updateInterval >= 0.01 && this.content.children.length > delayItemCount;
    if (!isLate) {
      this.addCell(index);
      return;
    }
    const filledAt = this.lastContentY;
    const slot = this.arrItemNodeList.length + this.lateCells.length;
    const delay = (slot - delayItemCount) * updateInterval + 0.01;
    this.lateCells.push(
      this.node.after(delay, () => {
        // The player may have scrolled on meanwhile.
        this.moveOn(this.addCell(index), this.content.y <= filledAt);
      }),
    );
  }

  private addCell(index: number): Node {
    const node = this.arrCacheItemNodeList.shift() ?? instantiate(this.itemNode!);
    this.arrItemNodeList.push(node);
    this.placeAt(node, index);
    this.content.addChild(node);
    return node;
  }

  private placeAt(node: Node, index: number): void {
    const { itemWidth, itemHeight } = this;
    const { colCount, itemSpaceX, itemSpaceY } = this.option;
    const column = index % colCount;
    const row = Math.floor(index / colCount);
    const left = -(itemWidth * colCount + itemSpaceX * (1 + colCount)) / 2;
    const x = left + itemWidth * (0.5 + column) + itemSpaceX * (column + 1);
    this.fillCell(node, index, x, -itemHeight * (0.5 + row) - itemSpaceY * (1 + row));
  }

  private fillCell(node: Node, index: number, x: number, y: number): void {
    const { itemClassName, itemDesc = '', callBack = null } = this.option;
    const data = this.recordAt(index);
    const cell = this.cellOf(node) ?? node.addComponent<ScrollListItem>(itemClassName);
    node.setPosition(x, y);
    cell.scrollItemIdx = index;
    cell.bindComponent();
    cell.addGridEvent(callBack);
    node.active = data !== null && data !== undefined;
    showRecord(cell, data);
    // Beyond the end of the list there is no record. An empty record within the list is given to the cell.
    if (index >= this.drawnCount) {
      cell.itemData = null;
      return;
    }
    cell.updateItem(data, index, itemDesc);
    cell.updateItemStatus(data, this.distSelectItemIdx[index] ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
    cell.setGridGrayscale(this.distGirdGrayIdx[index] ?? false);
    cell.setRedDot(this.distItemRedDotIdx[index]);
  }

  private recordAt(index: number): T | undefined {
    return index < this.drawnCount ? this.arrItemGridDatas[index] : undefined;
  }

  private dropLateCells(): void {
    for (const drop of this.lateCells) drop();
    this.lateCells = [];
  }

  // ---------------------------------------------------------------- scrolling

  updateScroll(): void {
    const { content } = this;
    if (!content || !this.drawnCount) return;
    const { y } = content;
    const toFirst = y <= this.lastContentY;
    for (const node of this.arrItemNodeList) this.moveOn(node, toFirst);
    this.sortCells(content);
    this.lastContentY = y;
  }

  /** Moves a cell that has left the view to the other end of the cells, and shows the record there, if there is one. */
  private moveOn(node: Node, toFirst: boolean): void {
    const { rowCount, colCount } = this.option;
    const way = toFirst ? -1 : 1;
    const step = way * rowCount * colCount;
    const span = way * Math.trunc(this.itemCachePosY);
    const top = this.view.y + this.content.y;
    const from = this.cellOf(node)!.scrollItemIdx;
    let index = from;
    let { y } = node;
    // The mouse wheel may scroll by more than the height of all cells at once.
    while (way * Math.trunc(top + y) > this.zoneBuffer && (this.recordAt(index + step) ?? null) !== null) {
      index += step;
      y -= span;
    }
    if (index !== from) this.fillCell(node, index, node.x, y);
  }

  /** Lower cells are drawn over higher ones. */
  private sortCells(content: Node): void {
    const sorted = [...this.arrItemNodeList].sort((one, other) => other.y - one.y);
    sorted.forEach((node, rank) => {
      if (content.children[rank] !== node) node.setIndex(rank);
    });
  }

  /** Moves the content without filling cells. */
  setPos(dy: number): void {
    this.content.y += dy;
  }

  // ---------------------------------------------------------------- cells

  private cellOf(node: Node): ScrollListItem | null {
    return node.getComponent<ScrollListItem>(this.option.itemClassName);
  }

  /** All cells, even hidden ones: they may show a record again later, and must not bring back an old mark. */
  private get allCells(): ScrollListItem[] {
    return this.arrItemNodeList.map((node) => this.cellOf(node)!);
  }

  /** The cells that show a record. */
  private get cells(): ScrollListItem[] {
    return this.allCells.filter((cell) => cell.node.active);
  }

  getItemGridByIndex<C extends ScrollListItem>(slot: number): C | null {
    const node = this.arrItemNodeList[slot];
    return node ? (this.cellOf(node) as C) : null;
  }

  refreshItemData(): void {
    this.followRows();
    for (const cell of this.cells) this.refreshCell(cell);
  }

  /** For owners that have replaced records in their list: draws only the cells whose record is another one now. */
  refreshChangedItems(): void {
    this.followRows();
    for (const cell of this.cells) {
      if (cell.itemData !== this.arrItemGridDatas[cell.scrollItemIdx]) this.refreshCell(cell);
    }
  }

  private refreshCell(cell: ScrollListItem): void {
    const data = this.arrItemGridDatas[cell.scrollItemIdx];
    showRecord(cell, data);
    cell.refreshItem(data, cell.scrollItemIdx, this.option.itemDesc ?? '');
  }

  // ---------------------------------------------------------------- marks

  /**
   * Sets all marks of a kind anew, for owners that draw again and again. Kinds that are left out stay as they are:
   *
   *     this.list.mark({ isChosen: ({ uniqueId }) => uniqueId === this.chosenId, isGrey: isSpent });
   */
  mark({ isChosen, isGrey, hasDot }: Marks<T>): void {
    if (isChosen) {
      this.distSelectItemIdx = this.byIndex(isChosen, SELECT_STATUS.SELECT);
      this.refreshMultipleGridStatus();
    }
    if (isGrey) {
      this.distGirdGrayIdx = this.byIndex(isGrey, true);
      this.refreshGridGray();
    }
    if (hasDot) {
      this.distItemRedDotIdx = this.byIndex(hasDot, RED_DOT_TYPE.DOT);
      this.refreshGridRedDot();
    }
  }

  private byIndex<V>(fits: Mark<T>, value: V): Record<number, V> {
    const marks: Record<number, V> = {};
    this.arrItemGridDatas.forEach((record, index) => {
      if (record && fits(record, index)) marks[index] = value;
    });
    return marks;
  }

  // ---------------------------------------------------------------- selection

  resetItemStatus(status: SELECT_STATUS): void {
    wipe(this.distSelectItemIdx, SELECT_STATUS.UNSELECT);
    for (const cell of this.allCells) cell.resetItemStatus(status);
  }

  /** Offers the status to one cell after the other, until one takes it. */
  updateItemStatus(data: unknown, status: SELECT_STATUS): void {
    const taker = this.cells.find((cell) => cell.updateItemStatus(data, status));
    if (taker) this.distSelectItemIdx[taker.scrollItemIdx] = status;
  }

  /** Selects the record at this index and no other, even if it has no cell now. -1 selects none. */
  selectOnly(index: number): void {
    this.distSelectItemIdx = index < 0 ? {} : { [index]: SELECT_STATUS.SELECT };
    this.refreshMultipleGridStatus();
  }

  refreshMultipleGridStatus(): void {
    for (const cell of this.cells) {
      cell.updateItemStatus(cell.itemData, this.distSelectItemIdx[cell.scrollItemIdx] ?? SELECT_STATUS.UNSELECT);
    }
  }

  // ---------------------------------------------------------------- grey cells and red dots

  refreshGridGray(): void {
    for (const cell of this.cells) cell.setGridGrayscale(this.distGirdGrayIdx[cell.scrollItemIdx] ?? false);
  }

  refreshGridRedDot(): void {
    for (const cell of this.cells) cell.setRedDot(this.distItemRedDotIdx[cell.scrollItemIdx]);
  }

  // ---------------------------------------------------------------- spare: owners call `mark`

  /** The slot whose cell shows this very record, or -1. */
  findItemGridIndex(data: unknown): number {
    return this.arrItemNodeList.findIndex((node) => this.cellOf(node)!.itemData === data);
  }

  getCurrentItemIndex(): number {
    return this.getItemGridByIndex(0)?.scrollItemIdx ?? 0;
  }

  /** Puts another record in the place of the one that a cell shows. */
  refreshCurrentItem(data: T, slot: number): void {
    const cell = this.getItemGridByIndex(slot);
    if (!cell) return;
    this.arrItemGridDatas[cell.scrollItemIdx] = data;
    this.refreshCell(cell);
  }

  /** The record whose cell took the status, or null. */
  updateItemStatusByID(index: number, status: SELECT_STATUS): T | null {
    const cell = this.cells.find((one) => one.scrollItemIdx === index);
    if (!cell?.updateItemStatus(cell.itemData, status)) return null;
    this.distSelectItemIdx[index] = status;
    return cell.itemData as T;
  }

  resetMultipleGridStatus(): void {
    this.selectOnly(-1);
  }

  /** The lowest selected index, or -1. */
  getSelectItemIdx(): number {
    const found = Object.entries(this.distSelectItemIdx).find(([, status]) => status === SELECT_STATUS.SELECT);
    return found ? Number(found[0]) : -1;
  }

  getSelectGridItem(): ScrollListItem | null {
    return this.cells.find((cell) => this.distSelectItemIdx[cell.scrollItemIdx] === SELECT_STATUS.SELECT) ?? null;
  }

  resetGirdGray(): void {
    wipe(this.distGirdGrayIdx, false);
    for (const cell of this.allCells) cell.setGridGrayscale(false);
  }

  resetGridRedDot(): void {
    wipe(this.distItemRedDotIdx, RED_DOT_TYPE.NONE);
    for (const cell of this.allCells) cell.setRedDot(RED_DOT_TYPE.NONE);
  }
}
register('ScrollList', ScrollList);

/** The remainder of `place` divided by `stretch`. It is never negative, even if `place` is. */
const wrap = (place: number, stretch: number) => ((place % stretch) + stretch) % stretch;

/** Resets all marks, even of records without a cell: these would show as soon as the player scrolls there. */
function wipe<Mark>(marks: Record<number, Mark>, none: Mark): void {
  for (const index of Object.keys(marks)) marks[Number(index)] = none;
}
