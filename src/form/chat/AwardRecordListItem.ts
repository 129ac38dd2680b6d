/*
 * Fills one row of the award record. ChatForm passes the records to its list, and `updateItem` has
 * `baseData` turn the one for this row into a line of text.
 */
import { ScrollListItem } from '../../components/list';
import type { AwardRecord } from '../../data/awardRecord';
import { baseData } from '../../data/baseData';
import { type Label, register } from '../../engine';

/** An item that the player has received, with the time. */
export class AwardRecordListItem extends ScrollListItem<AwardRecord> {
  awardPropLabel!: Label;

  override updateItem(record: AwardRecord, index: number): void {
    super.updateItem(record, index);
    this.awardPropLabel.text = baseData.formatAwardRecordData(record);
  }
}
register('AwardRecordListItem', AwardRecordListItem);
