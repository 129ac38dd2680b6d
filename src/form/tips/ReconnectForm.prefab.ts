import { COLOR, FONT, plate } from '../../components/kit';
import { prefab } from '../../engine';
import { ReconnectForm } from './ReconnectForm';

export default prefab(ReconnectForm, { size: [1600, 720], widget: 'fill' }, (ui) => [
  ui.node('coverNode', { size: [1600, 720], widget: 'cover', blocker: true }),
  // Below the message box, whose text stays readable. It hides the town's lower buttons with their captions.
  plate(ui, { size: [496, 104], solid: true, at: [0, -300] }, [
    ui.plain({ layout: { kind: 'vertical', resize: 'container' } }, [
      ui.plain({ layout: { kind: 'horizontal', spacingX: 4, resize: 'container' }, size: [0, 48] }, [
        ui.plain({ sprite: 'image/icon/fire' }),
        ui.label('tipLabel', { fontSize: FONT.body, bold: true, color: COLOR.enamel }),
      ]),
      ui.label('hintLabel', { text: '点击屏幕可立即重连', fontSize: FONT.note, color: COLOR.mint }),
    ]),
  ]),
]);
