import { guard } from './report';

type Callback = (...args: never[]) => unknown;

interface Listener {
  fn: Callback;
  target: unknown;
  once: boolean;
  removed: boolean;
}

/** Whether the target was destroyed: then it gets no more events, even if it has not unsubscribed. */
function isGone(target: unknown): boolean {
  return typeof target === 'object' && target !== null && 'isValid' in target && target.isValid === false;
}

/** Listeners by event type. The same function with the same target is added only once; it gets the target as `this`. */
export class Emitter {
  private _listeners: Map<string, Listener[]> | null = null;

  on<A extends unknown[]>(type: string, fn: (...args: A) => unknown, target?: unknown): void {
    this._add(type, fn, target, false);
  }

  once<A extends unknown[]>(type: string, fn: (...args: A) => unknown, target?: unknown): void {
    this._add(type, fn, target, true);
  }

  off<A extends unknown[]>(type: string, fn: (...args: A) => unknown, target?: unknown): void {
    const list = this._listeners?.get(type);
    const found = list?.find((l) => l.fn === (fn as Callback) && l.target === target);
    if (found) this._drop(type, found);
  }

  /** Calls all present listeners. One that is removed meanwhile is left out, and a new one waits for the next event. */
  emit(type: string, ...args: unknown[]): void {
    const list = this._listeners?.get(type);
    if (!list) return;
    for (const listener of list) {
      if (listener.removed) continue;
      if (listener.once || isGone(listener.target)) this._drop(type, listener);
      if (isGone(listener.target)) continue;
      guard(this._ownerOf(listener), type, listener.fn, listener.target, ...(args as never[]));
    }
  }

  listensTo(type: string): boolean {
    return this._listeners?.has(type) ?? false;
  }

  removeAllListeners(): void {
    for (const list of this._listeners?.values() ?? []) for (const listener of list) listener.removed = true;
    this._listeners = null;
  }

  protected _add(type: string, fn: Callback, target: unknown, once: boolean): void {
    this._listeners ??= new Map();
    const list = this._listeners.get(type) ?? [];
    if (list.some((l) => l.fn === fn && l.target === target)) return;
    // A new array each time, so that a running `emit` keeps its own.
    this._listeners.set(type, [...list, { fn, target, once, removed: false }]);
  }

  private _ownerOf({ target }: Listener): object {
    return typeof target === 'object' && target ? target : this;
  }

  private _drop(type: string, listener: Listener): void {
    listener.removed = true;
    const rest = this._listeners?.get(type)?.filter((l) => l !== listener) ?? [];
    if (rest.length) this._listeners?.set(type, rest);
    else this._listeners?.delete(type);
  }
}
