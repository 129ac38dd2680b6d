/*
 * Fetches the candidates of the strategy vote and lists them, with four buttons to related
 * screens. `loadForm` binds the buttons and sets up the list, which `initForm` then fills with the
 * sorted reply. The rows share the reply's objects: a granted vote is written into the object, and
 * a refresh of the rows makes it visible.
 */
import { BaseForm, follow, onTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { ACTIVITY_ID as ID } from '../../define';
import { ACTIVITY_INDEX, FormPath } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { StrategyVoteData } from '../../protocols/records';
import { StrategyVoteItem } from './StrategyVoteItem';

const { DAILY, DAILY_FIRST_RECHARGE_RMB, PASS_RANK } = ACTIVITY_INDEX;

/** Authors of strategies, sorted by their votes. A new vote changes their order only at the next opening. */
export class StrategyVoteForm extends BaseForm {
  static override prefabPath = FormPath.STRATEGY_VOTE_FORM;

  closeBtn!: Button;
  rankAwardBtn!: Button;
  dailyVoteBtn!: Button;
  dailyActivityBtn!: Button;
  dailyGiftBtn!: Button;
  voteScrollViewNode!: Node;
  voteScrollList!: ScrollList<StrategyVoteData>;

  /**
   * Must have finished before `initForm`, which uses `voteScrollList`.
   */
  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.rankAwardBtn, () =>
      formMgr.openFormPath(FormPath.ACTIVITY_RANK_AWARD_FORM, ID.PASS_RANK, PASS_RANK.VOTE),
    );
    onTap(this.dailyVoteBtn, () => formMgr.openFormPath(FormPath.STRATEGY_DAILY_AWARD_FORM));
    onTap(this.dailyActivityBtn, () => formMgr.openFormPath(FormPath.DAILY_ACTIVITY_FORM, ID.DAILY, DAILY.PASS));
    onTap(this.dailyGiftBtn, () =>
      formMgr.openFormPath(
        FormPath.DAILY_RECHARGE_GIFT_FORM,
        ID.DAILY_FIRST_RECHARGE_RMB,
        DAILY_FIRST_RECHARGE_RMB.VOTE,
      ),
    );
    const grid = { colCount: 4, itemSpaceX: 10, itemSpaceY: 10 };
    this.voteScrollList = await setUpList(this.voteScrollViewNode, StrategyVoteItem, grid);
  }

  override async initForm(): Promise<void> {
    const candidates = await fetchFor(this, () => logicClient.ApiGetStrategyVoteDataList());
    // Without a reply the list is left untouched, and nothing is followed.
    if (!candidates) return;
    // Sorts the reply in place, highest first: votes of 5, 12 and 9 become 12, 9 and 5. Equal
    // votes keep the order of the reply. Each row takes its rank from its index here, so sorting
    // has to come before the list gets the data.
    this.voteScrollList.updateListData(candidates.sort((a, b) => b.voteValue - a.voteValue));
    // Only refreshes rows, so ranks and heads stay as they were set by `updateItem`.
    await follow(this, () => this.voteScrollList.refreshItemData());
  }
}
register('StrategyVoteForm', StrategyVoteForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.STRATEGY_VOTE_FORM]: StrategyVoteForm;
  }
}
