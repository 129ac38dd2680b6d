/*
 * Shows one grade of wedding in the list, reports taps on it and marks it when chosen. A tap only
 * passes the grade to the list's callback; the mark changes when updateItemStatus is called with
 * the resulting selection.
 */
import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import type { WeddingInfo } from '../../config/records/game';
import { awardRecords } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { SELECT_STATUS } from '../../define/client';
import { type Label, type Node, register } from '../../engine';
import { fillItems } from '../base/PropGrid';

/** A grade of wedding, with the gifts that it would bring the player. */
export class WeddingTypeGrid extends ScrollListItem<WeddingInfo> {
  weddingNameLabel!: Label;
  awardGridNode!: Node;
  selectNode!: Node;

  override onLoad(): void {
    onTap(this.node, () => this.callBack?.(this, this.itemData));
  }

  override updateItem(grade: WeddingInfo, index: number): Promise<unknown> {
    super.updateItem(grade, index);
    this.weddingNameLabel.text = grade.weddingName;
    // The gifts differ by the player's sirdarId. While there is no role data, the entry under 0 is
    // used.
    const gifts = grade.distAwardPropInfos[roleServerData.getRoleData()?.sirdarId ?? 0];
    return fillItems(this.awardGridNode, awardRecords(gifts));
  }

  override updateItemStatus(grade: WeddingInfo | null, status: SELECT_STATUS): boolean {
    // Compares the objects themselves, so a copy of the same grade would not be marked. A call
    // about another grade clears the mark.
    this.selectNode.active = grade === this.itemData && status === SELECT_STATUS.SELECT;
    return this.selectNode.active;
  }
}
register('WeddingTypeGrid', WeddingTypeGrid);
