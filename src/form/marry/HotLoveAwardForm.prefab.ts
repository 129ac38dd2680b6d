/*
 * Lays out the prize list with the shared milestone look, given its own picture and colour.
 */
import { milestoneListPrefab } from '../base/screens/look';
import { HotLoveAwardForm } from './HotLoveAwardForm';

export default milestoneListPrefab(HotLoveAwardForm, { sprite: 'image/form/marry/sweets', color: '#C9576A' });
