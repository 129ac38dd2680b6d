/*
 * Takes the shared look of prize rows as it is.
 */
import { awardRowPrefab } from '../base/rows/look';
import { HotLoveAwardListItem } from './HotLoveAwardListItem';

export default awardRowPrefab(HotLoveAwardListItem);
