import { setShown } from '../../components/base';
import { plainName } from '../../core/words';
import { ACTIVITY_AWARD_VERIFY_TYPE } from '../../define';
import { type Label, register } from '../../engine';
import type { RankData } from '../../protocols/records';
import { showCouple } from '../base/couple';
import { RankTierRow } from '../base/rows/RankTierRow';

/** A range of places with the same prize, such as 4 to 10, and the best couple in that range. */
export class HotLoveRankListItem extends RankTierRow {
  namesLabel!: Label;

  protected valueText({ value }: RankData): string {
    return String(value);
  }

  /** Shows the medal for the first place of the range. */
  override updateRankIndex(): void {
    super.updateRankIndex(
      this.itemData!.activityAwardInfo.verifyAwardValues[ACTIVITY_AWARD_VERIFY_TYPE.START_RANK] ?? 0,
    );
  }

  override async updateRoleRankData(rank?: RankData): Promise<void> {
    const couple = rank?.arrRoomRoleDataList ?? [];
    this.rankValueLabel.text = rank ? this.valueText(rank) : '按每周亲密度排行';
    this.namesLabel.text = couple.map(({ name }) => plainName(name)).join(' · ');
    setShown(couple.length === 0, this.rankDescLabel);
    await showCouple(this.roleRankNode, couple, 0.38);
  }
}
register('HotLoveRankListItem', HotLoveRankListItem);
