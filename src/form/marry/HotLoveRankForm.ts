/*
 * Connects the shared tier ranking with the activity for the love ranking and with the server call
 * for the week's list. The rows and their drawing come from `rowType` and the base class.
 */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { ACTIVITY_ID } from '../../define';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { TierRanking } from '../base/screens/TierRanking';
import { HotLoveRankListItem } from './HotLoveRankListItem';

/** The week's leaderboard of couples, by their "hot love" points. */
export class HotLoveRankForm extends TierRanking {
  static override prefabPath = FormPath.HOT_LOVE_RANK_FORM;
  protected rowType = HotLoveRankListItem;

  override initForm(): Promise<void> {
    const activity = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY_ID.LOVE_RANK, 0);
    // The request is handed over as a function, so this line sends nothing by itself. A null
    // activity becomes undefined.
    return this.showRanks(activity ?? undefined, () => logicClient.ApiGetWeeklyHotPointRankDataList());
  }
}
register('HotLoveRankForm', HotLoveRankForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.HOT_LOVE_RANK_FORM]: HotLoveRankForm;
  }
}
