/*
 * Lists the guild awards that the server holds for the player and deletes those already received.
 * `bindComponent` has to finish before `updateGuildAwardData`, which needs the list it sets up.
 * The records of the last fetch are kept in `arrGuildAwardDataList`, from which a tap on the
 * button picks what to delete.
 */
import { BinderForm, binder, follow, hide, onTap, show } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { fetchFor } from '../../../dialog/fetchFor';
import { type Button, type Node, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { patiently } from '../../../net/patiently';
import type { GuildAwardData } from '../../../protocols/records';
import { GuildAwardListItem, isReceived } from './GuildAwardListItem';

/** The awards that the player has won in the guild's rankings, waiting to be claimed. */
export class GuildAwardItem extends BinderForm {
  deleteBtn!: Button;
  awardListNode!: Node;
  awardList!: ScrollList<GuildAwardData>;
  arrGuildAwardDataList: GuildAwardData[] = [];

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    hide(this.deleteBtn);
    onTap(this.deleteBtn, () => this.deleteReceived(), { sound: null });
    this.awardList = await setUpList(this.awardListNode, GuildAwardListItem, { itemSpaceY: 5 });
  }

  async updateGuildAwardData(): Promise<void> {
    const records = await fetchFor(this, () => logicClient.ApiGetGuildAwardDataList());
    // A fetch without a result leaves the former records and rows in place.
    if (!records) return;
    this.arrGuildAwardDataList = records;
    if (records.length) show(this.deleteBtn);
    this.awardList.replaceListData(records);
    await follow(this, () => this.awardList.refreshItemData());
  }

  private async deleteReceived(): Promise<void> {
    let wasAnswered = false;
    // `filter` makes an array of its own, so the loop keeps to the awards that were received at
    // the tap. Requests go out one after another.
    for (const { id } of this.arrGuildAwardDataList.filter(isReceived)) {
      if ((await patiently(logicClient.ApiDeleteGuildAwardData(id))).isSucc) wasAnswered = true;
    }
    // One successful deletion is enough to fetch the list again. The panel may have been closed
    // during the requests, hence `isValid`.
    if (wasAnswered && this.isValid) await this.updateGuildAwardData();
  }
}
register('GuildAwardItem', GuildAwardItem);
