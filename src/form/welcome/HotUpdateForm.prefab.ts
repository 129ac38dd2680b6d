import { button, COLOR, label, panel, progressBar } from '../../components/kit';
import { prefab } from '../../engine';
import { HotUpdateForm } from './HotUpdateForm';

/** The column beside the picture. */
const WORDS = { x: 102, width: 372 } as const;

/** It leaves the start button free: after a failed update the player goes on without. */
export default prefab(HotUpdateForm, { size: [1600, 720], widget: 'fill' }, (ui) =>
  panel(ui, { size: [640, 274], at: [0, 150], title: '更新游戏' }, [
    ui.plain({ sprite: 'image/form/message/notice', at: [-198, -4] }),
    label(ui, 'descLabel', {
      ...{ fontSize: 22, lineHeight: 32, bold: true, color: COLOR.ink },
      ...{ wrapWidth: WORDS.width, align: 'center', at: [WORDS.x, 48] },
    }),
    progressBar(ui, 'hotProgressBar', { width: 340, at: [WORDS.x, -20] }),
    label(ui, 'progressLabel', { fontSize: 18, at: [WORDS.x, -56] }),
    button(ui, 'restartGameBtn', { text: '重启游戏', at: [WORDS.x, -50] }),
  ]),
);
