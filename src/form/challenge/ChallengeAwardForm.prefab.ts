import { milestoneListPrefab } from '../base/screens/looks';
import { ChallengeAwardForm } from './ChallengeAwardForm';

export default milestoneListPrefab(ChallengeAwardForm, { sprite: 'image/form/stages/ascent', color: '#B5483A' });
