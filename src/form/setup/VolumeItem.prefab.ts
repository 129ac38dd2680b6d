/*
 * Lays out one volume row: tick box, name, slider and percentage, from left to right. VolumeItem
 * moves the handle and sets the texts.
 */
import { FONT, HEADING, label, NOTE, picture, progressBar } from '../../components/kit';
import { prefab } from '../../engine';
import { VolumeItem } from './VolumeItem';

/**
 * Width of both the bar and the touch area. VolumeItem subtracts 20 from it, so the handle's
 * middle runs from 0 to 290 while the bar spans -10 to 300.
 */
const TRACK = 310;

export default prefab(VolumeItem, { size: [500, 60] }, (ui) => [
  ui.node('tickBoxNode', { size: [60, 60], at: [-233, 0] }, [
    ui.plain({ sprite: picture('check_off') }),
    ui.node('tickNode', { sprite: picture('check_on') }),
  ]),
  label(ui, 'nameLabel', { ...HEADING, anchor: [0, 0.5], at: [-204, 0] }),
  // The handle's middle follows the finger, so the track starts half a handle inside the bar.
  ui.node('trackNode', { size: [TRACK, 60], anchor: [0, 0.5], at: [-124, 0] }, [
    progressBar(ui, 'volumeProgressBar', { width: TRACK, at: [TRACK / 2 - 10, 0] }),
    ui.node('handleNode', { size: [60, 60] }, [ui.plain({ sprite: picture('knob') })]),
  ]),
  label(ui, 'valueLabel', { ...NOTE, fontSize: FONT.body, bold: true, anchor: [1, 0.5], at: [250, 0] }),
]);
