/*
 * Builds the exchange window from the shared entry list layout.
 */
import { ActivityExchangeForm } from './ActivityExchangeForm';
import { entryListPrefab } from './look';

export default entryListPrefab(ActivityExchangeForm, '兑换', 'barter');
