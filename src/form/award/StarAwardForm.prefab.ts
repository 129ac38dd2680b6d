/*
 * Lays out the star award popup, with the menu column on the left and the banner and list sharing
 * x 116 beside it. The banner gets label names instead of fixed texts, because StarAwardForm
 * writes both texts for the selected chapter.
 */
import { POPUP, panel } from '../../components/kit';
import { menuColumn } from '../../components/menu/look';
import { prefab } from '../../engine';
import { banner } from '../activity/look';
import { StarAwardForm } from './StarAwardForm';

export default prefab(StarAwardForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 560], at: [0, -14], title: '三星奖励', close: 'closeBtn' }, [
    menuColumn(ui, 'slideMenuNode', 492, [-452, -8]),
    banner(ui, { art: 'stars', at: [116, 172], titleName: 'starAwardDescLabel', noteName: 'starCountLabel' }),
    ui.scrollList('awardScrollViewNode', { size: [892, 356], at: [116, -74] }),
  ]),
);
