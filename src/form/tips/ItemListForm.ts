import { BaseForm } from '../../components/base';
import { type ScrollList, type ScrollListItem, setUpList } from '../../components/list';
import { FORM_TYPE } from '../../define/constant';
import type { Button, ComponentClass, Label, Node } from '../../engine';
import { type ItemRecord, padList } from '../base/items';

export type ItemClick = (item: ItemRecord) => unknown;

const LEAST_CELLS = 12;
const GAP = 15;

/** A pop-up that lists items under a title. Its cells open no tips: a tap goes to the opener, if he wants it. */
export class ItemListForm extends BaseForm {
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  formTitleLabel: Label | null = null;
  closeBtn: Button | null = null;
  scrollViewNode: Node | null = null;
  scrollList: ScrollList<ItemRecord | null> | null = null;
  GridClickFunction: ItemClick | null = null;

  protected async setUp(cell: ComponentClass<ScrollListItem<ItemRecord>>, colCount: number): Promise<void> {
    this.closeWith(this.closeBtn);
    this.scrollList = await setUpList(this.scrollViewNode, cell, {
      colCount,
      itemSpaceX: GAP,
      itemSpaceY: GAP,
      callBack: (_cell, item) => this.GridClickFunction?.(item),
    });
  }

  protected showItems(items: readonly ItemRecord[], title: string, onClick?: ItemClick): void {
    this.formTitleLabel!.text = title;
    this.GridClickFunction = onClick ?? null;
    this.showAwardPropDataList(items);
  }

  showAwardPropDataList(items: readonly ItemRecord[]): void {
    const list = this.scrollList!;
    list.updateListData(padList(items, LEAST_CELLS));
    // A few rows stand in the middle of their box.
    list.node.y = -Math.max(0, list.viewHeight - list.content!.height - GAP) / 2;
  }
}
