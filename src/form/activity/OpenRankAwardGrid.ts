/*
 * Fills an award row from an activity entry. The range of places comes from the entry's verify
 * values, the items from its award list.
 */
import { ScrollListItem } from '../../components/list';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { awardRecords } from '../../data/items';
import { ACTIVITY_EXCHANGE_TYPE, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import { type Label, type Node, register, type Sprite } from '../../engine';
import { fillItems } from '../base/PropGrid';
import { showPlace } from '../base/rows/place';

/** The award for a range of places in a ranking. */
export class OpenRankAwardGrid extends ScrollListItem<ActivityAwardInfo> {
  medalSprite!: Sprite;
  rankIndexLabel!: Label;
  awardGridNode!: Node;

  override updateItem(entry: ActivityAwardInfo, index: number): Promise<unknown> {
    super.updateItem(entry, index);
    const { [KEY.START_RANK]: first, [KEY.END_RANK]: last } = entry.verifyAwardValues;
    // With first 1 and last 3 the label reads "1-3". An entry whose first place is missing or 0
    // passes Infinity as its place and reads 达标 instead.
    showPlace(this, first || Infinity, first ? `${first}-${last}` : '达标');
    const isAward = entry.activityExchangeType === ACTIVITY_EXCHANGE_TYPE.AWARD;
    // Entries of any other exchange type pass an empty list, so their records are not shown as
    // awards.
    return fillItems(this.awardGridNode, isAward ? awardRecords(entry.arrAwardPropInfoList) : []);
  }
}
register('OpenRankAwardGrid', OpenRankAwardGrid);
