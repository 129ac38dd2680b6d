import { formMgr } from '../../../core/formMgr';
import { loader } from '../../../core/loader';
import { Label, type Node, tween, view } from '../../../engine';
import type { Stage } from './effects';

const PREFAB = 'prefabs/form/battle/BattleFireGrid';
/** The flame, from the window's upper left corner: beside the avatar's cell. */
const PLACE = { left: 164, top: 42 };
/** Over the ground and its cells, under all that stands on them. */
const CHILD_INDEX = 2;

/** The player's fire. It hangs on the field, since that is where fires fly to. */
export class FireCounter {
  private readonly battleTotalFireLabel: Label;
  private shown = 0;

  static async load(stage: Stage): Promise<FireCounter> {
    const node = await loader.loadNode(PREFAB);
    stage.updateLoadAssets(PREFAB, 1);
    stage.node.addChild(node, CHILD_INDEX);
    return new FireCounter(node);
  }

  constructor(readonly node: Node) {
    this.battleTotalFireLabel = node.findComponent(Label)!;
  }

  /** The field is as wide as its picture, and reaches beyond the window. */
  keepToCorner(): void {
    this.node.setPosition(formMgr.offsetX + PLACE.left - view.width / 2, view.height / 2 - PLACE.top);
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
