/*
 * Shows a sub-entry in one of two looks and hands its label to the callback on a touch.
 * `SlideMenu` first fills the entry, which hides both looks, then places and activates its node,
 * and last picks the look by status.
 */
import type { SubMenuLabelInfo } from '../../config/records/scene';
import { type RED_DOT_TYPE, SELECT_STATUS } from '../../define/client';
import { type Label, type Node, register } from '../../engine';
import { BinderForm } from '../base/BinderForm';
import { showRedDot } from '../base/pictures';

type SubEntryCallBack = (label: SubMenuLabelInfo) => unknown;

/** A sub-entry of a `SlideMenu`. Only the sub-entries of the open main entry are shown. */
export class SlideSubMenuGrid extends BinderForm {
  subDownNode!: Node;
  subUpNode!: Node;
  subDownLabel!: Label;
  subUpLabel!: Label;
  subMenuLabelInfo: SubMenuLabelInfo | null = null;
  callBack: SubEntryCallBack | null = null;

  override onLoad(): void {
    // The field is read at the tap, so an entry refilled for another main entry reports its new
    // label.
    this.node.on('touch-end', () => this.callBack?.(this.subMenuLabelInfo!));
  }

  /** Call `updateSubGridStatus` afterwards: until then, the sub-entry shows nothing. */
  updateSubMenuLabel(info: SubMenuLabelInfo, callBack: SubEntryCallBack | null): void {
    this.subMenuLabelInfo = info;
    this.callBack = callBack;
    for (const node of [this.subDownNode, this.subUpNode]) node.active = false;
    for (const label of [this.subDownLabel, this.subUpLabel]) label.text = info.subMenuLabel;
  }

  updateSubGridStatus(status: SELECT_STATUS): void {
    // Any status other than `SELECT` gives the unselected look, so exactly one of the two is
    // active afterwards.
    this.subDownNode.active = status === SELECT_STATUS.SELECT;
    this.subUpNode.active = status !== SELECT_STATUS.SELECT;
  }

  setRedDot(type: RED_DOT_TYPE): void {
    // For a `subMenuEntry` 212 wide the first offset is 72.
    showRedDot(this.node, type, this.node.width / 2 - 34, 0);
  }
}
register('SlideSubMenuGrid', SlideSubMenuGrid);
