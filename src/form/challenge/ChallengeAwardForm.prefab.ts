/*
 * Builds the prefab of `ChallengeAwardForm` from the shared milestone list layout.
 */
import { milestoneListPrefab } from '../base/screens/look';
import { ChallengeAwardForm } from './ChallengeAwardForm';

export default milestoneListPrefab(ChallengeAwardForm, { sprite: 'image/form/stages/ascent', color: '#B5483A' });
