import { COLOR, FONT, plate } from '../../components/kit';
import { prefab } from '../../engine';
import { ReconnectForm } from './ReconnectForm';

export default prefab(ReconnectForm, { size: [1600, 720], widget: 'fill' }, (ui) => [
  ui.node('coverNode', { size: [1600, 720], widget: 'cover', blocker: true }),
  // Below the message box, whose text stays readable.
  plate(ui, { size: [520, 76], at: [0, -290] }, [
    ui.plain({ layout: { kind: 'horizontal', spacingX: 4, resize: 'container' }, size: [0, 48] }, [
      ui.plain({ sprite: 'image/icon/fire' }),
      ui.label('tipLabel', { fontSize: FONT.body, bold: true, color: COLOR.enamel }),
    ]),
  ]),
]);
