import { analysesPropConfig } from '../../config/analysesPropConfig';
import { MathUtil } from '../../core/mathUtil';
import { roleServerData } from '../../data/roleServerData';
import { DIST_CURRENCY_PROP, GIFT_CONTENT_TYPE } from '../../define';
import { type Label, type Node, register } from '../../engine';
import type { ItemRecord } from './items';
import { heldCount } from './items';
import { PropGrid } from './PropGrid';
import { WHITE } from './propParts';

const TOO_FEW = '#FF9B86';

/** What the player holds is told exactly for as long as it fits. */
const HELD_FITS = 99999;

const short = (count: number, fits = 10000) => (count > fits ? `${Math.floor(count / 10000)}w` : count);

/** A bag with one prop in it is drawn as that prop, and counted as it too. Currencies are not kept among the props. */
function stockOf(propsId: number): number {
  const propID = MathUtil.dec2hex(propsId);
  const currency = DIST_CURRENCY_PROP[propID];
  if (currency) return roleServerData.getRoleBaseValueById(currency.baseId);
  const [only, ...others] = analysesPropConfig.getGiftInfoByID(propID)?.arrGiftContentList ?? [];
  const isWrapped = only?.giftContentType === GIFT_CONTENT_TYPE.PROP && !others.length;
  return heldCount(isWrapped ? only.propID : propID);
}

/** The cell of what an exchange takes: its count reads held / needed. */
export class ExchangeGrid extends PropGrid {
  costNode!: Node;
  costLabel!: Label;

  override updateItem(item: ItemRecord | null, index = 0): void {
    super.updateItem(item, index);
    if (!item) this.clearItem();
  }

  /** The trial mark and the grey stay. */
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
    this.costLabel.text = `${short(held, HELD_FITS)}${needed > 0 ? `/${short(needed)}` : ''}`;
    this.costLabel.color = held < needed ? TOO_FEW : WHITE;
    this.costNode.active = needed > 0 || propsId > 0;
    // Over the icon, which is made later than the prefab's own parts.
    this.node.addChild(this.costNode);
  }
}
register('ExchangeGrid', ExchangeGrid);

export const EXCHANGE_GRID = 'prefabs/form/base/ExchangeGrid';
