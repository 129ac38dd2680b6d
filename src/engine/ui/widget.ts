import { Component } from '../core/component';
import { game } from '../core/loop';
import { register } from '../core/registry';
import { dropPending, pendWidget } from '../core/settle';
import { view } from '../view';

/**
 * Keeps the node at given distances from the edges of its parent's box. With both `left` and `right`, or both `top` and
 * `bottom`, it is stretched. This is done when the node gets a parent, when a distance is set and when the window
 * changes, but not in every frame: code may still move the node and change its size.
 */
export class Widget extends Component {
  /** Whether `top` and `bottom` count from the window's edges, for grounds that fill the whole window. */
  bleeds = false;

  private _left: number | null = null;
  private _right: number | null = null;
  private _top: number | null = null;
  private _bottom: number | null = null;

  get left(): number | null {
    return this._left;
  }

  set left(value: number | null) {
    this._left = value;
    this.align();
  }

  get right(): number | null {
    return this._right;
  }

  set right(value: number | null) {
    this._right = value;
    this.align();
  }

  get top(): number | null {
    return this._top;
  }

  set top(value: number | null) {
    this._top = value;
    this.align();
  }

  get bottom(): number | null {
    return this._bottom;
  }

  set bottom(value: number | null) {
    this._bottom = value;
    this.align();
  }

  align(): void {
    pendWidget(this);
  }

  override onAttached(): void {
    pendWidget(this);
  }

  override onEnded(): void {
    dropPending(this);
  }

  settle(): void {
    const { node } = this;
    const { parent } = node;
    if (!parent?.hasSize || !this.enabled) return;
    const bleed = this.bleeds ? view.bleed / parent.scaleY : 0;
    const across = alignAxis(
      this._left,
      this._right,
      parent.width,
      parent.anchorX,
      node.width,
      node.anchorX,
      node.scaleX,
    );
    const up = alignAxis(
      this._bottom,
      this._top,
      parent.height + 2 * bleed,
      (parent.anchorY * parent.height + bleed) / (parent.height + 2 * bleed || 1),
      node.height,
      node.anchorY,
      node.scaleY,
    );
    if (across?.length !== undefined || up?.length !== undefined) {
      node.setSize(across?.length ?? node.width, up?.length ?? node.height);
    }
    if (across) node.x = across.at;
    if (up) node.y = up.at;
  }
}

/** Where the node stands along one axis, and its length when it is stretched; null without any distance. */
function alignAxis(
  low: number | null,
  high: number | null,
  room: number,
  roomAnchor: number,
  length: number,
  anchor: number,
  scale: number,
): { at: number; length?: number } | null {
  const start = -roomAnchor * room;
  const before = scale < 0 ? 1 - anchor : anchor;
  const size = Math.abs(scale);
  if (low !== null && high !== null) {
    const seen = Math.max(0, room - low - high);
    return { at: start + low + before * seen, length: size ? seen / size : length };
  }
  if (low !== null) return { at: start + low + before * length * size };
  if (high !== null) return { at: start + room - high - (1 - before) * length * size };
  return null;
}

view.on('resize', () => {
  for (const widget of game.root.findComponents(Widget)) widget.align();
});

register('Widget', Widget);
