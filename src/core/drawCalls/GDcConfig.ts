import { register } from '../../engine';
import { GDcCutType } from './enums';
import { type GDcDataNode, GDcMark } from './GDcDataNode';
import { GDcManager } from './GDcManager';
import { getRectWH } from './GDcRect';

/** A node that is turned by a quarter has rounding errors below this. */
const STRAIGHT = 1e-6;

/** A cover: goes on nodes that hide everything behind them, such as the opaque ground of a full-screen panel. */
export class GDcConfig extends GDcMark {
  /** What the node hides (覆盖类型). */
  cover = GDcCutType.No;
  /** If true, the node hides nothing while it is translucent (节点透明配置失效). */
  alphaStop = true;
  /** The width of the hidden area, in the node's units or in percent of the node's width (覆盖宽度). */
  coverWidth = 0;
  /** The height of the hidden area, in the node's units or in percent of the node's height (覆盖高度). */
  coverHeight = 0;

  override onEnable(): void {
    GDcManager.instance.addCnf(this);
  }

  override onDisable(): void {
    GDcManager.instance.delCnf(this);
  }

  mark(data: GDcDataNode): void {
    data.isCnf = true;
    const { node } = this;
    const { a, b, c, d } = node._drawn;
    const size = this.coveredSize();
    // A cover that is turned by another angle hides less than the upright rectangle around it.
    const isStraight = Math.abs(a * b) + Math.abs(c * d) < STRAIGHT;
    if (size && node.hasSize && isStraight) data.cut = getRectWH(node, ...size, node._drawn, data.cut);
  }

  private coveredSize(): [width: number, height: number] | null {
    const { coverWidth, coverHeight, node } = this;
    if (this.cover === GDcCutType.Rect) return [coverWidth, coverHeight];
    if (this.cover === GDcCutType.UITransform) return [node.width, node.height];
    if (this.cover !== GDcCutType.RectScale) return null;
    return [(node.width * coverWidth) / 100, (node.height * coverHeight) / 100];
  }
}
register('GDcConfig', GDcConfig);
