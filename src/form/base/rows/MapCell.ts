/*
 * Turns a tap on a list cell into the list's callback and shows a highlight on the chosen one. The
 * handler reads `itemData` at the moment of the tap, so a cell that has been given another map
 * reports that one.
 */
import { onTap } from '../../../components/base';
import { ScrollListItem } from '../../../components/list';
import type { MapInfo } from '../../../config/records/chapter';
import { SELECT_STATUS } from '../../../define/client';
import type { Node } from '../../../engine';

/** The base of cells in a list of maps, from which the player chooses one by a tap. */
export class MapCell<T extends MapInfo = MapInfo> extends ScrollListItem<T> {
  selectNode!: Node;
  protected tapSound: string | null = null;

  override onLoad(): void {
    const choose = () => this.itemData && this.canBeChosen(this.itemData) && this.callBack?.(this, this.itemData);
    onTap(this.node, choose, { sound: this.tapSound });
  }

  protected canBeChosen(_map: T): boolean {
    return true;
  }

  /**
   * Maps are compared by reference: an equal copy counts as another map and takes the highlight
   * away.
   */
  override updateItemStatus(map: T | null, status: SELECT_STATUS): boolean {
    this.resetItemStatus(map === this.itemData ? status : SELECT_STATUS.UNSELECT);
    return this.selectNode.active;
  }

  override resetItemStatus(status: SELECT_STATUS): void {
    this.selectNode.active = status === SELECT_STATUS.SELECT;
  }
}
