import { POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { GroupListForm } from './GroupListForm';
import { areaPicker } from './look';

export default prefab(GroupListForm, POPUP, (ui) =>
  panel(
    ui,
    { size: [900, 560], title: '服务器列表', close: 'closeBtn' },
    areaPicker(ui, 'areaScrollViewNode', 'groupScrollViewNode'),
  ),
);
