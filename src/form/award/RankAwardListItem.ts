/*
 * Draws one ranking award and lets the player claim it. updateItem ties the button to a record and
 * then hands over to refreshItem, which only redraws, so a redraw doesn't bind the button again.
 */
import { awardsInText } from '../../data/items';
import { AWARD_STATUS } from '../../define';
import { onClaim } from '../../dialog/claim';
import { type Label, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RankAwardData } from '../../protocols/records';
import { AwardRow } from '../base/rows/AwardRow';

/** The player's award from a ranking that has ended. */
export class RankAwardListItem extends AwardRow<RankAwardData> {
  dateLabel!: Label;

  override updateItem(record: RankAwardData, index: number): Promise<void> {
    super.updateItem(record, index);
    // The request uses the id of the record given here, so a row that gets another record has to
    // pass through updateItem again.
    onClaim(this.actionBtn, () => logicClient.ApiRequestGetRankAwardData(record.id), { lost: null });
    return this.refreshItem(record);
  }

  override refreshItem(record: RankAwardData): Promise<void> {
    this.dateLabel.text = record.statDate;
    // The look and the button text come from separate tests: every status from AWARDED upwards is
    // drawn as done, but the button has a text only when the status is exactly AWARD.
    return this.showAward({
      state: record.status >= AWARD_STATUS.AWARDED ? 'done' : 'ready',
      text: record.awardDesc,
      action: record.status === AWARD_STATUS.AWARD ? '领取' : '',
      goods: awardsInText(record.awardData),
    });
  }
}
register('RankAwardListItem', RankAwardListItem);
