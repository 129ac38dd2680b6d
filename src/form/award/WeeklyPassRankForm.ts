/*
 * Shows the weekly ranking of one chapter and kind of map, using TierRanking for the list itself.
 * initForm writes the title, finds the matching activity and gives it to showRanks together with
 * the request for the ranks. A click on a ranked player opens his records.
 */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { formMgr } from '../../core/formMgr';
import { ACTIVITY_ID, DIST_MAP_TYPE, MAP_TYPE, ACTIVITY_VERIFY_TYPE as VERIFY } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RankData } from '../../protocols/records';
import { TierRanking } from '../base/screens/TierRanking';
import { WeeklyPassRankListItem } from './WeeklyPassRankListItem';

/**
 * Goes to PASS_MAP_DATA_FORM as its first argument, ahead of the map type and the player.
 */
const RECORDS_OF_CHAPTER = 1;

/** The weekly ranking of who has passed all stages of a chapter fastest. */
export class WeeklyPassRankForm extends TierRanking {
  static override prefabPath = FormPath.WEEKLY_PASS_RANK_FORM;
  protected rowType = WeeklyPassRankListItem;

  /**
   * Kept from initForm because onClickHolder receives only the player's rank data.
   */
  private mapType: MAP_TYPE = MAP_TYPE.BASE;

  override initForm(mapType: MAP_TYPE, chapterId: number): Promise<void> {
    this.mapType = mapType;
    const chapterName = analysesChapterConfig.getChapterInfoById(chapterId)?.chapterName ?? '';
    this.rankTitleLabel!.text = `${DIST_MAP_TYPE[mapType]} ${chapterName}`;
    // Several activities can share the CHAPTER_RANK id, so both the chapter and the map type must
    // match. If none does, showRanks gets undefined, while the request still asks for this
    // chapter.
    const activity = analysesActivityConfig
      .getActivityInfoByActivityId(ACTIVITY_ID.CHAPTER_RANK)
      .find(({ verifyActivityValues: of }) => of[VERIFY.CHAPTER_ID] === chapterId && of[VERIFY.MAP_TYPE] === mapType);
    return this.showRanks(activity, () => logicClient.ApiGetChapterWeeklyRankList(chapterId, mapType));
  }

  protected override onClickHolder(holder: RankData): unknown {
    return formMgr.openFormPath(FormPath.PASS_MAP_DATA_FORM, RECORDS_OF_CHAPTER, this.mapType, holder);
  }
}
register('WeeklyPassRankForm', WeeklyPassRankForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.WEEKLY_PASS_RANK_FORM]: WeeklyPassRankForm;
  }
}
