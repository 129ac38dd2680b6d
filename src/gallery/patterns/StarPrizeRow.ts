/*
 * Shows one star award with its progress, its goods and a button that claims it. `updateItem` ties
 * the button to the record and then calls `refreshItem`, which works out the state from the star
 * counts and the awards already taken. `refreshItem` can also run alone, since it leaves the
 * button's claim as it is.
 */
import type { StarAwardInfo } from '../../config/records/award';
import { activityServerData } from '../../data/activityServerData';
import { baseData } from '../../data/baseData';
import { awardRecords } from '../../data/items';
import { MAP_TYPE } from '../../define';
import { onClaim } from '../../dialog/claim';
import { register } from '../../engine';
import { AwardRow } from '../../form/base/rows/AwardRow';
import { logicClient } from '../../net/LogicClient';

const MAPS: Record<number, string> = { [MAP_TYPE.BASE]: '普通', [MAP_TYPE.NIGHTMARE]: '噩梦', [MAP_TYPE.HELL]: '地狱' };

/** A model for your own list rows. The screen calls `refreshItem` when the player's data have changed. */
export class StarPrizeRow extends AwardRow<StarAwardInfo> {
  override updateItem(prize: StarAwardInfo, index: number): Promise<void> {
    super.updateItem(prize, index);
    // The request keeps hold of this record, so the button needs a new one whenever the row is
    // given another award.
    const claim = () => logicClient.ApiRequestGetStarAward(prize.mapType, prize.chapterId, prize.awardIndex);
    onClaim(this.actionBtn, claim, { as: 'toast' });
    return this.refreshItem(prize);
  }

  override refreshItem(prize: StarAwardInfo): Promise<void> {
    const { mapType, chapterId, awardIndex, maxCount } = prize;
    // A map type or chapter without an entry counts as zero stars.
    const stars = baseData.distChapterTypeStarCounts[mapType]?.[chapterId] ?? 0;
    const isTaken = activityServerData.checkAcceptStarAward(mapType, chapterId, awardIndex);
    // A taken award is done whatever the star count. Otherwise, with a `maxCount` of 10, 7 stars
    // give `unmet` and 7 of 10, while 12 stars give `ready` and 10 of 10, because the progress is
    // capped.
    return this.showAward({
      state: isTaken ? 'done' : stars >= maxCount ? 'ready' : 'unmet',
      text: `${MAPS[mapType]}关卡集齐${maxCount}颗星`,
      action: '领取',
      progress: [Math.min(stars, maxCount), maxCount],
      goods: awardRecords([prize]),
    });
  }
}
register('StarPrizeRow', StarPrizeRow);
