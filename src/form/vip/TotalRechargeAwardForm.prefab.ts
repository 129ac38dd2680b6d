/*
 * Gives the recharge awards the shared layout of milestone lists.
 */
import { milestoneListPrefab } from '../base/screens/look';
import { TotalRechargeAwardForm } from './TotalRechargeAwardForm';

export default milestoneListPrefab(TotalRechargeAwardForm);
