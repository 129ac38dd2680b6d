import { COLOR, plate } from '../../components/kit';
import { prefab } from '../../engine';
import { ReconnectForm } from './ReconnectForm';

export default prefab(ReconnectForm, { size: [1600, 720], widget: 'fill', blocker: true }, (ui) => [
  plate(ui, { size: [520, 76] }, [
    ui.plain({ sprite: 'image/icon/fire', at: [-220, 0], scale: 0.8 }),
    ui.label('tipLabel', { fontSize: 22, bold: true, color: COLOR.enamel, at: [16, 0] }),
  ]),
]);
