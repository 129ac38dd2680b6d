import { BinderForm } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import {
  CHECK_GUIDE_DATA_TYPE,
  GUIDE_MASK_TYPE,
  type GuideHole,
  type GuideMissInfo,
  type GuideNodeData,
  guideData,
} from '../../data/guide';
import { input, type Label, Mask, type Node, register, type ScreenTouchEvent, tween, view } from '../../engine';
import { isGrey, isInReach } from './reach';

const RING_WIDTH = 6;
/** What the prompt keeps from the screen's edges, and from a phone's camera. */
const MARGIN = 8;

/**
 * So long a target may be out of reach, as while its screen comes, and so many taps on it may bring nothing about. Taps in
 * quick succession are one: a slow device has not even answered the first.
 */
const PATIENCE = { seconds: 1, taps: 3, tapSeconds: 0.5 };

interface Aim {
  row: GuideMissInfo;
  target: GuideNodeData;
  hole: GuideHole;
  /** Seconds out of reach, taps that have got through, and seconds since the last of them. */
  missed: number;
  taps: number;
  sinceTap: number;
}

/** Dims the screen and swallows its touches, except in a hole over the one thing that the player is to tap. */
export class Spotlight extends BinderForm {
  maskNode!: Node;
  maskBottomBgNode!: Node;
  pointerNode!: Node;
  boxRingNode!: Node;
  roundRingNode!: Node;
  clickDescNode!: Node;
  clickDescLabel!: Label;
  fingerNode!: Node;

  private aim: Aim | null = null;

  override start(): void {
    tween(this.fingerNode.children[0]!).by(0.2, { x: -20 }).by(0.2, { x: 20 }).forever().start();
  }

  override onEnable(): void {
    input.on('touch-end', this.countTap, this);
  }

  override onDisable(): void {
    input.off('touch-end', this.countTap, this);
  }

  /** The next row is on its way: what the last one pointed at no longer matters. */
  letGo(): void {
    this.aim = null;
  }

  /** No hole: all is dimmed, or nothing. */
  cover(isDimmed: boolean): void {
    this.letGo();
    this.pointerNode.active = false;
    this.maskNode.active = isDimmed;
    this.maskNode.setSize(0, 0);
  }

  /** False when the row's target is not on the screen, or grey. */
  pointAt(row: GuideMissInfo): boolean {
    const state = guideData.stateOf(row);
    const own = guideData.targetOf(row);
    if (!own?.worldPos || (own.node && isGrey(own.node))) return false;
    const asked = state.contentSize!;
    const hole = asked.width || asked.height ? asked : { ...asked, ...own.contentSize };
    const isBox = row.maskType === GUIDE_MASK_TYPE.RECTANGLE;
    state.contentSize = hole;
    this.aim = { row, hole, target: chooseCell(row) ?? own, missed: 0, taps: 0, sinceTap: PATIENCE.tapSeconds };

    this.maskNode.active = true;
    this.maskNode.getComponent(Mask)!.shape = isBox ? 'box' : 'ellipse';
    this.maskNode.setSize(hole.width, hole.height);
    this.pointerNode.active = true;
    this.boxRingNode.active = isBox;
    this.roundRingNode.active = !isBox;
    (isBox ? this.boxRingNode : this.roundRingNode).setSize(hole.width + 2 * RING_WIDTH, hole.height + 2 * RING_WIDTH);
    this.clickDescLabel.text = row.clickDesc;
    this.showFinger(row);
    this.lateUpdate();
    return true;
  }

  /** Whether the player can't do what he is told, although the hole is all that the overlay leaves him. */
  get isHopeless(): boolean {
    return this.aim !== null && (this.aim.missed > PATIENCE.seconds || this.aim.taps > PATIENCE.taps);
  }

  override update(dt: number): void {
    if (!this.aim) return;
    this.aim.missed = this.isTargetInReach ? 0 : this.aim.missed + dt;
    this.aim.sinceTap += dt;
  }

  private get isTargetInReach(): boolean {
    const { row, target } = this.aim!;
    const { node } = target;
    if (!node) return target.worldPos !== undefined;
    // The scene takes the touches of a battle's cells.
    const isCell = guideData.checkOf(row, CHECK_GUIDE_DATA_TYPE.MAP_GRID) !== null;
    return node.activeInHierarchy && (isCell || isInReach(node, this.maskNode.worldPosition, this.node.parent!));
  }

  private countTap({ touch }: ScreenTouchEvent): void {
    const { aim } = this;
    if (!aim || aim.sinceTap < PATIENCE.tapSeconds || !this.maskNode.contains(touch) || !this.isTargetInReach) return;
    aim.taps++;
    aim.sinceTap = 0;
  }

  /** The hole goes with its target, which may still be sliding in, or move with the window's edge. */
  override lateUpdate(): void {
    const place = this.aim?.target.worldPos;
    if (!this.aim || !place) return;
    const { row, hole } = this.aim;
    const local = this.node.toLocal(place);
    const [x, y] = [local.x + hole.offsetX, local.y + hole.offsetY];
    this.maskNode.setPosition(x, y);
    this.maskBottomBgNode.setPosition(-x, -y);
    this.pointerNode.setPosition(x, y);

    // The prompt begins at its offset and grows away from the hole; where the screen ends, on the other side of it.
    const { width, height } = this.clickDescNode;
    const offset = row.descOffset ?? { x: 0, y: 0 };
    const reach = (view.width - width) / 2 - formMgr.offsetX - MARGIN;
    const promptX = Math.min(reach, Math.max(-reach, x + offset.x));
    const promptY = offset.y + Math.sign(offset.y) * (height / 2 + RING_WIDTH);
    const isSeen = Math.abs(y + promptY) < (view.height - height) / 2;
    this.clickDescNode.setPosition(promptX - x, isSeen ? promptY : -promptY);
  }

  private showFinger({ finger }: GuideMissInfo): void {
    const node = this.fingerNode;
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
