import { onTap, setShown } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import type { ModelInfo } from '../../config/records/card';
import { SELECT_STATUS } from '../../define/constant';
import { type Label, type Node, register } from '../../engine';

/** A model's name, with a dot while the model is in use. A tap tells the opposite of its mark. */
export class EditorModelListItem extends ScrollListItem<ModelInfo> {
  itemDescLabel: Label | null = null;
  modelStatusNode: Node | null = null;
  selectStatusNode: Node | null = null;

  override onLoad(): void {
    onTap(this.node, () => this.callBack?.(this, this.itemData, !this.selectStatusNode!.active), { sound: null });
  }

  override updateItem(info: ModelInfo, index: number, desc?: string): void {
    super.updateItem(info, index, desc);
    this.itemDescLabel!.text = info.modelName;
    setShown((info.status ?? 0) > 0, this.modelStatusNode);
    this.resetItemStatus(SELECT_STATUS.UNSELECT);
  }

  override resetItemStatus(status: SELECT_STATUS): void {
    setShown(status === SELECT_STATUS.SELECT, this.selectStatusNode);
  }

  override updateItemStatus(info: ModelInfo | null, status: SELECT_STATUS): boolean {
    const isOwn = info?.modelID === this.itemData?.modelID;
    if (isOwn) this.resetItemStatus(status);
    return isOwn;
  }
}
register('EditorModelListItem', EditorModelListItem);
