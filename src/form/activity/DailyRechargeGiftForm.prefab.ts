import { DailyRechargeGiftForm } from './DailyRechargeGiftForm';
import { entryListPrefab } from './looks';

export default entryListPrefab(DailyRechargeGiftForm, '每日直购', 'feast');
