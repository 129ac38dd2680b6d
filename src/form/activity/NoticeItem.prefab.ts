import { scrollBar, section } from '../../components/kit';
import { COLUMN } from '../../components/list';
import { prefab } from '../../engine';
import { banner, HUB_PANEL } from './looks';
import { NoticeItem } from './NoticeItem';

export default prefab(NoticeItem, HUB_PANEL, (ui) => [
  banner(ui, { art: 'notice', at: [0, 220], title: '更新公告', note: '城里的新鲜事，都贴在这儿' }),
  section(ui, { size: [892, 436], at: [0, -68] }, [
    ui.scrollView('noticeScrollViewNode', { ...COLUMN, size: [820, 400], bar: scrollBar(424) }),
  ]),
]);
