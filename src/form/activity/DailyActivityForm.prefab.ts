/*
 * Builds the daily-award pop-up from the shared entry-list layout, with a fixed title.
 */
import { DailyActivityForm } from './DailyActivityForm';
import { entryListPrefab } from './look';

export default entryListPrefab(DailyActivityForm, '每日奖励', 'breakfast');
