/*
 * Builds the arena awards screen from the shared milestone list, with trophies on red.
 */
import { milestoneListPrefab } from '../base/screens/look';
import { teamPicture } from '../team/look';
import { MatchAwardForm } from './MatchAwardForm';

export default milestoneListPrefab(MatchAwardForm, { sprite: teamPicture('trophies'), color: '#B8432F' });
