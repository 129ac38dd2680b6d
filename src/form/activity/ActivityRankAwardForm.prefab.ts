import { ActivityRankAwardForm } from './ActivityRankAwardForm';
import { entryListPrefab } from './looks';

export default entryListPrefab(ActivityRankAwardForm, '排行奖励', 'stars');
