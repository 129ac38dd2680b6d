import { type Node, register } from '../../engine';
import { GDcRunMode, GDcRunSortType } from './enums';
import { type GDcDataNode, GDcMark } from './GDcDataNode';
import { GDcManager } from './GDcManager';
import { GDcUnit, type GDcUnitConfig } from './GDcUnit';
import type { GDcUnitConfigSetup } from './GDcUnitConfigSetup';

/** Put this component on a node to draw everything below it with fewer draw calls. */
export class GDcRun extends GDcMark implements GDcUnitConfig {
  /** How the run draws the nodes below its own. */
  mode = GDcRunMode.No;
  /** The node at which the shown area lies; by default the run's own. */
  cutNode: Node | null = null;
  /** The node that gives the area its size and anchor point; by default the `cutNode`. */
  cutTran: Node | null = null;
  /** The width of the area, in the node's units or in percent of the width of `cutTran`. */
  cutWidth = 0;
  /** The height of the area, in the node's units or in percent of the height of `cutTran`. */
  cutHeight = 0;
  /** How the nodes are sorted to save draw calls. */
  sortType = GDcRunSortType.No;
  /** Keeps nodes from being sorted past a mask. */
  stopMask = true;
  /** Keeps nodes from being sorted past a translucent one. */
  stopAlpha = true;
  /** Keeps nodes from being sorted past one that has a run of its own. */
  stopUnit = true;
  /** The sorting rules for `GDcRunSortType.Setup`. The first rule's nodes are drawn over all others. */
  sortSet: GDcUnitConfigSetup[] = [];

  readonly unit = new GDcUnit(this);

  override onEnable(): void {
    this.unit.node = this.node;
    GDcManager.instance.add(this);
  }

  override onDisable(): void {
    GDcManager.instance.del(this);
  }

  mark(data: GDcDataNode): void {
    data.dcRun = true;
  }
}
register('GDcRun', GDcRun);
