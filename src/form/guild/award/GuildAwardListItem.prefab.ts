import { awardRowPrefab } from '../../base/rows/looks';
import { GuildAwardListItem } from './GuildAwardListItem';

export default awardRowPrefab(GuildAwardListItem);
