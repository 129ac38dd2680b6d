import { feature, type Node, register } from '../../engine';
import { ListCompanion, type ScrollList } from './ScrollList';

/** How a part of the pop-up goes along when the list grows by one: by so much it moves up, and by so much it grows. */
interface Part {
  node: Node;
  up: number;
  growth: number;
}

/** Of a list without rows, which may show a `quiet` scene. */
const EMPTY_HEIGHT = 244;

/** Gives a pop-up the height of its rows, up to the one that it was drawn with. */
export class Fitted extends ListCompanion {
  /** So many rows always have room. */
  least = 2;

  private fullHeight = 0;
  private parts: Part[] = [];

  override onRows(list: ScrollList, count: number, height: number): void {
    this.fullHeight ||= this.node.height;
    const least = count ? this.least * (list.itemHeight + list.option.itemSpaceY) : EMPTY_HEIGHT;
    const wanted = Math.min(this.fullHeight, Math.max(least, height));
    const growth = wanted - this.node.height;
    if (!growth) return;
    if (!this.parts.length) this.parts = partsAround(this.node);
    list.setHeight(wanted);
    for (const part of this.parts) {
      if (part.up) part.node.y += part.up * growth;
      if (part.growth) part.node.height += part.growth * growth;
    }
  }
}
register('Fitted', Fitted);

/** All of the pop-up but the list itself, seen from the list up to the tray, which `panel` draws before its content. */
function partsAround(list: Node): Part[] {
  const parts: Part[] = [];
  for (let node = list; node.parent; node = node.parent) {
    if (node.name === 'panelContent') {
      const tray = node.parent.children[node.index - 1]!;
      return [...parts, { node: tray, up: 0, growth: 1 }];
    }
    if (node !== list && node.hasSize) parts.push({ node, up: 0, growth: 1 });
    for (const sibling of node.parent.children) if (sibling !== node) parts.push(partBeside(sibling, node));
  }
  return parts;
}

const middleOf = (node: Node) => node.y + (0.5 - node.anchorY) * node.height;

/** What is above the list stays above it, what is below stays below, and a ground grows with it. */
function partBeside(node: Node, list: Node): Part {
  const way = middleOf(node) - middleOf(list);
  if (Math.abs(way) > list.height / 2) return { node, up: Math.sign(way) / 2, growth: 0 };
  return { node, up: 0, growth: node.height >= list.height ? 1 : 0 };
}

/** For the `with` of a list in a pop-up without side tabs: `with: [fitted()]`. */
export const fitted = (least = 2) => feature(Fitted, { least });
