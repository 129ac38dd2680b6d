/*
 * Shows the sea god's exchange as a scrolling list of offers. Loading builds the list once, and
 * each opening then fills it from `seaExchange` and hands its refresh to `follow`.
 */
import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { rateAndSort } from '../../data/activityEntries';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { ActivityListItem } from '../activity/ActivityListItem';
import { seaExchange } from './exchange';

/** Exchanges the sea god's crystals for prizes. */
export class SeaActivityForm extends BaseForm {
  closeBtn!: Button;
  formTitleLabel!: Label;
  activityScrollViewNode!: Node;

  private list!: ScrollList;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    // `initForm` uses this list at once, so loading must have finished before it runs.
    this.list = await setUpList(this.activityScrollViewNode, ActivityListItem, { itemSpaceY: 2 });
  }

  override initForm(): Promise<void> {
    const exchange = seaExchange();
    this.formTitleLabel.text = exchange?.info.title ?? '海神兑换';
    // While the exchange is not running, `exchange` is null: the list gets null instead of
    // entries, and the title above falls back to its fixed text.
    this.list.updateListData(exchange && rateAndSort(exchange.info, exchange.window));
    return follow(this, () => this.list.refreshItemData());
  }
}
register('SeaActivityForm', SeaActivityForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.SEA_ACTIVITY_FORM]: SeaActivityForm;
  }
}
