/*
 * Shows a panel with a scrolling list whose rows come from `openGuideRows` and are drawn by
 * `OpenGuideListItem`. Loading sets up the list once; after that, `follow` runs the callback that
 * computes the rows anew and replaces the whole list.
 */
import { BaseForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import type { GuideMissInfo } from '../../data/guide';
import { FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { OpenGuideListItem } from './OpenGuideListItem';
import { openGuideRows } from './openGuideRules';

/** Lists the features that the player has not opened yet, and automatic battles that bring him closer to them. */
export class OpenGuideForm extends BaseForm {
  static override prefabPath = FormPath.OPEN_GUIDE_FROM;

  closeBtn!: Button;
  scrollViewNode!: Node;
  scrollList!: ScrollList<GuideMissInfo>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    // The list exists only once this promise has resolved, so `initForm` relies on `loadForm`
    // having finished.
    this.scrollList = await setUpList(this.scrollViewNode, OpenGuideListItem, { itemSpaceY: 8 });
  }

  override initForm(): Promise<void> {
    return follow(this, () => this.scrollList.replaceListData(openGuideRows()));
  }
}
register('OpenGuideForm', OpenGuideForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.OPEN_GUIDE_FROM]: OpenGuideForm;
  }
}
