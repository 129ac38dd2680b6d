/*
 * Checks where layouts, widgets, sprites and progress bars leave their nodes. `sized` and `filled`
 * build the trees, many of which never enter the running game. A test typically changes something
 * and reads a place or size straight away, with no frame between, so the reading itself has to
 * bring the result up to date.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import { game, Layout, Node, ProgressBar, Sprite, SpriteFrame, view, Widget } from '../../src/engine';
import { pending } from '../../src/engine/core/settle';
import { play, run } from '../../src/engine/headless';

/**
 * Children count from the anchor: [0, 0.5] puts the origin at the left edge, [0, 1] at the top
 * left corner, the default in the middle.
 */
function sized(name: string, width: number, height: number, anchor: readonly [number, number] = [0.5, 0.5]): Node {
  const node = new Node(name);
  node.setSize(width, height);
  node.setAnchor(...anchor);
  return node;
}

function filled(parent: Node, count: number, width: number, height: number): Node[] {
  const children = Array.from({ length: count }, (_, i) => sized(`${i}`, width, height));
  for (const child of children) parent.addChild(child);
  return children;
}

beforeAll(() => {
  run();
});

describe('a layout', () => {
  // The table's nodes are made while the tests are collected, before `run`. In the column the top
  // edge is at 200; less 20 of padding and half a height of 20 that gives 160, then steps of 40 +
  // 10. The grid steps by 120 + 10 across and 40 + 20 down, so the fourth child wraps to [60,
  // -80].
  it.each<[string, Partial<Layout>, Node, number[][]]>([
    [
      'row',
      {},
      sized('bar', 480, 60, [0, 0.5]),
      [
        [60, 0],
        [180, 0],
        [300, 0],
        [420, 0],
      ],
    ],
    [
      'column from the top',
      { kind: 'vertical', spacingY: 10, padding: { left: 0, right: 0, top: 20, bottom: 0 } },
      sized('bar', 200, 400),
      [
        [0, 160],
        [0, 110],
        [0, 60],
        [0, 10],
      ],
    ],
    [
      'grid',
      { kind: 'grid', columns: 3, spacingX: 10, spacingY: 20 },
      sized('bag', 400, 200, [0, 1]),
      [
        [60, -20],
        [190, -20],
        [320, -20],
        [60, -80],
      ],
    ],
  ])('sets a %s', (_, fields, bar, expected) => {
    Object.assign(bar.addComponent(Layout), fields);
    const children = filled(bar, 4, 120, 40);
    expect(children.map(({ x, y }) => [x, y])).toEqual(expected);
  });

  it('is right on reading after every kind of change, on a screen that was never active', () => {
    const screen = sized('screen', 1600, 720);
    screen.active = false;
    game.root.addChild(screen);
    screen.setPosition(800, 360);
    const bar = sized('bar', 480, 60, [0, 0.5]);
    bar.addComponent(Layout);
    screen.addChild(bar);
    const [first, second, third] = filled(bar, 3, 120, 40) as [Node, Node, Node];
    const places = () => [first, second, third].map((node) => node.worldPosition.x - 800);
    expect(places()).toEqual([60, 180, 300]);
    first.width = 200;
    expect(places()).toEqual([100, 260, 380]);
    third.setIndex(0);
    expect(places()).toEqual([220, 380, 60]);
    // An inactive child gives up its room but keeps its last place, 60.
    third.active = false;
    expect(places()).toEqual([100, 260, 60]);
    // With `first` gone and `third` off, `second` moves to 60 in the bar, which is 860 in the
    // world.
    first.remove();
    expect(second.toWorld({ x: 0, y: 0 }).x).toBe(860);
    screen.destroy();
  });

  it('fits its box around its children, the inner one first', () => {
    const outer = sized('outer', 10, 10, [0, 1]);
    Object.assign(outer.addComponent(Layout), { kind: 'vertical', resize: 'container', spacingY: 10 });
    const rows = [sized('a', 300, 10), sized('b', 300, 10)];
    for (const row of rows) {
      outer.addChild(row);
      Object.assign(row.addComponent(Layout), { kind: 'grid', columns: 2, resize: 'container' });
      filled(row, 3, 50, 40);
    }
    // Reading the outer box has to settle the rows first: two columns of 50 and two lines of 40
    // make each 100 x 80, and 80 + 10 + 80 is 170.
    expect(outer.height).toBe(170);
    expect(rows.map((row) => [row.width, row.height, row.y])).toEqual([
      [100, 80, -40],
      [100, 80, -130],
    ]);
  });
});

