import { backend } from '../backend';
import { guard } from './report';

type Cancel = () => void;

/** Real time, between frames: bound to no node and never paused. The callbacks ask `isValid` themselves. */
class Timers {
  after(ms: number, fn: () => unknown): Cancel {
    return backend.after(ms, () => guard(null, 'timer', fn));
  }

  /** Keeps its pace over late calls, but does not make up for those that were missed altogether. */
  every(ms: number, fn: () => unknown): Cancel {
    let due = backend.now() + ms;
    let cancel: Cancel;
    const tick = () => {
      due = Math.max(due + ms, backend.now());
      cancel = backend.after(due - backend.now(), tick);
      guard(null, 'timer', fn);
    };
    cancel = backend.after(ms, tick);
    return () => cancel();
  }

  delay(ms: number): Promise<void> {
    return new Promise((resolve) => {
      backend.after(ms, resolve);
    });
  }
}

export const timers = new Timers();
