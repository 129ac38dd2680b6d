import { milestoneListPrefab } from '../base/screens/looks';
import { ChallengeAwardForm } from './ChallengeAwardForm';

export default milestoneListPrefab(ChallengeAwardForm, {
  sprite: 'image/form/stages/challenge',
  color: '#B5483A',
  scale: 0.78,
});
