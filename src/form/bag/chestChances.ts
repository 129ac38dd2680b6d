import type { GiftContent } from '../../config/records/prop';
import { contentRecord } from '../../data/items';

/**
 * The contents of a chest for its cells: copies in the same order, with chances in whole percent in place of weights.
 * The server doesn't know these copies. Send it the table's own entries.
 */
export function withChances(contents: readonly GiftContent[]) {
  const sum = contents.reduce((total, { probability = 0 }) => total + probability, 0);
  return contents.map((content) => {
    const { probability } = content;
    return contentRecord(
      sum > 0 && probability ? { ...content, probability: Math.floor((probability / sum) * 100) } : content,
    );
  });
}
