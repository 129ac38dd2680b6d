/*
 * Shows one source of a prop as a line of text, and opens that source on a tap.
 */
import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { PropFromInfo } from '../../config/records/scene';
import { baseData } from '../../data/baseData';
import { PROP_FROM_TYPE } from '../../define';
import { type Label, register } from '../../engine';

/** One source of an item. A tap leads the player there. */
export class PropFromItem extends ScrollListItem<PropFromInfo> {
  itemDescLabel!: Label;

  override onLoad(): void {
    // Reads `itemData` at the moment of the tap, so it follows the source that the cell holds by
    // then. Without data a tap does nothing.
    onTap(this.node, () => this.itemData && baseData.openPropFrom(this.itemData));
  }

  override updateItem(source: PropFromInfo | null, index: number, desc?: string): void {
    if (!source) return;
    super.updateItem(source, index, desc);
    const { fromType, value, name } = source;
    // For a stage, `value` is the id of a map, whose own name is shown. Other types, and stages
    // whose map isn't found, use the source's `name`.
    const stage = fromType === PROP_FROM_TYPE.PASS && analysesChapterConfig.getMapInfoById(Number(value));
    this.itemDescLabel.text = stage ? stage.mapName : name;
  }
}
register('PropFromItem', PropFromItem);
