import type { PointerInput } from '../backend';
import type { Point } from '../core/matrix';
import type { Node } from '../core/node';
import { device } from './run';

let fingers = 0;

/** A finger on the screen. Points are world units; a node stands for the middle of its box. */
export class Finger {
  private readonly id = ++fingers;
  private at: Point;

  constructor(start: Node | Point) {
    this.at = pointOf(start);
    this.send('start');
  }

  moveTo(target: Node | Point): this {
    this.at = pointOf(target);
    return this.send('move');
  }

  moveBy(x: number, y: number): this {
    return this.moveTo({ x: this.at.x + x, y: this.at.y + y });
  }

  release(): void {
    this.send('end');
  }

  /** The finger is lost, as when the system takes the screen. */
  cancel(): void {
    this.send('cancel');
  }

  private send(kind: PointerInput['kind']): this {
    device().input.pointer({ kind, id: this.id, ...this.at, time: device().now() });
    return this;
  }
}

export function press(start: Node | Point): Finger {
  return new Finger(start);
}

/** Goes through the real routing: whatever lies on top of the node gets the tap. */
export function tap(target: Node | Point): void {
  press(target).release();
}

/** Moves the mouse with no button pressed. */
export function hover(target: Node | Point): void {
  device().input.pointer({ kind: 'hover', id: 0, ...pointOf(target), time: device().now() });
}

export function wheel(target: Node | Point, wheelY: number): void {
  device().input.pointer({ kind: 'wheel', id: 0, ...pointOf(target), time: device().now(), wheelX: 0, wheelY });
}

/** Presses a key until the returned function is called. Names as on the keys: 'W', '1', 'ArrowUp'. */
export function holdKey(name: string): () => void {
  const code = name.replace(/^([A-Z])$/, 'Key$1').replace(/^(\d)$/, 'Digit$1');
  device().input.key({ down: true, code, repeat: false });
  return () => device().input.key({ down: false, code, repeat: false });
}

export function key(name: string): void {
  holdKey(name)();
}

/** Taps the text box, puts the text in the place of what stood there, and leaves the box again. */
export function type(box: Node, text: string): void {
  tap(box);
  const entry = device().textEntry;
  if (!entry) throw new Error(`"${box.name}" took no text: it is covered, disabled or no text box.`);
  entry.replace(text);
  entry.options.onEnd();
}

function pointOf(target: Node | Point): Point {
  return 'seenMiddle' in target ? target.seenMiddle : { x: target.x, y: target.y };
}
