import { setImmediate as nextTurn, setTimeout as wait } from 'node:timers';

/** Time, timers and frames of a run without a screen. */
export interface Clock {
  now(): number;
  date(): number;
  after(ms: number, fn: () => void): () => void;
  nextFrame(fn: (now: number) => void): void;
  /** Lets the given time pass, with all its frames and timers. */
  play(seconds: number): Promise<void>;
}

const FRAME_MS = 1000 / 60;
/** The rounding error of added frame times is smaller than this. */
const ROUNDING = 1e-6;

/** Waits until all promises that can go on have done so. */
export const settle = (): Promise<void> => new Promise((resolve) => nextTurn(resolve));

interface Timer {
  due: number;
  fn: () => void;
}

/** A clock that stands still except inside `play`. */
export class TestClock implements Clock {
  /** Milliseconds from one frame to the next. */
  frameMs = FRAME_MS;
  /** Whether there are no frames, as for a page in a hidden tab. */
  isHidden = false;
  private time = 0;
  private frameDue = FRAME_MS;
  private frame: ((now: number) => void) | null = null;
  private readonly timers: Timer[] = [];

  constructor(private startDate: number) {}

  now(): number {
    return this.time;
  }

  date(): number {
    return Math.floor(this.startDate + this.time);
  }

  /** Changes the date that the device's clock shows. No time passes. */
  setDate(date: number): void {
    this.startDate = date - this.time;
  }

  after(ms: number, fn: () => void): () => void {
    // At least a millisecond, as with real timers: one that sets itself again would otherwise stop the clock.
    const timer = { due: this.time + Math.max(1, ms || 0), fn };
    const later = this.timers.findIndex((other) => other.due > timer.due);
    this.timers.splice(later < 0 ? this.timers.length : later, 0, timer);
    return () => {
      const at = this.timers.indexOf(timer);
      if (at >= 0) this.timers.splice(at, 1);
    };
  }

  /** Removes all timers, so that those of one test do not run in the next. */
  dropTimers(): void {
    this.timers.length = 0;
  }

  nextFrame(fn: (now: number) => void): void {
    this.frame = fn;
  }

  async play(seconds: number): Promise<void> {
    const end = this.time + seconds * 1000;
    await settle();
    while (Math.min(this.timers[0]?.due ?? Infinity, this.frameDue) <= end + ROUNDING) {
      this.step();
      await settle();
    }
    this.time = end;
  }

  private step(): void {
    const timer = this.timers[0];
    if (timer && timer.due <= this.frameDue) {
      this.timers.shift();
      this.time = Math.max(this.time, timer.due);
      timer.fn();
      return;
    }
    this.time = Math.max(this.time, this.frameDue);
    this.frameDue += this.frameMs;
    if (this.isHidden) return;
    const frame = this.frame;
    this.frame = null;
    frame?.(this.time);
  }
}

/** Follows the machine's clock, for a client that talks to servers. */
export class RealClock implements Clock {
  private frameDue = 0;

  now(): number {
    return performance.now();
  }

  date(): number {
    return Date.now();
  }

  after(ms: number, fn: () => void): () => void {
    const timer = wait(fn, ms);
    return () => clearTimeout(timer);
  }

  nextFrame(fn: (now: number) => void): void {
    const now = this.now();
    this.frameDue = Math.max(this.frameDue + FRAME_MS, now);
    // Frames alone must not keep a finished script running.
    wait(() => fn(this.now()), this.frameDue - now).unref();
  }

  play(seconds: number): Promise<void> {
    return new Promise((resolve) => wait(resolve, seconds * 1000));
  }
}
