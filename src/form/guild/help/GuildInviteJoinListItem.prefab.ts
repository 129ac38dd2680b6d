import { candidatePrefab } from '../looks';
import { GuildInviteJoinListItem } from './GuildInviteJoinListItem';

export default candidatePrefab(GuildInviteJoinListItem);
