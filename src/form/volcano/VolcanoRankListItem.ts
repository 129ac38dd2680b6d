import { ACTIVITY_RANK_TYPE } from '../../define';
import { register } from '../../engine';
import type { RankData } from '../../protocols/records';
import { RankTierRow } from '../base/rows/RankTierRow';

export class VolcanoRankListItem extends RankTierRow {
  /**
   * In the season's ranking, `value` holds two numbers: the progress in the upper 16 bits, the wins in the lower 16.
   */
  protected valueText({ rankType, value }: RankData): string {
    if (rankType !== ACTIVITY_RANK_TYPE.MONTH_FUSION_RANK) return `通关总次数:${value}`;
    return `通关进度${value >> 16}通关总次数:${value & 0xffff}`;
  }
}
register('VolcanoRankListItem', VolcanoRankListItem);
