/*
 * Shows the monthly ranking of the challenge. `initForm` looks up the activity behind the ranking,
 * writes the note about the monthly settlement, and leaves the rest to `showRanking` of the base
 * class, which gets the rank type, the number of places and the bounds of the month.
 */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { ACTIVITY_ID, ACTIVITY_RANK_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { TierRanking } from '../base/screens/TierRanking';
import { ChallengeRankListItem } from './ChallengeRankListItem';

const PLACES = 100;

export class ChallengeRankForm extends TierRanking {
  static override prefabPath = FormPath.CHALLENGE_RANK_FORM;
  protected rowType = ChallengeRankListItem;

  override initForm(): Promise<void> {
    // Read once, so that both bounds below belong to the same month.
    const now = systemTimeMgr.systemTime;
    const [activity] = analysesActivityConfig.getActivityInfoByActivityId(ACTIVITY_ID.CHALLENGE_RANK);
    this.rankTipLabel!.text = '每月1号0点清算积分并发送奖励';
    return this.showRanking(activity, ACTIVITY_RANK_TYPE.MONTH_CHALLENGE_RANK, PLACES, [
      TimeUtil.getMonthFirstTime(now),
      TimeUtil.getMonthEndTime(now),
    ]);
  }
}
register('ChallengeRankForm', ChallengeRankForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CHALLENGE_RANK_FORM]: ChallengeRankForm;
  }
}
