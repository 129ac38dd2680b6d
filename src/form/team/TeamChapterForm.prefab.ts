/*
 * Lays out the map picker as a pop-up with the chapters on the left and the chosen chapter's maps
 * on the right.
 */
import { POPUP, panel, section } from '../../components/kit';
import { prefab } from '../../engine';
import { TeamChapterForm } from './TeamChapterForm';

export default prefab(TeamChapterForm, POPUP, (ui) =>
  panel(ui, { size: [1060, 580], at: [0, -20], title: '选择关卡', close: 'closeBtn' }, [
    ui.scrollList('chapterListNode', { size: [276, 510], at: [-364, -6] }),
    section(ui, { size: [716, 500], at: [144, -9] }, [ui.scrollList('mapListNode', { size: [708, 490] })]),
  ]),
);
