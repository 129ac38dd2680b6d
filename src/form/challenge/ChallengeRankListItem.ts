/*
 * A ranking row that unpacks two numbers from one rank value.
 */
import { TimeUtil } from '../../core/timeUtil';
import { CHALLENGE_RANK_SECONDS } from '../../define';
import { register } from '../../engine';
import type { RankData } from '../../protocols/records';
import { RankTierRow } from '../base/rows/RankTierRow';

export class ChallengeRankListItem extends RankTierRow {
  /**
   * The upper 16 bits hold the waves, the lower 16 the seconds to take off
   * `CHALLENGE_RANK_SECONDS`. So 1311720 is wave 20 with 1000 seconds taken off, and a faster run
   * has the larger value.
   */
  protected valueText({ value }: RankData): string {
    const seconds = CHALLENGE_RANK_SECONDS - (value & 0xffff);
    return `波数:${value >>> 16}时间:${TimeUtil.formatTimeForSecond(seconds, true)}`;
  }

  override updateRoleRankData(rankData?: RankData): Promise<void> {
    if (!rankData) this.rankDescLabel.text += '\n按挑战波数和时间排行';
    return super.updateRoleRankData(rankData);
  }
}
register('ChallengeRankListItem', ChallengeRankListItem);
