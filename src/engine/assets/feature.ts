import type { Component } from '../core/component';
import type { Node } from '../core/node';
import type { ComponentClass } from '../core/registry';

/** A component with the settings that its prefab gives it. */
export interface Feature {
  type: ComponentClass;
  settings: object;
}

const settingsOf = new WeakMap<Component, object>();

/** For `with` in a prefab: `with: [feature(TabMenu, { count: 3 })]`. */
export function feature<T extends Component>(type: ComponentClass<T>, settings: Partial<T>): Feature {
  return { type, settings };
}

export function addFeature(node: Node, { type, settings }: Feature): Component {
  const component = node.addComponent(type);
  Object.assign(component, settings);
  settingsOf.set(component, settings);
  return component;
}

/** The component as its prefab made it, without what has happened to it since. */
export function featureOf(component: Component): Feature {
  return { type: component.constructor as ComponentClass, settings: settingsOf.get(component) ?? {} };
}
