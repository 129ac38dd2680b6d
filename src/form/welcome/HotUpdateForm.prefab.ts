import { button, COLOR, label, panel, progressBar } from '../../components/kit';
import { prefab } from '../../engine';
import { HotUpdateForm } from './HotUpdateForm';

/** It leaves the start button free: after a failed update the player goes on without. */
export default prefab(HotUpdateForm, { size: [1600, 720], widget: 'fill' }, (ui) =>
  panel(ui, { size: [560, 212], at: [0, 130], title: '更新游戏' }, [
    label(ui, 'descLabel', { fontSize: 20, color: COLOR.ink, at: [0, 38] }),
    progressBar(ui, 'hotProgressBar', { width: 420, at: [0, -6] }),
    label(ui, 'progressLabel', { fontSize: 16, at: [0, -36] }),
    button(ui, 'restartGameBtn', { text: '重启游戏', kind: 'secondary', at: [0, -44] }),
  ]),
);
