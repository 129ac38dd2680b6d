import { ScrollListItem } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { PropFromInfo } from '../../config/records/scene';
import { PROP_FROM_TYPE } from '../../define';
import { type Label, register } from '../../engine';

/** One place where an item is to be had. */
export class PropFromItem extends ScrollListItem<PropFromInfo> {
  static readonly prefabPath = 'prefabs/form/bag/PropFromItem';

  itemDescLabel: Label | null = null;

  override onLoad(): void {
    this.node.on('touch-end', () => this.callBack?.(this, this.itemData, false, this.scrollItemIdx));
  }

  override updateItem(source: PropFromInfo | null, index: number, desc?: string): void {
    if (!source) return;
    super.updateItem(source, index, desc);
    const isStage = source.fromType === PROP_FROM_TYPE.PASS;
    this.itemDescLabel!.text = isStage
      ? analysesChapterConfig.getMapInfoById(Number(source.value))?.mapName
      : source.name;
  }
}
register('PropFromItem', PropFromItem);
