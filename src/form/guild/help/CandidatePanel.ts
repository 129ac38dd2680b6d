import { BinderForm, binder, playTap } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { slideTips } from '../../../dialog/slideTips';
import type { Button, ComponentClass, Node } from '../../../engine';
import { choiceAmong } from '../../base/inPlace';
import type { GuildRoleRow } from '../GuildRoleRow';

/** The base of panels with players who may join the guild, a page at a time. One of them is selected. */
export abstract class CandidatePanel<T> extends BinderForm {
  candidateListNode!: Node;

  protected page: T[] = [];
  protected selected: T | undefined;
  private list: ScrollList<T> | null = null;

  /** The buttons that are switched off while the page is empty. */
  protected abstract get buttons(): (Button | null)[];

  protected async bindList(rowType: ComponentClass<GuildRoleRow<T>>): Promise<void> {
    binder.bindComponent(this);
    this.list = await setUpList(this.candidateListNode, rowType, {
      colCount: 2,
      itemSpaceX: 5,
      itemSpaceY: 5,
      callBack: (row) => {
        playTap();
        this.select(row.scrollItemIdx);
      },
    });
    this.enableButtons(false);
  }

  protected showPage(page: T[]): void {
    this.list!.updateListData(page);
    this.take(page, 0);
  }

  /**
   * Shows the page again after some players have left it. The list doesn't scroll, and the selected player stays
   * selected if he is still there.
   */
  protected refreshPage(page: T[], keyOf: (candidate: T) => unknown): void {
    this.list!.replaceListData(page);
    this.take(page, choiceAmong(page, this.page, this.page.indexOf(this.selected!), keyOf));
  }

  private take(page: T[], choice: number): void {
    this.page = page;
    this.select(choice);
    this.enableButtons(page.length > 0);
  }

  /**
   * Calls `deal` for each player of the page, one after the other, and empties the page. `sum` turns the number of
   * successes into a message. Returns false when another page is shown by then.
   */
  protected async dealWithAll(
    deal: (candidate: T) => Promise<unknown>,
    sum?: (count: number) => string,
  ): Promise<boolean> {
    const { page } = this;
    let count = 0;
    // Otherwise a player could tap "refuse all" while "accept all" is still running.
    this.enableButtons(false);
    for (const candidate of page) if (await deal(candidate)) count++;
    if (sum) slideTips.addTips(sum(count));
    if (!this.isValid || page !== this.page) return false;
    this.showPage([]);
    return true;
  }

  private enableButtons(isEnabled: boolean): void {
    for (const button of this.buttons) button!.interactable = isEnabled;
  }

  private select(index: number): void {
    this.selected = this.page[index];
    this.list!.selectOnly(index);
  }
}
