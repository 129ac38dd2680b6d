import { timers } from '../engine';

/** One repeating timer, for a class that has something to do every few seconds. */
export class BaseTimer {
  /** Stops the running timer; null when none runs. */
  timer: (() => void) | null = null;
  /** In seconds. */
  interval = 1;
  updateTimerCallBack: ((seconds: number) => unknown) | null = null;

  /** If the timer runs already, it keeps its interval, and only the callback changes. */
  startTimer(callback: ((seconds: number) => unknown) | null = null, seconds = 1): void {
    this.updateTimerCallBack = callback;
    this.interval = seconds || 1;
    this.timer ??= timers.every(this.interval * 1000, () => this.updateTimer(this.interval));
  }

  stopTimer(force = true): void {
    if (!force) return;
    this.timer?.();
    this.timer = null;
  }

  /** Called at each tick; derived classes do their work here. */
  updateTimer(seconds: number): unknown {
    return this.updateTimerCallBack?.(seconds);
  }
}
