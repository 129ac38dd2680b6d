/**
 * Questions in the message box. A question closes by itself as soon as its `stands` returns false, for example because
 * the battle that it is about has ended.
 */
import type { Message, Price } from './message';
import { baseTips } from './messageBox';

type Question = Pick<Message, 'kind' | 'prices' | 'stands'>;

/** Uses `show`, since `openView` would replace a text that contains "Error", as a player's name may do. */
function put(text: string, onSure: () => unknown, more: Question): Promise<void> {
  return baseTips.show({ ...more, text, onSure, onCancel: () => {} });
}

/** Asks the player, and calls `yes` if he agrees. */
export const ask = (question: string, yes: () => unknown, stands?: () => boolean): Promise<void> =>
  put(question, yes, { stands });

/** Asks before something that cannot be undone. */
export const askBeforeLoss = (question: string, yes: () => unknown, stands?: () => boolean): Promise<void> =>
  put(question, yes, { kind: 'danger', stands });

/** Asks before something that costs. The price is shown large under the text; an empty list shows none. */
export function askToPay(
  question: string,
  price: Price | readonly Price[],
  yes: () => unknown,
  stands?: () => boolean,
): Promise<void> {
  return put(question, yes, { kind: 'payment', prices: [price].flat(), stands });
}
