import type { PointerInput } from '../backend';
import type { Point } from '../core/matrix';
import type { Node } from '../core/node';
import { look, player } from '../core/sight';
import { input } from '../input';
import { device } from './run';

let fingers = 0;
/** Milliseconds from one touch to the next, whatever the game's clock says. A quick touch may count as a double tap. */
const PAUSE = { slow: 1000, quick: 100 };

const present = () => device().now() + player.ahead;

/** The time after a pause in which the player looks at what is there. */
function lookFor(ms: number): number {
  look(device().now());
  return present() + ms;
}

/** A finger on the screen. Points are world units; a node stands for the middle of its box. */
export class Finger {
  private readonly id = ++fingers;
  private at: Point;

  constructor(start: Node | Point, time: number) {
    this.at = pointOf(start);
    this.send('start', time);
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

  /** Ends the touch without a release, as when the system takes the screen for a call. */
  cancel(): void {
    this.send('cancel');
  }

  /** Lets the finger lie still for so many milliseconds. */
  rest(ms: number): this {
    return this.send('move', lookFor(ms));
  }

  private send(kind: PointerInput['kind'], time = input.touchTime): this {
    player.ahead = Math.max(player.ahead, time - device().now());
    device().input.pointer({ kind, id: this.id, ...this.at, time });
    return this;
  }
}

/** Puts a finger down. A quick press follows the last touch as the second half of a double tap does. */
export function press(start: Node | Point, isQuick = false): Finger {
  return new Finger(start, isQuick ? input.touchTime + PAUSE.quick : lookFor(PAUSE.slow));
}

/** Taps the middle of the node. As on a real screen, whatever lies on top there gets the tap. */
export function tap(target: Node | Point, isQuick = false): void {
  press(target, isQuick).release();
}

/** Taps at the present moment: a player who goes on tapping without a look pauses only while the game plays. */
export function tapBlindly(target: Node | Point): void {
  new Finger(target, present()).release();
}

/** Moves the mouse with no button pressed. */
export function hover(target: Node | Point): void {
  device().input.pointer({ kind: 'hover', id: 0, ...pointOf(target), time: input.touchTime });
}

export function wheel(target: Node | Point, wheelY: number): void {
  device().input.pointer({ kind: 'wheel', id: 0, ...pointOf(target), time: input.touchTime, wheelX: 0, wheelY });
}

/** Presses a key until the returned function is called. Its name is what the key shows: 'W', '1', 'ArrowUp'. */
export function holdKey(name: string): () => void {
  const code = name.replace(/^([A-Z])$/, 'Key$1').replace(/^(\d)$/, 'Digit$1');
  device().input.key({ down: true, code, repeat: false });
  return () => device().input.key({ down: false, code, repeat: false });
}

export function key(name: string): void {
  holdKey(name)();
}

/** Taps the text box and replaces its text, key by key. The player stays in the box. */
export function typeInto(box: Node, text: string): void {
  tap(box);
  const entry = device().textEntry;
  if (!entry) throw new Error(`"${box.name}" took no text: it is covered, disabled or no text box.`);
  entry.replace(text);
}

/** Taps the text box, replaces its text, and leaves the box again. */
export function type(box: Node, text: string): void {
  typeInto(box, text);
  device().textEntry?.options.onEnd();
}

function pointOf(target: Node | Point): Point {
  return 'seenMiddle' in target ? target.seenMiddle : { x: target.x, y: target.y };
}
