import { FrameAnimation } from '../anim/frames';
import type { Skeleton } from '../anim/skeleton';
import type { Component } from '../core/component';
import type { Node } from '../core/node';
import type { ComponentClass } from '../core/registry';
import { Button } from '../ui/button';
import { EditBox } from '../ui/editBox';
import { Graphics } from '../ui/graphics';
import { Label } from '../ui/label';
import { Mask } from '../ui/mask';
import { ProgressBar } from '../ui/progressBar';
import { RichText } from '../ui/richText';
import { ScrollView } from '../ui/scrollView';
import { Sprite } from '../ui/sprite';
import { Toggle } from '../ui/toggle';
import { WebView } from '../ui/webView';
import {
  type Entry,
  OPTION_NAMES,
  type Options,
  type Settings,
  type SkeletonOptions,
  type SpriteOptions,
} from './entry';
import { feature } from './feature';

/** The fields of a class that a node can be bound to: declared as `T`, or `T | null`, neither wider nor narrower. */
export type Bound<C, T> = {
  [K in Exclude<keyof C, keyof Component>]-?: [T, NonNullable<C[K]>] extends [NonNullable<C[K]>, T] ? K : never;
}[Exclude<keyof C, keyof Component>] &
  string;

/** A node's options. `label` puts a centred text on it, `ground` a picture behind it up to the window's edges. */
export type NodeOptions = Options & { label?: string | LabelOptions; ground?: Part };
export type LabelOptions = Options & Settings<Label>;
/** A part of a widget: only its picture's path, or all its options. */
type Part = string | Options;

type Children = readonly Entry[];
type Make<C, T, Own> = (name: Bound<C, T>, options?: NodeOptions & Own, children?: Children) => Entry;

export interface SlotOptions extends NodeOptions {
  /** The size of each slot. */
  size: readonly [width: number, height: number];
  /** The distance from one slot to the next in a row; by default the slot's width. */
  stepX?: number;
  /** The distance from one row to the next; by default the slot's height. */
  stepY?: number;
  /** The number of slots in a row; by default all of them. */
  columns?: number;
}

/** One function for each kind of field that a screen binds. They take the name of the field as `name`. */
export interface Ui<C> {
  node: Make<C, Node, unknown>;
  label: Make<C, Label, Settings<Label>>;
  richText: Make<C, RichText, Settings<RichText>>;
  /** `text` is the button's caption. */
  button: Make<C, Button, Settings<Button> & { text?: string }>;
  sprite: Make<C, Sprite, Omit<SpriteOptions, 'path'>>;
  mask: Make<C, Mask, Settings<Mask>>;
  graphics: Make<C, Graphics, Settings<Graphics>>;
  animation: Make<C, FrameAnimation, Settings<FrameAnimation>>;
  webView: Make<C, WebView, Settings<WebView>>;
  editBox: Make<C, EditBox, Settings<EditBox>>;
  spine: Make<C, Skeleton, Omit<SkeletonOptions, 'path'>>;
  toggle: Make<C, Toggle, Omit<Settings<Toggle>, 'mark'> & { mark?: Part }>;
  progressBar: Make<C, ProgressBar, Omit<Settings<ProgressBar>, 'bar'> & { bar?: Part }>;
  /** The children are what is scrolled. */
  scrollView: Make<C, ScrollView, ScrollOptions>;
  /** A scroll view with the registered "ScrollList", which binds "view" and "content" itself. */
  scrollList: Make<C, Node, ScrollOptions>;
  /** A node whose children are places for cells. */
  slots(name: Bound<C, Node>, count: number, options: SlotOptions, children?: (index: number) => Children): Entry;

  /** A node that no field is bound to. */
  plain(options?: NodeOptions, children?: Children): Entry;
  /** A text that no field is bound to. */
  text(text: string, options?: LabelOptions): Entry;
  /** The same functions for a part of the screen with a class of its own: the names are fields of that class. */
  for<D extends Component>(type: abstract new () => D): Ui<D>;
}

interface ScrollOptions {
  horizontal?: boolean;
  vertical?: boolean;
  /** Options of the node that is moved. By default it has the size of the view. */
  content?: Options;
  /** The look of `ScrollView.bar`. */
  bar?: Part;
}
type AnyOptions = NodeOptions & Record<string, unknown>;

const isShared = (key: string): boolean =>
  key === 'label' || key === 'ground' || (OPTION_NAMES as string[]).includes(key);

/** Separates the options of the node from those of its own component. */
function split(options: AnyOptions): [shared: NodeOptions, own: Record<string, unknown>] {
  const entries = Object.entries(options);
  return [
    Object.fromEntries(entries.filter(([key]) => isShared(key))),
    Object.fromEntries(entries.filter(([key]) => !isShared(key))),
  ];
}

function plain({ label, ground, ...options }: NodeOptions = {}, children: Children = []): Entry {
  const caption = typeof label === 'object' ? text(label.text ?? '', label) : label !== undefined && text(label);
  const behind = part('ground', ground, { size: [0, 0], widget: 'cover' });
  return { options, children: [...behind, ...(caption ? [caption] : []), ...children] };
}

function text(value: string, options: LabelOptions = {}): Entry {
  const [shared, own] = split({ name: 'label', ...options });
  return withOwn(shared, Label, { ...own, text: value });
}

