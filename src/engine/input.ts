import type { InputSink, KeyInput, PointerInput } from './backend';
import { Emitter } from './core/events';
import { game } from './core/loop';
import type { Point } from './core/matrix';
import type { Node } from './core/node';
import { changesSoFar, LONGEST_DELAY_MS, noteNew, seenAt } from './core/sight';
import { timers } from './core/timers';
import { DOUBLE_TAP_MS, isDrag, isSameSpot, LOOKED_AFTER_MS, SEEN_AFTER_MS } from './gestures';
import { hitTest, keepsTouches, reaches } from './hitTest';
import { ScrollView } from './ui/scrollView';
import { view } from './view';

/** A finger or the mouse, in world units. */
export interface TouchPoint {
  id: number;
  x: number;
  y: number;
  startX: number;
  startY: number;
  /** Where the finger was before its latest move. On a slow device, a quick finger may go far in one move. */
  fromX: number;
  fromY: number;
  /** Whether the touch has ended without a release, as when the system takes the screen for a call. */
  isLost: boolean;
}

export type TouchType = 'touch-start' | 'touch-move' | 'touch-end' | 'touch-cancel';

/** The event that nodes get for a touch, and also for a "click". */
export class NodeTouchEvent {
  currentTarget: Node;
  stopped = false;

  constructor(
    readonly type: string,
    readonly touch: TouchPoint,
    /** The node that the touch belongs to. */
    readonly target: Node,
  ) {
    this.currentTarget = target;
  }

  /** Keeps the event from the nodes further up. */
  stop(): void {
    this.stopped = true;
  }
}

/** The event that listeners of `input` get for 'touch-…' and 'mouse-move'. */
export interface ScreenTouchEvent {
  type: 'touch-start' | 'touch-move' | 'touch-end' | 'mouse-move';
  touch: TouchPoint;
}

const KEYS = {
  Digit1: 'DIGIT_1',
  Digit2: 'DIGIT_2',
  Digit3: 'DIGIT_3',
  KeyW: 'W',
  KeyA: 'A',
  KeyS: 'S',
  KeyD: 'D',
  ArrowUp: 'ARROW_UP',
  ArrowDown: 'ARROW_DOWN',
  ArrowLeft: 'ARROW_LEFT',
  ArrowRight: 'ARROW_RIGHT',
} as const;

export type KeyName = (typeof KEYS)[keyof typeof KEYS];

export interface KeyEvent {
  type: 'key-down' | 'key-up';
  key: KeyName;
}

/** The text box being edited. */
export interface Editor {
  readonly node: Node;
  finish(): void;
}

/** One finger's touch, from its start to its end. */
interface Route {
  touch: TouchPoint;
  /** The node that gets the touch. Null when there is none, or when the touch has ended for it. */
  owner: Node | null;
  /** Scroll views around the owner, the innermost first. */
  scrollViews: ScrollView[];
  /** The scroll view that has taken over the touch. */
  scroller: ScrollView | null;
  start: Start;
}

/** How a touch has begun. */
interface Start {
  /** In milliseconds. */
  time: number;
  /** The touched node, then its parents up to the root. */
  path: Node[];
  /** What `changesSoFar` was by then. */
  before: number;
}

/** A tap. Its place and time are those of its end, and its path also has what the finger has hit there in vain since. */
interface Tap extends Start, Point {
  /** What `changesSoFar` was when the tap had done its work. */
  after: number;
  /** When a finger has last left the spot, also one that has tapped in vain. */
  left: number;
}

/**
 * Sends touches to nodes, and has events of its own for the whole screen:
 * "touch-start", "touch-move", "touch-end", "mouse-move", "key-down" and "key-up".
 */
class Input extends Emitter implements Omit<InputSink, 'resize' | 'fontArrived' | 'online'> {
  private readonly routes = new Map<number, Route>();
  private readonly heldKeys = new Set<KeyName>();
  private editor: Editor | null = null;
  private lastTap: Tap | null = null;
  /** Keeps the last tap from being forgotten. */
  private keepLastTap = () => {};
  /** When the latest touch was made, in milliseconds. A busy page may be told of it later. */
  touchTime = 0;
  /** When the finger that made the latest touch had come down. */
  touchStart = 0;

