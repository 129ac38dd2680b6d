/**
 * A market by other authors, who know what was agreed with the client and nothing of the stand-in. Who has changed
 * something learns from the code that it worked. The market tells him of his cards, props and money as everywhere else,
 * and of his shop only when he asks.
 */
import type { Player } from '../../../sandbox/Player';
import { type Answer, handlers, serve } from '../../../sandbox/serve';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { DAY } from '../../../src/core/timeUtil';
import { GAME_CODE, NullCard, TRADE_GOODS_TYPE } from '../../../src/define';
import type { ApiRoute, Req } from '../../../src/protocols';
import type { CardData, PersonalShop, TradeGoodsData } from '../../../src/protocols/records';

const { SUCCESS, TRADE_NOT_FIND_GOODS, TRADE_GOODS_HAS_SOLD, TRADE_HAVE_NO_SHOP } = GAME_CODE;
const { PROP, PROP_PRIVATE } = TRADE_GOODS_TYPE;

/** Answers a call in place of the stand-in, in all tests of the file. */
function takeOver<R extends Extract<ApiRoute, `logic/trade/${string}`>>(
  route: R,
  run: (request: Req<R>, player: Player) => Answer<R>,
): void {
  handlers.delete(route);
  serve(route, run);
}

const isProp = ({ goodsType }: TradeGoodsData) => goodsType === PROP || goodsType === PROP_PRIVATE;

const levelOf = ({ shopType }: PersonalShop) => analysesGameConfig.getPersonalShopInfoByType(shopType);

function pay(player: Player, prices: Record<number, number>): GAME_CODE {
  const entries = Object.entries(prices).map(([id, price]) => [id, Math.abs(price)] as const);
  return player.pay(Object.fromEntries(entries));
}

export class OtherMarket {
  listings: TradeGoodsData[] = [];
  /** Whether a player has a shop even before he has paid for a level. */
  knowsUnopened = true;
  /** What it says of a shop that it doesn't know. */
  noShop = TRADE_HAVE_NO_SHOP;
  /** The only server group in which sellers are found; null for any. */
  sellersGroup: number | null = null;
  private readonly shops = new Map<number, PersonalShop>();
  private readonly cards = new Map<string, CardData>();
  private lastId = 0;

  /** From now on all calls of the market come here. */
  open(): void {
    takeOver('logic/trade/GetPersonalShopByUin', ({ roleUin }, { world }) => {
      const shop = this.shopOf(world.accounts.players.find(({ uin }) => uin === roleUin)!);
      return shop.shopType || this.knowsUnopened ? { code: SUCCESS, personalShop: { ...shop } } : this.noShop;
    });
    takeOver('logic/trade/GetPersonalShopByGroup', () => {
      const arrPersonalShopList = [...this.shops.values()];
      return arrPersonalShopList.length ? { code: SUCCESS, arrPersonalShopList } : { code: SUCCESS };
    });
    takeOver('logic/trade/GetFriendTradeDataList', () => TRADE_HAVE_NO_SHOP);
    takeOver('logic/trade/GetTradeLogListByUin', () => TRADE_NOT_FIND_GOODS);
    takeOver('logic/trade/GetTradeGoodsDataListByUin', ({ roleUin, logicGroupId }) =>
      this.found({
        arrTradeGoodsDataList: this.listings.filter(
          (goods) => goods.roleUin === roleUin && [logicGroupId, null].includes(this.sellersGroup),
        ),
      }),
    );
    takeOver('logic/trade/SearchTradeGoodsDataList', ({ searchTradeGoods }, { uin }) =>
      this.found({
        arrTradeGoodsDataList: this.listings.filter(({ goodsType }) => goodsType === searchTradeGoods.goodsType),
        arrPrivateTradeGoodsList: this.listings.filter(({ tradeUin }) => tradeUin === uin),
      }),
    );
    takeOver('logic/trade/RenewPersonalShop', ({ shopType }, player) => this.renew(player, shopType));
    takeOver('logic/trade/BuyTradePrivateCount', ({ privateCount }, player) => {
      const shop = this.shopOf(player);
      const paid = pay(player, levelOf(shop)?.distPrivateCostCurrency ?? {});
      if (paid === SUCCESS) shop.buyPrivateCount += privateCount;
      return paid;
    });
    takeOver('logic/trade/AddTradeGoodsData', ({ tradeGoodsData }, player) => this.add(tradeGoodsData, player));
    takeOver('logic/trade/CancelTradeGoodsData', ({ uniqueId }, player) => {
      const goods = this.listings.find((one) => one.uniqueId === uniqueId && one.roleUin === player.uin);
      return goods ? this.handOver(goods, player) : TRADE_NOT_FIND_GOODS;
    });
    takeOver('logic/trade/BuyTradeGoodsData', ({ tradeGoodsData }, player) => this.buy(tradeGoodsData, player));
  }

