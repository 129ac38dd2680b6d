import { Component, type TouchRole } from '../core/component';
import type { Point } from '../core/matrix';
import type { Node } from '../core/node';
import { register } from '../core/registry';
import { ROUNDING } from '../core/updates';
import { isDrag, isTooFast } from '../gestures';

/** Beyond the ends, the content moves only by this share of the finger's way. */
const STRETCH = 0.5;
/** How fast the content slows down between its ends, per second. */
const FRICTION = 3;
/** How fast the content slows down beyond its ends, per second. */
const END_FRICTION = 30;
/** How fast the content returns from beyond its ends, per second. */
const REBOUND = 12;
/** Below this speed, in units per second, the content counts as standing. */
const REST = 8;
/** Nearer to its end than this, the content counts as being there. */
const NEAR = 0.5;
const SHORTEST_BAR = 24;

type Edge = 'start' | 'end';

interface TimedScroll {
  from: Point;
  edgeX: Edge | null;
  edgeY: Edge | null;
  seconds: number;
  passed: number;
}

/**
 * Moves `content` inside its parent, the "view" node, whose mask clips it. It can be moved until its edge meets that of
 * the view. This limits fingers, the wheel and the `scrollTo…` calls, but not a position that code has set.
 * Sends "scrolling" to its node whenever it moves the content, but not when other code does so.
 */
export class ScrollView extends Component {
  content: Node | null = null;
  /** The scroll bar beside the view. It is hidden while the whole content is visible. */
  bar: Node | null = null;
  horizontal = false;
  vertical = true;

  /** How many fingers touch the view. */
  #fingers = 0;
  #isMoving = false;
  #timed: TimedScroll | null = null;
  /** The speed of the content in units per second. */
  #speed: Point = { x: 0, y: 0 };
  /** The speed with which the player has last seen it move, also on its way back from beyond its ends. */
  #seenSpeed = 0;
  /** The way that the finger has gone since the last frame. */
  #dragged: Point = { x: 0, y: 0 };
  /** Where this component has last put the content. If the content is elsewhere now, other code has moved it. */
  #last: Point = { x: 0, y: 0 };
  /** Where the content was when the last frame was drawn; null if it was beyond its ends. */
  #inside: Point | null = null;

  override get touchRole(): TouchRole {
    return 'take';
  }

  scrollToTop(seconds = 0): void {
    this.scrollTo(null, 'start', seconds);
  }

  scrollToBottom(seconds = 0): void {
    this.scrollTo(null, 'end', seconds);
  }

  scrollToLeft(seconds = 0): void {
    this.scrollTo('start', null, seconds);
  }

  scrollToRight(seconds = 0): void {
    this.scrollTo('end', null, seconds);
  }

  scrollToTopRight(seconds = 0): void {
    this.scrollTo('end', 'start', seconds);
  }

