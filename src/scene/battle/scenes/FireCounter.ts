import { formMgr } from '../../../core/formMgr';
import { loader } from '../../../core/loader';
import { OFFSET_DIRECTION } from '../../../define/constant';
import { Label, type Node, tween, Widget } from '../../../engine';
import type { Stage } from './effects';

const PREFAB = 'prefabs/form/battle/BattleFireGrid';
/** Right of the avatar's cell; over the ground and its cells, under all that stands on them. */
const LEFT = 130;
const CHILD_INDEX = 2;

/** The player's fire. It hangs on the field, since that is where fires fly to. */
export class FireCounter {
  private readonly battleTotalFireLabel: Label;
  private shown = 0;

  static async load(stage: Stage): Promise<FireCounter> {
    const node = await loader.loadNode(PREFAB);
    stage.updateLoadAssets(PREFAB, 1);
    return new FireCounter(node);
  }

  constructor(readonly node: Node) {
    this.battleTotalFireLabel = node.findComponent(Label)!;
  }

  hangOn(field: Node): void {
    // The map's picture has made the field wider than the window.
    field.getComponent(Widget)!.settle();
    field.addChild(this.node, CHILD_INDEX);
    formMgr.updateOffsetX(this.node, OFFSET_DIRECTION.LEFT, LEFT);
    this.node.getComponent(Widget)!.settle();
  }

  /** The flame leaps when fire comes in. */
  updateBattleFireValue(value: number): void {
    const whole = Math.max(0, Math.floor(value));
    if (whole === this.shown) return;
    const flame = whole > this.shown && this.node.child('flame');
    if (flame) tween(flame).to(0.06, { scaleX: 1.25, scaleY: 1.25 }).to(0.14, { scaleX: 1, scaleY: 1 }).start();
    this.shown = whole;
    this.battleTotalFireLabel.text = whole;
  }
}
