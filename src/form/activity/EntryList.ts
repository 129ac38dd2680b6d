import { BaseForm, follow } from '../../components/base';
import { type ScrollList, type ScrollListItem, setUpList } from '../../components/list';
import { type ActivityWindow, analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo, ActivityInfo } from '../../config/records/activity';
import { rateAndSort } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import type { Button, ComponentClass, Label, Node } from '../../engine';
import { ActivityListItem } from './ActivityListItem';
import { timeText } from './hubMenu';

/** The base of pop-ups that list the entries of one activity. Their prefab is `entryListPrefab(Class, …)`. */
export abstract class EntryList extends BaseForm {
  override isOfTheDay = true;
  override isAboutOne = true;

  closeBtn!: Button;
  formTitleLabel!: Label;
  activityNoteLabel!: Label;
  activityTimeLabel!: Label;
  activityScrollViewNode!: Node;
  activityScrollList!: ScrollList<ActivityAwardInfo>;

  protected rowType: ComponentClass<ScrollListItem<ActivityAwardInfo>> = ActivityListItem;
  protected grid = { colCount: 1, itemSpaceX: 0, itemSpaceY: 4 };
  protected isNamedByActivity = true;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.activityScrollList = await setUpList(this.activityScrollViewNode, this.rowType, this.grid);
  }

  /** Lists the entries of an activity while it runs. `otherwise` is its period if the server doesn't switch it on. */
  protected showActivity(activityId: number, activityIndex: number, otherwise?: ActivityWindow) {
    const info = analysesActivityConfig.getActivityInfoByActivityIndex(activityId, activityIndex);
    const activity = activityServerData.getGameActivityDataByActivityIndex(activityId, activityIndex);
    return this.showEntries(info, activity ?? otherwise, info && activity ? timeText(info, activity) : '');
  }

  /** Sorts the entries only now and not on later redraws, so that a row stays in place when its award is claimed. */
  protected showEntries(info: ActivityInfo | null | undefined, window: ActivityWindow | undefined, time: string) {
    const isOn = info && window;
    if (isOn && this.isNamedByActivity) this.formTitleLabel.text = info.title;
    this.activityNoteLabel.text = isOn ? info.titleDesc || info.title : this.formTitleLabel.text;
    this.activityTimeLabel.text = time;
    this.activityTimeLabel.node.parent!.active = time !== '';
    this.activityScrollList.showPage(info, isOn ? rateAndSort(info, window) : []);
    return follow(this, this.notifyUpdateActivityAwardData);
  }

  notifyUpdateActivityAwardData(): void {
    this.activityScrollList.refreshItemData();
  }
}
