/*
 * Lays out a screen-filling joystick: the stick is a child of the disk and so moves relative to
 * it, and the touch marker starts hidden.
 */
import { prefab } from '../../engine';
import { JoyStickForm } from './JoyStickForm';

export default prefab(JoyStickForm, { size: [1600, 720], widget: 'fill' }, (ui) => [
  ui.node('disk', { sprite: 'image/form/town/stick_disk', widget: { left: 80, bottom: 60 } }, [
    ui.node('stick', { sprite: 'image/form/town/stick' }),
  ]),
  ui.node('clickNode', { sprite: 'image/form/town/stick', opacity: 128, active: false }),
]);
