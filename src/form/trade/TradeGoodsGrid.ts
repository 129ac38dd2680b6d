/*
 * Draws one cell of a goods grid, either an empty place or a card or prop with its price.
 * `updateItem` first hides what an earlier item may have left, then hands over to `showCard` or
 * `showProp` according to the kind of goods. Taps on the cell and on the prop picture both end in
 * `onClickItem`, which passes the cell and its item to the list's callback.
 */
import { hide, setPicture, setShown, show } from '../../components/base';
import { showPrice } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { kindOf } from '../../config/tradeRules';
import { MathUtil } from '../../core/mathUtil';
import { propNameOf } from '../../data/items';
import { CARD_MAX_LEVEL, TRADE_GOODS_TYPE } from '../../define';
import { type Label, type Node, register, type Sprite } from '../../engine';
import type { TradeGoodsData } from '../../protocols/records';
import { CardView } from '../base/CardView';
import { cardFace } from '../base/modelPictures';
import { showItem } from '../base/PropGrid';
import { isGoods, propOf, shortPrice } from './goods';

/** One piece of goods with its price, or an empty place. */
export class TradeGoodsGrid extends ScrollListItem<TradeGoodsData | null> {
  addNode!: Node;
  goodsNode!: Node;
  cardNode!: Node;
  cardViewNode!: Node;
  cardSprite!: Sprite;
  starSprite!: Sprite;
  propNode!: Node;
  nameLabel!: Label;
  priceNode!: Node;
  privateNode!: Node;
  /**
   * Created when the cell first needs it, then kept and updated for later cards.
   */
  private cardView: CardView | null = null;

  override onLoad(): void {
    this.node.on('touch-end', () => this.onClickItem());
  }

  private onClickItem(): unknown {
    return this.callBack?.(this, this.itemData);
  }

  override updateItem(goods: TradeGoodsData | null, index = 0): void {
    super.updateItem(goods, index);
    show(this.node);
    // The cell may have shown the other kind before. Both parts are hidden here, and only the one
    // that is needed is shown again below.
    hide(this.cardNode, this.propNode);
    setShown(isGoods(goods), this.goodsNode);
    setShown(!isGoods(goods), this.addNode);
    if (!isGoods(goods)) return;
    showPrice(this.priceNode, goods.priceType, shortPrice(goods));
    // `privateNode` marks goods that carry a player's uin in `tradeUin`; 0 leaves the mark hidden.
    setShown(goods.tradeUin > 0, this.privateNode);
    if (kindOf(goods) === TRADE_GOODS_TYPE.CARD) this.showCard(goods);
    else this.showProp(goods);
  }

  /**
   * Compares by identity, so the same object is not drawn again. A record that was changed in
   * place would therefore keep its old look; a change has to arrive as a new object.
   */
  override refreshItem(goods: TradeGoodsData | null, index: number): void {
    if (goods !== this.itemData) this.updateItem(goods, index);
  }

  private showCard({ goodsId, goodsAttr: star }: TradeGoodsData): void {
    const modelID = MathUtil.dec2hex(goodsId);
    const model = analysesCardConfig.getModelInfoByID(modelID);
    this.nameLabel.text = model?.modelName ?? '';
    // Without a model, the name is blank and the card stays hidden, as `updateItem` left it.
    if (!model) return;
    // A card for which the config has single card info is shown as a plain picture, and any other
    // through a `CardView`. Only one of the two ways is used for a card.
    const isStill = Boolean(analysesConfig.getSingleCardInfo(modelID));
    show(this.cardNode);
    setShown(!isStill, this.cardViewNode);
    void setPicture(this.cardSprite, isStill ? cardFace(modelID) : '');
    // Only stars from 1 to `CARD_MAX_LEVEL` lead to a picture: 3 gives `image/star/3`.
    void setPicture(this.starSprite, star >= 1 && star <= CARD_MAX_LEVEL ? `image/star/${star}` : '');
    if (isStill) return;
    this.cardView ??= CardView.create(this.cardViewNode);
    // Keeps the card from opening its own tip: the touch also reaches this cell, which handles it.
    this.cardView.addGridEvent(() => {});
    void this.cardView.updateView(modelID, 0);
  }

  private showProp(goods: TradeGoodsData): void {
    show(this.propNode);
    this.nameLabel.text = propNameOf(goods.goodsId);
    // A tap on the prop picture is passed to the cell's own handler, so it acts like a tap on the
    // cell.
    showItem(this.propNode, propOf(goods)).addGridEvent(() => this.onClickItem());
  }
}
register('TradeGoodsGrid', TradeGoodsGrid);
