import { binder } from '../../core/binder';
import { newestRequest } from '../../core/pending';
import { type Label, Layout, type Node, register } from '../../engine';
import { BinderForm } from '../base/BinderForm';
import { BaseComboListItem, type ComboBoxLabelInfo, type ComboCallBack, showStatusIcon } from './BaseComboListItem';
import { entryAt, type Template, templateOf } from './template';

export interface ComboBoxOption {
  /** The entry that all others are copied from; by default a common one. */
  comboBoxItemNode?: Template | null;
  comboItemClassName: string;
  arrComboBoxLabelInfoList: ComboBoxLabelInfo[];
  /** Icon names below "image/form/", by status. */
  distComboBoxStatusIcon: Record<number, string>;
  /** A record for each entry, in the order of the entries. The callback gets the record of the tapped entry. */
  arrComboBoxDataList: unknown[];
  callBack?: ComboCallBack | null;
}

const defaultOption = (): ComboBoxOption => ({
  comboItemClassName: 'BaseComboListItem',
  arrComboBoxLabelInfoList: [],
  distComboBoxStatusIcon: {},
  arrComboBoxDataList: [],
});

/**
 * A chooser that opens a list of entries. A tapped entry is only reported: its owner selects it with
 * `updateSelectComboBoxData` and closes the list with `hideComboBoxList`.
 */
export class BaseComboBox extends BinderForm {
  /** The part that the player touches to open or close the list. */
  comboBoxNode!: Node;
  comboBoxNameLabel!: Label;
  upDownStatusNode!: Node;
  comboBoxListNode!: Node;
  comboBoxStatusNode!: Node;
  option = defaultOption();
  arrComboListItemList: Node[] = [];

  private itemNode: Node | null = null;

  async init(option = defaultOption()): Promise<void> {
    this.option = option;
    this.itemNode = await templateOf(option.comboBoxItemNode, 'BaseComboListItem');
    binder.bindComponent(this);
    const list = this.comboBoxListNode;
    for (const node of [...list.children]) node.destroy();
    this.arrComboListItemList = [];
    if (!list.getComponent(Layout)) {
      Object.assign(list.addComponent(Layout), {
        kind: 'vertical',
        spacingY: 10,
        padding: { left: 0, right: 0, top: 10, bottom: 10 },
        resize: 'container',
      });
    }
    this.comboBoxNode.on('touch-start', this.toggleList, this);
    void this.updateComboBoxData(0, option.arrComboBoxLabelInfoList);
  }

  async updateComboBoxData(selected: number, labels: ComboBoxLabelInfo[]): Promise<void> {
    const isNewest = newestRequest(this, 'labels');
    for (const node of this.arrComboListItemList) node.active = false;
    const { comboItemClassName, arrComboBoxDataList, distComboBoxStatusIcon, callBack = null } = this.option;
    for (const [i, label] of labels.entries()) {
      const node = entryAt(this.arrComboListItemList, i, this.itemNode, this.comboBoxListNode);
      const entry = node?.getComponent<BaseComboListItem>(comboItemClassName);
      if (!entry) continue;
      entry.updateComboBoxItem(i, label, arrComboBoxDataList[i], callBack);
      await entry.setComboBoxStatus(distComboBoxStatusIcon[label.comboStatus]);
      if (!isNewest()) return;
      entry.node.active = true;
      if (i === selected) this.updateSelectComboBoxData(label);
    }
    this.comboBoxListNode.active = false;
  }

  updateSelectComboBoxData(label: ComboBoxLabelInfo): void {
    this.comboBoxNameLabel.text = label.comboBoxLabel;
    void this.setComboBoxStatus(this.option.distComboBoxStatusIcon[label.comboStatus]);
    for (const node of this.arrComboListItemList) node.getComponent(BaseComboListItem)?.updateSelectComboBox(label);
  }

  setComboBoxStatus(icon?: string): Promise<void> {
    return showStatusIcon(this.comboBoxStatusNode, icon);
  }

  hideComboBoxList(): void {
    this.showList(false);
  }

  private toggleList(): void {
    this.showList(!this.comboBoxListNode.active);
  }

  private showList(isOpen: boolean): void {
    this.comboBoxListNode.active = isOpen;
    this.upDownStatusNode.angle = isOpen ? 180 : 0;
  }
}
register('BaseComboBox', BaseComboBox);
