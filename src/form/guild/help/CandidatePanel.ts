import { BinderForm, binder, playTap } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import type { Button, ComponentClass, Node } from '../../../engine';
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
    this.page = page;
    this.select(0);
    this.enableButtons(page.length > 0);
  }

  /**
   * Calls `deal` for each player of the page, one after the other, and empties the page. Returns false when another page
   * is shown by then.
   */
  protected async dealWithAll(deal: (candidate: T) => Promise<unknown>): Promise<boolean> {
    const { page } = this;
    // Otherwise a player could tap "refuse all" while "accept all" is still running.
    this.enableButtons(false);
    for (const candidate of page) await deal(candidate);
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
