/*
 * Makes the card cell's prefab, as wide as a card.
 */
import { CARD_SIZE } from '../../base/cardParts';
import { CardPrizeGrid } from './CardPrizeGrid';
import { prizePrefab } from './look';

export default prizePrefab(CardPrizeGrid, CARD_SIZE[0]);
