import { setPicture } from '../../components/base';
import type { Pair } from '../../components/kit';
import { type Component, Label, Node, Sprite } from '../../engine';

export interface PartPlace {
  name: string;
  at?: Pair;
  anchor?: Pair;
  /** Pictures take their own size without one. */
  size?: Pair;
  opacity?: number;
  /** Of a part that always shows the same picture. */
  picture?: string;
  /** Of a part that is a text. */
  style?: Partial<Pick<Label, 'fontSize' | 'lineHeight' | 'bold' | 'color' | 'outline' | 'cacheMode' | 'maxWidth'>>;
}

/**
 * The pictures and texts of a cell. Each is made when it is first shown and only hidden from then on, and they lie
 * over each other in the order of their table, whichever came first.
 */
export class CellParts<K extends string> {
  private readonly nodes = new Map<K, Node>();

  constructor(
    private readonly cell: Component,
    private readonly places: Readonly<Record<K, PartPlace>>,
  ) {}

  /** Null until the part has been needed. */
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

  /** An empty path hides the part. While a picture loads, the one before it is not to be seen. */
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

  /** As one draws what the player does not have yet. */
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
