import { COLOR, FONT, onPicture, picture, progressBar } from '../../components/kit';
import { prefab } from '../../engine';
import { LoadingForm } from './LoadingForm';

/** A turntable from a dinner table, with a short text on it. Taps go through to the screens below. */
export default prefab(LoadingForm, { size: [1600, 720], widget: 'fill' }, (ui) => [
  ui.node('turntableNode', { sprite: picture('turntable'), scale: 0.9 }),
  ui.label('descText', {
    text: '马上\n就来',
    fontSize: FONT.note,
    lineHeight: 20,
    bold: true,
    color: COLOR.ink,
    wrapWidth: 44,
  }),
  ui.node('progressNode', { at: [0, -96] }, [
    progressBar(ui, 'loadProgressBar', { width: 300 }, [ui.node('catBar', { sprite: 'image/icon/cat', scale: 0.8 })]),
    ui.label('loadingText', { ...onPicture(FONT.note), at: [0, -32] }),
  ]),
]);
