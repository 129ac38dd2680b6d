/*
 * Checks which node a touch beside a small control goes to. `openScene` lays out one scene in its
 * own coordinates, later siblings in front; points are turned into world coordinates for
 * `input.hit`, and the size given to `view.fit` affects how wide the margin is.
 */
import { afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import { Blocker, Button, type ComponentClass, game, input, Mask, Node, view } from '../../src/engine';
import { run, tap } from '../../src/engine/headless';

let scene: Node;

function add(parent: Node, name: string, [x, y, width, height]: number[], type?: ComponentClass): Node {
  const node = new Node(name);
  node.setSize(width!, height!);
  node.setPosition(x!, y!);
  // Without a component, a listener is what makes the node take touches.
  if (type) node.addComponent(type);
  else node.on('touch-end', () => {});
  parent.addChild(node);
  return node;
}

function openScene(): void {
  scene = add(game.root, 'ground', [500, 400, 1000, 600], Blocker);
  add(scene, 'upper', [0, 0, 100, 30], Button);
  add(scene, 'lower', [0, -40, 100, 30], Button);
  add(scene, 'cell', [200, -50, 70, 70]);
  add(scene, 'overCell', [200, 0, 20, 20], Button);
  add(add(scene, 'row', [0, 200, 300, 80]), 'inRow', [0, 0, 20, 20], Button);
  add(scene, 'covered', [-200, 0, 20, 20], Button);
  add(scene, 'cover', [-200, 0, 100, 100], Blocker);
  add(add(scene, 'window', [-200, -200, 30, 30], Mask), 'clipped', [0, 0, 20, 20], Button);
  // Seen 20 wide, it ends at x 210, and a touch at 230 still counts.
  add(scene, 'shrunk', [200, -200, 100, 100], Button).setScale(0.2);
}

const PHONE = [800, 360] as const;

beforeAll(() => void run());
beforeEach(() => view.fit(...PHONE));
afterEach(() => scene.destroy());

// 'upper' ends at y 15, so 31 is 16 off and hits, while 33 is 18 off and misses. 'lower' begins at
// -25: from -19 it is 6 away and 'upper' 4, and from -21 the reverse.
it.each<[string, number, number, string]>([
  ['a narrow miss', 0, 31, 'upper'],
  ['no wider miss', 0, 33, 'ground'],
  ['no miss along a side that is long enough', 52, 0, 'ground'],
  ['the nearer of two', 0, -19, 'upper'],
  ['the nearer of two', 0, -21, 'lower'],
  ['nothing of a neighbour', 200, -20, 'cell'],
  ['a margin of the row that it stands in', 25, 200, 'inRow'],
  ['nothing through a cover', -175, 0, 'cover'],
  ['nothing outside its mask', -175, -200, 'ground'],
  ['its margin as it is seen', 230, -200, 'shrunk'],
])('a small control takes %s', (_, x, y, name) => {
  openScene();
  expect(input.hit(scene.toWorld({ x, y }))?.name).toBe(name);
});

it('a tap beside a small button clicks it', () => {
  openScene();
  let clicks = 0;
  scene.child('upper')!.on('click', () => clicks++);
  tap(scene.toWorld({ x: 0, y: 28 }));
  expect(clicks).toBe(1);
});

it('a computer, whose pointer is as exact as its window is large, gives small controls a narrower margin', () => {
  openScene();
  view.fit(1600, 720);
  // 'overCell' ends at y 10: 8 off is too far here, 4 is not.
  const hits = [18, 14].map((y) => input.hit(scene.toWorld({ x: 200, y }))?.name);
  expect(hits).toEqual(['ground', 'overCell']);
});
