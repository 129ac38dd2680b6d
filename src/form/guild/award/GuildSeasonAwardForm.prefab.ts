/*
 * Gives the screen of season awards the shared tier layout, with its own title, picture and
 * colour.
 */
import { tierRankingPrefab } from '../../base/screens/look';
import { GuildSeasonAwardForm } from './GuildSeasonAwardForm';

export default tierRankingPrefab(GuildSeasonAwardForm, '赛季贡献奖励', 'season', '#7A2E3A');