  pointer({ kind, id, x, y, time, wheelX = 0, wheelY = 0 }: PointerInput): void {
    const route = this.routes.get(id);
    this.touchTime = time;
    this.touchStart = route && kind !== 'start' ? route.start.time : time;
    if (kind === 'start') this.start(id, x, y);
    else if (kind === 'hover') this.emitTouch('mouse-move', touchAt(id, x, y));
    else if (kind === 'wheel') this.wheel({ x, y }, wheelX, wheelY);
    else if (!route) return;
    else if (kind === 'move') this.move(route, x, y);
    else this.end(route, kind === 'end', x, y);
  }

  key({ down, code, repeat }: KeyInput): void {
    const key = KEYS[code as keyof typeof KEYS];
    if (!key || repeat || this.editor || this.heldKeys.has(key) === down) return;
    if (down) this.heldKeys.add(key);
    else this.heldKeys.delete(key);
    this.emitKey(down ? 'key-down' : 'key-up', key);
  }

  /** Ends all touches and releases all keys: without the focus, the page would not be told of their end. */
  blur(): void {
    for (const route of [...this.routes.values()]) this.end(route, false, route.touch.x, route.touch.y);
    this.releaseKeys();
  }

  /** The text box being edited; setting another ends the editing of the one before. */
  get editing(): Editor | null {
    return this.editor;
  }

  set editing(editor: Editor | null) {
    const before = this.editor;
    if (before === editor) return;
    this.editor = editor;
    before?.finish();
    if (editor) this.releaseKeys();
  }

  /** Call this when the node shows something else now: fingers on it no longer tap it, but may still scroll. */
  forget(node: Node): void {
    for (const route of this.routes.values()) {
      if (!route.owner || !node.isAncestorOf(route.owner)) continue;
      this.send('touch-cancel', route);
      route.owner = null;
    }
  }

  /**
   * Call this when a node has got new contents, or means something else now: it then counts as one that has come up, and
   * fingers on it no longer tap it. If that is the whole screen, `game.root`, no finger taps anything for a moment, but
   * those that are down go on, as a walk does.
   */
  renew(node: Node): void {
    noteNew(node);
    if (node !== game.root) this.forget(node);
  }

  /** Whether this finger still touches the screen. */
  isDown(touch: TouchPoint): boolean {
    return this.routes.get(touch.id)?.touch === touch;
  }

  /** The topmost node that takes touches at a point of the world. */
  hit(point: Point): Node | null {
    return hitTest(game.root, point);
  }

  private start(id: number, x: number, y: number): void {
    const before = this.routes.get(id);
    if (before) this.end(before, false, x, y);
    if (x < 0 || y < -view.bleed || x > view.width || y > view.height + view.bleed) return;
    const hit = this.hit({ x, y });
    const scrollViews = hit ? scrollViewsAround(hit) : [];
    const stopped = scrollViews.filter((scrollView) => scrollView.hold());
    // A touch without an owner may still scroll.
    const owner = hit && (stopped.length || this.isBlind(hit, { x, y })) ? null : hit;
    const touch = touchAt(id, x, y);
    const start = { time: this.touchTime, path: owner ? upwards(owner) : [], before: changesSoFar() };
    const route: Route = { touch, owner, scrollViews, scroller: null, start };
    this.routes.set(id, route);
    if (this.editor && this.editor.node !== owner) this.editing = null;
    this.send('touch-start', route);
    this.emitTouch('touch-start', touch);
  }

  /**
   * Whether a finger that taps one spot again and again meets what the player can't have seen there yet: it has come up,
   * or something that lay over it has gone. What he has uncovered himself, or awaits, he knows after a shorter time.
   */
  private isBlind(node: Node, point: Point): boolean {
    const { lastTap, touchTime } = this;
    if (game.root._shownAs > seenAt(touchTime - DOUBLE_TAP_MS)) return true;
    if (!lastTap || !isSameSpot(point.x - lastTap.x, point.y - lastTap.y)) return false;
    if (touchTime - lastTap.left >= LOOKED_AFTER_MS) return false;
    const seen = seenAt(touchTime - SEEN_AFTER_MS);
    const path = upwards(node);
    const isNew = path.some(({ _shownAs }) => _shownAs > Math.max(seen, lastTap.before));
    const covers = lastTap.path.filter((one) => !one.activeInHierarchy && one._hiddenAs > seen && one.contains(point));
    if (!isNew && !covers.length) return false;
    const isAwaited =
      path.some(({ takesQuickTaps }) => takesQuickTaps) ||
      (!isNew && covers.every(({ _hiddenAs }) => _hiddenAs <= lastTap.after));
    if (isAwaited && touchTime - lastTap.time >= DOUBLE_TAP_MS) return false;
    lastTap.path.push(...path);
    return true;
  }

