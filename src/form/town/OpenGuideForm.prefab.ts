/*
 * Builds a closable panel with a decorative picture at the left and an empty scroll list at the
 * right, which `OpenGuideForm` fills. The picture ends at x = -206 and the list begins at -192, so
 * they don't overlap.
 */
import { FONT, onPicture, POPUP, panel, stage } from '../../components/kit';
import { prefab } from '../../engine';
import { OpenGuideForm } from './OpenGuideForm';

export default prefab(OpenGuideForm, POPUP, (ui) =>
  panel(ui, { size: [1000, 580], at: [0, -10], title: '开放功能', close: 'closeBtn' }, [
    stage(ui, { size: [264, 500], at: [-338, -10], color: '#3C78B4', focus: [0, -40] }, [
      ui.text('多闯一关', { ...onPicture(FONT.title), at: [0, 196] }),
      ui.text('就多一样新玩法', { ...onPicture(FONT.body), at: [0, 156] }),
      ui.plain({ skeleton: { path: 'spine/scenes/0x14d00020/root', play: 'IDLE1' }, scale: 1.4, at: [22, -200] }),
    ]),
    ui.scrollList('scrollViewNode', { size: [664, 500], at: [140, -10] }),
  ]),
);
