/*
 * Lays out the notice board as a shared text page, whose title and list the form fills, with the
 * tabs placed at the side of that page.
 */
import { POPUP } from '../../components/kit';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { TEXT_PAGE, textPage } from '../base/screens/textPage';
import { NoticeForm } from './NoticeForm';

export default prefab(NoticeForm, POPUP, (ui) => [
  ...textPage(ui, {
    art: 'notice',
    title: '更新公告',
    titleName: 'titleLabel',
    close: 'closeBtn',
    cards: 'noticeScrollViewNode',
  }),
  sideTabs(ui, 'baseMenuNode', { panel: TEXT_PAGE }),
]);
