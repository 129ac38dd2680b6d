import { feature, type Node, register } from '../../engine';
import { ListCompanion, type ScrollList } from './ScrollList';

/** How a part of the pop-up follows when the list grows by one unit: it moves up by `up` and grows by `growth`. */
interface Part {
  node: Node;
  up: number;
  growth: number;
}

/** The height of a list without rows, which may show a `quiet` scene. */
const EMPTY_HEIGHT = 244;

/** Makes a pop-up only as high as its rows need, at most as high as in its prefab. */
export class Fitted extends ListCompanion {
  /** The list always has room for this many rows. */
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

/** All parts of the pop-up but the list, from the list's neighbours up to the frame that `panel` has drawn. */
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

/** A part above the list stays above it, a part below stays below, and a ground behind the list grows with it. */
function partBeside(node: Node, list: Node): Part {
  const way = middleOf(node) - middleOf(list);
  if (Math.abs(way) > list.height / 2) return { node, up: Math.sign(way) / 2, growth: 0 };
  return { node, up: 0, growth: node.height >= list.height ? 1 : 0 };
}

/** For the `with` of a list in a pop-up without side tabs: `with: [fitted()]`. */
export const fitted = (least = 2) => feature(Fitted, { least });
