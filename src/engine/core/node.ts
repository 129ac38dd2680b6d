import type { Matrix } from '../backend';
import { activate, activateComponent, deactivate, endComponent } from './activation';
import type { Component } from './component';
import { Emitter } from './events';
import { shiftXOf, shiftYOf } from './layers';
import { compose, identity, multiply, type Point, transform, untransform } from './matrix';
import { type ComponentClass, type ComponentType, classOf, resolveClass } from './registry';
import { pending, settle } from './settle';
import { startNodeTimer, type Ticker, unpark } from './ticker';
import { newUuid } from './uuid';

export interface Position extends Point {
  z: number;
}

const scratch = identity();

export class Node extends Emitter {
  name: string;
  readonly uuid = newUuid('n');
  /** Whether `game.pause()` stops time for this node and all nodes below. */
  stopsOnPause = false;
  /** Whether quick players may tap what has just come up in it, see `isBlind` of `input`. */
  takesQuickTaps = false;
  /** The nodes that are drawn in place of `children`; null for the children themselves. */
  drawChildren: readonly Node[] | null = null;
  /** Decides which camera moves the node. 0 stands for the parent's layer. */
  layer = 0;
  z = 0;
  /** Own opacity, 0 to 255. */
  opacity = 255;
  /** In degrees counter-clockwise, kept as written. */
  angle = 0;
  scaleX = 1;
  scaleY = 1;
  /** A scale that changes only the drawing, such as that of a pressed button. */
  drawScale = 1;
  /** A shift that changes only the drawing, such as the smooth way of a figure that moves in steps. */
  drawX = 0;
  drawY = 0;

  /** Fields that only the engine uses. `_drawn` and `_drawnOpacity` have the values of the frame being drawn. */
  _active = true;
  _activeInHierarchy = false;
  /** The numbers of the node's latest showing and hiding, see sight.ts. */
  _shownAs = 0;
  _hiddenAs = 0;
  _isRoot = false;
  readonly _drawn = identity();
  _drawnOpacity = 1;
  /** Timers and tweens that stand still while the node is detached. */
  _parked: Ticker[] | null = null;

  private _valid = true;
  private _parent: Node | null = null;
  private _children: Node[] = [];
  private _components: Component[] = [];
  private _x = 0;
  private _y = 0;
  private _width = 0;
  private _height = 0;
  private _anchorX = 0.5;
  private _anchorY = 0.5;
  private _hasSize = false;

  constructor(name = '') {
    super();
    this.name = name;
  }

  // --- tree

  get isValid(): boolean {
    return this._valid;
  }

  get parent(): Node | null {
    return this._parent;
  }

  set parent(parent: Node | null) {
    if (parent) parent.addChild(this);
    else this.remove();
  }

  /** The list itself and no copy. Change it only through the methods, and copy it before callbacks may change it. */
  get children(): readonly Node[] {
    return this._children;
  }

  get components(): readonly Component[] {
    return this._components;
  }

  get active(): boolean {
    return this._active;
  }

  set active(value: boolean) {
    if (this._active === value || !this._valid) return;
    this._active = value;
    this._parent?._childrenChanged();
    if (value && this._parent?._activeInHierarchy) activate(this);
    else if (!value && this._activeInHierarchy) deactivate(this);
  }

  get activeInHierarchy(): boolean {
    return this._activeInHierarchy;
  }

  /** Whether the node is part of the scene, active or not. */
  get isAttached(): boolean {
    for (let node: Node | null = this; node?._valid; node = node._parent) if (node._isRoot) return true;
    return false;
  }

  /** Place among the siblings; 0 without a parent. */
  get index(): number {
    return this._parent ? this._parent._children.indexOf(this) : 0;
  }

  /** Adds or moves `child`; an index past the end means last. */
  addChild(child: Node, index = Number.POSITIVE_INFINITY): void {
    if (!this._valid || !child._valid) return;
    if (child.isAncestorOf(this)) throw new Error(`"${this.name}" cannot hold "${child.name}", which holds it.`);
    if (child._parent === this) {
      child.setIndex(index);
      return;
    }
    child._leaveParent();
    child._parent = this;
    this._children.splice(Math.max(0, Math.min(index, this._children.length)), 0, child);
    child._attached();
    this._childrenChanged();
    if (this._activeInHierarchy && !child._activeInHierarchy && child._active) activate(child);
    else if (!this._activeInHierarchy && child._activeInHierarchy) deactivate(child);
  }

