import { type Label, type Node, register, Sprite } from '../../engine';
import { BinderForm } from '../base/BinderForm';
import { setPicture } from '../base/pictures';

export interface ComboBoxLabelInfo {
  comboBoxLabel: string;
  /** The number under which `distComboBoxStatusIcon` has the icon. */
  comboStatus: number;
  comboBoxIndex: number;
}

/** Called when an entry is tapped. The type is that of a method, so that owners can name their own types of records. */
export type ComboCallBack = {
  call(entry: BaseComboListItem, label: ComboBoxLabelInfo, data: unknown): unknown;
}['call'];

/** Shows the icon of a status. Without a name the icon stays as it is. */
export async function showStatusIcon(node: Node | null, icon?: string): Promise<void> {
  if (icon) await setPicture(node?.getComponent(Sprite) ?? null, `image/form/${icon}`);
}

/** An entry in the list of a `BaseComboBox`. */
export class BaseComboListItem extends BinderForm {
  comboBoxNameLabel!: Label;
  comboBoxStatusNode!: Node;
  itemInfo: ComboBoxLabelInfo | null = null;
  itemData: unknown = null;
  callBack: ComboCallBack | null = null;
  /** The entry's place in the list. */
  idx = 0;

  override onLoad(): void {
    this.node.on('touch-start', () => this.callBack?.(this, this.itemInfo!, this.itemData));
  }

  updateComboBoxItem(position: number, label: ComboBoxLabelInfo, data: unknown, callBack: ComboCallBack | null): void {
    this.idx = position;
    this.itemInfo = label;
    this.itemData = data;
    this.callBack = callBack;
    this.comboBoxNameLabel.text = label.comboBoxLabel;
  }

  setComboBoxStatus(icon?: string): Promise<void> {
    return showStatusIcon(this.comboBoxStatusNode, icon);
  }

  updateSelectComboBox(label: ComboBoxLabelInfo): void {
    const isSelected = this.itemInfo?.comboBoxIndex === label.comboBoxIndex;
    this.comboBoxNameLabel.color = isSelected ? '#00FF33' : '#FFFFFF';
  }
}
register('BaseComboListItem', BaseComboListItem);
