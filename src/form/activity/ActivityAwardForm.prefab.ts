/*
 * Builds the award list's window from the shared entry list layout.
 */
import { ActivityAwardForm } from './ActivityAwardForm';
import { entryListPrefab } from './look';

export default entryListPrefab(ActivityAwardForm, '活动奖励', 'feast');
