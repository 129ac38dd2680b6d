import { awardRowPrefab } from '../base/rows/looks';
import { MagicAwardListItem } from './MagicAwardListItem';

export default awardRowPrefab(MagicAwardListItem);
