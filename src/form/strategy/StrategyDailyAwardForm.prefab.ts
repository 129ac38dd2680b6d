import { entryListPrefab } from '../activity/looks';
import { StrategyDailyAwardForm } from './StrategyDailyAwardForm';

export default entryListPrefab(StrategyDailyAwardForm, '每日投票', 'notice');
