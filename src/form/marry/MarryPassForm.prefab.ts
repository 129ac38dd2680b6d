/*
 * Lays out the popup with the couples' dungeons, a list above a line of explanation. The list is
 * empty here, and `MarryPassForm` fills it with cells.
 */
import { HEADING, POPUP, panel, row, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { MarryPassForm } from './MarryPassForm';

/**
 * The list's width fits three cells of 360 with two gaps of 18: 1080 + 36 = 1116.
 */
export default prefab(MarryPassForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 560], at: [0, -20], title: '爱的试炼', close: 'closeBtn' }, [
    ui.scrollList('passListNode', { size: [1116, 432], at: [0, 36] }),
    section(ui, { size: [1116, 58], light: true, at: [0, -218] }, [
      row(ui, { gap: 0 }, [text(ui, '活动说明：', HEADING), text(ui, '爱的试炼会掉落爱情币并增加更多亲密度', {})]),
    ]),
  ]),
);
