/*
 * Lays out the notice of a new level as a panel over a node that covers the screen. This maskNode
 * comes first and so lies behind the panel; a tap that reaches it closes the form, just as the
 * button does.
 */
import { button, COLOR, FONT, HEADING, label, POPUP, panel, stage } from '../../components/kit';
import { prefab } from '../../engine';
import { RoleLevelUpForm } from './RoleLevelUpForm';
import { resultFigure, resultPicture } from './result/look';

export default prefab(RoleLevelUpForm, POPUP, (ui) => [
  ui.node('maskNode', { size: [1600, 720], widget: 'cover' }),
  ...panel(ui, { size: [560, 500], title: '升级啦' }, [
    stage(ui, { size: [500, 280], color: COLOR.rim, at: [0, 64] }, [
      ui.plain({ sprite: resultPicture('new_level') }),
      ui.plain({ skeleton: { path: resultFigure('levelUp'), play: 'IDLE1' }, scale: [1.3, 1], at: [0, -150] }),
    ]),
    label(ui, 'titleLabel', { ...HEADING, fontSize: FONT.title, at: [0, -114] }),
    button(ui, 'closeBtn', { text: '知道了', look: 'l', at: [0, -184] }),
  ]),
]);
