/*
 * Builds the consecutive-recharge pop-up from the shared entry-list layout, with a fixed title.
 */
import { ContinueRechargeForm } from './ContinueRechargeForm';
import { entryListPrefab } from './look';

export default entryListPrefab(ContinueRechargeForm, '连续充值', 'firewood');
