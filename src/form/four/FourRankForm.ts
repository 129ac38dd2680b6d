/*
 * Shows the weekly four-player ranking. The shared TierRanking does the drawing; this class
 * supplies the row type, the activity, the kind of ranking and the number of places.
 */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { ACTIVITY_ID, ACTIVITY_RANK_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { TierRanking } from '../base/screens/TierRanking';
import { FourRankListItem } from './FourRankListItem';

const PLACES = 100;

/** The weekly ranking of who has passed the four-player stage most often. */
export class FourRankForm extends TierRanking {
  static override prefabPath = FormPath.FOUR_RANK_FORM;
  protected rowType = FourRankListItem;

  override initForm(): Promise<void> {
    // Takes the first activity with this id. If there is none, undefined is passed on to
    // showRanking.
    const [activity] = analysesActivityConfig.getActivityInfoByActivityId(ACTIVITY_ID.FOUR_PASS_RANK);
    return this.showRanking(activity, ACTIVITY_RANK_TYPE.WEEKLY_FOUR_PASS_RANK, PLACES);
  }
}
register('FourRankForm', FourRankForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FOUR_RANK_FORM]: FourRankForm;
  }
}
