/*
 * Checks where nodes are: places converted to and from the world, hits on boxes, and the shift of
 * a layer. Most tests set fields by a table and compare with places worked out by hand. No frame
 * is played, so each value must be right as soon as it is read. World places and boxes start from
 * the same chain of parents, but a layer's shift applies only to what is drawn and hit.
 */
import { afterEach, describe, expect, it } from 'vitest';
import { setLayerShift } from '../../src/engine/core/layers';
import type { Point } from '../../src/engine/core/matrix';
import { Node } from '../../src/engine/core/node';

/** A node inside another; both get their fields from the table. */
function nested(outer: Partial<Node>, inner: Partial<Node>): Node {
  const parent = Object.assign(new Node('outer'), outer);
  const child = Object.assign(new Node('inner'), inner);
  parent.addChild(child);
  return child;
}

/**
 * Turning goes through sine and cosine, which leave tiny remainders, so places are compared to
 * nine digits.
 */
const close = ({ x, y }: Point) => ({ x: expect.closeTo(x, 9), y: expect.closeTo(y, 9) });

describe('world values', () => {
  // A point passes through the child first and then through its parent. For the turned parent, (0,
  // 5) becomes (10, 5) in the child's parent, (-5, 10) after the quarter turn, and (95, 10) after
  // the move by 100.
  it.each<[string, Partial<Node>, Partial<Node>, Point, Point]>([
    ['moved', { x: 100, y: 50 }, { x: 10, y: 5 }, { x: 1, y: 2 }, { x: 111, y: 57 }],
    ['turned parent', { x: 100, angle: 90 }, { x: 10 }, { x: 0, y: 5 }, { x: 95, y: 10 }],
    ['mirrored parent', { x: 100, scaleX: -1 }, { x: 10 }, { x: 5, y: 7 }, { x: 85, y: 7 }],
    ['scaled, then turned', { scaleX: 2, scaleY: 3 }, { angle: -90 }, { x: 1, y: 0 }, { x: 0, y: -3 }],
    ['anchors do not move', { width: 100, height: 50, anchorX: 0 }, { x: 4 }, { x: 0, y: 0 }, { x: 4, y: 0 }],
  ])('%s', (_, outer, inner, local, world) => {
    const node = nested(outer, inner);
    expect(node.toWorld(local)).toEqual(close(world));
    expect(node.toLocal(world)).toEqual(close(local));
    // The setter has to undo the parent's move, turn and scale, or the place read back would
    // differ.
    node.worldPosition = { x: 33, y: -44 };
    expect(node.worldPosition).toMatchObject(close({ x: 33, y: -44 }));
  });

  it('gives zero, not NaN, below a scale of zero', () => {
    expect(nested({ scaleX: 0 }, {}).toLocal({ x: 5, y: 5 })).toEqual({ x: 0, y: 0 });
  });

  it('keeps an angle as written, and the last place after the end', () => {
    const node = nested({ x: 100 }, { x: 10, angle: -1440 });
    // The child ends with its parent, yet still answers with its last place, 100 + 10.
    node.parent?.destroy();
    expect({ angle: node.angle, x: node.worldPosition.x }).toEqual({ angle: -1440, x: 110 });
  });
});

describe('boxes', () => {
  // The box is 100 by 40 around its anchor, which is the centre unless set. Centred it reaches
  // from -50 to 50, so 51 is outside; mirrored from its left edge it covers -100 to 0.
  it.each<[string, Partial<Node>, Point, Point]>([
    ['centred', {}, { x: -49, y: 19 }, { x: 51, y: 0 }],
    ['lower left corner', { anchorX: 0, anchorY: 0 }, { x: 99, y: 39 }, { x: -1, y: 1 }],
    ['top edge', { anchorX: 0.5, anchorY: 1 }, { x: 0, y: -39 }, { x: 0, y: 1 }],
    ['mirrored', { anchorX: 0, scaleX: -1 }, { x: -99, y: 0 }, { x: 1, y: 0 }],
    ['turned', { anchorX: 0, angle: 90 }, { x: 0, y: 99 }, { x: 0, y: -1 }],
  ])('%s', (_, fields, inside, outside) => {
    const node = Object.assign(new Node(), { width: 100, height: 40 }, fields);
    expect([node.contains(inside), node.contains(outside)]).toEqual([true, false]);
  });

  it('has none without a size', () => {
    const node = new Node();
    expect({ hasSize: node.hasSize, holdsOrigin: node.contains({ x: 0, y: 0 }) }).toEqual({
      hasSize: false,
      holdsOrigin: false,
    });
    // A size of zero that was set counts as a size, unlike one that was not set.
    node.setSize(0, 0);
    expect(node.hasSize).toBe(true);
  });
});

describe('layers', () => {
  // The shift is kept for the layer and not in a node, so it would outlast the test.
  afterEach(() => setLayerShift(1, null));

  it('move what is seen, not where it is', () => {
    setLayerShift(1, { shiftX: -500, shiftY: 0 });
    const building = nested({ layer: 1, x: 600 }, { x: 10, width: 20, height: 20 });
    expect(building.worldPosition.x).toBe(610);
    expect(building.drawMatrix.tx).toBe(110);
    // Hits go by the drawn place, 610 - 500 = 110, and the child follows the layer of its parent.
    expect(building.contains({ x: 110, y: 0 })).toBe(true);
  });
});
