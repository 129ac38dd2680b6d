import { COLOR, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { ExchangeGrid } from './ExchangeGrid';
import { PROP_SIZE } from './propParts';

export default prefab(ExchangeGrid, { size: PROP_SIZE, sprite: picture('cell'), blocker: true }, (ui) => [
  ui.node('costNode', { sprite: picture('plate'), size: [146, 42], scale: 0.5, at: [0, -25] }, [
    ui.label('costLabel', { fontSize: 32, bold: true, color: COLOR.enamel, maxWidth: 132 }),
  ]),
]);
