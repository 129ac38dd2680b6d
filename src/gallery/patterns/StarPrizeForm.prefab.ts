/*
 * Lays out a pop-up with a title, a close button and one scroll list, named after the fields of
 * `StarPrizeForm`.
 */
import { POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { StarPrizeForm } from './StarPrizeForm';

export default prefab(StarPrizeForm, POPUP, (ui) =>
  panel(ui, { size: [960, 580], title: '星级奖励', close: 'closeBtn' }, [
    ui.scrollList('prizeListNode', { size: [892, 490], at: [0, -16] }),
  ]),
);
