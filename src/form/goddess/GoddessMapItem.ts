/*
 * Places one map's door on the picture of its ruin and reports a tap on it to the list's callBack,
 * with the map as its payload.
 */
import { onTap, setShown } from '../../components/base';
import { setGrey } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import type { MapInfo } from '../../config/records/chapter';
import { GODDESS_MAX_PASS_INDEX } from '../../define';
import { type Button, type Label, type Node, register } from '../../engine';

export interface RuinPoint {
  map: MapInfo;
  point: { x: number; y: number };
  isOpen: boolean;
  isChosen: boolean;
}

/** The door of a map in the picture of its ruin. The last map has a door of its own kind. */
export class GoddessMapItem extends ScrollListItem<RuinPoint> {
  mapIndexBtn!: Button;
  mapEndIndexBtn!: Button;
  selectStatusNode!: Node;
  mapNameLabel!: Label;

  /**
   * Sets both doors and the mark on each call, shown or hidden, so an item reused for another map
   * keeps nothing from the one before.
   */
  override updateItem(place: RuinPoint, index: number): void {
    super.updateItem(place, index);
    const { map, point, isOpen, isChosen } = place;
    // An index above the limit counts as last too, so exactly one of the two doors is shown.
    const isLast = map.index >= GODDESS_MAX_PASS_INDEX;
    this.node.setPosition(point.x, point.y);
    this.mapNameLabel.text = map.mapName;
    setShown(isChosen, this.selectStatusNode);
    setShown(!isLast, this.mapIndexBtn);
    setShown(isLast, this.mapEndIndexBtn);
    const door = isLast ? this.mapEndIndexBtn : this.mapIndexBtn;
    // A closed map keeps its door and name in view, but the door is grey and does not take taps.
    door.interactable = isOpen;
    setGrey(door, !isOpen);
    onTap(door, () => this.callBack?.(this, map));
  }
}
register('GoddessMapItem', GoddessMapItem);
