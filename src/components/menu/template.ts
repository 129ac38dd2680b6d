import { loader } from '../../core/loader';
import { type Node, Prefab } from '../../engine';

/** What copies are made from: a loaded prefab or any node. */
export type Template = Prefab | Node;

/** The given one, or else the prefab at the path; null when that cannot be had. */
export async function templateOf(given: Template | null | undefined, path: string): Promise<Node | null> {
  const template = given ?? (await loader.loadOrNull(path, 'prefab'));
  return template instanceof Prefab ? template.root : template;
}
