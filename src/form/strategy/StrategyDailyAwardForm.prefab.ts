/*
 * Fills the shared entry list layout with this screen's class and title.
 */
import { entryListPrefab } from '../activity/look';
import { StrategyDailyAwardForm } from './StrategyDailyAwardForm';

export default entryListPrefab(StrategyDailyAwardForm, '每日投票', 'votes');
