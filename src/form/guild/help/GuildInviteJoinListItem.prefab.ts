/*
 * Gives the rows of players to invite the shared look of candidates.
 */
import { candidatePrefab } from '../look';
import { GuildInviteJoinListItem } from './GuildInviteJoinListItem';

export default candidatePrefab(GuildInviteJoinListItem);