  private move(route: Route, x: number, y: number): void {
    const { touch } = route;
    const from = { x: touch.x, y: touch.y };
    Object.assign(touch, { x, y, fromX: from.x, fromY: from.y });
    this.offerToScrollViews(route);
    if (route.scroller) route.scroller.drag(from, touch);
    else this.send('touch-move', route);
    this.emitTouch('touch-move', touch);
  }

  private offerToScrollViews(route: Route): void {
    const { x, y, startX, startY } = route.touch;
    if (route.scroller) return;
    const scroller = route.scrollViews.find((scrollView) => scrollView.wantsDrag(x - startX, y - startY));
    if (!scroller) return;
    route.scroller = scroller;
    this.send('touch-cancel', route);
    route.owner = null;
  }

  private end(route: Route, released: boolean, x: number, y: number): void {
    const { touch } = route;
    Object.assign(touch, { x, y, isLost: !released });
    const isTap = released && !route.scroller && route.start.path.length > 0;
    const time = this.touchTime;
    const tap = isTap ? this.remember({ ...route.start, time, x, y, after: 0, left: time }) : null;
    if (this.lastTap && isSameSpot(x - this.lastTap.x, y - this.lastTap.y)) this.lastTap.left = time;
    this.routes.delete(touch.id);
    for (const scrollView of route.scrollViews) scrollView.letGo();
    // A finger that taps near an edge may slip over it.
    const isMeant = !isDrag(x - touch.startX, y - touch.startY) || (route.owner && reaches(route.owner, touch));
    this.send(released && isMeant ? 'touch-end' : 'touch-cancel', route);
    this.emitTouch('touch-end', touch);
    if (tap) tap.after = changesSoFar();
  }

  /** For a while only: the tapped nodes would keep a closed screen in memory until the next tap. */
  private remember(tap: Tap): Tap {
    this.lastTap = tap;
    this.keepLastTap();
    this.keepLastTap = timers.after(LONGEST_DELAY_MS, () => {
      this.lastTap = null;
    });
    return tap;
  }

  /** Sends the event to the owner and then to its parents, until one of them keeps or stops it. */
  private send(type: TouchType, route: Route): void {
    if (!isAlive(route.owner)) {
      route.owner = null;
      return;
    }
    const event = new NodeTouchEvent(type, route.touch, route.owner);
    for (const node of upwards(route.owner)) {
      if (!isAlive(node)) continue;
      const keeps = keepsTouches(node);
      event.currentTarget = node;
      node.emit(type, event);
      for (const component of [...node.components]) if (component.enabledInHierarchy) component.onTouch?.(event);
      if (keeps || event.stopped) return;
    }
  }

  private wheel(point: Point, x: number, y: number): void {
    const owner = this.hit(point);
    const scrollViews = owner ? scrollViewsAround(owner) : [];
    for (const scrollView of scrollViews) if (scrollView.wheel(x, y)) return;
  }

  private emitTouch(type: ScreenTouchEvent['type'], touch: TouchPoint): void {
    this.emit(type, { type, touch } satisfies ScreenTouchEvent);
  }

  private emitKey(type: KeyEvent['type'], key: KeyName): void {
    this.emit(type, { type, key } satisfies KeyEvent);
  }

  private releaseKeys(): void {
    const keys = [...this.heldKeys];
    this.heldKeys.clear();
    for (const key of keys) this.emitKey('key-up', key);
  }
}

const touchAt = (id: number, x: number, y: number): TouchPoint => {
  return { id, x, y, startX: x, startY: y, fromX: x, fromY: y, isLost: false };
};

function isAlive(node: Node | null): node is Node {
  return node?.isValid === true && node.activeInHierarchy;
}

/** The node and its parents up to the root, in a list that stays the same even if listeners change the tree. */
function upwards(node: Node): Node[] {
  const path: Node[] = [];
  for (let at: Node | null = node; at; at = at.parent) path.push(at);
  return path;
}

function scrollViewsAround(node: Node): ScrollView[] {
  return upwards(node).flatMap((at) => at.getComponents(ScrollView).filter((scrollView) => scrollView.enabled));
}

export const input = new Input();
