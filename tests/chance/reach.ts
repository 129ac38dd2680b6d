/** Finds what a finger can tap, scroll or fill in on the current screen. */
import { formMgr } from '../../src/core/formMgr';
import { Button, EditBox, game, input, Label, type Node, type Point, ScrollView, view } from '../../src/engine';

export interface Target {
  /** For example "ShopForm buyBtn 购买". A thing has the same name on every visit, and all cells of a list share one. */
  name: string;
  screen: string;
  node: Node;
  kind: 'tap' | 'type' | 'scroll';
}

const TOUCHES = ['touch-end', 'touch-start', 'touch-move', 'click'];
const LONGEST_CAPTION = 8;
/** The name of every house in the town. */
const HOUSE = 'ASSETS_NODE';
/** The nodes of the town and of a battle. They lie on the canvas, outside of all screens. */
const SCENES = ['MainScene', 'BattleSceneNode'];

function kindOf(node: Node): Target['kind'] | null {
  if (node.getComponent(EditBox)?.enabled) return 'type';
  if (node.getComponent(Button)) return node.getComponent(Button)!.interactable ? 'tap' : null;
  if (node.getComponent(ScrollView)) return 'scroll';
  return TOUCHES.some((type) => node.listensTo(type)) ? 'tap' : null;
}

/** Tabs and rows of a menu differ only in their caption. Numbers and long texts are left out, because they change. */
function captionOf(node: Node): string {
  if (node.name === HOUSE) return `at ${Math.round(node.x)}`;
  const text = node.findComponent(Label)?.text.trim() ?? '';
  return text.length > LONGEST_CAPTION || /\d/.test(text) ? '' : text;
}

/** All nodes that take touches, from back to front. Some of them may be covered. */
export function findTargets(): Target[] {
  const screens = new Map([...formMgr.allForms].map(([path, { node }]) => [node, path.split('/').at(-1)!]));
  const found: Target[] = [];
  const collect = (node: Node, outer: string) => {
    if (!node.active) return;
    const screen = screens.get(node) ?? (SCENES.includes(node.name) ? node.name : outer);
    const kind = screen && kindOf(node);
    const name = kind && `${screen} ${node.name.split('$').at(-1)} ${captionOf(node)}`.trim();
    if (name) found.push({ name, screen, node, kind });
    for (const child of node.children) collect(child, screen);
  };
  collect(game.root, '');
  return found;
}

/** The ground of a screen, which gets the taps beside a pop-up: the screen's own node or its `ground`. */
export const isGround = ({ node, screen }: Target): boolean => node.name === screen || node.name === 'ground';

/** Points near the edges, as shares of the view: a pop-up leaves the ground free there. */
const RIM = [
  [0.02, 0.5],
  [0.98, 0.5],
  [0.5, 0.02],
];

const isOnScreen = ({ x, y }: Point) => x >= 0 && y >= 0 && x <= view.width && y <= view.height;

/** Where a tap reaches the target: in its middle or, for the ground of a screen, near an edge. Null if covered. */
export function pointOf(target: Target): Point | null {
  const { node } = target;
  if (!node.activeInHierarchy) return null;
  const hits = (point: Point) => isOnScreen(point) && input.hit(point) === node;
  if (hits(node.seenMiddle)) return node.seenMiddle;
  if (!isGround(target)) return null;
  return RIM.map(([x, y]) => ({ x: x! * view.width, y: y! * view.height })).find(hits) ?? null;
}
