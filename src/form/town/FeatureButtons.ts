import { onTap, showRedDot } from '../../components/base';
import { findChildInNode } from '../../core/binder';
import { ObjectUtil } from '../../core/objectUtil';
import { baseData } from '../../data/baseData';
import { guideData } from '../../data/guide';
import { MAP_TYPE } from '../../define';
import { FormPath, RED_DOT_TYPE } from '../../define/client';
import { leadTo } from '../../dialog/leadTo';
import { type Node, tween } from '../../engine';
import { type ButtonGroup, button, TOWN_BUTTONS, type TownButton } from './townButtons';

/** The team's button has a special look in the prefab, and does not stand in `TOWN_BUTTONS` for that reason. */
const TEAM = button('left', '组队', [FormPath.TEAM_FORM, MAP_TYPE.BASE]);

const TOGGLES = { daily: 'dailyAwardNode', modes: 'dailyPassNode' };
const FOLD_SECONDS = 0.15;

const hasDots = ({ path }: TownButton) => ObjectUtil.size(baseData.distRedDotDataList[path] ?? {}) > 0;

/** Where a button's red dot sits, from the middle of the button's lower edge, in pixels. */
const LID = { x: 18, y: 66 };
const showDot = (node: Node, isShown: boolean) =>
  showRedDot(node, isShown ? RED_DOT_TYPE.DOT : RED_DOT_TYPE.NONE, LID.x, LID.y);

/** Makes the nodes of `TOWN_BUTTONS` do what the table says. */
export class FeatureButtons {
  /** Paths of newly opened screens. Their buttons stay hidden until `NewFeatures` moves them to their places. */
  readonly awaited = new Set<string>();
  /** Those that `NewFeatures` has moved there. They stay, also where another rule would still hide them. */
  private readonly admitted = new Set<string>();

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
      node.active = !isFolded && !this.awaited.has(path) && (this.admitted.has(path) || isShown());
    }
  }

  updateDots(): void {
    for (const [button, node] of this.nodes) if (button.dot) showDot(node, hasDots(button));
    for (const [group, toggle] of this.toggles) {
      const urgent = [...this.nodes.keys()].filter((button) => button.group === group && button.dot === 'urgent');
      showDot(toggle, urgent.some(hasDots));
    }
  }

  /** Shows a button that was hidden in `awaited`, and unfolds its group if it has one. */
  admit(path: string): void {
    this.awaited.delete(path);
    this.admitted.add(path);
    const button = [...this.nodes.keys()].find((candidate) => candidate.path === path);
    if (button && this.toggles.has(button.group)) this.unfold(button.group, true);
    else this.updateShown();
  }

  private unfold(group: ButtonGroup, isUnfolded: boolean): void {
    if (isUnfolded) this.unfolded.add(group);
    else this.unfolded.delete(group);
    tween(this.toggles.get(group)!.child('arrow')!)
      .to(FOLD_SECONDS, { angle: isUnfolded ? 180 : 0 })
      .start();
    this.updateShown();
    this.updateDots();
  }
}
