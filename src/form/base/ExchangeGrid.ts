import { analysesPropConfig } from '../../config/analysesPropConfig';
import { MathUtil } from '../../core/mathUtil';
import { roleServerData } from '../../data/roleServerData';
import { DIST_CURRENCY_PROP, GIFT_CONTENT_TYPE } from '../../define';
import { type Label, type Node, register } from '../../engine';
import type { ItemRecord } from './items';
import { heldCount } from './items';
import { PropGrid } from './PropGrid';
import { WHITE } from './propParts';
import { stockText } from './stock';

const TOO_FEW = '#FF9B86';
const WIDTH = 76;
/** The cell's lower edge. */
const BOTTOM = -36;

/** How much the player has of a prop or currency. For a gift with a single prop in it, that prop is counted. */
function stockOf(propsId: number): number {
  const propID = MathUtil.dec2hex(propsId);
  const currency = DIST_CURRENCY_PROP[propID];
  if (currency) return roleServerData.getRoleBaseValueById(currency.baseId);
  const [only, ...others] = analysesPropConfig.getGiftInfoByID(propID)?.arrGiftContentList ?? [];
  const isWrapped = only?.giftContentType === GIFT_CONTENT_TYPE.PROP && !others.length;
  return heldCount(isWrapped ? only.propID : propID);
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
    const { formatMoney } = MathUtil;
    if (needed > 0) this.showCost(stockText(held, needed), `/${formatMoney(needed)}`);
    else this.showCost(formatMoney(held));
    this.costLabel.color = held < needed ? TOO_FEW : WHITE;
    this.costNode.active = needed > 0 || propsId > 0;
    // Moves the cost in front of the icon, which is created after the prefab's own parts.
    this.node.addChild(this.costNode);
  }

  /** High numbers stand above each other: side by side they would be too small to read. */
  private showCost(held: string, needed = ''): void {
    const { costLabel, costNode, plateNode } = this;
    costLabel.text = held + needed;
    if (costLabel.node.width > WIDTH - 4) costLabel.text = `${held}\n${needed}`;
    const height = costLabel.node.height + 2;
    plateNode.setSize(WIDTH / plateNode.scaleX, height / plateNode.scaleY);
    costNode.y = BOTTOM + height / 2;
  }
}
register('ExchangeGrid', ExchangeGrid);

export const EXCHANGE_GRID = 'prefabs/form/base/ExchangeGrid';
