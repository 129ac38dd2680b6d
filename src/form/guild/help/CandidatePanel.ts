import { BinderForm, binder } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { AudioMgr } from '../../../core/AudioMgr';
import { AUDIO_FILE_PATH } from '../../../define';
import type { Button, ComponentClass, Node } from '../../../engine';
import { choiceAmong } from '../../base/inPlace';
import { slideTips } from '../../tips/slideTips';
import type { GuildRoleRow } from '../GuildRoleRow';

/** The base of the panels that show a page of players who might join, one of them selected. */
export abstract class CandidatePanel<T> extends BinderForm {
  candidateListNode!: Node;

  protected page: T[] = [];
  protected selected: T | undefined;
  private list: ScrollList<T> | null = null;

  /** Those that are of no use on an empty page. */
  protected abstract get buttons(): (Button | null)[];

  protected async bindList(rowType: ComponentClass<GuildRoleRow<T>>): Promise<void> {
    binder.bindComponent(this);
    this.list = await setUpList(this.candidateListNode, rowType, {
      colCount: 2,
      itemSpaceX: 5,
      itemSpaceY: 5,
      callBack: (row) => {
        AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
        this.select(row.scrollItemIdx);
      },
    });
    this.enableButtons(false);
  }

  protected showPage(page: T[]): void {
    this.list!.updateListData(page);
    this.take(page, 0);
  }

  /** The same page after somebody has left it: the list stays where it is, and so does the choice as far as it can. */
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
   * One after the other, whatever the answers; then the page is empty, and `sum` tells how many answers were good.
   * False when another page has taken its place.
   */
  protected async dealWithAll(
    deal: (candidate: T) => Promise<unknown>,
    sum?: (count: number) => string,
  ): Promise<boolean> {
    const { page } = this;
    let count = 0;
    // On a slow line "refuse all" could otherwise overtake "accept all".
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
