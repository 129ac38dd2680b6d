import { awardsInText } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { AWARD_STATUS, GAME_CODE } from '../../define';
import { onClaim, showAwards } from '../../dialog/claim';
import { type Label, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RankAwardData } from '../../protocols/records';
import { AwardRow } from '../base/rows/AwardRow';

/** The player's award from a ranking that has ended. */
export class RankAwardListItem extends AwardRow<RankAwardData> {
  dateLabel!: Label;

  override updateItem(record: RankAwardData, index: number): Promise<void> {
    super.updateItem(record, index);
    // The screen's list holds this `record` object. Writing into it updates the list, even if this row shows another
    // record by now.
    const settle = (told?: RankAwardData) =>
      roleServerData.updateRankAwardData(Object.assign(record, { status: AWARD_STATUS.AWARDED }, told));
    onClaim(this.actionBtn, () => logicClient.ApiRequestGetRankAwardData(record.id), {
      lost: null,
      granted: ({ rankAwardData }) => settle(rankAwardData),
      refused({ code, arrBasePropList = [] }) {
        if (code === GAME_CODE.AWARD_HAS_AWARDED) settle();
        if (arrBasePropList.length) showAwards(arrBasePropList);
      },
    });
    return this.refreshItem(record);
  }

  override refreshItem(record: RankAwardData): Promise<void> {
    this.dateLabel.text = record.statDate;
    return this.showAward({
      state: record.status >= AWARD_STATUS.AWARDED ? 'done' : 'ready',
      text: record.awardDesc,
      action: record.status === AWARD_STATUS.AWARD ? '领取' : '',
      goods: awardsInText(record.awardData),
    });
  }
}
register('RankAwardListItem', RankAwardListItem);
