import { awardRowPrefab } from '../base/rows/looks';
import { HotLoveAwardListItem } from './HotLoveAwardListItem';

export default awardRowPrefab(HotLoveAwardListItem);
