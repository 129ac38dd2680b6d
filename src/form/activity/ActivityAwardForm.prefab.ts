import { ActivityAwardForm } from './ActivityAwardForm';
import { entryListPrefab } from './looks';

export default entryListPrefab(ActivityAwardForm, '活动奖励', 'feast');
