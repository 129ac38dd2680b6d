/*
 * Shows the player's props in a grid of six columns. Enabling the panel lets `follow` run
 * `showProps`, which creates the list on its first run and afterwards only replaces the data.
 */
import { BinderForm, follow } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import type { ItemRecord } from '../../data/items';
import { heldProps } from '../../data/propServerData';
import { type Node, register } from '../../engine';
import { PropGrid } from '../../form/base/PropGrid';

export class PantryPanel extends BinderForm {
  propListNode!: Node;
  /**
   * Holds the promise, not the list, so that a run during the set-up waits for the same list
   * instead of creating a second one.
   */
  private propList: Promise<ScrollList<ItemRecord | null>> | null = null;

  override onEnable(): void {
    void follow(this, this.showProps);
  }

  private async showProps(): Promise<void> {
    this.propList ??= setUpList(this.propListNode, PropGrid, { colCount: 6, itemSpaceX: 10, itemSpaceY: 10 });
    const list = await this.propList;
    // The panel may have been destroyed while the list was being set up.
    if (!this.isValid) return;
    list.replaceListData(heldProps());
  }
}
register('PantryPanel', PantryPanel);
