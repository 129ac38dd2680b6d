import { BaseForm, playTap } from '../../../components/base';
import type { Node } from '../../../engine';
import { TipHost } from '../../bag/TipHost';
import { TIP_SIZE } from '../../bag/tipMeasures';

const MARGIN = 30;
/** Height of the shadow in the tray's picture, below the tray. */
const SHADOW = 10;
export const TRAY_WIDTH = TIP_SIZE[0] + 2 * MARGIN;

/** A pop-up with one tip. Any touch closes it, except on buttons and lists. */
export abstract class ItemTipsForm extends BaseForm {
  tipsNode!: Node;
  crossNode!: Node;
  hintNode!: Node;
  tips!: TipHost;

  override loadForm(): void {
    this.tips = new TipHost(this.tipsNode);
    this.node.child('ground')!.on('touch-start', () => this.onClickClose());
  }

  /** The box around the tip. It has the name that the box of every pop-up has, since other code looks for that. */
  private get tray(): Node {
    return this.node.child('panel')!;
  }

  /** The tray shows while there is a tip in it. It is as high as the tip, which grows when its lists arrive. */
  override update(): void {
    const tip = this.tips.current;
    this.tray.active = tip !== null;
    if (!tip) return;
    const end = tip.fit();
    const height = TIP_SIZE[1] / 2 - end + 2 * MARGIN;
    this.tray.height = height + SHADOW;
    this.tipsNode.y = (height + SHADOW - TIP_SIZE[1]) / 2 - MARGIN;
    this.crossNode.y = height / 2 - 18;
    this.hintNode.y = -height / 2 - 34;
  }

  onClickClose(): void {
    playTap();
    this.close();
  }
}
