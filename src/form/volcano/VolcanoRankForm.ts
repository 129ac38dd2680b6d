import { setPicture } from '../../components/base';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { TimeUtil } from '../../core/timeUtil';
import { activityServerData } from '../../data/activityServerData';
import { ACTIVITY_RANK_TYPE as RANK } from '../../define';
import { ACTIVITY_INDEX, FormPath } from '../../define/client';
import { register } from '../../engine';
import { TierRanking } from '../base/screens/TierRanking';
import { VolcanoRankListItem } from './VolcanoRankListItem';

const { PASS_RANK } = ACTIVITY_INDEX;
const RANK_COUNT = 10;
/** The ranking that belongs to an activity, by the activity's index. */
const RANK_TYPES: Partial<Record<number, RANK>> = {
  [PASS_RANK.SNOW]: RANK.WEEKLY_SNOW_RANK,
  [PASS_RANK.DESERT]: RANK.WEEKLY_DESERT_RANK,
  [PASS_RANK.SKY]: RANK.WEEKLY_SKY_RANK,
  [PASS_RANK.FUSION]: RANK.MONTH_FUSION_RANK,
};

/** Begin and end of the season, in seconds. Its first and its last day count as a whole. */
function seasonWindow(activityId: number): [beginTime: number, endTime: number] | undefined {
  const season = activityServerData.getGameActivityDataByActivityIndex(activityId, PASS_RANK.FUSION);
  if (!season) return undefined;
  return [TimeUtil.systemZeroTime(0, season.beginTime), TimeUtil.systemZeroTime(1, season.endTime) - 1];
}

/** The weekly rankings of the volcano and of the modes like it, and the season's ranking of the floating islands. */
export class VolcanoRankForm extends TierRanking {
  protected rowType = VolcanoRankListItem;

  override async initForm(activityId: number, index: number): Promise<void> {
    const activity = analysesActivityConfig.getActivityInfoByActivityIndex(activityId, index);
    if (!activity) return;
    const isSeason = index === PASS_RANK.FUSION;
    this.rankTitleLabel!.text = activity.title;
    void setPicture(this.hallSprite, `image/form/rank/hall_${isSeason ? 'islands' : 'volcano'}`);
    if (isSeason) this.rankTipLabel!.text = '每赛季清算积分并发送奖励';
    const window = isSeason ? seasonWindow(activityId) : undefined;
    await this.showRanking(activity, RANK_TYPES[index] ?? RANK.WEEKLY_VOLCANO_RANK, RANK_COUNT, window);
  }
}
register('VolcanoRankForm', VolcanoRankForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.VOLCANO_RANK_FORM]: VolcanoRankForm;
  }
}
