/*
 * Lays out the popup for the daily card awards: a banner on top, and below it an empty scroll list
 * that DailyMonthAwardForm fills.
 */
import { POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { banner } from '../activity/look';
import { DailyMonthAwardForm } from './DailyMonthAwardForm';

export default prefab(DailyMonthAwardForm, POPUP, (ui) =>
  panel(ui, { size: [948, 564], at: [0, -20], title: '月卡每日奖励', close: 'closeBtn' }, [
    banner(ui, { art: 'breakfast', at: [0, 172], title: '天天有加餐', note: '卡在有效期内，每天各领一次' }),
    ui.scrollList('awardScrollViewNode', { size: [892, 354], at: [0, -75] }),
  ]),
);
