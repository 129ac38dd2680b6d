/*
 * Builds the popup for collection awards, whose list of 1208 has room for two rows of 600 side by
 * side.
 */
import { POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { CollectAwardForm } from './CollectAwardForm';

export default prefab(CollectAwardForm, POPUP, (ui) =>
  panel(ui, { size: [1268, 368], titleName: 'formTitleLabel', close: 'closeBtn' }, [
    ui.scrollList('awardScrollViewNode', { size: [1208, 280], at: [0, -10] }),
  ]),
);