  /** Every player has a shop, but it has no level before he pays for one. */
  shopOf({ uin, role }: Player): PersonalShop {
    const counts = { cardSellCount: 0, propSellCount: 0, sellCardCount: 0, sellPropCount: 0 };
    const shop = this.shops.get(uin) ?? {
      ...{ roleUin: uin, roleName: role.roleName, serverId: 1, shopType: 0, expireTime: 0, coin: 0, money: 0 },
      ...{ ...counts, buyCardCount: 0, buyPropCount: 0, privateTradeCount: 0, buyPrivateCount: 0 },
    };
    this.shops.set(uin, shop);
    return shop;
  }

  renew(player: Player, shopType: number): GAME_CODE {
    const shop = this.shopOf(player);
    const level = analysesGameConfig.getPersonalShopInfoByType(shopType);
    const now = player.world.now();
    if (!level || (shop.shopType >= shopType && shop.expireTime >= now)) return GAME_CODE.TRADE_INDEX_IS_TOO_SMALL;
    const paid = pay(player, level.distCostCurrency);
    if (paid === SUCCESS) Object.assign(shop, { shopType, expireTime: now + level.day * DAY });
    return paid;
  }

  /** Puts goods on sale that nobody has to give away for it. */
  offer(goods: TradeGoodsData): void {
    this.listings.push({ ...goods, uniqueId: goods.uniqueId || `lot ${++this.lastId}` });
  }

  private add(goods: TradeGoodsData, player: Player): GAME_CODE {
    if (!this.shopOf(player).shopType) return TRADE_HAVE_NO_SHOP;
    const { uniqueId, goodsId, goodsAttr } = goods;
    const card = player.cards.get(uniqueId);
    if (isProp(goods) ? !player.takeProp(goodsId, goodsAttr) : !card) return GAME_CODE.TRADE_ADD_GOODS_FILED;
    if (card) {
      this.cards.set(uniqueId, card);
      player.updateCards([], [uniqueId]);
    }
    this.offer({ ...goods, roleUin: player.uin });
    return SUCCESS;
  }

  private buy({ uniqueId, priceValue }: TradeGoodsData, player: Player): GAME_CODE {
    const goods = this.listings.find((one) => one.uniqueId === uniqueId);
    if (!goods) return TRADE_GOODS_HAS_SOLD;
    if (goods.priceValue !== priceValue) return GAME_CODE.TRADE_PRICE_CHANGED;
    const paid = pay(player, { [goods.priceType]: priceValue });
    if (paid !== SUCCESS) return paid;
    this.shopOf(player)[isProp(goods) ? 'buyPropCount' : 'buyCardCount'] += 1;
    return this.handOver(goods, player);
  }

  /** Gives the goods to their buyer, or back to their seller. */
  private handOver(goods: TradeGoodsData, player: Player): GAME_CODE {
    const { uniqueId, goodsId, goodsAttr, tradeCount } = goods;
    this.listings = this.listings.filter((one) => one !== goods);
    if (isProp(goods)) player.changeProps(new Map([[goodsId, goodsAttr]]));
    else {
      const card = this.cards.get(uniqueId) ?? { ...NullCard, uniqueId, cardId: goodsId, level: goodsAttr, tradeCount };
      player.updateCards([{ ...card, uin: player.uin }]);
    }
    return SUCCESS;
  }

  /** What is empty is left out, and a code tells that nothing was found at all. */
  private found<Lists extends Record<string, TradeGoodsData[]>>(lists: Lists) {
    const filled = Object.entries(lists).filter(([, list]) => list.length);
    return filled.length ? { code: SUCCESS, ...Object.fromEntries(filled) } : TRADE_NOT_FIND_GOODS;
  }
}
