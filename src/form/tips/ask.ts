/** Questions in the message box. Each goes by itself when `stands` is no longer true: the guild is gone, the battle has ended. */
import type { Message, Price } from './message';
import { baseTips } from './messageBox';

type Question = Pick<Message, 'kind' | 'prices' | 'stands'>;

/** Whatever names stand in it, a question is never a technical fault. */
const put = (text: string, onSure: () => unknown, more: Question): Promise<void> =>
  baseTips.show({ ...more, text, onSure, onCancel: () => {} });

/** Does something only on "yes". */
export const ask = (question: string, yes: () => unknown, stands?: () => boolean): Promise<void> =>
  put(question, yes, { stands });

/** Before something that can't be undone. */
export const askBeforeLoss = (question: string, yes: () => unknown, stands?: () => boolean): Promise<void> =>
  put(question, yes, { kind: 'danger', stands });

/** Before something that costs. The sum also stands large under the words; none where only they know it. */
export const askToPay = (
  question: string,
  price: Price | readonly Price[],
  yes: () => unknown,
  stands?: () => boolean,
): Promise<void> => put(question, yes, { kind: 'payment', prices: [price].flat(), stands });
