import type { MenuLabelInfo, SubMenuLabelInfo } from '../../config/records/scene';
import { binder } from '../../core/binder';
import { newestRequest } from '../../core/pending';
import { waits } from '../../core/waits';
import { RED_DOT_TYPE, SELECT_STATUS } from '../../define/client';
import { input, type Node, register, type ScrollView } from '../../engine';
import { BinderForm } from '../base/BinderForm';
import { dotsAt } from '../base/pictures';
import { SlideMenuGrid } from './SlideMenuGrid';
import { SlideSubMenuGrid } from './SlideSubMenuGrid';
import { entryAt, type Template, templateOf } from './template';

export interface SlideMenuOption {
  /** The main entry that all others are copied from; by default a common one. */
  menuNode?: Template | null;
  /** The sub-entry that all others are copied from; by default a common one. */
  subMenuNode?: Template | null;
  /** The gap between two main entries. */
  rowSpaceY: number;
  /** The gap above each sub-entry. */
  subSpaceY: number;
  menuClassName?: string;
  subMenuClassName?: string;
  arrMenuLabelInfoList: MenuLabelInfo[];
  arrMenuItemDataList?: unknown[];
  /** Called for every choice. A `subMenuIndex` of -1 means that the entry has no sub-entries. */
  callBack?: ((menuIndex: number, subMenuIndex: number) => unknown) | null;
}

const defaultOption = (): SlideMenuOption => ({ rowSpaceY: 10, subSpaceY: 2, arrMenuLabelInfoList: [] });

/**
 * A column of entries. One of them is open and shows its sub-entries. The menu opens an entry that is tapped and
 * reports it by its callback. After `init` the screen opens the first entry by `updateMenuStatus`.
 */
export class SlideMenu extends BinderForm {
  scrollView!: ScrollView;
  /** The node that holds all entries. The scroll view moves it. */
  menuGridNode: Node | null = null;
  /** The number of the open entry, -1 before the first. */
  selectIndex = -1;
  menuNode: Node | null = null;
  subMenuNode: Node | null = null;
  option = defaultOption();
  arrMenuNodeList: Node[] = [];
  arrSubMenuNodeList: Node[] = [];
  /** Red dots by the entry's number; `refreshMenuRedDot` shows them. */
  distRedDots: Record<number, RED_DOT_TYPE> = {};
  /** Red dots by the sub-entry's number; `refreshSubMenuRedDot` shows them. */
  distSubRedDots: Record<number, RED_DOT_TYPE> = {};
  menuGridWidth = 0;
  menuGridHeight = 0;
  subMenuGridHeight = 0;
  totalGridCount = 0;

  async init(option = defaultOption()): Promise<void> {
    this.option = option;
    this.menuNode = await templateOf(option.menuNode, 'SlideMenuGrid');
    this.subMenuNode = await templateOf(option.subMenuNode, 'SlideSubMenuGrid');
    binder.bindComponent(this);
    this.scrollView = this.node.findComponent<ScrollView>('ScrollView')!;
    this.menuGridNode = this.scrollView.content;
    this.menuGridWidth = this.node.width;
    this.menuGridHeight = this.menuNode?.height ?? 0;
    this.subMenuGridHeight = this.subMenuNode?.height ?? 0;
    this.totalGridCount = option.arrMenuLabelInfoList.length;
    await this.updateMenuLabel();
    this.updateMenuLabelHeightPos();
    this.scrollView.scrollToTop();
  }

  async updateMenuLabel(): Promise<void> {
    const isNewest = newestRequest(this, 'labels');
    for (const node of this.arrMenuNodeList) node.active = false;
    for (const [i, label] of this.option.arrMenuLabelInfoList.entries()) {
      const node = entryAt(this.arrMenuNodeList, i, this.menuNode, this.menuGridNode!);
      const grid = node?.getComponent(SlideMenuGrid);
      await grid?.updateMenuLabel(label, (clicked) => this.onClickMenuGrid(clicked));
      if (!isNewest()) return;
      if (node) node.active = true;
    }
  }

  /** The sub-entries stay hidden until they have their places. */
  updateSubMenuLabel(menuIndex: number): void {
    for (const node of this.arrSubMenuNodeList) node.active = false;
    this.subLabelsOf(menuIndex).forEach((label, i) => {
      const node = entryAt(this.arrSubMenuNodeList, i, this.subMenuNode, this.menuGridNode!);
      const grid = node?.getComponent(SlideSubMenuGrid);
      grid?.updateSubMenuLabel(label, (clicked) => this.onClickSubMenuGrid(clicked));
    });
  }

  private subLabelsOf(menuIndex: number): SubMenuLabelInfo[] {
    return this.option.arrMenuLabelInfoList.find((label) => label.menuIndex === menuIndex)?.arrSubMenuLabelList ?? [];
  }

