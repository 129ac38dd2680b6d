import { backend } from '../backend';
import { guard } from './report';

type Cancel = () => void;

/** Timers of real time, which belong to no node and are never paused. Callbacks have to ask `isValid` themselves. */
class Timers {
  after(ms: number, fn: () => unknown): Cancel {
    return backend.after(ms, () => guard(null, 'timer', fn));
  }

  /** Calls `fn` again and again. After a late call the next one is in time, but missed calls are not made up for. */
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
