import { ContinueRechargeForm } from './ContinueRechargeForm';
import { entryListPrefab } from './looks';

export default entryListPrefab(ContinueRechargeForm, '连续充值', 'firewood');
