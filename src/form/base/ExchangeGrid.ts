import { analysesPropConfig } from '../../config/analysesPropConfig';
import { MathUtil } from '../../core/mathUtil';
import type { ItemRecord } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { GIFT_CONTENT_TYPE } from '../../define';
import { type Label, type Node, register } from '../../engine';
import { PropGrid } from './PropGrid';
import { SHORT, WHITE } from './propParts';

/** The width of a cell's frame. */
const FRAME = 68;
/** A cost that would need a wider plate takes two lines. */
const WIDEST = 104;
/** The cell's lower edge. */
const BOTTOM = -36;

/** Above 10,000 in tens of thousands. */
const inShort = (needed: number) => (needed > 10_000 ? `${Math.floor(needed / 10_000)}w` : `${needed}`);

/** How much the player has of a prop or currency. For a gift with a single prop in it, that prop is counted. */
function stockOf(propsId: number): number {
  const propID = MathUtil.dec2hex(propsId);
  const [only, ...others] = analysesPropConfig.getGiftInfoByID(propID)?.arrGiftContentList ?? [];
  const isWrapped = only?.giftContentType === GIFT_CONTENT_TYPE.PROP && !others.length;
  return ownedCount(isWrapped ? only.propID : propID);
}

/** An item cell for what an exchange costs. Its count reads "held/needed". */
export class ExchangeGrid extends PropGrid {
  costNode!: Node;
  plateNode!: Node;
  costLabel!: Label;

  override updateItem(item: ItemRecord | null, index = 0): void {
    super.updateItem(item, index);
    if (!item) this.clearItem();
  }

  /** Empties the cell, but keeps its trial mark and its grey colour. */
  override clearItem(): void {
    const [isTrial, isGrey] = [this.parts.isShown('tasteNode'), this.getGirdGrayscale()];
    super.clearItem();
    this.parts.show('tasteNode', isTrial);
    this.setGridGrayscale(isGrey);
    this.costNode.active = false;
  }

  override updateCount(needed: number): void {
    const propsId = this.itemData?.propsId ?? 0;
    const held = stockOf(propsId);
    this.showCost(`${held}`, needed > 0 ? `/${inShort(needed)}` : '');
    this.costLabel.color = held < needed ? SHORT : WHITE;
    this.setGridGrayscale(held < needed);
    this.costNode.active = needed > 0 || propsId > 0;
    // Moves the cost in front of the icon, which is created after the prefab's own parts.
    this.node.addChild(this.costNode);
  }

  protected override get showsCount(): boolean {
    return this.costNode.active;
  }

  /** High numbers push the neighbours in the row aside, since a second line would hide the icon. */
  private showCost(held: string, needed: string): void {
    const { costLabel, costNode, plateNode } = this;
    costLabel.text = held + needed;
    if (costLabel.node.width > WIDEST - 8) costLabel.text = `${held}\n${needed}`;
    const [width, height] = [Math.max(FRAME, costLabel.node.width + 8), costLabel.node.height + 2];
    plateNode.setSize(width / plateNode.scaleX, height / plateNode.scaleY);
    if (this.node.parent) this.node.parent.width = Math.max(this.node.width, width);
    costNode.y = BOTTOM + height / 2;
  }
}
register('ExchangeGrid', ExchangeGrid);
