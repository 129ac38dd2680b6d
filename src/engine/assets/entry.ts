import { Skeleton } from '../anim/skeleton';
import { SkeletonData } from '../anim/skeletonData';
import type { Component } from '../core/component';
import { Node } from '../core/node';
import { type ComponentClass, classOf } from '../core/registry';
import { Blocker } from '../ui/blocker';
import { Layout } from '../ui/layout';
import type { Renderer } from '../ui/renderer';
import { Sprite } from '../ui/sprite';
import { Widget } from '../ui/widget';
import { addFeature, type Feature } from './feature';
import { type Asset, SpriteFrame } from './kinds';

/** Everything about a component that a prefab may set. */
export type Settings<T extends Component> = {
  [K in keyof T as K extends keyof Renderer ? never : T[K] extends (...args: never[]) => unknown ? never : K]?: T[K];
};

type Pair = readonly [x: number, y: number];

export interface SpriteOptions extends Omit<Settings<Sprite>, 'frame'> {
  path?: string;
}

export interface SkeletonOptions extends Pick<Settings<Skeleton>, 'color' | 'straightAlpha' | 'batched' | 'paused'> {
  path?: string;
  /** The animation that loops from the start. */
  play?: string;
}

/** The options that every node of a prefab can have. */
export interface Options {
  name?: string;
  /** The picture behind all else of the node. It is stretched to the node's `size`; without one, it gives the size. */
  sprite?: string | SpriteOptions;
  skeleton?: string | SkeletonOptions;
  /** Further components: a class, its registered name, or `feature(Class, settings)`. */
  with?: readonly (ComponentClass | string | Feature)[];
  blocker?: boolean;
  layout?: Layout['kind'] | Settings<Layout>;
  /** Distances to the parent's edges. "fill" keeps all four at 0; "cover" also fills the window if that is higher. */
  widget?: 'fill' | 'cover' | Settings<Widget>;
  anchor?: Pair;
  size?: Pair;
  at?: Pair;
  scale?: number | Pair;
  angle?: number;
  opacity?: number;
  layer?: number;
  active?: boolean;
}

/** One node of a prefab, as plain data. */
export interface Entry {
  options: Options;
  children: readonly Entry[];
  /** Tells the node's component which of the children are parts of it. */
  link?: (node: Node) => void;
}

/** The loaded pictures and figures that a prefab names, by path. */
export type Resources = ReadonlyMap<string, Asset>;

type Apply<V> = (node: Node, value: V, resources: Resources) => void;

/** Applies each option, in this order. Drawing components set the size of their node, so its own `size` comes later. */
const APPLY: { [K in keyof Options]-?: Apply<NonNullable<Options[K]>> } = {
  name: (node, name) => {
    node.name = name;
  },
  sprite: (node, options, resources) => {
    const { path, ...settings } = typeof options === 'string' ? { path: options } : options;
    const frame = path ? resources.get(path) : null;
    const sprite = node.addComponent(Sprite);
    Object.assign(sprite, settings);
    if (!(frame instanceof SpriteFrame)) return;
    sprite.kind = settings.kind ?? (frame.border ? 'sliced' : 'plain');
    sprite.frame = frame;
  },
  skeleton: (node, options, resources) => {
    const { path, play, ...settings } = typeof options === 'string' ? { path: options } : options;
    const data = path ? resources.get(path) : null;
    const skeleton = node.addComponent(Skeleton);
    Object.assign(skeleton, settings);
    if (data instanceof SkeletonData) skeleton.data = data;
    if (play) skeleton.play(play, true);
  },
  with: (node, features) => {
    for (const item of features) {
      if (typeof item === 'object') addFeature(node, item);
      else node.addComponent(typeof item === 'string' ? classOf(item) : item);
    }
  },
  blocker: (node, on) => {
    if (on) node.addComponent(Blocker);
  },
  layout: (node, options) => {
    Object.assign(node.addComponent(Layout), typeof options === 'string' ? { kind: options } : options);
  },
  widget: (node, options) => {
    const margins = typeof options === 'string' ? { left: 0, right: 0, top: 0, bottom: 0 } : options;
    Object.assign(node.addComponent(Widget), { bleeds: options === 'cover' }, margins);
  },
  anchor: (node, [x, y]) => node.setAnchor(x, y),
  size: (node, [width, height]) => {
    node.setSize(width, height);
    const sprite = node.getComponent(Sprite);
    if (sprite) sprite.customSize = true;
  },
  at: (node, [x, y]) => node.setPosition(x, y),
  scale: (node, scale) => (typeof scale === 'number' ? node.setScale(scale) : node.setScale(...scale)),
  angle: (node, angle) => {
    node.angle = angle;
  },
  opacity: (node, opacity) => {
    node.opacity = opacity;
  },
  layer: (node, layer) => {
    node.layer = layer;
  },
  active: (node, active) => {
    node.active = active;
  },
};

export const OPTION_NAMES = Object.keys(APPLY) as (keyof Options)[];

export function buildEntry({ options, children, link }: Entry, resources: Resources): Node {
  const node = new Node();
  for (const key of OPTION_NAMES) applyOption(node, key, options[key], resources);
  for (const child of children) node.addChild(buildEntry(child, resources));
  link?.(node);
  return node;
}

function applyOption<K extends keyof Options>(node: Node, key: K, value: Options[K], resources: Resources): void {
  if (value !== undefined) (APPLY[key] as Apply<Options[K]>)(node, value, resources);
}

/** Paths of all pictures and figures that the tree names. */
export function pathsIn({ options, children }: Entry): { spriteFrame: string[]; skeleton: string[] } {
  const below = children.map(pathsIn);
  return {
    spriteFrame: [...pathOf(options.sprite), ...below.flatMap((paths) => paths.spriteFrame)],
    skeleton: [...pathOf(options.skeleton), ...below.flatMap((paths) => paths.skeleton)],
  };
}

function pathOf(option: string | { path?: string } | undefined): string[] {
  const path = typeof option === 'object' ? option.path : option;
  return path ? [path] : [];
}
