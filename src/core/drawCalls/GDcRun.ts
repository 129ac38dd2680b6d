import { type Node, register } from '../../engine';
import { GDcRunMode, GDcRunSortType } from './enums';
import { type GDcDataNode, GDcMark } from './GDcDataNode';
import { GDcManager } from './GDcManager';
import { GDcUnit, type GDcUnitConfig } from './GDcUnit';
import type { GDcUnitConfigSetup } from './GDcUnitConfigSetup';

/** Goes on the root of what is to be drawn with fewer draw calls. */
export class GDcRun extends GDcMark implements GDcUnitConfig {
  /** 运行模式 */
  mode = GDcRunMode.No;
  /** 自定义剪切区Node. Where the area lies; without one, at the own node. */
  cutNode: Node | null = null;
  /** 自定义剪切区UITrans. Gives the area its size and anchor point; without one, the `cutNode` does. */
  cutTran: Node | null = null;
  /** 剪切宽度. In the node's units, or in percent of its size. */
  cutWidth = 0;
  /** 剪切高度 */
  cutHeight = 0;
  /** 排序类型 */
  sortType = GDcRunSortType.No;
  /** 不穿透Mask. Whether nothing may be moved past a mask, … */
  stopMask = true;
  /** 不穿透透明. … a translucent node, … */
  stopAlpha = true;
  /** 不穿透DCRun. … or a node with its own run. */
  stopUnit = true;
  /** 排序配置. The first rule's nodes are drawn over all others. */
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
