import type { Events } from './events';

/** Whatever is called with an event's arguments; without `Args`, any function. */
export type Handler<Args extends unknown[] = never[]> = (...args: Args) => unknown;

/** Whoever subscribes. Nodes and components have a `uuid`; other objects get one with their first subscription. */
type Target = object & { uuid?: string; id?: string | number; isValid?: boolean };

/** One subscription. */
export interface EventInfo {
  callback: Handler;
  target: Target;
  once: boolean;
}

interface RemoveCommand {
  eventName: string;
  targetId: string;
  infos: EventInfo[];
}

/**
 * Publishes events by name to whoever subscribed. A listener that is removed while an event runs is still called by
 * that event, but a destroyed target is never called again. `Known` names each event's arguments.
 */
export class EventBus<Known extends Record<keyof Known, unknown[]>> {
  /**
   * By event, then by the target's id. Listeners are called in the order that a plain object gives its keys: first the
   * targets that got their id here, since these are numbers, then the others in the order in which they subscribed.
   */
  private readonly listeners = new Map<string, Record<string, EventInfo[]>>();
  private dispatching = 0;
  private removeCommands: RemoveCommand[] = [];
  private lastId = 0;

  on<Name extends keyof Known & string>(
    eventName: Name,
    callback: Handler<Known[Name]>,
    target: Target = this,
    once = false,
  ): void {
    if (idOf(target) === undefined) target.uuid = String(++this.lastId);
    this.onById(eventName, idOf(target)!, target, callback, once);
  }

  once<Name extends keyof Known & string>(
    eventName: Name,
    callback: Handler<Known[Name]>,
    target: Target = this,
  ): void {
    this.on(eventName, callback, target, true);
  }

  onById(eventName: string, targetId: string, target: Target, callback: Handler, once = false): void {
    const targets = this.listeners.get(eventName) ?? (Object.create(null) as Record<string, EventInfo[]>);
    this.listeners.set(eventName, targets);
    targets[targetId] ??= [];
    targets[targetId].push({ callback, target, once });
  }

  off<Name extends keyof Known & string>(eventName: Name, callback: Handler<Known[Name]>, target: Target = this): void {
    const targetId = idOf(target);
    if (targetId !== undefined) this.offById(eventName, callback, targetId);
  }

  offById(eventName: string, callback: Handler, targetId: string): void {
    const infos = this.infosOf(eventName, callback, targetId);
    if (infos.length) this.removeCommands.push({ eventName, targetId, infos });
    if (this.dispatching === 0) this.applyRemoveCommands();
  }

  /** Removes all listeners of the target, at once even for an event that is running. */
  targetOff(target: Target): void {
    const targetId = idOf(target);
    if (targetId === undefined) return;
    for (const targets of this.listeners.values()) delete targets[targetId];
  }

  /** Calls the listeners one after another; an error in one reaches the caller. False when nobody ever subscribed. */
  emit<Name extends keyof Known & string>(eventName: Name, ...args: Known[Name]): false | undefined {
    const targets = this.listeners.get(eventName);
    if (!targets) return false;
    this.dispatching++;
    try {
      for (const targetId of Object.keys(targets)) this.emitTo(eventName, targetId, args);
    } finally {
      this.dispatching--;
      if (this.dispatching === 0) this.applyRemoveCommands();
    }
  }

  private emitTo(eventName: string, targetId: string, args: unknown[]): void {
    const infos = this.listeners.get(eventName)?.[targetId] ?? [];
    const earlier = infos.length;
    // The list may grow during the loop. A callback that subscribes itself again is called only by the next event.
    for (let i = 0; i < infos.length; i++) {
      const { callback, target, once } = infos[i]!;
      if (target.isValid === false) {
        this.targetOff(target);
        return;
      }
      if (i >= earlier && infos.findIndex((info) => info.callback === callback) < earlier) continue;
      const ended = once ? this.infosOf(eventName, callback, targetId) : [];
      callback.apply(target, args as never[]);
      if (once) this.removeCommands.push({ eventName, targetId, infos: ended });
    }
  }

  private infosOf(eventName: string, callback: Handler, targetId: string): EventInfo[] {
    const infos = this.listeners.get(eventName)?.[targetId] ?? [];
    return infos.filter((info) => info.callback === callback);
  }

  private applyRemoveCommands(): void {
    for (const { eventName, targetId, infos } of this.removeCommands) {
      const targets = this.listeners.get(eventName)!;
      const rest = targets[targetId]?.filter((info) => !infos.includes(info)) ?? [];
      if (rest.length) targets[targetId] = rest;
      else delete targets[targetId];
    }
    this.removeCommands = [];
  }
}

const idOf = ({ uuid, id }: Target) => uuid ?? id?.toString();

/** The event bus of the whole client. */
export const EventListener = new EventBus<Events>();
