/** How goods leave the market: back to their seller, or to a buyer whose money goes the other way. */
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesPropConfig } from '../../../src/config/analysesPropConfig';
import { kindOf, proceedsOf } from '../../../src/config/tradeRules';
import { MathUtil } from '../../../src/core/mathUtil';
import { COST_TYPE, DIST_COST_TYPE_NAME } from '../../../src/define';
import type { TradeGoodsData } from '../../../src/protocols/records';
import { kept } from '../../kept';
import type { Player } from '../../Player';
import { afterCalls } from '../../serve';
import { countTasks } from '../task';
import { bookOf, countersOf, isCard, type Listing, levelOf, marketOf, pushShop, writeLog } from './books';

export function nameOf(goods: TradeGoodsData): string {
  const id = MathUtil.dec2hex(goods.goodsId);
  return (
    (isCard(goods)
      ? analysesCardConfig.getModelInfoByID(id)?.modelName
      : analysesPropConfig.getPropInfoByID(id)?.propName) ?? ''
  );
}

const describe = (goods: TradeGoodsData) =>
  isCard(goods) ? `${goods.goodsAttr}星${nameOf(goods)}` : `${nameOf(goods)}x${goods.goodsAttr}`;

/** Takes the goods off the market and puts them into the player's bag. */
export function handOver(listing: Listing, player: Player): void {
  const { listings } = marketOf(player.world);
  listings.splice(listings.indexOf(listing), 1);
  const { goods, card } = listing;
  if (player.isInvented) return;
  if (!card) player.changeProps(new Map([[goods.goodsId, goods.goodsAttr]]));
  else if (goods.roleUin === player.uin) player.updateCards([card]);
  else player.updateCards([{ ...card, uin: player.uin, tradeCount: card.tradeCount + 1 }]);
}

/** Sales that the seller's tasks don't count yet. Counting them in his absence would look like a visit on that day. */
const uncounted = kept('marketSales', (): { goodsType: number; ingots: number }[] => []);

afterCalls((player) => {
  for (const { goodsType, ingots } of uncounted(player).splice(0)) {
    countTasks(player, 'IsTradeSaleGoods', { goodsType });
    if (ingots) countTasks(player, 'IsTradeEarnMoney', {}, ingots);
  }
});

/** Completes a sale that the buyer has paid for. */
export function closeDeal(listing: Listing, seller: Player, buyer: Player): void {
  const { goods } = listing;
  const { priceType, priceValue } = goods;
  const proceeds = proceedsOf(goods, levelOf(bookOf(seller)).tax);
  handOver(listing, buyer);
  seller.changeValues({ [priceType]: proceeds });

  const [sellers, buyers] = [bookOf(seller), bookOf(buyer)];
  const isIngots = priceType === COST_TYPE.MONEY;
  sellers[isIngots ? 'money' : 'coin'] += proceeds;
  // Invented buyers have unlimited money, so nothing is booked for them.
  if (!buyer.isInvented) buyers[isIngots ? 'money' : 'coin'] -= priceValue;
  sellers[countersOf(goods).sold]++;
  buyers[countersOf(goods).bought]++;
  const sum = (amount: number) => amount + DIST_COST_TYPE_NAME[priceType]!;
  writeLog(
    seller,
    `【${buyer.role.roleName}】花${sum(priceValue)}买走了你的${describe(goods)}，扣除税费后到账${sum(proceeds)}`,
  );
  writeLog(buyer, `你花${sum(priceValue)}买下了【${seller.role.roleName}】的${describe(goods)}`);
  if (!seller.isInvented) uncounted(seller).push({ goodsType: kindOf(goods), ingots: isIngots ? proceeds : 0 });
  pushShop(seller);
  pushShop(buyer);
}
