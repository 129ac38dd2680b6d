import { milestoneListPrefab } from '../base/screens/looks';
import { TotalRechargeAwardForm } from './TotalRechargeAwardForm';

export default milestoneListPrefab(TotalRechargeAwardForm);
