import { ActivityExchangeForm } from './ActivityExchangeForm';
import { entryListPrefab } from './looks';

export default entryListPrefab(ActivityExchangeForm, '兑换', 'notice');
