import { type Component, type ComponentClass, type Node, nameOf } from '../engine';

/** How node names ask to be bound: `_Label$titleLabel` puts the node's label into the field `titleLabel`. */
export const SysDefine = {
  SYS_STANDARD_PREFIX: '_',
  SYS_STANDARD_SEPARATOR: '$',
  /** At the end of a node's name: neither this node nor anything below it is bound. */
  SYS_STANDARD_END: '#',
  UI_PATH_ROOT: 'prefabs/form/',
  /** The component that each prefix binds. The engine has none for the prefixes with null: their fields get null. */
  SeparatorMap: {
    _Node: 'Node',
    _Label: 'Label',
    _Button: 'Button',
    _Sprite: 'Sprite',
    _RichText: 'RichText',
    _Mask: 'Mask',
    _MotionStreak: null,
    _TiledMap: null,
    _TiledTile: null,
    _Spine: 'Skeleton',
    _Graphics: 'Graphics',
    _Animation: 'FrameAnimation',
    _WebView: 'WebView',
    _EditBox: 'EditBox',
    _ScrollView: 'ScrollView',
    _VideoPlayer: null,
    _ProgressBar: 'ProgressBar',
    _PageView: null,
    _Slider: null,
    _Toggle: 'Toggle',
    _SpriteAtlas: null,
  } as Record<string, string | null>,
};

export const checkBindChildren = (nodeName: string): boolean => !nodeName.endsWith(SysDefine.SYS_STANDARD_END);

export const checkNodePrefix = (nodeName: string): boolean => nodeName.startsWith(SysDefine.SYS_STANDARD_PREFIX);

export const getPrefixNames = (nodeName: string | null): string[] | undefined =>
  nodeName?.split(SysDefine.SYS_STANDARD_SEPARATOR);

/** Whether the object has this field, even one that was declared without a value. */
export const isValidKey = (key: string, object: object): boolean => key in object;

/** The first node of that name, depth first, beginning with the root itself. */
export function findChildInNode(name: string, root: Node): Node | null {
  if (root.name === name) return root;
  for (const child of root.children) {
    const found = findChildInNode(name, child);
    if (found) return found;
  }
  return null;
}

/** The name under which the class was registered, since a release build shortens the class's own name. */
export function getComponentName(type: ComponentClass): string {
  const name = nameOf(type);
  return /<(.*)>$/.exec(name)?.[1] ?? name;
}

/** Binds the nodes below a component to its fields, by their names. */
export class Binder {
  bindComponent(component: Component & Collector): void {
    this.bindNode(component.node, component);
  }

  bindNode(node: Node, component: Component & Collector): void {
    if (component.$collector === node.uuid) return;
    component.$collector = node.uuid;
    this._bindSubNode(node, component);
  }

  _bindSubNode(node: Node, component: Component): void {
    if (!checkBindChildren(node.name)) return;
    if (checkNodePrefix(node.name) && !this.bindField(node, component)) return;
    for (const child of node.children) this._bindSubNode(child, component);
  }

  /** False for a malformed name: then nothing below the node is bound. */
  private bindField(node: Node, component: Component): boolean {
    const [key = '', field = '', ...more] = getPrefixNames(node.name) ?? [];
    const type = SysDefine.SeparatorMap[key];
    if (type === undefined || !field || more.length) {
      console.log(`${node.name} 命令不规范, 请使用_lab$xxx的格式!, 或者是在SysDefine中没有定义`);
      return false;
    }
    if (!isValidKey(field, component)) return true;
    const fields = component as unknown as Record<string, unknown>;
    if (fields[field]) console.log(`${field} 已经被绑定了, 请检查您是否出现了重名的情况!`);
    fields[field] = type === 'Node' ? node : type && node.getComponent(type);
    return true;
  }
}

/** Remembers the uuid of the node that was bound last, so that no tree is bound twice. */
interface Collector {
  $collector: string | null;
}

export const binder = new Binder();

/** Binds a cell or a panel, by its own `bindComponent` if it has one, which may return a promise to wait for. */
export function bindPart(part: Component & Collector & { bindComponent?(): unknown }): unknown {
  return part.bindComponent ? part.bindComponent() : binder.bindComponent(part);
}
