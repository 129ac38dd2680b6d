/*
 * Builds the volcano ranking on the shared tier ranking layout.
 */
import { tierRankingPrefab } from '../base/screens/look';
import { VolcanoRankForm } from './VolcanoRankForm';

export default tierRankingPrefab(VolcanoRankForm, '每周排行', 'volcano', '#1F5F63');
