import { DailyActivityForm } from './DailyActivityForm';
import { entryListPrefab } from './looks';

export default entryListPrefab(DailyActivityForm, '每日奖励', 'breakfast');
