import { baseTips } from './BaseTips';

/**
 * Asks in the message box before something that can't be undone, and does it only on "yes". A question is never a
 * technical fault, whatever the names in it. It goes by itself when `stands` is no longer true: the guild is gone, the
 * battle has ended.
 */
export const ask = (question: string, yes: () => unknown, stands?: () => boolean): Promise<void> =>
  baseTips.show({ text: question, onSure: yes, onCancel: () => {}, stands });
