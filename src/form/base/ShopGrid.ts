/*
 * Fills a shop cell from an offer and reports taps on its buy button. `updateItem` looks up the
 * goods, sets name and price, and then picks one of two views: a card figure for a gift bag that
 * holds a suitable card, or else an item cell. The helpers at the end make that choice from the
 * config tables alone.
 */
import { onTap, setPicture } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { ShopPropInfo } from '../../config/records/game';
import type { PropInfo } from '../../config/records/prop';
import { propRecord } from '../../data/items';
import { GIFT_CONTENT_TYPE, PROP_SUBTYPE, PROP_TYPE } from '../../define';
import { type Button, type Label, type Node, register, Sprite } from '../../engine';
import { CardView } from './CardView';
import { costIcon } from './itemLook';
import { showItem } from './PropGrid';

/** One offer of a shop. `callBack` is called when its buy button is tapped. */
export class ShopGrid extends ScrollListItem<ShopPropInfo> {
  propNameLabel!: Label;
  costCurrencyLabel!: Label;
  costIconNode!: Node;
  propViewNode!: Node;
  cardViewNode!: Node;
  buyBtn!: Button;
  cardView: CardView | null = null;

  override bindComponent(): void {
    super.bindComponent();
    // The offer is read at the time of the tap, so one handler serves whatever offer the cell
    // holds by then.
    onTap(this.buyBtn, () => this.callBack?.(this, this.itemData));
  }

  override updateItem(offer: ShopPropInfo | null, index = 0): void {
    this.itemData = offer;
    this.scrollItemIdx = index;
    // Such an offer is still kept as `itemData`, but the labels and pictures stay as they were.
    if (!offer || offer.propIndex < 0) return;
    const goods = analysesPropConfig.getPropInfoByID(offer.propID);
    const cardID = goods && figureIn(goods);
    this.propNameLabel.text = goods?.propName;
    this.costCurrencyLabel.text = goods && offer.costCurrency.costValue;
    void setPicture(this.costIconNode.getComponent(Sprite), goods ? costIcon(offer.costCurrency) : '');
    // At most one of the two views is active. For a prop without a config entry both are hidden,
    // and the name, price and cost icon are cleared.
    this.propViewNode.active = Boolean(goods) && !cardID;
    this.cardViewNode.active = Boolean(cardID);
    if (cardID) this.showCard(cardID);
    else showItem(this.propViewNode, propRecord(offer.propID, offer.propCount));
  }

  private showCard(modelID: string): void {
    // Created with the first card and then kept, so later cards reuse the same view.
    this.cardView ??= CardView.create(this.cardViewNode);
    this.cardView.node.y = -30;
    void this.cardView.updateView(modelID, 0);
  }
}
register('ShopGrid', ShopGrid);

/** The card in a gift bag, if it has an animated figure. All other goods are shown in an item cell. */
function figureIn(goods: PropInfo): string | undefined {
  const cardID = cardIn(goods);
  return cardID && !analysesConfig.getSingleCardInfo(cardID) ? cardID : undefined;
}

function cardIn({ propID, propType, subType }: PropInfo): string | undefined {
  if (propType !== PROP_TYPE.PROP || subType !== PROP_SUBTYPE.GIFT_BAG) return undefined;
  // Only the first entry of the bag counts: a bag with a prop first and a card second is shown as
  // an item.
  const first = analysesPropConfig.getGiftInfoByID(propID)?.arrGiftContentList[0];
  return first?.giftContentType === GIFT_CONTENT_TYPE.CARD
    ? analysesCardConfig.getCardInfoByID(first.modelID)?.modelID
    : undefined;
}
