/*
 * Passes a touch on a main entry to the owner's callback and leaves the drawing of its label to
 * `MenuGrid`. `SlideMenu` fills the same entry again when labels change, so the touch handler,
 * added once, reads label and callback from the fields at the time of the tap.
 */
import type { MenuLabelInfo } from '../../config/records/scene';
import type { RED_DOT_TYPE } from '../../define/client';
import { register } from '../../engine';
import { showRedDot } from '../base/pictures';
import { MenuGrid } from './MenuGrid';

type EntryCallBack = (label: MenuLabelInfo, data: unknown) => unknown;

/** A main entry of a `SlideMenu`. */
export class SlideMenuGrid extends MenuGrid {
  menuLabelInfo: MenuLabelInfo | null = null;
  menuItemData: unknown = null;
  callBack: EntryCallBack | null = null;

  override onLoad(): void {
    this.node.on('touch-end', () => this.callBack?.(this.menuLabelInfo!, this.menuItemData));
  }

  async updateMenuLabel(info: MenuLabelInfo | null, callBack: EntryCallBack | null): Promise<void> {
    this.menuLabelInfo = info;
    this.callBack = callBack;
    if (info) await this.showLabelInfo(info);
  }

  /** Spare. */
  updateMenuGridData(data: unknown): void {
    this.menuItemData = data;
  }

  setRedDot(type: RED_DOT_TYPE): void {
    // For a `menuEntry` of 220 by 56 the offsets are 95 and 13.
    showRedDot(this.node, type, this.node.width / 2 - 15, this.node.height / 2 - 15);
  }
}
register('SlideMenuGrid', SlideMenuGrid);
