import { Component, Graphics, Label, Mask, type Node, Renderer, Skeleton, Sprite, UIRenderer } from '../../engine';
import { Pool } from '../Pool';
import { widenByDrawing } from './drawnArea';
import { GDcDisType } from './enums';
import { GDcRect, getRect } from './GDcRect';

/** What is known about a node while one frame is drawn. */
export class GDcDataNode {
  static readonly pool = new Pool(() => new GDcDataNode(), 0);
  node: Node = null as never;
  /** Whether the node has a `GDcRun` of its own. */
  dcRun = false;
  /** Whether the node has a cover, a `GDcConfig`. */
  isCnf = false;
  isMask = false;
  /** Own opacity; 0.99 stands for an opaque node that a parent makes translucent. */
  alpha = 0;
  dis: Renderer | null = null;
  disType = GDcDisType.No;
  /** The area that the node takes up on the screen; null for a node without a size. */
  rect: GDcRect | null = null;
  /** The area in which the node's cover hides everything behind it. */
  cut: GDcRect | null = null;
  /** The node's own name, while the debug mode gives it another. */
  name: string | null = null;

  /** Forgets what was found out about the node. */
  clear(): void {
    this.dcRun = this.isCnf = this.isMask = false;
    this.alpha = 0;
    this.dis = null;
    this.disType = GDcDisType.No;
    if (this.rect) GDcRect.pool.free(this.rect);
    if (this.cut) GDcRect.pool.free(this.cut);
    this.rect = this.cut = null;
  }

  free(): void {
    this.clear();
    this.node = null as never;
    this.name = null;
  }
}

/** The base of the optimiser's components. Each writes on its node's record how it changes the drawing. */
export abstract class GDcMark extends Component {
  abstract mark(data: GDcDataNode): void;
}

export const nodeKey = 'GDCData';
type Noted = Node & { [nodeKey]?: GDcDataNode | undefined };

export const getNodeData = (node: Node): GDcDataNode | undefined => (node as Noted)[nodeKey];

/** Finds out everything about the node anew. Only valid between "before-draw" and "after-draw" of a frame. */
export function getNodeReSet(node: Node): GDcDataNode {
  const data = getNodeData(node) ?? GDcDataNode.pool.alloc();
  (node as Noted)[nodeKey] = data;
  data.clear();
  data.node = node;
  if (!node.activeInHierarchy) return data;
  data.alpha = node.opacity / 255;
  if (data.alpha === 1 && node._drawnOpacity !== 1) data.alpha = 0.99;
  if (node.hasSize) data.rect = getRect(node, node._drawn, null);
  for (const component of node.components) {
    // Not `enabled`, which is false for a text box that takes no input, although it is drawn.
    if (!component._enabled) continue;
    if (component instanceof GDcMark) component.mark(data);
    else if (component instanceof Mask) noteMask(data, component);
    else if (component instanceof Renderer) noteDrawing(data, component);
  }
  return data;
}

function noteMask(data: GDcDataNode, { node, inverted }: Mask): void {
  if (node.children.length) data.isMask = true;
  if (inverted) data.rect?.spread();
}

function noteDrawing(data: GDcDataNode, component: Renderer): void {
  const type = disTypeOf(component);
  if (type === GDcDisType.No) return;
  data.dis = component;
  data.disType = type;
  if (data.rect) widenByDrawing(data.rect, component);
}

function disTypeOf(component: Renderer): GDcDisType {
  if (component instanceof Sprite) return component.frame ? GDcDisType.Sprite : GDcDisType.No;
  if (component instanceof Label) return component.text ? GDcDisType.Lable : GDcDisType.No;
  if (component instanceof Skeleton) return GDcDisType.Spine;
  if (component instanceof Graphics) return GDcDisType.Graphics;
  return component instanceof UIRenderer ? GDcDisType.UIRenderer : GDcDisType.Renderer;
}

/** Removes the record from the node, and gives the node back the name that the debug mode has changed. */
export function delNodeData(node: Node): void {
  const data = getNodeData(node);
  if (!data) return;
  if (data.name !== null) node.name = data.name;
  // Deleting the field would slow down everything else that reads the node.
  (node as Noted)[nodeKey] = undefined;
  GDcDataNode.pool.free(data);
}
