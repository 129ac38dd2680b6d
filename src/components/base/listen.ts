import { EventListener, type Handler } from '../../core/EventListener';
import type { Events } from '../../core/events';
import type { Component } from '../../engine';

type Handlers = { [Name in keyof Events]?: Handler<Events[Name]> };

interface Source {
  on(name: string, handler: Handler<unknown[]>, target: Component): void;
  off(name: string, handler: Handler<unknown[]>, target: Component): void;
}

/**
 * For `onEnable`: subscriptions that end by themselves when the owner is disabled. Handlers get the owner as `this`.
 * They are for what is news in itself; how the player's things stand is drawn by `follow`.
 * The events are those of `EventListener`, or of the source that is given: `input`, `view`, a node.
 *
 *     override onEnable() {
 *       listen(this, { [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_TEAM_INVITE_DATA]: this.askToJoin });
 *     }
 */
export function listen(owner: Component, handlers: Handlers): void;
export function listen(owner: Component, handlers: Record<string, Handler>, source: Source): void;
export function listen(owner: Component, handlers: object, source: Source = EventListener): void {
  for (const [name, handler] of Object.entries(handlers)) {
    source.on(name, handler, owner);
    owner.untilDisabled(() => source.off(name, handler, owner));
  }
}
