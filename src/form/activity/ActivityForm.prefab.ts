/*
 * Lays out the activity hub, with the menu on the left and a banner above the list of entries on
 * the right. `entriesNode` wraps the banner and the list so that the form can hide both at once,
 * while panels go directly into `rightNode`.
 */
import { POPUP, panel } from '../../components/kit';
import { quiet } from '../../components/list';
import { menuColumn } from '../../components/menu/look';
import { prefab } from '../../engine';
import { ActivityForm } from './ActivityForm';
import { banners, HUB_BANNERS, HUB_PANEL } from './look';

/**
 * The banner's pictures follow the order of `HUB_BANNERS`, and `ActivityForm` finds them by that
 * position.
 */
export default prefab(ActivityForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '活动', close: 'closeBtn' }, [
    menuColumn(ui, 'slideMenuNode', 572, [-452, -8]),
    ui.node('rightNode', { ...HUB_PANEL, at: [116, -8] }, [
      ui.node('entriesNode', {}, [
        banners(ui, 'bannerNode', {
          arts: Object.values(HUB_BANNERS),
          at: [0, 220],
          titleName: 'activityNameLabel',
          noteName: 'activityTimeLabel',
        }),
        ui.scrollList('activityScrollViewNode', {
          size: [892, 438],
          at: [0, -67],
          with: [quiet('steamer', '蒸笼空了，过些时候再来看看', '就这些了，下一笼还在蒸')],
        }),
      ]),
    ]),
  ]),
);
