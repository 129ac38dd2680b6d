import { onTap } from '../../components/base';
import { ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import { register } from '../../engine';
import type { RankData } from '../../protocols/records';
import { RankTierRow } from '../base/rows/RankTierRow';

/** The value of a player in the ranking is this number minus his seconds, so that the fastest has the highest value. */
const ALL_SECONDS = 100000;

export class WeeklyPassRankListItem extends RankTierRow {
  override onLoad(): void {
    onTap(this.roleRankNode, () => this.itemData && this.callBack?.(this, this.itemData), { sound: null });
  }

  protected valueText({ value }: RankData): string {
    return `通关副本总时间${Math.floor(ALL_SECONDS - value)}秒`;
  }

  /** In this ranking, medals depend on the tier's first place and not on the position of its row. */
  override updateRankIndex(): void {
    super.updateRankIndex(this.itemData!.activityAwardInfo.verifyAwardValues[KEY.START_RANK] ?? Infinity);
  }

  override updateRoleRankData(rankData?: RankData): Promise<void> {
    const shown = super.updateRoleRankData(rankData);
    this.rankDescLabel.text = '按章节地图总通关时间排行\n通关本章节后进入排行';
    this.noteLabel!.text = rankData && `UIN:${rankData.uin}`;
    return shown;
  }
}
register('WeeklyPassRankListItem', WeeklyPassRankListItem);
