import { tierRankingPrefab } from '../base/screens/looks';
import { ChallengeRankForm } from './ChallengeRankForm';

export default tierRankingPrefab(ChallengeRankForm, '无尽挑战月度排行', 'endless', '#B5483A');
