import type { Matrix } from './backend';
import type { Component } from './core/component';
import { shiftXOf, shiftYOf } from './core/layers';
import { identity, multiply } from './core/matrix';
import type { Node } from './core/node';
import type { Mask } from './ui/mask';
import type { Renderer } from './ui/renderer';

/** One drawing component: a `Renderer`. */
export interface DrawItem {
  component: Renderer;
  matrix: Matrix;
  /** The product of the opacities of the node and all its parents, 0 to 1. */
  opacity: number;
}

/** All that one mask clips; without a mask, the whole list. The next frame uses groups, items and arrays again. */
export interface DrawGroup {
  mask: Mask | null;
  /** The matrix of the mask's node. */
  matrix: Matrix;
  items: (DrawItem | DrawGroup)[];
}

export function isGroup(entry: DrawItem | DrawGroup): entry is DrawGroup {
  return 'items' in entry;
}

const WORLD = identity();
const local = identity();

/** Gives every active node its place on the screen for this frame. `drawChildren` has no influence on that. */
export function placeNodes(root: Node): void {
  place(root, WORLD, 1, 0);
}

function place(node: Node, parent: Matrix, parentOpacity: number, parentLayer: number): void {
  const matrix = multiply(node._drawn, parent, node._seenMatrix(local));
  const opacity = (parentOpacity * node.opacity) / 255;
  const layer = node.layer || parentLayer;
  if (layer !== parentLayer) {
    matrix.tx += shiftXOf(layer) - shiftXOf(parentLayer);
    matrix.ty += shiftYOf(layer) - shiftYOf(parentLayer);
  }
  node._drawnOpacity = opacity;
  for (const child of node.children) if (child._active) place(child, matrix, opacity, layer);
}

const spareItems: DrawItem[] = [];
const spareGroups: DrawGroup[] = [];
let usedItems = 0;
let usedGroups = 0;

/** Makes the list of all that is drawn, from back to front. Call `placeNodes` first, in the same frame. */
export function buildDrawList(root: Node): DrawGroup {
  usedItems = 0;
  usedGroups = 0;
  const list = takeGroup(null, WORLD);
  collect(root, list);
  // Unused items still refer to components of the last frame, and would keep a closed screen in memory.
  spareItems.length = usedItems;
  spareGroups.length = usedGroups;
  return list;
}

function collect(node: Node, into: DrawGroup): void {
  let group = into;
  for (const component of node.components) {
    const role = component.drawRole;
    if (role === 'none' || !component._enabled) continue;
    if (role === 'mask') {
      const masked = takeGroup(component, node._drawn);
      group.items.push(masked);
      group = masked;
      continue;
    }
    if (role === 'cover' && !group.mask) group.items.length = 0;
    group.items.push(takeItem(component, node));
  }
  for (const child of node.drawChildren ?? node.children) if (child._activeInHierarchy) collect(child, group);
}

function takeItem(component: Component, node: Node): DrawItem {
  const item = spareItems[usedItems] ?? ({} as DrawItem);
  spareItems[usedItems] = item;
  usedItems += 1;
  item.component = component as Renderer;
  item.matrix = node._drawn;
  item.opacity = node._drawnOpacity;
  return item;
}

function takeGroup(mask: Component | null, matrix: Matrix): DrawGroup {
  const group = spareGroups[usedGroups] ?? ({ items: [] as DrawGroup['items'] } as DrawGroup);
  spareGroups[usedGroups] = group;
  usedGroups += 1;
  group.mask = mask as Mask | null;
  group.matrix = matrix;
  group.items.length = 0;
  return group;
}
