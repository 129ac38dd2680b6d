/*
 * Builds the daily-pack pop-up from the shared entry-list layout, with a fixed title.
 */
import { DailyRechargeGiftForm } from './DailyRechargeGiftForm';
import { entryListPrefab } from './look';

export default entryListPrefab(DailyRechargeGiftForm, '每日直购', 'feast');
