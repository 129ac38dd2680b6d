/*
 * Gives the tower's award list the shared milestone layout, with its own picture and colour.
 */
import { milestoneListPrefab } from '../base/screens/look';
import { MagicAwardForm } from './MagicAwardForm';

export default milestoneListPrefab(MagicAwardForm, { sprite: 'image/form/magic/spire', color: '#4B3F7E' });
