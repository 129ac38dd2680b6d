import { button, COLOR, FONT, label, panel, progressBar } from '../../components/kit';
import { prefab } from '../../engine';
import { HotUpdateForm } from './HotUpdateForm';

/** The column beside the picture. */
const WORDS = { x: 84, width: 408 } as const;

/** Leaves the start button free, since the player can go on without the update if that has failed. */
export default prefab(HotUpdateForm, { size: [1600, 720], widget: 'fill' }, (ui) =>
  panel(ui, { size: [640, 178], at: [0, -10] }, [
    ui.plain({ sprite: 'image/form/welcome/update', at: [-222, 0] }),
    label(ui, 'descLabel', {
      fontSize: FONT.body,
      lineHeight: 30,
      bold: true,
      color: COLOR.ink,
      wrapWidth: WORDS.width,
      align: 'center',
      at: [WORDS.x, 36],
    }),
    progressBar(ui, 'hotProgressBar', { width: 380, at: [WORDS.x, -6] }),
    label(ui, 'progressLabel', { fontSize: FONT.note, at: [WORDS.x, -40] }),
    button(ui, 'restartGameBtn', { text: '重启游戏', at: [WORDS.x, -36] }),
  ]),
);
