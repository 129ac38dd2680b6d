/*
 * Builds the weekly ranking screen from the shared tier ranking look.
 */
import { tierRankingPrefab } from '../base/screens/look';
import { WeeklyPassRankForm } from './WeeklyPassRankForm';

export default tierRankingPrefab(WeeklyPassRankForm, '一周竞赛', 'week', '#4E9A5B');
