import { nameOf } from './registry';

/** Logs what a callback threw, with the name of whom it belongs to, and lets the frame go on. */
export function report(owner: object | null, where: string, error: unknown): void {
  const type = owner?.constructor as (abstract new () => never) | undefined;
  // Class names do not survive the production build; registered ones do.
  const kind = type ? nameOf(type) || type.name : 'engine';
  const name = owner && 'name' in owner && owner.name;
  console.error(`${name ? `${kind} "${name}"` : kind}, ${where}:`, error);
}
