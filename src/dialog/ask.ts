/**
 * Questions in the message box. A question closes by itself as soon as its `stands` returns false, for example because
 * the battle that it is about has ended.
 */
import { arePricesOld, lookAtPrices, OUTDATED } from '../net/tableUpdates';
import type { Message, Price } from './message';
import { baseTips } from './messageBox';
import { slideTips } from './slideTips';

type Question = Pick<Message, 'kind' | 'prices' | 'stands'>;

/** Uses `show`, since `openView` would replace a text that contains "Error", as a player's name may do. */
const put = (text: string, onSure: () => unknown, more: Question): Promise<void> =>
  baseTips.show({ ...more, text, onSure, onCancel: () => {} });

/** Asks the player, and calls `yes` if he agrees. */
export const ask = (question: string, yes: () => unknown, stands?: () => boolean): Promise<void> =>
  put(question, yes, { stands });

/** Asks before something that cannot be undone. */
export const askBeforeLoss = (question: string, yes: () => unknown, stands?: () => boolean): Promise<void> =>
  put(question, yes, { kind: 'danger', stands });

/**
 * Asks before something that costs. The price is shown large under the text; an empty list shows none. The question closes
 * when the operator turns out to have changed his prices.
 */
export function askToPay(
  question: string,
  price: Price | readonly Price[],
  yes: () => unknown,
  stands = () => true,
): Promise<void> {
  lookAtPrices();
  return put(question, yes, { kind: 'payment', prices: [price].flat(), stands: () => !arePricesOld() && stands() });
}

/**
 * Where a tap pays at once, or a run goes on paying: whether the player has read an old price. He is told so. The screen may
 * have been open for long, so this also looks whether the operator has changed his prices since.
 */
export function isPriceOld(): boolean {
  const isOld = arePricesOld();
  if (isOld) slideTips.addTips(OUTDATED);
  else lookAtPrices();
  return isOld;
}