  setIndex(index: number): void {
    const siblings = this._valid ? this._parent?._children : null;
    if (!siblings) return;
    siblings.splice(siblings.indexOf(this), 1);
    siblings.splice(Math.max(0, Math.min(index, siblings.length)), 0, this);
    this._parent?._childrenChanged();
  }

  /** Takes the node out of its parent; it stays usable. */
  remove(): void {
    if (!this._valid || !this._parent) return;
    this._leaveParent();
    this._parent = null;
    if (this._activeInHierarchy) deactivate(this);
  }

  removeChildren(): void {
    for (const child of [...this._children]) child.remove();
  }

  /** Ends the node, its components and its subtree at once. Fields stay readable. */
  destroy(): void {
    if (!this._valid) return;
    if (this._activeInHierarchy) deactivate(this);
    // The node still knows its parent, so that its last place in the world can be read.
    this._leaveParent();
    this._end();
  }

  child(name: string): Node | null {
    return this._children.find((child) => child.name === name) ?? null;
  }

  /** The node at a path of names below this one, such as "Canvas/GameUI". */
  find(path: string): Node | null {
    let node: Node | null = this;
    for (const name of path.split('/')) node = node?.child(name) ?? null;
    return node;
  }

  isAncestorOf(other: Node): boolean {
    for (let node: Node | null = other; node; node = node._parent) if (node === this) return true;
    return false;
  }

  /** Whether this node is drawn before the other one. */
  isBehind(other: Node): boolean {
    const [own, others] = [lineOf(this), lineOf(other)];
    const fork = others.findIndex((node, i) => node !== own[i]);
    if (fork < 0) return false;
    return fork === own.length || own[fork]!.index < others[fork]!.index;
  }

  // --- components

  addComponent<T extends Component>(type: ComponentClass<T> | string): T {
    const component = new (typeof type === 'string' ? classOf<T>(type) : type)();
    component.node = this;
    component._valid = this._valid;
    if (!this._valid) return component;
    this._components.push(component);
    if (component.drawRole !== 'none') this._hasSize = true;
    component.onAttached?.();
    if (this._activeInHierarchy) activateComponent(component);
    return component;
  }

  getComponent<T extends Component>(type: ComponentType<T>): T | null {
    const cls = resolveClass(type);
    for (const component of this._components) if (component instanceof cls) return component;
    return null;
  }

  getComponents<T extends Component>(type: ComponentType<T>): T[] {
    const cls = resolveClass(type);
    return this._components.filter((component): component is T => component instanceof cls);
  }

  /** The first such component in this node and all nodes below, depth first. */
  findComponent<T extends Component>(type: ComponentType<T>): T | null {
    const cls = resolveClass(type);
    let found: T | null = this.getComponent(cls);
    for (const child of this._children) found ??= child.findComponent(cls);
    return found;
  }

  findComponents<T extends Component>(type: ComponentType<T>): T[] {
    const cls = resolveClass(type);
    return [...this.getComponents(cls), ...this._children.flatMap((child) => child.findComponents(cls))];
  }

  /** Calls `fn` after this many seconds of frame time, if the node still exists. The returned function cancels it. */
  after(seconds: number, fn: () => unknown): () => void {
    return startNodeTimer(this, seconds, fn);
  }

  // --- place and size; every read settles pending layouts and widgets first

  get x(): number {
    if (pending.all) settle();
    return this._x;
  }

  set x(value: number) {
    if (pending.widgets) settle();
    this._x = value;
  }

  get y(): number {
    if (pending.all) settle();
    return this._y;
  }

  set y(value: number) {
    if (pending.widgets) settle();
    this._y = value;
  }

  get position(): Position {
    return { x: this.x, y: this.y, z: this.z };
  }

  set position(to: Point & { z?: number }) {
    this.setPosition(to.x, to.y, to.z);
  }

  setPosition(x: number, y: number, z = this.z): void {
    this.x = x;
    this.y = y;
    this.z = z;
  }

  setScale(x: number, y = x): void {
    this.scaleX = x;
    this.scaleY = y;
  }

  get width(): number {
    if (pending.all) settle();
    return this._width;
  }

  set width(value: number) {
    if (pending.widgets) settle();
    this.setSize(value, this._height);
  }

  get height(): number {
    if (pending.all) settle();
    return this._height;
  }

  set height(value: number) {
    if (pending.widgets) settle();
    this.setSize(this._width, value);
  }

  /** Whether a size was ever set or a drawing component added. */
  get hasSize(): boolean {
    return this._hasSize;
  }

  setSize(width: number, height: number): void {
    if (pending.widgets) settle();
    this._hasSize = true;
    if (width === this._width && height === this._height) return;
    this._width = width;
    this._height = height;
    this._resized();
  }

