/*
 * Shows the player's ranking awards in a list whose order is fixed when the screen opens. loadForm
 * builds the list, initForm requests the records and notes the order of their ids, and draw puts
 * the current records into that order. The list must exist before draw runs.
 */
import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { roleServerData } from '../../data/roleServerData';
import { FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { loadRankAwards } from '../../net/playerLoading';
import type { RankAwardData } from '../../protocols/records';
import { RankAwardListItem } from './RankAwardListItem';

/** The player's awards from rankings that have ended. */
export class RankAwardDataForm extends BaseForm {
  static override prefabPath = FormPath.RANK_AWARD_DATA_FORM;
  override isOfTheDay = true;

  closeBtn!: Button;
  awardScrollViewNode!: Node;
  awardScrollList!: ScrollList<RankAwardData>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.awardScrollList = await setUpList(this.awardScrollViewNode, RankAwardListItem, { itemSpaceY: 2 });
  }

  override async initForm(): Promise<void> {
    // If this request fails, the screen shows the awards that the client already has.
    await loadRankAwards(logicClient);
    // The screen may have been closed while the request was under way.
    if (!this.isValid) return;
    // Only ids are kept, because the records are read afresh at each draw. Statuses 1, 2, 1 for
    // ids 7, 8, 9 give the order 8, 7, 9, as equal statuses keep their sequence.
    const order = roleServerData
      .getRankAwardDataList()
      .toSorted((a, b) => b.status - a.status)
      .map(({ id }) => id);
    await follow(this, () => this.draw(order));
  }

  /** Claimed awards stay in their places. */
  private draw(order: readonly number[]): void {
    // toSorted works on a copy, so the stored list keeps its own order. A record whose id isn't in
    // the order gets index -1 and comes first.
    const records = roleServerData.getRankAwardDataList().toSorted((a, b) => order.indexOf(a.id) - order.indexOf(b.id));
    this.awardScrollList.replaceListData(records);
  }
}
register('RankAwardDataForm', RankAwardDataForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.RANK_AWARD_DATA_FORM]: RankAwardDataForm;
  }
}