  override update(dt: number): void {
    const { content } = this;
    if (!this.#isMoving || !content) return;
    const { x, y } = content;
    if (this.#fingers) this.measureSpeed(dt);
    else if (x !== this.#last.x || y !== this.#last.y) this.stop();
    else if (this.#timed) this.stepTimed(this.#timed, dt);
    else this.glide(dt);
    this.#dragged = { x: 0, y: 0 };
    const { x: speedX, y: speedY } = this.#speed;
    this.#seenSpeed = this.#fingers ? Math.hypot(speedX, speedY) : Math.hypot(content.x - x, content.y - y) / dt;
  }

  override lateUpdate(): void {
    this.followShrinking();
    this.showBar();
  }

  private showBar(): void {
    const { bar, content } = this;
    if (!bar || !content?.parent) return;
    bar.active = this.canScrollY;
    if (!bar.active) return;
    const [seen, whole] = [content.parent.height, content.height * content.scaleY];
    const height = Math.max(SHORTEST_BAR, (seen * seen) / whole);
    const passed = Math.min(1, Math.max(0, -this.wayTo('start', 'start').y / (whole - seen)));
    bar.setSize(bar.width, height);
    bar.y = (seen - height) * (0.5 - passed);
  }

  override onDisable(): void {
    if (this.#isMoving && !this.#timed) this.moveBy(this.overshoot());
    this.stop();
    this.#fingers = 0;
  }

  // --- for the input

  /** A finger came down. Returns whether it has stopped the content: it then means nothing that lies there. */
  hold(): boolean {
    // A busy page may not have drawn yet how far a finger has just dragged the content.
    const hasStopped = this.#isMoving && (isTooFast(this.#seenSpeed) || isDrag(this.#dragged.x, this.#dragged.y));
    this.#seenSpeed = 0;
    this.#fingers++;
    this.#timed = null;
    this.#speed = { x: 0, y: 0 };
    this.#dragged = { x: 0, y: 0 };
    return hasStopped;
  }

  /** Whether a finger that has gone this way drags the content from now on. */
  wantsDrag(x: number, y: number): boolean {
    const { enabledInHierarchy, content } = this;
    if (!enabledInHierarchy || !content) return false;
    return (isDrag(x, 0) && this.canScrollX) || (isDrag(0, y) && this.canScrollY);
  }

  drag(from: Point, to: Point): void {
    const view = this.content?.parent;
    if (!view || !this.enabledInHierarchy) return;
    const a = view.toLocal(from);
    const b = view.toLocal(to);
    const over = this.overshoot();
    const x = this.canScrollX ? (b.x - a.x) * (over.x ? STRETCH : 1) : 0;
    const y = this.canScrollY ? (b.y - a.y) * (over.y ? STRETCH : 1) : 0;
    this.#isMoving = true;
    this.#dragged.x += x;
    this.#dragged.y += y;
    this.moveBy({ x, y });
  }

  letGo(): void {
    this.#fingers = Math.max(0, this.#fingers - 1);
    if (this.content) this.#last = { x: this.content.x, y: this.content.y };
  }

  /** False when there is nothing to move on either axis. */
  wheel(x: number, y: number): boolean {
    if (!this.enabledInHierarchy || !(this.canScrollX || this.canScrollY)) return false;
    this.stop();
    // A plain mouse wheel turns only up and down, so it also scrolls lists that go from left to right.
    this.moveBy({ x: this.canScrollX ? -(this.canScrollY ? x : x || y) : 0, y: this.canScrollY ? y : 0 }, true);
    return true;
  }

  // --- ends

  /** Moves the content back to its nearest end, if code has moved it beyond. */
  bringInside(): void {
    this.moveBy(this.overshoot());
  }

  /** Scrolls just so far that a child of the content is wholly visible. */
  reveal(node: Node): void {
    const { content } = this;
    const view = content?.parent;
    if (!content || !view) return;
    const top = content.y + (node.y + (1 - node.anchorY) * node.height) * content.scaleY;
    const over = top - (1 - view.anchorY) * view.height;
    const under = -over - view.height + node.height * content.scaleY;
    this.moveBy({ x: 0, y: Math.max(0, under) - Math.max(0, over) });
  }

  /** How far the player has pulled the content beyond its upper end (below 0) or its lower end; 0 once it rests. */
  get pulledY(): number {
    return this.#fingers || this.#isMoving ? -this.overshoot().y : 0;
  }

  /** Moves the content to `y` without ending the player's drag or a scrolling that is under way. */
  carryTo(y: number): void {
    const way = y - this.content!.y;
    this.content!.y = y;
    this.#last.y += way;
    if (this.#timed) this.#timed.from.y += way;
  }

  /** Brings content back that has become shorter: it may have moved out of sight, where no finger could reach it. */
  private followShrinking(): void {
    const { content } = this;
    if (!content || this.#fingers) return;
    const over = this.overshoot();
    const isInside = Math.hypot(over.x, over.y) < NEAR;
    const hasStood = this.#inside?.x === content.x && this.#inside.y === content.y;
    if (!isInside && hasStood) this.moveBy(over);
    this.#inside = isInside || hasStood ? { x: content.x, y: content.y } : null;
  }

  private get canScrollX(): boolean {
    const { content } = this;
    return this.horizontal && !!content?.parent && content.width * Math.abs(content.scaleX) > content.parent.width;
  }

  private get canScrollY(): boolean {
    const { content } = this;
    return this.vertical && !!content?.parent && content.height * Math.abs(content.scaleY) > content.parent.height;
  }

  /** The way that brings the content's edges to those of the view. "start" is the left or the upper edge. */
  private wayTo(edgeX: Edge, edgeY: Edge): Point {
    const { content } = this;
    const view = content?.parent;
    if (!content || !view) return { x: 0, y: 0 };
    const left = -view.anchorX * view.width - (content.x - content.anchorX * content.width * content.scaleX);
    const top =
      (1 - view.anchorY) * view.height - (content.y + (1 - content.anchorY) * content.height * content.scaleY);
    const widthLeft = Math.max(0, content.width * content.scaleX - view.width);
    const heightLeft = Math.max(0, content.height * content.scaleY - view.height);
    return { x: edgeX === 'start' ? left : left - widthLeft, y: edgeY === 'start' ? top : top + heightLeft };
  }

  /** The way back to the nearest end; 0 between the ends. */
  private overshoot(): Point {
    const start = this.wayTo('start', 'start');
    const end = this.wayTo('end', 'end');
    return {
      x: this.horizontal ? Math.min(0, start.x) + Math.max(0, end.x) : 0,
      y: this.vertical ? Math.max(0, start.y) + Math.min(0, end.y) : 0,
    };
  }

  // --- motion

  private moveBy({ x, y }: Point, stopAtEnds = false): void {
    const { content } = this;
    if (!content || (!x && !y)) return;
    const from = { x: content.x, y: content.y };
    content.setPosition(from.x + x, from.y + y);
    if (stopAtEnds) {
      const back = this.overshoot();
      content.setPosition(content.x + back.x, content.y + back.y);
    }
    this.#last = { x: content.x, y: content.y };
    if (from.x !== content.x || from.y !== content.y) this.node.emit('scrolling', this);
  }

  private stop(): void {
    this.#isMoving = false;
    this.#timed = null;
    this.#speed = { x: 0, y: 0 };
  }

  private measureSpeed(dt: number): void {
    if (!dt) return;
    this.#speed.x += (this.#dragged.x / dt - this.#speed.x) / 2;
    this.#speed.y += (this.#dragged.y / dt - this.#speed.y) / 2;
  }

  private glide(dt: number): void {
    const over = this.overshoot();
    const back = 1 - Math.exp(-REBOUND * dt);
    const speed = this.#speed;
    speed.x *= Math.exp(-(over.x ? END_FRICTION : FRICTION) * dt);
    speed.y *= Math.exp(-(over.y ? END_FRICTION : FRICTION) * dt);
    const isAtRest = Math.hypot(speed.x, speed.y) < REST;
    const isNear = Math.hypot(over.x, over.y) < NEAR;
    if (isAtRest && isNear) {
      this.moveBy(over);
      this.stop();
    } else {
      this.moveBy({ x: speed.x * dt + over.x * back, y: speed.y * dt + over.y * back });
    }
  }

  private scrollTo(edgeX: Edge | null, edgeY: Edge | null, seconds: number): void {
    const { content } = this;
    if (!content) return;
    this.stop();
    const timed = { from: { x: content.x, y: content.y }, edgeX, edgeY, seconds, passed: 0 };
    this.#last = timed.from;
    this.#timed = timed;
    this.#isMoving = true;
    if (seconds <= 0) this.stepTimed(timed, 0);
  }

  /** Makes the next step of a timed scroll. It looks for the goal anew, since the content may have grown meanwhile. */
  private stepTimed(timed: TimedScroll, dt: number): void {
    const content = this.content!;
    timed.passed += dt;
    const isOver = timed.passed >= timed.seconds - ROUNDING;
    const share = isOver ? 1 : 1 - (1 - timed.passed / timed.seconds) ** 2;
    const way = this.wayTo(timed.edgeX ?? 'start', timed.edgeY ?? 'start');
    const x = timed.edgeX ? (content.x + way.x - timed.from.x) * share + timed.from.x - content.x : 0;
    const y = timed.edgeY ? (content.y + way.y - timed.from.y) * share + timed.from.y - content.y : 0;
    if (isOver) this.stop();
    this.moveBy({ x, y });
  }
}

register('ScrollView', ScrollView);
