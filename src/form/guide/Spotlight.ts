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
/** How far the prompt stays away from the screen's edges and from a phone's camera. */
const MARGIN = 8;

/**
 * After how many seconds without a target in reach the player counts as stuck, and after how many taps that had no
 * effect. A target may be out of reach for a moment, while its screen opens. Taps within `tapSeconds` count as one,
 * since a slow device may not have reacted to the first one yet.
 */
const PATIENCE = { seconds: 1, taps: 3, tapSeconds: 0.5 };

interface Aim {
  row: GuideMissInfo;
  target: GuideNodeData;
  hole: GuideHole;
  /** For how many seconds the target has been out of reach. */
  missed: number;
  /** How many taps have reached the target. */
  taps: number;
  /** Seconds since the last tap that has reached the target. */
  sinceTap: number;
}

/** Dims the screen and blocks all touches, except in a hole over the one thing that the player has to tap. */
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

  /** Forgets the target. Called as soon as the next row is on its way. */
  letGo(): void {
    this.aim = null;
  }

  /** Closes the hole. The whole screen is then dimmed, or nothing of it. */
  cover(isDimmed: boolean): void {
    this.letGo();
    this.pointerNode.active = false;
    this.maskNode.active = isDimmed;
    this.maskNode.setSize(0, 0);
  }

  /** Opens the hole over the row's target. Returns false when the target isn't on the screen, or is a grey button. */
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

  /** Whether the player is stuck: he can tap only the target, and the target is out of reach or has no effect. */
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
    // Touches on the cells of a battle are handled by the whole scene, so `isInReach` can't find a control there.
    const isCell = guideData.checkOf(row, CHECK_GUIDE_DATA_TYPE.MAP_GRID) !== null;
    return node.activeInHierarchy && (isCell || isInReach(node, this.maskNode.worldPosition, this.node.parent!));
  }

  private countTap({ touch }: ScreenTouchEvent): void {
    const { aim } = this;
    if (!aim || aim.sinceTap < PATIENCE.tapSeconds || !this.maskNode.contains(touch) || !this.isTargetInReach) return;
    aim.taps++;
    aim.sinceTap = 0;
  }

  /** Moves the hole with its target, which may still be sliding in, or move when the window is resized. */
  override lateUpdate(): void {
    const place = this.aim?.target.worldPos;
    if (!this.aim || !place) return;
    const { row, hole } = this.aim;
    const local = this.node.toLocal(place);
    const [x, y] = [local.x + hole.offsetX, local.y + hole.offsetY];
    this.maskNode.setPosition(x, y);
    this.maskBottomBgNode.setPosition(-x, -y);
    this.pointerNode.setPosition(x, y);

    // The prompt stands above or below the hole, as `descOffset` says. If there is no room, it takes the other side.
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

/** Finds the first allowed cell that holds what the row asks for. The battle then waits for a card in its column. */
function chooseCell(row: GuideMissInfo): GuideNodeData | undefined {
  const check = guideData.checkOf(row, CHECK_GUIDE_DATA_TYPE.MAP_GRID);
  const found = guideData.findCell(row);
  if (check && found) check.column = found.column;
  return found?.target;
}
