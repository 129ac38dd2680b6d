/*
 * Builds the popup for `GroupListForm`: a titled panel with a close button, filled by `areaPicker`
 * with the two scroll lists that the form sets up.
 */
import { POPUP, panel } from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { GroupListForm } from './GroupListForm';
import { areaPicker } from './look';

export default prefab(GroupListForm, POPUP, (ui) =>
  panel(
    ui,
    { size: [900, 560], title: '服务器列表', close: 'closeBtn' },
    areaPicker(ui, 'areaScrollViewNode', 'groupScrollViewNode', [
      quiet('search', '还没有去过哪个区，到左边挑一个吧', '灯笼点上了，选一个区进城吧'),
    ]),
  ),
);
