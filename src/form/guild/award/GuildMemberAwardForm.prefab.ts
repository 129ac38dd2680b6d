/*
 * Gives the screen of member awards the shared tier layout, with its own title, picture and
 * colour.
 */
import { tierRankingPrefab } from '../../base/screens/look';
import { GuildMemberAwardForm } from './GuildMemberAwardForm';

export default tierRankingPrefab(GuildMemberAwardForm, '个人贡献奖励', 'member', '#E0A048');
