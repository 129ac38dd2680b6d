/*
 * Works out whether a star award is unmet, ready or done, and draws and claims it accordingly.
 * starsOf adds up the stars of a chapter's maps, and stateOf compares that sum with the award's
 * target. StarAwardForm uses the same functions for its star count and red dots, so they agree
 * with the rows.
 */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { put } from '../../config/awardDesc';
import type { StarAwardInfo } from '../../config/records/award';
import { activityServerData } from '../../data/activityServerData';
import { battleServerData } from '../../data/battleServerData';
import { awardRecords } from '../../data/items';
import { sum } from '../../data/lists';
import { onClaim } from '../../dialog/claim';
import { register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { type AwardLook, AwardRow } from '../base/rows/AwardRow';

export const chapterName = (chapterId: number) =>
  analysesChapterConfig.getChapterInfoById(chapterId)?.chapterName ?? '';

export const starsOf = (mapType: number, chapterId: number): number =>
  sum(
    analysesChapterConfig.getMapInfoByType(mapType, chapterId).map((map) => battleServerData.getMapStarById(map.mapId)),
  );

export function stateOf({ mapType, chapterId, awardIndex, maxCount }: StarAwardInfo): AwardLook['state'] {
  // The stars are checked first, so whether the award was taken matters only once the target is
  // reached. With a target of 9, maps with 3, 3 and 2 stars give 8 and so 'unmet'; one more star
  // makes it 'ready', or 'done' if it was already taken.
  if (starsOf(mapType, chapterId) < maxCount) return 'unmet';
  return activityServerData.checkAcceptStarAward(mapType, chapterId, awardIndex) ? 'done' : 'ready';
}

/** An award for the stars of a chapter. The screen draws it again when the server reports that it was taken. */
export class StarAwardListItem extends AwardRow<StarAwardInfo> {
  override updateItem(award: StarAwardInfo, index: number): Promise<void> {
    super.updateItem(award, index);
    const { mapType, chapterId, awardIndex } = award;
    // The state is worked out at the tap and not when the row was drawn. Unless the award is ready
    // at that moment, no request is sent.
    const claim = () =>
      stateOf(award) === 'ready' ? logicClient.ApiRequestGetStarAward(mapType, chapterId, awardIndex) : undefined;
    onClaim(this.actionBtn, claim, { prefix: '领取错误', lost: null });
    return this.refreshItem(award);
  }

  override refreshItem(award: StarAwardInfo): Promise<void> {
    const { mapType, chapterId, maxCount, awardDesc = '' } = award;
    // The inner put deals with the chapter's name and the outer one with the target. The star
    // count isn't capped here: 12 stars for a target of 9 are passed on as [12, 9].
    return this.showAward({
      state: stateOf(award),
      text: put(put(awardDesc, 'CHAPTER_ID', chapterName(chapterId)), 'MAX_COUNT', maxCount),
      action: '领取',
      progress: [starsOf(mapType, chapterId), maxCount],
      goods: awardRecords([award]),
    });
  }
}
register('StarAwardListItem', StarAwardListItem);