  get anchorX(): number {
    return this._anchorX;
  }

  set anchorX(value: number) {
    this.setAnchor(value, this._anchorY);
  }

  get anchorY(): number {
    return this._anchorY;
  }

  set anchorY(value: number) {
    this.setAnchor(this._anchorX, value);
  }

  setAnchor(x: number, y: number): void {
    if (x === this._anchorX && y === this._anchorY) return;
    this._anchorX = x;
    this._anchorY = y;
    this._resized();
  }

  // --- world values

  /** From this node's space to the world's, without cameras. */
  get worldMatrix(): Matrix {
    if (pending.all) settle();
    const matrix = this._localMatrix(identity());
    for (let node = this._parent; node; node = node._parent) multiply(matrix, node._localMatrix(scratch), matrix);
    return matrix;
  }

  /** Where the node is seen: its world matrix moved by the camera of its layer. Drawing and hit tests use it. */
  get drawMatrix(): Matrix {
    if (pending.all) settle();
    const matrix = this._seenMatrix(identity());
    for (let node = this._parent; node; node = node._parent) {
      multiply(matrix, node._seenMatrix(scratch), matrix);
    }
    const layer = this.worldLayer;
    matrix.tx += shiftXOf(layer);
    matrix.ty += shiftYOf(layer);
    return matrix;
  }

  /** The local matrix, with the scale and shift that change only the drawing. */
  _seenMatrix(out: Matrix): Matrix {
    this._localMatrix(out, this.drawScale);
    out.tx += this.drawX;
    out.ty += this.drawY;
    return out;
  }

  /** The node's own layer, or the layer of its nearest parent that has one. */
  get worldLayer(): number {
    for (let node: Node | null = this; node; node = node._parent) if (node.layer) return node.layer;
    return 0;
  }

  get worldPosition(): Position {
    const { tx, ty } = this.worldMatrix;
    return { x: tx, y: ty, z: this.z };
  }

  set worldPosition(to: Point & { z?: number }) {
    const own = this._parent ? this._parent.toLocal(to) : to;
    this.setPosition(own.x, own.y, to.z);
  }

  /** The middle of the node's box, where it is drawn on the screen. */
  get seenMiddle(): Point {
    return transform(this.drawMatrix, (0.5 - this._anchorX) * this._width, (0.5 - this._anchorY) * this._height);
  }

  /** A point of the world in this node's space. */
  toLocal(point: Point): Point {
    return untransform(this.worldMatrix, point.x, point.y);
  }

  toWorld(point: Point): Point {
    return transform(this.worldMatrix, point.x, point.y);
  }

  /** Whether the point lies in the node's box, as it is drawn on the screen. */
  contains(worldPoint: Point): boolean {
    const matrix = this.drawMatrix;
    if (!this._width || !this._height || matrix.a * matrix.d === matrix.b * matrix.c) return false;
    const { x, y } = untransform(matrix, worldPoint.x, worldPoint.y);
    const left = -this._anchorX * this._width;
    const bottom = -this._anchorY * this._height;
    return x >= left && x <= left + this._width && y >= bottom && y <= bottom + this._height;
  }

  // --- for the engine

  _localMatrix(out: Matrix, extraScale = 1): Matrix {
    return compose(out, this._x, this._y, this.angle, this.scaleX * extraScale, this.scaleY * extraScale);
  }

  _destroyComponent(component: Component): void {
    endComponent(component);
    this._components = this._components.filter((other) => other !== component);
  }

  protected override _add(...listener: Parameters<Emitter['_add']>): void {
    if (this._valid) super._add(...listener);
  }

  private _leaveParent(): void {
    const parent = this._parent;
    const at = parent?._children.indexOf(this) ?? -1;
    if (!parent || at < 0) return;
    parent._children.splice(at, 1);
    parent._childrenChanged();
  }

  private _end(): void {
    for (const component of [...this._components]) endComponent(component);
    for (const child of [...this._children]) child._end();
    this.emit('ended');
    this._valid = false;
    this.removeAllListeners();
  }

  private _attached(): void {
    if (this._parked) unpark(this);
    for (const component of this._components) component.onAttached?.();
    for (const child of this._children) child._attached();
  }

  private _childrenChanged(): void {
    for (const component of this._components) component.onChildrenChanged?.();
  }

  private _resized(): void {
    this._childrenChanged();
    this._parent?._childrenChanged();
  }
}

/** The node with all that hold it, from the top. */
function lineOf(node: Node | null): Node[] {
  return node ? [...lineOf(node.parent), node] : [];
}
