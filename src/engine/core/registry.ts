import type { Component } from './component';

export type ComponentClass<T extends Component = Component> = new () => T;
/** A class, which may be abstract, or its registered name. */
export type ComponentType<T extends Component = Component> = (abstract new () => T) | string;

const classes = new Map<string, ComponentClass>();
const names = new Map<unknown, string>();

/** Call this once beside each class. Derived classes do not inherit the name. */
export function register(name: string, cls: ComponentClass): void {
  if (classes.has(name)) throw new Error(`Two component classes are registered as "${name}".`);
  classes.set(name, cls);
  names.set(cls, name);
}

export function classOf<T extends Component = Component>(name: string): ComponentClass<T> {
  const found = classes.get(name);
  if (!found) throw new Error(`No component class is registered as "${name}", or its file is not imported yet.`);
  return found as ComponentClass<T>;
}

/** False until the class's file has been loaded. */
export const hasClass = (name: string): boolean => classes.has(name);

/** The registered name, or an empty text. */
export function nameOf(cls: abstract new () => Component): string {
  return names.get(cls) ?? '';
}

export function resolveClass<T extends Component>(type: ComponentType<T>): abstract new () => T {
  return typeof type === 'string' ? classOf<T>(type) : type;
}
