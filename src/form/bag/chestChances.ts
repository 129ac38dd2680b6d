import type { GiftContent } from '../../config/records/prop';
import { contentRecord } from '../base/items';

/**
 * A chest's contents as its cells show them, in their order: copies whose weights have become whole percentages.
 * The table's own entries keep their weights, and are the ones to send to the server.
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
