import { milestoneListPrefab } from '../base/screens/looks';
import { MagicAwardForm } from './MagicAwardForm';

export default milestoneListPrefab(MagicAwardForm);
