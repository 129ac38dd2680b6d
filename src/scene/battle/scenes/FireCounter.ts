import { formMgr } from '../../../core/formMgr';
import { loader } from '../../../core/loader';
import { Label, type Node, tween, view } from '../../../engine';
import type { Stage } from './effects';

const PREFAB = 'prefabs/form/battle/BattleFireGrid';
/** How far the flame is from the window's upper left corner, in pixels: beside the avatar's cell. */
const PLACE = { left: 164, top: 42 };
/** Above the ground and its cells, below everything that stands on them. */
const CHILD_INDEX = 2;

/** Shows the player's fire. It is a child of the field, because the fires on the field fly to it. */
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

  /** Puts the counter in the window's corner. The field can't align it, because it is wider than the window. */
  keepToCorner(): void {
    this.node.setPosition(formMgr.offsetX + PLACE.left - view.width / 2, view.height / 2 - PLACE.top);
  }

  /** Shows a new value. The flame grows for a moment when the player has gained fire. */
  updateBattleFireValue(value: number): void {
    const whole = Math.max(0, Math.floor(value));
    if (whole === this.shown) return;
    const flame = whole > this.shown && this.node.child('flame');
    if (flame) tween(flame).to(0.06, { scaleX: 1.25, scaleY: 1.25 }).to(0.14, { scaleX: 1, scaleY: 1 }).start();
    this.shown = whole;
    this.battleTotalFireLabel.text = whole;
  }
}
