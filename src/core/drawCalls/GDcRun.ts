import { type Node, register } from '../../engine';
import { GDcRunMode, GDcRunSortType } from './enums';
import { type GDcDataNode, GDcMark } from './GDcDataNode';
import { GDcManager } from './GDcManager';
import { GDcUnit, type GDcUnitConfig } from './GDcUnit';
import type { GDcUnitConfigSetup } from './GDcUnitConfigSetup';

/**
 * Put this component on a node to draw everything below it with fewer draw calls. The Chinese words beside the settings
 * are their labels in the scene editor.
 */
export class GDcRun extends GDcMark implements GDcUnitConfig {
  /** How the run draws the nodes below its own (运行模式). */
  mode = GDcRunMode.No;
  /** The node at which the shown area lies; by default the run's own (自定义剪切区Node). */
  cutNode: Node | null = null;
  /** The node that gives the area its size and anchor point; by default the `cutNode` (自定义剪切区UITrans). */
  cutTran: Node | null = null;
  /** The width of the area, in the node's units or in percent of the width of `cutTran` (剪切宽度). */
  cutWidth = 0;
  /** The height of the area, in the node's units or in percent of the height of `cutTran` (剪切高度). */
  cutHeight = 0;
  /** How the nodes are sorted to save draw calls (排序类型). */
  sortType = GDcRunSortType.No;
  /** Keeps nodes from being sorted past a mask (不穿透Mask). */
  stopMask = true;
  /** Keeps nodes from being sorted past a translucent one (不穿透透明). */
  stopAlpha = true;
  /** Keeps nodes from being sorted past one that has a run of its own (不穿透DCRun). */
  stopUnit = true;
  /** The sorting rules for `GDcRunSortType.Setup`. The first rule's nodes are drawn over all others (排序配置). */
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
