/*
 * Builds the row of a star award from the shared award row look.
 */
import { awardRowPrefab } from '../base/rows/look';
import { StarAwardListItem } from './StarAwardListItem';

export default awardRowPrefab(StarAwardListItem);
