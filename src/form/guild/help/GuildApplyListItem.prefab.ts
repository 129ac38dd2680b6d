import { candidatePrefab } from '../looks';
import { GuildApplyListItem } from './GuildApplyListItem';

export default candidatePrefab(GuildApplyListItem);
