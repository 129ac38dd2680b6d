/** How all shops sell one piece of their goods: the question, the purchase, and what the player then sees. */
import { propNameOf } from '../../data/items';
import { askToPay } from '../../dialog/ask';
import { type ClaimReply, claiming } from '../../dialog/claim';
import type { Price } from '../../dialog/message';
import { type Call, type RequestRules, request } from '../../dialog/request';
import type { Button } from '../../engine';
import { whileUseful } from './bagRoom';
import { currencyName } from './price';

interface Deal<R extends ClaimReply> extends Pick<RequestRules<R>, 'lookAgain'> {
  propID: string;
  price(): Price;
  /** What the shop adds to the question, such as the level that the goods need. Only the server tests it. */
  terms?: string;
  send(): Call<R>;
}

/** Asks the player, buys, and shows what he has bought. Does nothing for a prop that is missing in the tables. */
export function offerGoods<R extends ClaimReply>(button: Button, deal: Deal<R>): void {
  const { propID, price, terms = '', send, lookAgain } = deal;
  const [name, asked] = [propNameOf(propID), price()];
  if (!name) return;
  const rules = claiming<R>({ title: '购买成功', as: 'toast', lookAgain });
  // A discount may have ended since the question was asked: then the player is asked again, with the new price.
  const buy = () =>
    price().costValue > asked.costValue ? offerGoods(button, deal) : void request(button, send, rules);
  const question = `购买${name}花费${asked.costValue}[${currencyName(asked)}]${terms}`;
  void whileUseful(propID, () => askToPay(question, asked, buy));
}