function withOwn(options: NodeOptions, type: ComponentClass, settings: object, children?: Children): Entry {
  return plain({ ...options, with: [feature(type, settings), ...(options.with ?? [])] }, children);
}

/** A node named for a field, with the component that the field takes. */
function bound(key: string, type: ComponentClass) {
  return (name: string, options: AnyOptions = {}, children?: Children): Entry => {
    const [shared, own] = split(options);
    return withOwn({ ...shared, name: `${key}$${name}` }, type, own, children);
  };
}

const toggle = bound('_Toggle', Toggle);
const progressBar = bound('_ProgressBar', ProgressBar);
const button = bound('_Button', Button);

function part(name: string, options: Part | undefined, place?: Options): Entry[] {
  if (options === undefined) return [];
  return [plain({ ...place, ...(typeof options === 'string' ? { sprite: options } : options), name })];
}

/** By default a full bar covers its background, and grows from the left or the lower end. */
function barPlace({ size = [0, 0], mode }: AnyOptions): Options {
  if (mode === 'filled') return { size };
  return { size, at: mode === 'vertical' ? [0, -size[1] / 2] : [-size[0] / 2, 0] };
}

/** Makes the node, in it the view that clips, and in that the content, which begins at the upper or left edge. */
function scroll(prefix: string, given: AnyOptions & ScrollOptions, children?: Children) {
  const { horizontal = false, vertical = true, content: contentOptions, bar, ...options } = given;
  const size = options.size ?? [0, 0];
  const place: Options = vertical
    ? { anchor: [0.5, 1], at: [0, size[1] / 2] }
    : { anchor: [0, 0.5], at: [-size[0] / 2, 0] };
  const content = plain({ size, ...place, ...contentOptions, name: `${prefix}content` }, children);
  const view = plain({ name: `${prefix}view`, size, widget: options.widget && 'fill', with: [Mask] }, [content]);
  const link = (node: Node) => {
    const scrollView = node.getComponent(ScrollView)!;
    scrollView.content = node.find(`${view.options.name}/${content.options.name}`);
    scrollView.bar = node.child('bar');
  };
  return { ...withOwn(options, ScrollView, { horizontal, vertical }, [view, ...part('bar', bar)]), link };
}

const kinds = {
  plain,
  text,
  node: (name: string, options?: NodeOptions, children?: Children) => {
    return plain({ ...options, name: `_Node$${name}` }, children);
  },
  label: bound('_Label', Label),
  richText: bound('_RichText', RichText),
  mask: bound('_Mask', Mask),
  graphics: bound('_Graphics', Graphics),
  animation: bound('_Animation', FrameAnimation),
  webView: bound('_WebView', WebView),
  editBox: bound('_EditBox', EditBox),

  button: (name: string, { text: label, ...options }: AnyOptions & { text?: string } = {}, children?: Children) => {
    return button(name, label === undefined ? options : { label, ...options }, children);
  },
  sprite: (name: string, options: AnyOptions = {}, children?: Children) => {
    const [{ sprite, ...shared }, own] = split(options);
    const picture = typeof sprite === 'string' ? { path: sprite } : sprite;
    return plain({ ...shared, name: `_Sprite$${name}`, sprite: { ...picture, ...own } }, children);
  },
  spine: (name: string, options: AnyOptions = {}, children?: Children) => {
    const [{ skeleton, ...shared }, own] = split(options);
    const figure = typeof skeleton === 'string' ? { path: skeleton } : skeleton;
    return plain({ ...shared, name: `_Spine$${name}`, skeleton: { ...figure, ...own } }, children);
  },
  toggle: (name: string, { mark, ...options }: AnyOptions & { mark?: Part } = {}, children: Children = []) => ({
    ...toggle(name, options, [...part('mark', mark), ...children]),
    link: (node: Node) => {
      node.getComponent(Toggle)!.mark = node.child('mark');
    },
  }),
  progressBar: (name: string, { bar, ...options }: AnyOptions & { bar?: Part } = {}, children: Children = []) => ({
    ...progressBar(name, options, [...part('bar', bar, barPlace(options)), ...children]),
    link: (node: Node) => {
      node.getComponent(ProgressBar)!.bar = node.child('bar')?.getComponent(Sprite) ?? null;
    },
  }),
  scrollView: (name: string, options: AnyOptions = {}, children?: Children) => {
    return scroll('', { ...options, name: `_ScrollView$${name}` }, children);
  },
  scrollList: (name: string, options: AnyOptions = {}, children?: Children) => {
    const others = options.with ?? [];
    return scroll('_Node$', { ...options, name: `_Node$${name}`, with: ['ScrollList', ...others] }, children);
  },
  slots: (name: string, count: number, options: SlotOptions, children?: (index: number) => Children) => {
    const { size, stepX = size[0], stepY = size[1], columns = count, sprite, ...others } = options;
    const rows = Math.ceil(count / columns);
    const slots = Array.from({ length: count }, (_, i) => {
      const x = ((i % columns) - (columns - 1) / 2) * stepX;
      const y = ((rows - 1) / 2 - Math.floor(i / columns)) * stepY;
      return plain({ name: `slot${i}`, size, sprite, at: [x, y] }, children?.(i));
    });
    return plain({ ...others, name: `_Node$${name}` }, slots);
  },
  for: () => ui,
};

/** The names are checked by the types alone; at run time one object serves every class. */
export const ui = kinds as unknown as Ui<unknown>;
