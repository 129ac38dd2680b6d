import type { Component } from './component';
import type { Node } from './node';
import { guard } from './report';

type Hook = 'onLoad' | 'onEnable' | 'start' | 'update' | 'lateUpdate' | 'onDisable' | 'onDestroy' | 'onAnimate';

/** Calls one of a component's methods. Errors in it are only logged. */
export function callHook(component: Component, hook: Hook, dt = 0): void {
  const method = component[hook];
  if (method) guard(component, hook, method, component, dt);
}

/** What all parts of a frame share. */
export const frame = {
  /** The number of the frame. Timers that begin within a frame count time only from the next one on. */
  number: 0,
  paused: false,
};

/** In seconds. The rounding error of added frame times is smaller than this. */
export const ROUNDING = 1e-6;

/** Components that were enabled since the frame began. Null replaces those that were disabled again. */
const entering: (Component | null)[] = [];
/** Components that are updated in each frame. Null replaces those that were disabled. */
let running: (Component | null)[] = [];

function orderOf(component: Component): number {
  return (component.constructor as typeof Component).updateOrder;
}

export function enterUpdates(component: Component): void {
  if (component.start || component.update || component.lateUpdate || component.onAnimate) entering.push(component);
}

export function leaveUpdates(component: Component): void {
  for (const list of [entering, running]) {
    const at = list.indexOf(component);
    if (at >= 0) list[at] = null;
  }
}

function takePlace(component: Component): void {
  const order = orderOf(component);
  let at = running.length;
  while (at > 0 && orderOf(running[at - 1]!) > order) at -= 1;
  running.splice(at, 0, component);
}

/** Starts the components that were enabled before this frame. Later ones wait for the next frame. */
export function startEntering(): void {
  const count = entering.length;
  for (let i = 0; i < count; i++) {
    const component = entering[i];
    if (!component || component._started) continue;
    component._started = true;
    callHook(component, 'start');
  }
  running = running.filter((component) => component !== null);
  for (const component of entering.splice(0, count)) if (component) takePlace(component);
}

/** Whether time stands still for the node because of `game.pause()`. */
export function isPaused(node: Node): boolean {
  if (!frame.paused) return false;
  for (let at: Node | null = node; at; at = at.parent) if (at.stopsOnPause) return true;
  return false;
}

export function runUpdates(hook: 'update' | 'lateUpdate' | 'onAnimate', dt: number): void {
  for (const component of running) {
    if (component?.[hook] && !isPaused(component.node)) callHook(component, hook, dt);
  }
}
