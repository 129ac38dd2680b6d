import { POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { CollectAwardForm } from './CollectAwardForm';

export default prefab(CollectAwardForm, POPUP, (ui) =>
  panel(ui, { size: [1268, 400], titleName: 'formTitleLabel', close: 'closeBtn' }, [
    ui.scrollList('awardScrollViewNode', { size: [1208, 314], at: [0, -14] }),
  ]),
);
