import { nameOf } from './registry';

/** Calls `fn`. An error or a rejected promise is only logged, with the name of the owner. */
export function guard<Args extends unknown[]>(
  owner: object | null,
  where: string,
  fn: (...args: Args) => unknown,
  self?: unknown,
  ...args: Args
): void {
  try {
    const result = fn.apply(self, args);
    if (result instanceof Promise) result.catch((error) => report(owner, where, error));
  } catch (error) {
    report(owner, where, error);
  }
}

function report(owner: object | null, where: string, error: unknown): void {
  const type = owner?.constructor as (abstract new () => never) | undefined;
  // Class names do not survive the production build; registered ones do.
  const kind = type ? nameOf(type) || type.name : 'engine';
  const name = owner && 'name' in owner && owner.name;
  console.error(`${name ? `${kind} "${name}"` : kind}, ${where}:`, error);
}
