/*
 * Lays out the notice panel: a banner above the scrolling text view that `NoticeItem` fills with
 * paragraphs.
 */
import { prefab } from '../../engine';
import { paragraphView } from '../base/screens/textPage';
import { banner, HUB_PANEL } from './look';
import { NoticeItem } from './NoticeItem';

export default prefab(NoticeItem, HUB_PANEL, (ui) => [
  banner(ui, { art: 'notice', at: [0, 220], title: '更新公告', note: '城里的新鲜事，都贴在这儿' }),
  paragraphView(ui, 'noticeScrollViewNode', [872, 430], [-8, -69]),
]);
