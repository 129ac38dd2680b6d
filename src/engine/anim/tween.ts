import { Easing, Tween as Progress } from '@tweenjs/tween.js';
import type { Node } from '../core/node';
import { guard } from '../core/report';
import { Ticker } from '../core/ticker';
import { ROUNDING } from '../core/updates';

const EASES = {
  linear: Easing.Linear.None,
  sineOut: Easing.Sinusoidal.Out,
  quadInOut: Easing.Quadratic.InOut,
};

export type Ease = keyof typeof EASES;
type Property = 'x' | 'y' | 'angle' | 'opacity' | 'scaleX' | 'scaleY';
export type TweenValues = Partial<Record<Property, number>>;

const NOT_BEGUN = -1;

interface Step {
  seconds: number;
  /** Runs when the step begins. It returns a function that moves the node to a share of the way, from 0 to 1. */
  begin(node: Node): ((share: number) => void) | null;
  ease: Ease;
}

/** Steps on a node, one after the other. Time left over in a frame goes into the next step. */
export class Tween extends Ticker {
  private readonly steps: Step[] = [];
  private endless = false;
  private index = 0;
  private time = NOT_BEGUN;
  private progress: Progress | null = null;

  /** Moves to the given values from wherever the node is when the step begins. */
  to(seconds: number, values: TweenValues, ease: Ease = 'linear'): this {
    return this.add(seconds, ease, (node) => {
      const parts = entries(values).map(([key, end]) => ({ key, from: node[key], end }));
      return (share) => {
        for (const { key, from, end } of parts) node[key] = share === 1 ? end : from + (end - from) * share;
      };
    });
  }

  /** Adds the given values bit by bit, so that several such tweens on one node add up. */
  by(seconds: number, values: TweenValues, ease: Ease = 'linear'): this {
    return this.add(seconds, ease, (node) => {
      const parts = entries(values).map(([key, total]) => ({ key, total, done: 0 }));
      return (share) => {
        for (const part of parts) {
          const now = part.total * share;
          node[part.key] += now - part.done;
          part.done = now;
        }
      };
    });
  }

  delay(seconds: number): this {
    return this.add(seconds, 'linear', () => null);
  }

  call(fn: () => unknown): this {
    return this.add(0, 'linear', (node) => {
      guard(node, 'tween', fn);
      return null;
    });
  }

  /** Repeats all steps without end. */
  forever(): this {
    this.endless = true;
    return this;
  }

  start(): this {
    this.index = 0;
    this.time = NOT_BEGUN;
    if (this.node.isValid) this.begin();
    return this;
  }

  protected tick(dt: number): void {
    let left = dt;
    // A call may stop the tween, or end or detach its node.
    while (this.isRunning && this.node.isAttached) {
      const step = this.steps[this.index];
      if (step) {
        left = this.advance(step, left);
        if (left < 0) return;
        continue;
      }
      if (!this.endless) this.stop();
      this.index = 0;
      // Endless steps without length take one round a frame.
      if (!this.steps.some(({ seconds }) => seconds > 0)) return;
    }
  }

  /** Returns the time that is left for the next step, or a negative number while this step goes on. */
  private advance(step: Step, dt: number): number {
    if (this.time < 0) this.enter(step);
    this.time += dt;
    const over = this.time - step.seconds;
    const isOver = over >= -ROUNDING;
    this.progress?.update(isOver ? step.seconds : this.time);
    if (!isOver) return over;
    this.index += 1;
    this.time = NOT_BEGUN;
    return Math.max(0, over);
  }

  private enter(step: Step): void {
    this.time = 0;
    this.progress = null;
    const move = step.begin(this.node);
    if (!move) return;
    this.progress = new Progress({ share: 0 })
      .to({ share: 1 }, step.seconds)
      .easing(EASES[step.ease])
      .onUpdate(({ share }) => move(share))
      .start(0);
  }

  private add(seconds: number, ease: Ease, begin: Step['begin']): this {
    this.steps.push({ seconds, ease, begin });
    return this;
  }
}

function entries(values: TweenValues): [Property, number][] {
  return Object.entries(values) as [Property, number][];
}

export function tween(node: Node): Tween {
  return new Tween(node);
}
