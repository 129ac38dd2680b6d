import { analysesPropConfig } from '../../config/analysesPropConfig';
import { MathUtil } from '../../core/mathUtil';
import { propServerData } from '../../data/propServerData';
import { roleServerData } from '../../data/roleServerData';
import { DIST_CURRENCY_PROP, GIFT_CONTENT_TYPE } from '../../define';
import { type Label, type Node, register } from '../../engine';
import { PropGrid } from './PropGrid';
import { WHITE } from './propParts';

const TOO_FEW = '#FF9B86';

const short = (count: number) => (count > 10000 ? `${Math.floor(count / 10000)}w` : count);

/** A bag with one prop in it is drawn as that prop, and counted as it too. Currencies are not kept among the props. */
function heldCount(propsId: number): number {
  const propID = MathUtil.dec2hex(propsId);
  const currency = DIST_CURRENCY_PROP[propID];
  if (currency) return roleServerData.getRoleBaseValueById(currency.baseId);
  const [only, ...others] = analysesPropConfig.getGiftInfoByID(propID)?.arrGiftContentList ?? [];
  const isWrapped = only?.giftContentType === GIFT_CONTENT_TYPE.PROP && !others.length;
  return propServerData.getPropCountByID(isWrapped ? only.propID : propID);
}

/** The cell of what an exchange takes: its count reads held / needed. */
export class ExchangeGrid extends PropGrid {
  costNode: Node | null = null;
  costLabel: Label | null = null;

  override updateCount(needed: number): void {
    const held = heldCount(this.itemData?.propsId ?? 0);
    this.costLabel!.text = `${short(held)}/${short(needed)}`;
    this.costLabel!.color = held < needed ? TOO_FEW : WHITE;
    this.costNode!.active = needed > 0;
    // Over the icon, which is made later than the prefab's own parts.
    this.node.addChild(this.costNode!);
  }
}
register('ExchangeGrid', ExchangeGrid);

export const EXCHANGE_GRID = 'prefabs/form/base/ExchangeGrid';