describe('a widget', () => {
  // The screen's edges lie at -800 and 800, -360 and 360. Left 10 gives -800 + 10 + 50 = -740.
  // Mirrored at double scale about its left anchor, the node reaches 200 to the left of its
  // origin, hence -600. Under a scale of 2 the 1200 between the margins need a width of 600,
  // centred at -100.
  it.each<[string, Partial<Widget>, Partial<Node>, number[]]>([
    ['left', { left: 10 }, {}, [-740, 5, 100, 50]],
    ['right, with a corner anchor', { right: 10 }, { anchorX: 0 }, [690, 5, 100, 50]],
    ['mirrored and scaled', { left: 0, top: 0 }, { scaleX: -2, anchorX: 0 }, [-600, 335, 100, 50]],
    ['stretched under its own scale', { left: 100, right: 300 }, { scaleX: 2 }, [-100, 5, 600, 50]],
    ['stretched both ways', { left: 0, right: 0, top: 0, bottom: 20 }, {}, [0, 10, 1600, 700]],
  ])('%s', (_, margins, fields, expected) => {
    const screen = sized('screen', 1600, 720);
    const node = Object.assign(sized('node', 100, 50), fields);
    // Has to survive in the cases that set no vertical margin.
    node.y = 5;
    Object.assign(node.addComponent(Widget), margins);
    screen.addChild(node);
    expect([node.x, node.y, node.width, node.height]).toEqual(expected);
  });

  it('counts from the edge of the layer that the screen is put under', () => {
    const layer = sized('layer', 1760, 720);
    const screen = sized('screen', 1600, 720);
    Object.assign(screen.addComponent(Widget), { left: 0, right: 0 });
    const corner = sized('corner', 100, 50);
    screen.addChild(corner);
    corner.addComponent(Widget).left = 0;
    // This read settles the corner at -800 + 50. The wider layer then stretches the screen, and
    // the corner must follow: -880 + 50 = -830.
    expect(corner.x).toBe(-750);
    layer.addChild(screen);
    expect(corner.x).toBe(-830);
  });

  it('keeps its stretch on one axis when code writes the other', () => {
    const screen = sized('screen', 1600, 720);
    const node = sized('node', 100, 50);
    Object.assign(node.addComponent(Widget), { top: 0, bottom: 20 });
    screen.addChild(node);
    node.width = 300;
    expect([node.width, node.height]).toEqual([300, 700]);
  });

  it('leaves the node to the code until the window changes', async () => {
    game.addScene('battle', (canvas) => {
      const map = sized('map', 0, 0);
      Object.assign(map.addComponent(Widget), { left: 0, right: 0 });
      canvas.addChild(map);
    });
    game.runScene('battle');
    const map = game.root.find('Canvas/map')!;
    // The stretch gives way to this write, and passing frames do not bring it back; a resize of
    // the window does.
    map.setSize(2000, 900);
    await play(0.1);
    expect(map.width).toBe(2000);
    view.resize(1700, 720);
    expect(map.width).toBe(1700);
    view.resize(1600, 720);
  });
});

it('gives a sprite the size of each new picture, unless the size is its own', () => {
  const picture = (width: number) =>
    new SpriteFrame('', { width, height: 20, textureId: '', atlasId: null, handle: null, prepare: () => null });
  const [small, large] = [picture(20), picture(80)];
  const sprite = new Node().addComponent(Sprite);
  // Each width is read before the step's own change. The 50 x 50 set after the second step
  // outlasts the same picture and no picture; `customSize` then keeps it against a different one
  // too.
  const widths = [small, large, large, null, small].map((frame, i) => {
    sprite.frame = frame;
    const { width } = sprite.node;
    if (i === 1) sprite.node.setSize(50, 50);
    if (i === 3) sprite.customSize = true;
    return width;
  });
  expect(widths).toEqual([20, 80, 50, 50, 50]);
});

it('nothing that has ended waits for its place, though no frame comes', () => {
  const parent = new Node('parent');
  game.root.addChild(parent);
  void parent.width;
  for (const type of ['Layout', 'Widget']) {
    const node = new Node('child');
    node.addComponent(type);
    parent.addChild(node);
    expect(pending.all).toBeGreaterThan(0);
    // No read or frame comes between, so the ending itself has to clear the waiting entry.
    node.destroy();
  }
  expect(pending.all).toBe(0);
});

describe('a progress bar', () => {
  // `NaN` is a case of its own, as `Math.min` and `Math.max` would pass it on.
  it.each([
    [0.5, 0.5],
    [3, 1],
    [-1, 0],
    [Number.NaN, 0],
  ])('takes %d as %d', (given, progress) => {
    const bar = new Node('bar').addComponent(ProgressBar);
    bar.progress = given;
    expect(bar.progress).toBe(progress);
  });

  it.each<[ProgressBar['mode'], number[]]>([
    ['horizontal', [50, 10]],
    ['vertical', [200, 2.5]],
    ['filled', [200, 10]],
  ])('%s, sizes the bar from its beginning', (mode, size) => {
    const node = sized('fill', 200, 10);
    node.setPosition(-100, 0);
    const sprite = node.addComponent(Sprite);
    Object.assign(new Node('bar').addComponent(ProgressBar), { mode, bar: sprite, progress: 0.25 });
    expect([node.width, node.height]).toEqual(size);
    // The x stays at -100 while the width shrinks from 200 to 50, so the sum is -50.
    if (mode === 'horizontal') expect(node.x + node.width).toBe(-50);
    expect(sprite.fillShare).toBe(mode === 'filled' ? 0.25 : null);
  });
});
