// Spare: shows where players can walk, as in the gallery's example `Town.road`.

import { setPicture } from '../../components/base';
import { COLOR, FONT } from '../../components/kit';
import { Component, Label, register, Sprite } from '../../engine';
import { addNode } from './parts';

const NO_ROAD = 1;

/** Shows one cell of the town's road. */
export class RoadGrid extends Component {
  row = 0;
  column = 0;

  /**
   * The anchor is the lower left corner, so a cell's position is its index times its size: row 2,
   * column 3 at 40 by 40 lies at (120, 80).
   */
  updateItem(row: number, column: number, width: number, height: number, type: number): void {
    Object.assign(this, { row, column });
    this.node.setAnchor(0, 0);
    this.node.setSize(width, height);
    this.node.setPosition(column * width, row * height);
    this.updateMapGridType(type);
  }

  /**
   * Hides a cell of type 1 and returns before its picture is touched. A later call with another
   * type shows it again, reusing the Sprite.
   */
  updateMapGridType(type: number): void {
    this.node.active = type !== NO_ROAD;
    if (type === NO_ROAD) return;
    const sprite = this.node.getComponent(Sprite) ?? this.node.addComponent(Sprite);
    sprite.customSize = true;
    void setPicture(sprite, `image/town/road/road_grid_${type}/spriteFrame`);
  }

  updateMapGridLabel(): void {
    const { node } = this;
    // The label is made once, in the middle of the size the node has then, so updateItem has to
    // run first.
    const label =
      node.findComponent(Label) ?? addNode(node, 'label', node.width / 2, node.height / 2).addComponent(Label);
    Object.assign(label, { text: this.column, fontSize: FONT.count, color: COLOR.chilliDark });
  }
}
register('RoadGrid', RoadGrid);
