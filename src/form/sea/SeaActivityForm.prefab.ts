import { POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { SeaActivityForm } from './SeaActivityForm';

export default prefab(SeaActivityForm, POPUP, (ui) =>
  panel(ui, { size: [960, 590], at: [0, -14], titleName: 'formTitleLabel', close: 'closeBtn' }, [
    ui.scrollList('activityScrollViewNode', { size: [892, 512], at: [0, -10] }),
  ]),
);
