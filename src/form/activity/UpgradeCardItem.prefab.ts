/*
 * Gives the shared card ranking layout the words for upgraded cards.
 */
import { UpgradeCardItem } from './CardRankPanel';
import { cardRankPrefab } from './cardRankLook';

export default cardRankPrefab(UpgradeCardItem, {
  go: '去强化',
  starHead: '星级',
  rule: '2.星级越高，排名越靠前，星级相同，数量越多越靠前，星级相同数量相同，以优先达到为准。',
});
