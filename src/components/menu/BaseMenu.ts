import type { MenuLabelInfo } from '../../config/records/scene';
import { binder } from '../../core/binder';
import { newestRequest } from '../../core/pending';
import { RED_DOT_TYPE, SELECT_STATUS } from '../../define/client';
import { Layout, type Node, register } from '../../engine';
import { BinderForm } from '../base/BinderForm';
import { dotsAt } from '../base/pictures';
import { BaseMenuGrid, type MenuCallBack } from './BaseMenuGrid';
import { entryAt, type Template, templateOf } from './template';

export interface BaseMenuOption {
  /** The tab that all others are copied from; by default a common one. */
  menuNode?: Template | null;
  /** The number of tabs. The menu sets it. */
  count?: number;
  /** "horizontal" for a row of tabs; any other text makes a column. */
  direction: string;
  menuClassName?: string;
  arrMenuLabelInfoList: MenuLabelInfo[];
  /** A record for each tab, in the order of the tabs. The callback gets the record of the tapped tab. */
  arrMenuItemDataList?: unknown[];
  /** The field of `arrMenuItemDataList`'s records that `updateMenuItemData` shows on the tab, in place of its label. */
  desc?: string;
  callBack?: MenuCallBack | null;
}

const defaultOption = (): BaseMenuOption => ({ direction: 'horizontal', arrMenuLabelInfoList: [], count: 3 });

/**
 * A row or a column of tabs. It reports taps by its callback, but the screen itself has to select a tab:
 *
 *     await this.baseMenu!.init({ direction: 'vertical', arrMenuLabelInfoList, callBack: (tab) => this.show(tab) });
 *     this.baseMenu!.updateMenuStatus(0);
 */
export class BaseMenu extends BinderForm {
  /** The number of the selected tab, -1 before the first. */
  selectIndex = -1;
  menuNode: Node | null = null;
  option = defaultOption();
  arrMenuNodeList: Node[] = [];
  /** Red dots by the tab's number; `refreshMenuRedDot` shows them. */
  distRedDots: Record<number, RED_DOT_TYPE> = {};

  async init(option = defaultOption()): Promise<void> {
    this.option = option;
    this.menuNode = await templateOf(option.menuNode, 'BaseMenuGrid');
    binder.bindComponent(this);
    const layout = this.node.getComponent(Layout) ?? this.node.addComponent(Layout);
    layout.kind = this.isRow ? 'horizontal' : 'vertical';
    layout.resize = this.isRow ? 'none' : 'container';
    layout.refresh();
    await this.updateMenuData(option.arrMenuLabelInfoList);
    this.updateMenuSize();
  }

  private get isRow(): boolean {
    return this.option.direction === 'horizontal';
  }

  /** Gives the menu the size of its tabs. A row begins at the node's place; the layout sets a column's height. */
  updateMenuSize(): void {
    if (!this.menuNode) return;
    const { width, height } = this.menuNode;
    if (this.isRow) {
      this.node.setAnchor(0, 0.5);
      this.node.setSize(width * this.option.count!, height);
    } else {
      this.node.width = width;
    }
  }

  /** Shows other tabs. The menu's size does not change. */
  async updateMenuData(labels: MenuLabelInfo[]): Promise<void> {
    const isNewest = newestRequest(this, 'labels');
    for (const node of this.arrMenuNodeList) node.active = false;
    this.option.arrMenuLabelInfoList = labels;
    this.option.count = labels.length;
    const { arrMenuItemDataList = [], desc = 'desc', callBack = null } = this.option;
    for (const [i, label] of labels.entries()) {
      const node = entryAt(this.arrMenuNodeList, i, this.menuNode, this.node);
      const grid = node?.getComponent(BaseMenuGrid);
      await grid?.updateMenuItem(arrMenuItemDataList[i], label, desc, callBack);
      if (!isNewest()) return;
      if (node) node.active = true;
    }
  }

  private get shownGrids(): BaseMenuGrid[] {
    return this.arrMenuNodeList.filter((node) => node.active).map((node) => node.getComponent(BaseMenuGrid)!);
  }

  updateMenuStatus(menuIndex: number): void {
    for (const grid of this.shownGrids) {
      const isSelected = grid.menuIndex === menuIndex;
      if (isSelected) this.selectIndex = menuIndex;
      grid.updateMenuGridStatus(isSelected ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT);
    }
  }

  getCurrentMenuGrid(): BaseMenuGrid | null {
    return this.shownGrids.find((grid) => grid.menuIndex === this.selectIndex) ?? null;
  }

  /** Takes the numbers of the tabs that have something for the player. */
  showRedDots(tabs: readonly number[]): void {
    this.distRedDots = dotsAt(tabs);
    this.refreshMenuRedDot();
  }

  refreshMenuRedDot(): void {
    for (const grid of this.shownGrids) grid.setRedDot(this.distRedDots[grid.menuIndex] ?? RED_DOT_TYPE.NONE);
  }
}
register('BaseMenu', BaseMenu);
