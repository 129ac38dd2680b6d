import { POPUP, panel, scrollBar, section } from '../../components/kit';
import { COLUMN } from '../../components/list';
import { sideTabs } from '../../components/menu/looks';
import { prefab } from '../../engine';
import { NoticeForm } from './NoticeForm';

const SIZE = [900, 560] as const;

export default prefab(NoticeForm, POPUP, (ui) => [
  ...panel(ui, { size: SIZE, title: '更新公告', titleName: 'titleLabel', close: 'closeBtn' }, [
    section(ui, { size: [820, 450], at: [0, -14] }),
    ui.scrollView('noticeScrollViewNode', { ...COLUMN, size: [780, 430], at: [0, -14], bar: scrollBar(394) }),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: SIZE }),
]);
