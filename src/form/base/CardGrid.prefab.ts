/*
 * Makes the card cell at card size; `CardGrid` creates its own parts.
 */
import { prefab } from '../../engine';
import { CardGrid } from './CardGrid';
import { CARD_SIZE } from './cardParts';

export default prefab(CardGrid, { size: CARD_SIZE, blocker: true });
