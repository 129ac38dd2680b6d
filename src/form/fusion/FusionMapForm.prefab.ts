/*
 * Lays out the island picker: a titled panel with one scroll list, whose rows come from
 * FusionMapListItem.
 */
import { POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { FusionMapForm } from './FusionMapForm';

export default prefab(FusionMapForm, POPUP, (ui) =>
  panel(ui, { size: [960, 590], at: [0, -14], title: '选择关卡', close: 'closeBtn' }, [
    ui.scrollList('mapScrollViewNode', { size: [892, 512], at: [0, -10] }),
  ]),
);
