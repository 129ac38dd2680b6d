import { BinderForm, binder, follow, newestRequest } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import type { ActivityAwardInfo } from '../../../config/records/activity';
import { periodOf, rateAndSort } from '../../../data/activityEntries';
import { ACTIVITY_ID } from '../../../define';
import { type Label, type Node, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { loadGuildRecharges } from '../../../net/playerLoading';
import { ActivityListItem } from '../../activity/ActivityListItem';
import { windowText } from '../../activity/hubMenu';
import { firstActivity } from './rankings';

/** The awards for what the whole guild has recharged, or for what the player himself has. */
export class GuildRechargeItem extends BinderForm {
  titleLabel!: Label;
  timeLabel!: Label;
  noteLabel!: Label;
  entryListNode!: Node;
  entryList!: ScrollList<ActivityAwardInfo>;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.entryList = await setUpList(this.entryListNode, ActivityListItem, { itemSpaceY: 5 });
  }

  /** Shows the activity. When the guild's sum can't be fetched, the last known one stays. */
  async updateGuildRechargeData(activityId: ACTIVITY_ID): Promise<void> {
    const isNewest = newestRequest(this);
    const running = firstActivity(activityId);
    if (!running) return this.showNothing();
    const { info } = running;
    const window = periodOf(info, running.window);
    if (activityId === ACTIVITY_ID.GUILD_TOTAL_RECHARGE) await loadGuildRecharges(logicClient);
    if (!isNewest()) return;
    this.titleLabel.text = info.title;
    this.timeLabel.text = windowText(window);
    this.noteLabel.text = `注意：${info.titleDesc}`;
    this.entryList.showPage(info, rateAndSort(info, window));
    await follow(this, () => this.entryList.refreshItemData());
  }

  /** Empties the panel, which serves two activities and may still show the other one. */
  private showNothing(): void {
    this.titleLabel.text = '活动未开启';
    this.timeLabel.text = '';
    this.noteLabel.text = '';
    this.entryList.showPage(null, []);
  }
}
register('GuildRechargeItem', GuildRechargeItem);
