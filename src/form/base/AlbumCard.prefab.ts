/*
 * Makes the album card's cell at card size, without listing child nodes.
 */
import { prefab } from '../../engine';
import { AlbumCard } from './AlbumCard';
import { CARD_SIZE } from './cardParts';

export default prefab(AlbumCard, { size: CARD_SIZE, blocker: true });
