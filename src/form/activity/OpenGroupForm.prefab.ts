/*
 * Lays out the popup of the opening activities: the menu on the left, and on the right a banner
 * for the activity's name and time above the lists.
 */
import { POPUP, panel } from '../../components/kit';
import { quiet } from '../../components/list';
import { menuColumn } from '../../components/menu/look';
import { prefab } from '../../engine';
import { banner } from './look';
import { OpenGroupFrom } from './OpenGroupFrom';

/**
 * Both lists take this same place, so the form may show only one at a time.
 */
const LIST = {
  size: [892, 438],
  at: [116, -75],
  with: [quiet('steamer', '蒸笼空了，过些时候再来看看', '就这些了，下一笼还在蒸')],
} as const;

export default prefab(OpenGroupFrom, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '开服活动', close: 'closeBtn' }, [
    menuColumn(ui, 'slideMenuNode', 572, [-452, -8]),
    banner(ui, { art: 'opening', at: [116, 212], titleName: 'activityNameLabel', noteName: 'activityTimeLabel' }),
    ui.scrollList('activityScrollViewNode', LIST),
    ui.scrollList('discountScrollViewNode', LIST),
  ]),
);
