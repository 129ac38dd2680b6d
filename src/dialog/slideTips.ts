import { setPicture } from '../components/base/pictures';
import { loadPrefab } from '../components/base/prefabs';
import { FONT } from '../components/kit';
import { COLOR } from '../components/kit/look';
import type { ScrollListItem } from '../components/list';
import type { ItemRecord } from '../data/items';
import { DATA_TYPE } from '../define';
import { instantiate, Label, Node, Sprite, tween } from '../engine';

const PLATE_HEIGHT = 54;

/** Toasts: short texts and cards that rise on the screen and disappear by themselves. */
export class SlideTips {
  /** The node where toasts appear. The welcome screen sets it; toasts that come before are dropped. */
  tipNode: Node | null = null;
  /** The plates of the texts that are showing, oldest first. */
  private plates: Node[] = [];

  initTipsNode(node: Node): Node {
    this.tipNode = node;
    return node;
  }

  addTips(value: unknown): void {
    const toast = this.float('slideNode', 100);
    if (!toast) return;
    const plate = new Node('plate');
    const words = new Node('text');
    toast.addChild(plate);
    plate.addChild(words);
    const label = words.addComponent(Label);
    Object.assign(label, { color: COLOR.enamel, fontSize: FONT.body, bold: true, text: value });
    // The plate keeps the text readable over any picture.
    const sprite = plate.addComponent(Sprite);
    sprite.kind = 'sliced';
    sprite.customSize = true;
    plate.setSize(words.width + 70, PLATE_HEIGHT);
    void setPicture(sprite, 'image/form/base/toast');
    this.makeRoomFor(plate);
  }

  /** Shows a card as its cell in all lists, `CardGrid`, and perhaps a text over it. */
  async addCardTips(card: ItemRecord, text?: string): Promise<void> {
    const toast = this.float('CardGrid', 140);
    if (text) this.addTips(text);
    const prefab = toast && (await loadPrefab(toast, 'CardGrid'));
    if (!prefab || !toast.isValid) return;
    const cell = instantiate(prefab);
    toast.addChild(cell);
    cell
      .getComponent<ScrollListItem<ItemRecord>>('CardGrid')!
      .updateItem({ ...structuredClone(card), dataType: DATA_TYPE.CARD }, 0);
  }

  /**
   * Moves earlier texts up by a line. A text that is the same as the last one covers it instead, since many quick taps
   * would otherwise fill the screen with it.
   */
  private makeRoomFor(plate: Node): void {
    const textOf = (node?: Node) => node?.findComponent(Label)?.text;
    const earlier = this.plates.filter(({ isValid }) => isValid);
    if (textOf(earlier.at(-1)) !== textOf(plate)) for (const one of earlier) one.y += PLATE_HEIGHT;
    this.plates = [...earlier, plate];
  }

  private float(name: string, top: number): Node | null {
    if (!this.tipNode) return null;
    const node = new Node(name);
    node.setPosition(0, -50);
    this.tipNode.addChild(node);
    tween(node)
      .to(0.8, { y: top })
      .delay(1)
      .call(() => node.destroy())
      .start();
    return node;
  }
}

export const slideTips = new SlideTips();
