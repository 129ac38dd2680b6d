import { hide } from '../../../components/base';
import type { ACTIVITY_ID } from '../../../define';
import type { RankData } from '../../../protocols/records';
import { TierRanking } from '../../base/screens/TierRanking';
import { hasGuild } from '../rules';
import { firstActivity, rankingTimeText } from './rankings';

type Holder = Pick<RankData, 'uin' | 'name' | 'value'> & Partial<RankData>;

const NOBODY = { level: 0, vip: 0, sirdarId: 0, equipIds: [], logicGroupId: 0, rankType: 0 };

/** The base of the screens that show what places in the guild's rankings win. Nothing can be claimed there. */
export abstract class GuildTierRanking extends TierRanking {
  override onlyWhile = hasGuild;

  protected abstract activityId: ACTIVITY_ID;
  /** Fetches the ranked members or guilds, the best first. `uin` marks the player's own place. */
  protected abstract fetchHolders(): Promise<Holder[] | undefined>;

  override initForm(): Promise<void> {
    const running = firstActivity(this.activityId);
    hide(this.awardBtn);
    this.rankTipLabel!.text = running ? rankingTimeText(running) : '';
    const ranked = (holder: Holder, i: number) => ({ ...NOBODY, ...holder, rankIndex: i + 1 });
    return this.showRanks(running?.info, async () => (await this.fetchHolders())?.map(ranked));
  }
}
