import { binder } from '../../core/binder';
import { loader } from '../../core/loader';
import { instantiate, type Node, Prefab } from '../../engine';
import { BinderForm } from '../base/BinderForm';
import { prefabPathOf } from '../base/prefabs';

/** What copies are made from: a loaded prefab or any node. */
export type Template = Prefab | Node;

/** The root node of the given template. Without a template, loads the prefab of that name; null if that fails. */
export async function templateOf(given: Template | null | undefined, prefab: string): Promise<Node | null> {
  const template = given ?? (await loader.loadOrNull(prefabPathOf(prefab), 'prefab'));
  return template instanceof Prefab ? template.root : template;
}

/** Returns the entry at this position. If there is none, adds a copy of the template, which stays hidden at first. */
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
