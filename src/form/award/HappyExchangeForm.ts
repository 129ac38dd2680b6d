/*
 * Shows the goods of the exchange activity and the player's points. loadForm builds the list,
 * initForm fills it from the config of the running activity, and updateHappyPoint keeps the points
 * and the cells up to date.
 */
import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_ID, ROLE_BASE_ID } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { OFFER_GRID } from '../activity/offerLooks';
import { HappyExchangeGrid } from './HappyExchangeGrid';

/** The shop where players spend their points from the happy wheel. */
export class HappyExchangeForm extends BaseForm {
  static override prefabPath = FormPath.HAPPY_EXCHANGE_FORM;

  closeBtn!: Button;
  happyPointLabel!: Label;
  scrollViewNode!: Node;
  scrollList!: ScrollList<ActivityAwardInfo>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    // initForm uses the list without a check, so it has to wait until this is done.
    this.scrollList = await setUpList(this.scrollViewNode, HappyExchangeGrid, OFFER_GRID);
  }

  override initForm(): Promise<void> {
    // Takes the first activity with this id and ignores others. Its index picks the matching
    // entries of the config.
    const [activity] = activityServerData.getGameActivityDataByActivityId(ACTIVITY_ID.HAPPY_EXCHANGE);
    const info =
      activity && analysesActivityConfig.getActivityInfoByActivityIndex(activity.activityId, activity.activityIndex);
    // Without a running activity, info is undefined and the shop opens with an empty list.
    this.scrollList.updateListData(info?.arrActivityAwardInfoList ?? []);
    return follow(this, this.updateHappyPoint);
  }

  updateHappyPoint(): void {
    this.happyPointLabel.text = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.HAPPY_POINT);
    // The goods stay the same when the points change, so the cells are refreshed and the list is
    // not filled again.
    this.scrollList.refreshItemData();
  }
}
register('HappyExchangeForm', HappyExchangeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.HAPPY_EXCHANGE_FORM]: HappyExchangeForm;
  }
}
