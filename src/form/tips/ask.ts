import { baseTips } from './BaseTips';

/**
 * Asks in the message box before something that can't be undone, and does it only on "yes". A question is never a
 * technical fault, whatever the names in it.
 */
export const ask = (question: string, yes: () => unknown): Promise<void> =>
  baseTips.openVerbatim(question, yes, () => {});