  /** Places all entries below each other, with the sub-entries below the open one. */
  updateMenuLabelHeightPos(): void {
    const { menuGridHeight: height, subMenuGridHeight: subHeight } = this;
    const { rowSpaceY, subSpaceY, arrMenuLabelInfoList } = this.option;
    let extra = 0;
    arrMenuLabelInfoList.forEach(({ menuIndex, arrSubMenuLabelList: subs = [] }, i) => {
      const y = -height * (0.5 + i) - rowSpaceY * i - extra;
      this.arrMenuNodeList[i]?.setPosition(0, y);
      if (this.selectIndex === -1 || menuIndex !== this.selectIndex) return;
      this.arrSubMenuNodeList.slice(0, subs.length).forEach((node, j) => {
        node.setPosition(0, y - height / 2 - subSpaceY - subHeight / 2 - (subHeight + subSpaceY) * j);
        node.active = true;
      });
      extra = subs.length * (subHeight + subSpaceY);
    });
    this.menuGridNode!.setSize(this.menuGridWidth, this.totalGridCount * (height + rowSpaceY) + extra);
  }

  // ---------------------------------------------------------------- selection

  updateMenuStatus(menuIndex: number, subMenuIndex = -1): void {
    for (const grid of this.shownGrids) {
      const isSelected = grid.menuLabelInfo!.menuIndex === menuIndex;
      grid.updateMenuGridStatus(isSelected ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
      if (isSelected) this.unfold(grid);
    }
    if (subMenuIndex < 0) return;
    for (const node of this.arrSubMenuNodeList) {
      const grid = node.getComponent(SlideSubMenuGrid)!;
      const label = grid.subMenuLabelInfo;
      const isSelected = label?.menuIndex === menuIndex && label.subMenuIndex === subMenuIndex;
      grid.updateSubGridStatus(isSelected ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
    }
  }

  /**
   * Opens an entry. It stays under the player's finger, if the menu is long enough for that, although the sub-entries
   * above it disappear. It is always visible afterwards.
   */
  private unfold({ node, menuLabelInfo }: SlideMenuGrid): void {
    const { y } = node;
    this.selectIndex = menuLabelInfo!.menuIndex;
    this.updateSubMenuLabel(this.selectIndex);
    this.updateMenuLabelHeightPos();
    const content = this.menuGridNode!;
    content.y += y - node.y;
    const stood = content.y;
    this.scrollView.bringInside();
    this.scrollView.reveal(node);
    // Another entry lies under the finger now.
    if (content.y !== stood) input.renew(this.node);
  }

  private get shownGrids(): SlideMenuGrid[] {
    return this.arrMenuNodeList.filter((node) => node.active).map((node) => node.getComponent(SlideMenuGrid)!);
  }

  getCurrentMenuGrid(): SlideMenuGrid | null {
    return this.shownGrids.find((grid) => grid.menuLabelInfo?.menuIndex === this.selectIndex) ?? null;
  }

  onClickMenuGrid(label: MenuLabelInfo): void {
    if (label.menuIndex === this.selectIndex) return;
    const subMenuIndex = label.arrSubMenuLabelList?.[0]?.subMenuIndex ?? -1;
    this.updateMenuStatus(label.menuIndex, subMenuIndex);
    waits.watch(this.option.callBack?.(label.menuIndex, subMenuIndex));
  }

  onClickSubMenuGrid(label: SubMenuLabelInfo): void {
    const parent = this.findMenuLabelBySubMenu(label);
    if (parent) this.updateMenuStatus(parent.menuIndex, label.subMenuIndex);
    waits.watch(this.option.callBack?.(label.menuIndex, label.subMenuIndex));
  }

  findMenuLabelBySubMenu(label: SubMenuLabelInfo): MenuLabelInfo | null {
    const holds = (parent: MenuLabelInfo) =>
      parent.arrSubMenuLabelList?.some((sub) => sub.menuIndex === label.menuIndex);
    return this.option.arrMenuLabelInfoList.find(holds) ?? null;
  }

  // ---------------------------------------------------------------- red dots

  /** Takes the numbers of the entries that have something for the player, and those of the open entry's sub-entries. */
  showRedDots(entries: readonly number[], subEntries: readonly number[] = []): void {
    this.distRedDots = dotsAt(entries);
    this.distSubRedDots = dotsAt(subEntries);
    this.refreshMenuRedDot();
    this.refreshSubMenuRedDot();
  }

  refreshMenuRedDot(): void {
    for (const grid of this.shownGrids) {
      grid.setRedDot(this.distRedDots[grid.menuLabelInfo!.menuIndex] ?? RED_DOT_TYPE.NONE);
    }
  }

  refreshSubMenuRedDot(): void {
    for (const node of this.arrSubMenuNodeList.filter((one) => one.active)) {
      const grid = node.getComponent(SlideSubMenuGrid)!;
      grid.setRedDot(this.distSubRedDots[grid.subMenuLabelInfo!.subMenuIndex] ?? RED_DOT_TYPE.NONE);
    }
  }
}
register('SlideMenu', SlideMenu);
