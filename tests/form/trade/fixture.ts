import { PROPS } from '../../../content/tables/propIDs';
import { marketOf } from '../../../sandbox/logic/market/books';
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { cardServerData } from '../../../src/data/cardServerData';
import { propServerData } from '../../../src/data/propServerData';
import { roleServerData } from '../../../src/data/roleServerData';
import { COST_TYPE } from '../../../src/define';
import { FormPath, TRADE_TAB } from '../../../src/define/client';
import type { Node } from '../../../src/engine';
import { TradeGoodsGrid } from '../../../src/form/trade/TradeGoodsGrid';
import { openAs, type Session } from '../../play/openAs';

export const FLOUR = Number(PROPS.flour);

/** The market's pages, each by its tab and its place there. */
export const MARKET_PAGE = {
  shops: [TRADE_TAB.MARKET, 1],
  cards: [TRADE_TAB.MARKET, 2],
  props: [TRADE_TAB.MARKET, 3],
  sellCards: [TRADE_TAB.OWN_STALL, 1],
  sellProps: [TRADE_TAB.OWN_STALL, 2],
  ownShop: [TRADE_TAB.OWN_STALL, 3],
  log: [TRADE_TAB.OWN_STALL, 4],
} as const;

export async function atMarket(page?: keyof typeof MARKET_PAGE, prepare?: (player: Player) => void): Promise<Session> {
  const me = await openAs('demo', prepare);
  const [tab, place] = page ? MARKET_PAGE[page] : [];
  await me.finish(formMgr.openFormPath(FormPath.TRADE_FORM, tab, place));
  // The player's own goods are fetched only when his shop has arrived.
  await me.wait(0.5);
  return me;
}

export const goodsCells = (me: Session) =>
  me
    .findAll('TradeGoodsGrid')
    .concat(me.findAll('StallPlaceGrid'))
    .map((node) => node.getComponent(TradeGoodsGrid)!)
    .sort((a, b) => a.scrollItemIdx - b.scrollItemIdx);

/** What the cells show, without the empty ones. */
export const shownGoods = (me: Session) =>
  goodsCells(me).flatMap(({ itemData }) => (itemData?.goodsId ? itemData : []));

export const onSale = ({ world, uin }: Player) =>
  marketOf(world).listings.flatMap(({ goods }) => (goods.roleUin === uin ? goods : []));

export const owned = (player: Player) => ({
  coins: player.value(COST_TYPE.COIN),
  flour: player.propCount(FLOUR),
  cards: [...player.cards.keys()].sort(),
});

/** What the client believes that its player owns, in the form of `owned`. */
export const believed = (): ReturnType<typeof owned> => ({
  coins: roleServerData.getRoleBaseValueById(COST_TYPE.COIN),
  flour: propServerData.getPropDataList()[FLOUR] ?? 0,
  cards: [...cardServerData.getCardDataList().keys()].sort(),
});

/** Opens the pop-up about goods. After the wait, the next tap is not the second half of a double tap. */
export async function lookAt(me: Session, goods: Node | string): Promise<void> {
  await me.tap(goods);
  await me.wait(0.5);
}

/** Waits for the message, and confirms it. */
export async function told(me: Session, message: string): Promise<void> {
  await me.until(() => me.texts().includes(message), 10);
  await me.tap('sureBtn');
}
