import { binder } from '../../core/binder';
import { loader } from '../../core/loader';
import { instantiate, type Node, Prefab } from '../../engine';
import { BinderForm } from '../base/BinderForm';

/** What copies are made from: a loaded prefab or any node. */
export type Template = Prefab | Node;

/** The root of the given template, or else of the prefab at the path; null when that cannot be loaded. */
export async function templateOf(given: Template | null | undefined, path: string): Promise<Node | null> {
  const template = given ?? (await loader.loadOrNull(path, 'prefab'));
  return template instanceof Prefab ? template.root : template;
}

/** The entry at that position; where there is none yet, a copy of the template, bound but still hidden. */
export function entryAt(entries: Node[], position: number, template: Node | null, parent: Node): Node | null {
  const earlier = entries[position];
  if (earlier || !template) return earlier ?? null;
  const node = instantiate(template);
  node.active = false;
  entries.push(node);
  parent.addChild(node);
  binder.bindComponent(node.getComponent(BinderForm)!);
  return node;
}
