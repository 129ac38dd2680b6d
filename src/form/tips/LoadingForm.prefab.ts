import { COLOR, onPicture, PAGE, progressBar } from '../../components/kit';
import { prefab } from '../../engine';
import { LoadingForm } from './LoadingForm';

export default prefab(LoadingForm, PAGE, (ui) => [
  ui.label('descText', { ...onPicture(26), at: [0, -180] }),
  ui.node('progressNode', { at: [0, -230] }, [
    progressBar(ui, 'loadProgressBar', { width: 700 }, [ui.node('catBar', { sprite: 'image/icon/cat', scale: 0.8 })]),
    ui.label('loadingText', { fontSize: 20, bold: true, color: COLOR.enamel, at: [0, -36] }),
  ]),
]);
