import { EventListener, type Handler } from '../../core/EventListener';
import type { Events } from '../../core/events';
import type { Component } from '../../engine';

type Handlers = { [Name in keyof Events]?: Handler<Events[Name]> };

interface Source {
  on(name: string, handler: Handler<unknown[]>, target: Component): void;
  off(name: string, handler: Handler<unknown[]>, target: Component): void;
}

/**
 * Subscribes to events until the owner is disabled. Call it in `onEnable`. Handlers get the owner as `this`.
 * Use it for events that matter in themselves, such as an invitation. To show the player's present data, use `follow`.
 * The events come from `EventListener`, or from the given source: `input`, `view` or a node.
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
