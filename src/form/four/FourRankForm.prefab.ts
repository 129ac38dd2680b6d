/*
 * Builds the ranking screen from the shared tier ranking, with its own title and colour.
 */
import { tierRankingPrefab } from '../base/screens/look';
import { FourRankForm } from './FourRankForm';

export default tierRankingPrefab(FourRankForm, '四人本一周排行', 'four', '#6F4FA0');
