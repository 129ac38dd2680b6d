/*
 * Fills the exchange shop with the awards of the running exchange activity and shows how much
 * broken gold the player holds. loadForm has to finish first, because initForm already writes into
 * the list that it creates. The list's content is set once by updateActivityData, while
 * notifyUpdatePropData renews the count and the cells.
 */
import { follow, TemplateForm } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { activityServerData } from '../../data/activityServerData';
import { heldCount, propRecord } from '../../data/items';
import { ACTIVITY_ID, GAME_PROP_ID } from '../../define';
import { ACTIVITY_INDEX, FormPath } from '../../define/client';
import { type Label, type Node, register } from '../../engine';
import { OFFER_GRID } from '../activity/offerLooks';
import { showItem } from '../base/PropGrid';
import { FourActivityListItem } from './FourActivityListItem';

/** The shop where players spend the broken gold of the four-player stage. */
export class FourActivityForm extends TemplateForm {
  static override prefabPath = FormPath.FOUR_ACTIVITY_FORM;
  override currencyBar = 'wanted' as const;

  propNode!: Node;
  propCountLabel!: Label;
  activityListNode!: Node;
  activityScrollList!: ScrollList<ActivityAwardInfo>;

  override async loadForm(): Promise<void> {
    super.loadForm();
    this.activityScrollList = await setUpList(this.activityListNode, FourActivityListItem, OFFER_GRID);
  }

  override initForm(): Promise<void> {
    // The record carries a count of 0; the amount held is written to propCountLabel instead.
    showItem(this.propNode, propRecord(GAME_PROP_ID.BROKEN_GOLD, 0));
    this.updateActivityData();
    return follow(this, this.notifyUpdatePropData);
  }

  updateActivityData(): void {
    const running = activityServerData.getGameActivityDataByActivityIndex(
      ACTIVITY_ID.EXCHANGE,
      ACTIVITY_INDEX.EXCHANGE.FOUR,
    );
    // If no exchange is running, the config isn't asked, and the list receives undefined in place
    // of awards.
    const activity = running && analysesActivityConfig.getActivityInfoById(running.uniqueId);
    this.activityScrollList.updateListData(
      activity?.arrActivityAwardInfoList.filter(({ awardIndex }) => awardIndex >= 0),
    );
  }

  /**
   * The offers themselves stay the same when the player's props change, so the cells are refreshed
   * without a new list.
   */
  notifyUpdatePropData(): void {
    this.propCountLabel.text = heldCount(GAME_PROP_ID.BROKEN_GOLD);
    this.activityScrollList.refreshItemData();
  }
}
register('FourActivityForm', FourActivityForm);

/**
 * Ties the path to this class in the type of Screens. It exists for the type checker only and does
 * nothing at run time.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FOUR_ACTIVITY_FORM]: FourActivityForm;
  }
}
