import { milestoneListPrefab } from '../base/screens/looks';
import { HotLoveAwardForm } from './HotLoveAwardForm';

export default milestoneListPrefab(HotLoveAwardForm);
