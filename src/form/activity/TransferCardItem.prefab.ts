/*
 * Gives the shared card ranking layout the words for transferred cards.
 */
import { TransferCardItem } from './CardRankPanel';
import { cardRankPrefab } from './cardRankLook';

export default cardRankPrefab(TransferCardItem, {
  go: '去转职',
  starHead: '最高星级',
  rule: '2.转职卡牌的数量越多，排名靠前，数量相同时间先后',
});
