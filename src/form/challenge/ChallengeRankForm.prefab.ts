/*
 * Builds the prefab of `ChallengeRankForm` from the shared tier ranking.
 */
import { tierRankingPrefab } from '../base/screens/look';
import { ChallengeRankForm } from './ChallengeRankForm';

export default tierRankingPrefab(ChallengeRankForm, '无尽挑战月度排行', 'endless', '#B5483A');
