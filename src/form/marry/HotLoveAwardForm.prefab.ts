import { milestoneListPrefab } from '../base/screens/look';
import { HotLoveAwardForm } from './HotLoveAwardForm';

export default milestoneListPrefab(HotLoveAwardForm, { sprite: 'image/form/award/steamer', color: '#C9576A' });
