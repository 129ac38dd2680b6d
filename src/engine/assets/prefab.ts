import type { Component } from '../core/component';
import type { Node } from '../core/node';
import { type ComponentClass, nameOf } from '../core/registry';
import { buildEntry, type Entry, type Resources } from './entry';
import { Asset } from './kinds';
import { type NodeOptions, type Ui, ui } from './ui';

/**
 * What a prefab module exports: a tree whose root carries the class. The names given to the functions of `ui` are
 * fields of the class, and the compiler refuses any that the class does not declare with that type:
 *
 *     export default prefab(BagForm, { size: [1600, 720] }, (ui) => [ui.label('countLabel', { at: [0, 40] })]);
 */
export function prefab<C extends Component>(
  type: ComponentClass<C> | null,
  options: NodeOptions,
  build: (ui: Ui<C>) => readonly Entry[] = () => [],
): Entry {
  if (type && !nameOf(type)) throw new Error(`Below the class ${type.name} belongs register('${type.name}', …).`);
  const { with: others = [], name = type ? nameOf(type) : '', ...rest } = options;
  const root = { ...rest, name, with: type ? [type, ...others] : others };
  return ui.plain(root, build(ui as unknown as Ui<C>));
}

/** A loaded prefab, with the pictures and figures that it names. */
export class Prefab extends Asset {
  private _root: Node | null = null;

  constructor(
    path: string,
    private readonly entry: Entry,
    private readonly resources: Resources = new Map(),
    /** False if the line has failed for one of them. It opens all the same, and is loaded anew the next time. */
    readonly isWhole = true,
  ) {
    super(path);
  }

  /** One shared tree that is never shown: its size may be read and changed, and lists copy their cells from it. */
  get root(): Node {
    this._root ??= this.build();
    return this._root;
  }

  override prepare(): Promise<unknown> | null {
    const waits = [...this.resources.values()].flatMap((asset) => asset.prepare() ?? []);
    return waits.length ? Promise.all(waits) : null;
  }

  build(): Node {
    return buildEntry(this.entry, this.resources);
  }
}
