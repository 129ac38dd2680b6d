import { BinderForm } from '../../components/base';
import {
  CHECK_GUIDE_DATA_TYPE,
  GUIDE_MASK_TYPE,
  type GuideHole,
  type GuideMissInfo,
  type GuideNodeData,
  guideData,
} from '../../data/guide';
import { type Label, Mask, type Node, register, tween, view } from '../../engine';

const RING_WIDTH = 6;
/** What the prompt keeps from the screen's edges. */
const MARGIN = 8;

interface Aim {
  row: GuideMissInfo;
  target: GuideNodeData;
  hole: GuideHole;
}

/** Dims the screen and swallows its touches, except in a hole over the one thing that the player is to tap. */
export class Spotlight extends BinderForm {
  maskNode: Node | null = null;
  maskBottomBgNode: Node | null = null;
  pointerNode: Node | null = null;
  boxRingNode: Node | null = null;
  roundRingNode: Node | null = null;
  clickDescNode: Node | null = null;
  clickDescLabel: Label | null = null;
  fingerNode: Node | null = null;

  private aim: Aim | null = null;

  override start(): void {
    tween(this.fingerNode!.children[0]!).by(0.2, { x: -20 }).by(0.2, { x: 20 }).forever().start();
  }

  /** No hole: all is dimmed, or nothing. */
  cover(isDimmed: boolean): void {
    this.aim = null;
    this.pointerNode!.active = false;
    this.maskNode!.active = isDimmed;
    this.maskNode!.setSize(0, 0);
  }

  /** False when the row's target is not on the screen. */
  pointAt(row: GuideMissInfo): boolean {
    const state = guideData.stateOf(row);
    const own = guideData.targetOf(row);
    if (!own?.worldPos) return false;
    const asked = state.contentSize!;
    const hole = asked.width || asked.height ? asked : { ...asked, ...own.contentSize };
    const isBox = row.maskType === GUIDE_MASK_TYPE.RECTANGLE;
    state.contentSize = hole;
    this.aim = { row, hole, target: chooseCell(row) ?? own };

    this.maskNode!.active = true;
    this.maskNode!.getComponent(Mask)!.shape = isBox ? 'box' : 'ellipse';
    this.maskNode!.setSize(hole.width, hole.height);
    this.pointerNode!.active = true;
    this.boxRingNode!.active = isBox;
    this.roundRingNode!.active = !isBox;
    (isBox ? this.boxRingNode : this.roundRingNode)!.setSize(hole.width + 2 * RING_WIDTH, hole.height + 2 * RING_WIDTH);
    this.clickDescLabel!.text = row.clickDesc;
    this.showFinger(row);
    this.lateUpdate();
    return true;
  }

  /** The hole goes with its target, which may still be sliding in, or move with the window's edge. */
  override lateUpdate(): void {
    const place = this.aim?.target.worldPos;
    if (!this.aim || !place) return;
    const { row, hole } = this.aim;
    const local = this.node.toLocal(place);
    const [x, y] = [local.x + hole.offsetX, local.y + hole.offsetY];
    this.maskNode!.setPosition(x, y);
    this.maskBottomBgNode!.setPosition(-x, -y);
    this.pointerNode!.setPosition(x, y);

    // The prompt begins at its offset and grows away from the hole; where the screen ends, on the other side of it.
    const { width, height } = this.clickDescNode!;
    const offset = row.descOffset ?? { x: 0, y: 0 };
    const reach = (view.width - width) / 2 - MARGIN;
    const promptX = Math.min(reach, Math.max(-reach, x + offset.x));
    const promptY = offset.y + Math.sign(offset.y) * (height / 2 + RING_WIDTH);
    const isSeen = Math.abs(y + promptY) < (view.height - height) / 2;
    this.clickDescNode!.setPosition(promptX - x, isSeen ? promptY : -promptY);
  }

  private showFinger({ finger }: GuideMissInfo): void {
    const node = this.fingerNode!;
    node.active = finger !== undefined;
    if (!finger) return;
    node.setScale(finger.direction, 1);
    node.angle = finger.angle;
    node.setPosition(finger.offsetX, finger.offsetY);
  }
}
register('Spotlight', Spotlight);

/** Of the cells that a row allows, the first that holds what it asks for. The battle then waits for a card there. */
function chooseCell(row: GuideMissInfo): GuideNodeData | undefined {
  const check = guideData.checkOf(row, CHECK_GUIDE_DATA_TYPE.MAP_GRID);
  const found = guideData.findCell(row);
  if (check && found) check.column = found.column;
  return found?.target;
}
