import { onTap, showRedDot } from '../../components/base';
import { findChildInNode } from '../../core/binder';
import { ObjectUtil } from '../../core/objectUtil';
import { baseData } from '../../data/baseData';
import { guideData } from '../../data/guide';
import { MAP_TYPE } from '../../define';
import { FormPath, RED_DOT_TYPE } from '../../define/constant';
import { type Node, tween } from '../../engine';
import { leadTo } from '../base/leadTo';
import { type ButtonGroup, button, TOWN_BUTTONS, type TownButton } from './townButtons';

/** The team strip has a look of its own, and otherwise is a button like the others. */
const TEAM = button('left', '组队', [FormPath.TEAM_FORM, MAP_TYPE.BASE]);

const TOGGLES = { daily: 'dailyAwardNode', modes: 'dailyPassNode' };
const TURN_SECONDS = 0.15;

const hasDots = ({ path }: TownButton) => ObjectUtil.size(baseData.distRedDotDataList[path] ?? {}) > 0;

/** The upper right of a button's lid, from the middle of its lower edge. */
const LID = { x: 18, y: 66 };
const showDot = (node: Node, isShown: boolean) =>
  showRedDot(node, isShown ? RED_DOT_TYPE.DOT : RED_DOT_TYPE.NONE, LID.x, LID.y);

/** Makes the nodes of `TOWN_BUTTONS` do what the table says. */
export class FeatureButtons {
  /** Screens that were just announced: their buttons stay away until they have flown in. */
  readonly awaited = new Set<string>();

  private readonly nodes = new Map<TownButton, Node>();
  private readonly toggles = new Map<ButtonGroup, Node>();
  private readonly unfolded = new Set<ButtonGroup>();

  constructor(root: Node) {
    for (const [name, button] of Object.entries({ ...TOWN_BUTTONS, teamNode: TEAM })) {
      const node = findChildInNode(name, root)!;
      this.nodes.set(button, node);
      onTap(node, () => (button.tap ? button.tap() : button.place && leadTo(...button.place)));
    }
    for (const [group, name] of Object.entries(TOGGLES) as [ButtonGroup, string][]) {
      const toggle = findChildInNode(name, root)!;
      this.toggles.set(group, toggle);
      onTap(toggle, () => this.unfold(group, !this.unfolded.has(group)));
    }
  }

  nodeOf(path: string): Node | undefined {
    return [...this.nodes].find(([button]) => button.path === path)?.[1];
  }

  updateShown(): void {
    for (const [button, node] of this.nodes) {
      const { group, path, isShown = () => guideData.isFormOpen(path) } = button;
      const isFolded = this.toggles.has(group) && !this.unfolded.has(group);
      node.active = !isFolded && !this.awaited.has(path) && isShown();
    }
  }

  updateDots(): void {
    for (const [button, node] of this.nodes) if (button.dot) showDot(node, hasDots(button));
    for (const [group, toggle] of this.toggles) {
      const urgent = [...this.nodes.keys()].filter((button) => button.group === group && button.dot === 'urgent');
      // Those of an open row are seen themselves.
      showDot(toggle, !this.unfolded.has(group) && urgent.some(hasDots));
    }
  }

  /** Gives an awaited button its place, out of its fold-out if need be. */
  admit(path: string): void {
    this.awaited.delete(path);
    const button = [...this.nodes.keys()].find((candidate) => candidate.path === path);
    if (button && this.toggles.has(button.group)) this.unfold(button.group, true);
    else this.updateShown();
  }

  private unfold(group: ButtonGroup, isUnfolded: boolean): void {
    if (isUnfolded) this.unfolded.add(group);
    else this.unfolded.delete(group);
    tween(this.toggles.get(group)!.child('arrow')!)
      .to(TURN_SECONDS, { angle: isUnfolded ? 180 : 0 })
      .start();
    this.updateShown();
    this.updateDots();
  }
}
