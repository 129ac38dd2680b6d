import { setShown } from '../../components/base';
import { ACTIVITY_AWARD_VERIFY_TYPE } from '../../define';
import { type Label, register } from '../../engine';
import type { RankData } from '../../protocols/records';
import { showCouple } from '../base/couple';
import { RankTierRow } from '../base/rows/RankTierRow';
import { plainName } from '../base/words';

/** Some places of the couples' ranking, with the best couple that holds one of them. */
export class HotLoveRankListItem extends RankTierRow {
  namesLabel!: Label;

  protected valueText({ value }: RankData): string {
    return String(value);
  }

  /** The medal is that of the first of its places. */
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
    await showCouple(this.roleRankNode, couple, 0.42);
  }
}
register('HotLoveRankListItem', HotLoveRankListItem);
