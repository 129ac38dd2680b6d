import { type Node, register } from '../../engine';
import { GDcRunMode, GDcRunSortType } from './enums';
import { type GDcDataNode, GDcMark } from './GDcDataNode';
import { GDcManager } from './GDcManager';
import { GDcUnit, type GDcUnitConfig } from './GDcUnit';
import type { GDcUnitConfigSetup } from './GDcUnitConfigSetup';

/** Put this component on a node to draw everything below it with fewer draw calls. */
export class GDcRun extends GDcMark implements GDcUnitConfig {
  /** 运行模式 */
  mode = GDcRunMode.No;
  /** 自定义剪切区Node. The node at which the shown area lies; by default the run's own. */
  cutNode: Node | null = null;
  /** 自定义剪切区UITrans. The node that gives the area its size and anchor point; by default the `cutNode`. */
  cutTran: Node | null = null;
  /** 剪切宽度. In the node's units, or in percent of its size. */
  cutWidth = 0;
  /** 剪切高度 */
  cutHeight = 0;
  /** 排序类型 */
  sortType = GDcRunSortType.No;
  /** 不穿透Mask. Keeps nodes from being sorted past a mask. */
  stopMask = true;
  /** 不穿透透明. Keeps nodes from being sorted past a translucent one. */
  stopAlpha = true;
  /** 不穿透DCRun. Keeps nodes from being sorted past one that has a run of its own. */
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
