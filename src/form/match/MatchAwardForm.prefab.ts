import { milestoneListPrefab } from '../base/screens/looks';
import { MatchAwardForm } from './MatchAwardForm';

export default milestoneListPrefab(MatchAwardForm);
