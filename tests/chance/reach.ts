/** What a finger could do on the screen as it stands. */
import { formMgr } from '../../src/core/formMgr';
import { Button, EditBox, game, input, Label, type Node, type Point, ScrollView, view } from '../../src/engine';

export interface Target {
  /** The same for the same thing on every visit, also for all cells of a list: "ShopForm buyBtn 购买". */
  name: string;
  screen: string;
  node: Node;
  kind: 'tap' | 'type' | 'scroll';
}

const TOUCHES = ['touch-end', 'touch-start', 'touch-move', 'click'];
const LONGEST_CAPTION = 8;
/** What stands in the town, nameless. */
const HOUSE = 'ASSETS_NODE';
/** Where the town and battles stand on the canvas, apart from all screens. */
const SCENES = ['MainScene', 'BattleSceneNode'];

function kindOf(node: Node): Target['kind'] | null {
  if (node.getComponent(EditBox)?.enabled) return 'type';
  if (node.getComponent(Button)) return node.getComponent(Button)!.interactable ? 'tap' : null;
  if (node.getComponent(ScrollView)) return 'scroll';
  return TOUCHES.some((type) => node.listensTo(type)) ? 'tap' : null;
}

/** Tabs and rows of a menu differ in nothing but this; numbers and long texts belong to the moment. */
function captionOf(node: Node): string {
  if (node.name === HOUSE) return `at ${Math.round(node.x)}`;
  const text = node.findComponent(Label)?.text.trim() ?? '';
  return text.length > LONGEST_CAPTION || /\d/.test(text) ? '' : text;
}

/** All that takes touches, from back to front. Some of it may be covered. */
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

/** A tap beside a pop-up lands on the screen's own node, or on one that it has for that. */
export const isGround = ({ node, screen }: Target): boolean => node.name === screen || node.name === 'ground';

/** What a pop-up leaves free of the ground that closes it. */
const RIM = [
  [0.02, 0.5],
  [0.98, 0.5],
  [0.5, 0.02],
];

const isOnScreen = ({ x, y }: Point) => x >= 0 && y >= 0 && x <= view.width && y <= view.height;

/** Where a tap gets there: on its middle or, for the ground of a screen, beside what stands on it. */
export function pointOf(target: Target): Point | null {
  const { node } = target;
  if (!node.activeInHierarchy) return null;
  const hits = (point: Point) => isOnScreen(point) && input.hit(point) === node;
  if (hits(node.seenMiddle)) return node.seenMiddle;
  if (!isGround(target)) return null;
  return RIM.map(([x, y]) => ({ x: x! * view.width, y: y! * view.height })).find(hits) ?? null;
}
