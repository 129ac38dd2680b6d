import type { MenuLabelInfo } from '../../config/records/scene';
import { waits } from '../../core/waits';
import { RED_DOT_TYPE } from '../../define/client';
import { register } from '../../engine';
import { showRedDot } from '../base/pictures';
import { MenuGrid } from './MenuGrid';

/** Called when a tab is tapped. The type is that of a method, so that owners can name their own types of records. */
export type MenuCallBack = { call(menuIndex: number, data: unknown, label: MenuLabelInfo): unknown }['call'];

/** One tab of a `BaseMenu`. */
export class BaseMenuGrid extends MenuGrid {
  menuIndex = 0;
  itemData: unknown = null;
  menuItemInfo: MenuLabelInfo | null = null;
  callBack: MenuCallBack | null = null;

  override onLoad(): void {
    this.node.on('touch-end', () => waits.watch(this.callBack?.(this.menuIndex, this.itemData, this.menuItemInfo!)));
  }

  async updateMenuItem(data: unknown, info: MenuLabelInfo, desc: string, callBack: MenuCallBack | null): Promise<void> {
    this.setRedDot(RED_DOT_TYPE.NONE);
    this.callBack = callBack;
    this.itemData = null;
    this.updateMenuItemData(info.menuIndex, data, desc);
    this.menuItemInfo = info;
    await this.showLabelInfo(info);
  }

  /** The tab's text is the field `desc` of the record, if it has one. */
  updateMenuItemData(menuIndex: number, data: unknown, desc: string): void {
    this.menuIndex = menuIndex;
    if (data === null || data === undefined) return;
    this.itemData = data;
    if (typeof data === 'object' && desc in data) this.showText(String(Reflect.get(data, desc)));
  }

  setRedDot(type: RED_DOT_TYPE): void {
    showRedDot(this.node, type);
  }
}
register('BaseMenuGrid', BaseMenuGrid);
