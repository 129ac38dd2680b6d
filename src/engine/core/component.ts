import type { NodeTouchEvent } from '../input';
import { disableComponent, enableComponent } from './activation';
import type { Node } from './node';
import { newUuid } from './uuid';

/**
 * What a component is to the draw list: nothing, one drawn item, an item that hides all behind it, or a mask around its
 * node's subtree.
 */
export type DrawRole = 'none' | 'item' | 'cover' | 'mask';

/**
 * What a component does with touches on its node: nothing, take them, or take them and keep them from the node's
 * parents. A control keeps them as well, and also gets touches that narrowly miss it.
 */
export type TouchRole = 'none' | 'take' | 'keep' | 'control';

export class Component {
  /** Classes with a lower number are updated first; equal ones in the order in which components were enabled. */
  static updateOrder = 0;

  /** Set before `onLoad`, and readable even after the component and its node were destroyed. */
  node: Node = null as never;
  name = '';
  uuid = newUuid('c');

  /** Fields that only the engine uses. */
  _enabled = true;
  _valid = true;
  _loaded = false;
  _running = false;
  _started = false;
  _untilDisabled: (() => void)[] | null = null;

  update?(dt: number): void;
  lateUpdate?(dt: number): void;
  // These methods may be async; the engine never waits for them.
  onLoad?(): void | Promise<void>;
  onEnable?(): void | Promise<void>;
  start?(): void | Promise<void>;
  onDisable?(): void | Promise<void>;
  onDestroy?(): void | Promise<void>;

  // For engine components only, called at once and whether the node is active or not.
  /** The component was added, or its node (or one further up) came under a parent. */
  onAttached?(): void;
  /** A child came, went, or changed its place in order, its size or its active flag; or the node's own size changed. */
  onChildrenChanged?(): void;
  /** The time of skeletons and frame animations, after every `lateUpdate`. */
  onAnimate?(dt: number): void;
  /** A touch came to the node. Its listeners are called before this. */
  onTouch?(event: NodeTouchEvent): void;
  /** The component was destroyed, even if it was never active. */
  onEnded?(): void;

  get drawRole(): DrawRole {
    return 'none';
  }

  get touchRole(): TouchRole {
    return 'none';
  }

  get isValid(): boolean {
    return this._valid;
  }

  get enabled(): boolean {
    return this._enabled;
  }

  set enabled(value: boolean) {
    if (this._enabled === value) return;
    this._enabled = value;
    if (value) enableComponent(this);
    else disableComponent(this);
  }

  /** Whether the component is enabled and its node is active. */
  get enabledInHierarchy(): boolean {
    return this.enabled && this._valid && this.node.activeInHierarchy;
  }

  /** Calls `end` when the component is next disabled, to end something that `onEnable` has begun. */
  untilDisabled(end: () => void): void {
    this._untilDisabled ??= [];
    this._untilDisabled.push(end);
  }

  destroy(): void {
    if (this._valid) this.node._destroyComponent(this);
  }
}

/** False for null and for everything that was destroyed. Ask this after each `await`. */
export function isValid<T extends { readonly isValid: boolean }>(thing: T | null | undefined): thing is T {
  return thing?.isValid === true;
}
