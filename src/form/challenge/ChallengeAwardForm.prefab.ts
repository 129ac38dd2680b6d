import { milestoneListPrefab } from '../base/screens/looks';
import { ChallengeAwardForm } from './ChallengeAwardForm';

export default milestoneListPrefab(ChallengeAwardForm);
