import { HEADING, label, NOTE, picture, progressBar } from '../../components/kit';
import { prefab } from '../../engine';
import { VolumeItem } from './VolumeItem';

const TRACK = 270;

export default prefab(VolumeItem, { size: [500, 60] }, (ui) => [
  ui.node('tickBoxNode', { size: [60, 60], at: [-222, 0] }, [
    ui.plain({ sprite: picture('check_off') }),
    ui.node('tickNode', { sprite: picture('check_on') }),
  ]),
  label(ui, 'nameLabel', { ...HEADING, anchor: [0, 0.5], at: [-192, 0] }),
  // The middle of the handle follows the finger: it starts half its width inside the bar.
  ui.node('trackNode', { size: [TRACK, 60], anchor: [0, 0.5], at: [-112, 0] }, [
    progressBar(ui, 'volumeProgressBar', { width: TRACK, at: [TRACK / 2 - 10, 0] }),
    ui.node('handleNode', { size: [60, 60] }, [ui.plain({ sprite: picture('knob') })]),
  ]),
  label(ui, 'valueLabel', { ...NOTE, fontSize: 20, bold: true, at: [202, 0] }),
]);
