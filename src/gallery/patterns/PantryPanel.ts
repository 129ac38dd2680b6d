import { BinderForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import type { ItemRecord } from '../../data/items';
import { propServerData } from '../../data/propServerData';
import { DATA_TYPE } from '../../define';
import { type Node, register } from '../../engine';
import { PropGrid } from '../../form/base/PropGrid';

export class PantryPanel extends BinderForm {
  propListNode!: Node;
  private propList: Promise<ScrollList<ItemRecord | null>> | null = null;

  override onEnable(): void {
    void follow(this, this.showProps);
  }

  private async showProps(): Promise<void> {
    this.propList ??= setUpList(this.propListNode, PropGrid, { colCount: 6, itemSpaceX: 10, itemSpaceY: 10 });
    const list = await this.propList;
    if (!this.isValid) return;
    const held = Object.entries(propServerData.getPropDataList());
    list.replaceListData(
      held.map(([id, propsCount]) => ({ dataType: DATA_TYPE.PROP, propsId: Number(id), propsCount })),
    );
  }
}
register('PantryPanel', PantryPanel);
