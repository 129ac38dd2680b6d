import { setPicture } from '../../components/base';
import type { Pair } from '../../components/kit';
import { type Component, Label, Node, Sprite } from '../../engine';

export interface PartPlace {
  name: string;
  at?: Pair;
  anchor?: Pair;
  /** If left out, a picture keeps its own size. */
  size?: Pair;
  opacity?: number;
  /** The path of the picture, for a part that always shows the same one. */
  picture?: string;
  /** For a part that is a text. */
  style?: Partial<Pick<Label, 'fontSize' | 'lineHeight' | 'bold' | 'color' | 'outline' | 'cacheMode' | 'maxWidth'>>;
}

/**
 * The pictures and texts of a cell. Each part is created when it is first shown, and from then on only hidden. Parts
 * cover each other in the order of `places`, no matter which was created first.
 */
export class CellParts<K extends string> {
  private readonly nodes = new Map<K, Node>();

  constructor(
    private readonly cell: Component,
    private readonly places: Readonly<Record<K, PartPlace>>,
  ) {}

  /** Null until the part has been created. */
  find(key: K): Node | null {
    return this.nodes.get(key) ?? null;
  }

  need(key: K): Node {
    return this.nodes.get(key) ?? this.make(key);
  }

  isShown(key: K): boolean {
    return this.nodes.get(key)?.active ?? false;
  }

  hide(...keys: K[]): void {
    for (const key of keys) this.show(key, false);
  }

  show(key: K, isShown = true): void {
    const node = isShown ? this.need(key) : this.nodes.get(key);
    if (node) node.active = isShown;
  }

  /** An empty path hides the part. The old picture disappears at once, before the new one has loaded. */
  setPicture(key: K, path: string): void {
    this.show(key, path !== '');
    if (path) void setPicture(spriteOf(this.need(key)), path);
  }

  /** An empty text hides the part. */
  setText(key: K, text: string): void {
    this.show(key, text !== '');
    const label = this.label(key);
    if (label) label.text = text;
  }

  label(key: K): Label | null {
    return this.nodes.get(key)?.getComponent(Label) ?? null;
  }

  setGrey(key: K, grey: boolean): void {
    const sprite = this.nodes.get(key)?.getComponent(Sprite);
    if (sprite) sprite.grey = grey;
  }

  /** Draws the picture as a sketch, which stands for something that the player doesn't own yet. */
  setSketched(key: K, sketched: boolean): void {
    const sprite = this.nodes.get(key)?.getComponent(Sprite);
    if (sprite) sprite.sketched = sketched;
  }

  isGrey(key: K): boolean {
    return this.isShown(key) && spriteOf(this.need(key)).grey;
  }

  private make(key: K): Node {
    const { name, at = [0, 0], anchor = [0.5, 0.5], size, opacity = 255, picture, style } = this.places[key];
    const node = new Node(name);
    node.setPosition(...at);
    node.setAnchor(...anchor);
    node.opacity = opacity;
    if (style) Object.assign(node.addComponent(Label), style);
    if (size) {
      spriteOf(node).customSize = true;
      node.setSize(...size);
    }
    this.cell.node.addChild(node, this.nextAbove(key)?.index);
    this.nodes.set(key, node);
    if (picture) void setPicture(spriteOf(node), picture);
    return node;
  }

  private nextAbove(key: K): Node | undefined {
    const keys = Object.keys(this.places) as K[];
    const above = keys.slice(keys.indexOf(key) + 1).find((other) => this.nodes.has(other));
    return above && this.nodes.get(above);
  }
}

const spriteOf = (node: Node): Sprite => node.getComponent(Sprite) ?? node.addComponent(Sprite);
