/*
 * Runs the page on which the player puts his cards or props on sale and takes them back.
 * `updateTradeSaleGoodsData` picks the kind and hands `draw` to `follow`; `draw` shows what is at
 * hand and asks `notifyUpdatePersonalShop` for fresh listings, which draws again once they arrive.
 * `counted` remembers for which shop record the listings were asked, and so keeps the two methods
 * from calling each other without end. A tap on a held item opens the selling form, a tap on goods
 * the form to withdraw them.
 */
import { BinderForm, binder, follow, playTap, setShown } from '../../components/base';
import { showPrice } from '../../components/kit';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { isSellableCard, isSellableProp, kindOf } from '../../config/tradeRules';
import { formMgr } from '../../core/formMgr';
import { cardServerData } from '../../data/cardServerData';
import { gameServerData } from '../../data/gameServerData';
import { type ItemRecord, type PropRecord, padList } from '../../data/items';
import { heldProps } from '../../data/propServerData';
import { COST_TYPE, DATA_TYPE, TRADE_GOODS_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CardData, PersonalShop, TradeGoodsData } from '../../protocols/records';
import { CardGrid } from '../base/CardGrid';
import { PropGrid } from '../base/PropGrid';
import { GOODS_GAPS, type GoodsList, isGoods, padGoods, signedMoney } from './goods';
import { StallPlaceGrid } from './StallPlaceGrid';

/**
 * Each card is copied and given a `dataType`, so that `offer` can handle cards and props alike.
 * The copy leaves the stored card without this extra field.
 */
const sellableCards = () =>
  [...cardServerData.getCardDataList().values()]
    .filter(isSellableCard)
    .map((card) => ({ ...card, dataType: DATA_TYPE.CARD }));

const sellableProps = () => heldProps().filter(({ propsId }) => isSellableProp(propsId));

/** The player's own cards or props: on one side those that are on sale, on the other side those that he could sell. */
export class TradeSellGoodsItem extends BinderForm {
  coinNode!: Node;
  moneyNode!: Node;
  slotListNode!: Node;
  cardListNode!: Node;
  propListNode!: Node;

  /**
   * `NONE` until `updateTradeSaleGoodsData` chooses cards or props.
   */
  goodsType = TRADE_GOODS_TYPE.NONE;
  /** The player's goods on sale, cards and props, as the server sent them last. */
  private listings: TradeGoodsData[] = [];
  /** The shop's record at the time when `listings` were fetched. */
  private counted: PersonalShop | null = null;
  private slotList!: GoodsList;
  private cardList!: ScrollList<ItemRecord | null>;
  private propList!: ScrollList<ItemRecord | null>;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    const callBack = (_cell: CardGrid | PropGrid, item: ItemRecord) => this.offer(item);
    // The results are taken by position, so the order of the names has to match the order of the
    // three calls.
    [this.slotList, this.cardList, this.propList] = await Promise.all([
      setUpList(this.slotListNode, StallPlaceGrid, {
        ...GOODS_GAPS,
        colCount: 3,
        callBack: (_cell, goods) => this.withdraw(goods),
      }),
      setUpList<CardGrid>(this.cardListNode, CardGrid, { colCount: 2, itemSpaceX: 2, itemSpaceY: 2, callBack }),
      setUpList<PropGrid>(this.propListNode, PropGrid, { colCount: 3, itemSpaceX: 6, itemSpaceY: 4, callBack }),
    ]);
  }

  /**
   * Fetches `listings` again if the shop's record is a new one: the record counts what is sold, so they have changed.
   */
  async notifyUpdatePersonalShop(): Promise<void> {
    const shop = gameServerData.getPersonalShopData();
    if (!shop || shop === this.counted) return;
    // Set before the fetch and before `draw`, which calls this method again. That inner call then
    // finds the same record and returns at once.
    this.counted = shop;
    const fetch = () => logicClient.ApiGetTradeGoodsDataListByUin(shop.roleUin, shop.serverId);
    const listings = await fetchFor(this, fetch, 'listings');
    if (!listings) return;
    this.listings = listings;
    this.draw();
  }

  updateTradeSaleGoodsData(kind: TRADE_GOODS_TYPE): Promise<void> {
    this.goodsType = kind;
    // Forgets the last record, so the next `draw` fetches the listings even if the shop's record
    // is still the same.
    this.counted = null;
    return follow(this, this.draw);
  }

  /**
   * Needs the shop's record and does nothing without it. The listings already held are drawn
   * without waiting for the fetch, which calls this method again when it brings new ones.
   */
  private draw(): void {
    const shop = gameServerData.getPersonalShopData();
    if (!shop) return;
    void this.notifyUpdatePersonalShop();
    const isCards = this.goodsType === TRADE_GOODS_TYPE.CARD;
    showPrice(this.coinNode, COST_TYPE.COIN, signedMoney(shop.coin));
    showPrice(this.moneyNode, COST_TYPE.MONEY, signedMoney(shop.money));
    setShown(isCards, this.cardListNode);
    setShown(!isCards, this.propListNode);
    if (isCards) this.cardList.replaceListData(padList(sellableCards(), 12));
    else this.propList.replaceListData(padList(sellableProps(), 24));
    const level = analysesGameConfig.getPersonalShopInfoByType(shop.shopType);
    // Cards and props have separate numbers of places, set by the shop's type. A type without an
    // entry in the config gives 0.
    const slots = (isCards ? level?.cardSellCount : level?.propSellCount) ?? 0;
    // `listings` holds both kinds, so those of the other kind are left out here.
    const ofKind = this.listings.filter((goods) => kindOf(goods) === this.goodsType);
    this.slotList.replaceListData(padGoods(ofKind, slots));
    // Marks the first free place, which then shows the invitation. With 3 goods on 5 places,
    // indices 0 to 2 are taken and index 3 is marked; with 5 goods on 5 places, there is no index
    // 5 and no place is marked.
    this.slotList.mark({ isChosen: (_goods, index) => index === ofKind.length });
  }

  private offer(item: ItemRecord): void {
    // An item of type `NONE` is nothing that could be sold, so it gives neither a sound nor a
    // form.
    if (item.dataType === DATA_TYPE.NONE) return;
    playTap();
    void formMgr.openFormPath(FormPath.ADD_TRADE_GOODS_FORM, item as CardData | PropRecord, (goods) => this.add(goods));
  }

  /** Puts goods on the stall at once. The message about the shop, after which all are fetched, may come later. */
  private add(goods: TradeGoodsData): void {
    // A fetch may already have brought the same goods. The check by `uniqueId` keeps them from
    // standing on the stall twice.
    if (this.listings.some(({ uniqueId }) => uniqueId === goods.uniqueId)) return;
    this.listings = [...this.listings, goods];
    this.draw();
  }

  /**
   * A tap on a free place does nothing. The goods aren't taken out of `listings` here; they leave
   * the stall when the listings are fetched again.
   */
  private withdraw(goods: TradeGoodsData): unknown {
    if (!isGoods(goods)) return;
    playTap();
    return formMgr.openFormPath(FormPath.DELETE_TRADE_GOODS_FORM, goods);
  }
}
register('TradeSellGoodsItem', TradeSellGoodsItem);
