import type { Component } from './component';
import type { Node } from './node';
import { noteHidden, noteShown } from './sight';
import { callHook, enterUpdates, leaveUpdates } from './updates';

function isUsable(component: Component): boolean {
  return component._valid && component.node._activeInHierarchy;
}

function load(component: Component): void {
  if (component._loaded || !isUsable(component)) return;
  component._loaded = true;
  callHook(component, 'onLoad');
}

/** Does nothing before `onLoad`: the activation of the node will enable the component after that. */
export function enableComponent(component: Component): void {
  if (component._running || !component._loaded || !component._enabled || !isUsable(component)) return;
  component._running = true;
  enterUpdates(component);
  callHook(component, 'onEnable');
}

export function disableComponent(component: Component): void {
  if (!component._running) return;
  component._running = false;
  leaveUpdates(component);
  for (const end of component._untilDisabled?.splice(0) ?? []) end();
  callHook(component, 'onDisable');
}

/** For a component added to a node that is active already. */
export function activateComponent(component: Component): void {
  load(component);
  enableComponent(component);
}

/** Marks the active part of the subtree and collects its components, parents before children. */
function mark(node: Node, active: boolean, found: Component[]): void {
  node._activeInHierarchy = active;
  if (active) noteShown(node);
  else noteHidden(node);
  found.push(...node.components);
  for (const child of node.children) if (active ? child._active : child._activeInHierarchy) mark(child, active, found);
}

/** Both loops skip components that a callback has disabled, destroyed or enabled in the meantime. */
export function activate(node: Node): void {
  const components: Component[] = [];
  mark(node, true, components);
  for (const component of components) load(component);
  for (const component of components) enableComponent(component);
}

export function deactivate(node: Node): void {
  const components: Component[] = [];
  mark(node, false, components);
  for (const component of components) if (!isUsable(component)) disableComponent(component);
}

/** Ends a component for good; its fields stay readable. */
export function endComponent(component: Component): void {
  // The component still runs if the `onDisable` of a component further up destroys it.
  disableComponent(component);
  if (component._loaded) {
    // Reset before the call, since `onDestroy` may destroy the component again.
    component._loaded = false;
    callHook(component, 'onDestroy');
  }
  component._valid = false;
  component.onEnded?.();
}
