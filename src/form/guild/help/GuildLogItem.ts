/*
 * Shows the guild's log in pages of up to 100 lines. The first showing and both buttons go through
 * turnTo, which asks for a range of lines and then updates the range, the buttons, the label and
 * the list together. The range in the fields is thus the one on the screen, and the buttons count
 * from it. bindComponent has to finish first, because it sets up the list.
 */
import { BinderForm, binder, onTap } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { guildServerData } from '../../../data/guildServerData';
import { fetchFor, told } from '../../../dialog/fetchFor';
import { type Button, type Label, type Node, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { GuildLogListItem } from './GuildLogListItem';

const PAGE_SIZE = 100;

/** What has happened in the guild, a page at a time. */
export class GuildLogItem extends BinderForm {
  previousBtn!: Button;
  nextBtn!: Button;
  pageLabel!: Label;
  logListNode!: Node;
  logList!: ScrollList<string>;

  private from = 0;
  private to = PAGE_SIZE;
  private total = 0;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.previousBtn, () => this.onClickPrevious());
    onTap(this.nextBtn, () => this.onClickNext());
    this.logList = await setUpList(this.logListNode, GuildLogListItem);
  }

  updateGuildLog(): Promise<void> {
    return this.turnTo(this.from, this.to);
  }

  /** Changes the page only when its content has come. When the reply is lost, the player stays on the old page. */
  private async turnTo(from: number, to: number): Promise<void> {
    const guild = guildServerData.getGuildData();
    if (!guild) return;
    const log = await fetchFor(this, () => told(logicClient.ApiGetGuildLogList(guild.guildId, from, to)));
    if (!log) return;
    Object.assign(this, { from, to, total: log.total ?? 0 });
    this.previousBtn.interactable = this.from > 0;
    this.nextBtn.interactable = this.total > this.to;
    this.pageLabel.text = `${Math.ceil(this.from / PAGE_SIZE) + 1} / ${Math.ceil(this.total / PAGE_SIZE) || 1}`;
    this.logList.updateListData(log.arrGuildLogList);
  }

  private onClickPrevious(): Promise<void> {
    // The end is counted from the new start, because the last page can be short: 200 to 250 goes
    // back to 100 to 200.
    const from = Math.max(0, this.from - PAGE_SIZE);
    return this.turnTo(from, from + PAGE_SIZE);
  }

  private onClickNext(): unknown {
    // The end stops at the total, so with 250 lines, 100 to 200 is followed by 200 to 250.
    return this.total > this.to && this.turnTo(this.to, Math.min(this.to + PAGE_SIZE, this.total));
  }
}
register('GuildLogItem', GuildLogItem);
