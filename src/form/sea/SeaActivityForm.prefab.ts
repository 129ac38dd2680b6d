/*
 * Lays out the exchange pop-up as a standard panel of award rows, whose names bind to the fields
 * of `SeaActivityForm`.
 */
import { POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { AWARD_ROWS_PANEL, awardRows } from '../base/screens/look';
import { SeaActivityForm } from './SeaActivityForm';

export default prefab(SeaActivityForm, POPUP, (ui) =>
  panel(
    ui,
    { ...AWARD_ROWS_PANEL, titleName: 'formTitleLabel', close: 'closeBtn' },
    awardRows(ui, 'activityScrollViewNode', { sprite: 'image/form/sea/armoury', color: '#8763B5' }),
  ),
);
