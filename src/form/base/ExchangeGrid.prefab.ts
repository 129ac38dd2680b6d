import { COLOR, FONT, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { ExchangeGrid } from './ExchangeGrid';
import { PROP_SIZE } from './propParts';

export default prefab(ExchangeGrid, { size: PROP_SIZE, sprite: picture('cell'), blocker: true }, (ui) => [
  ui.node('costNode', { at: [0, -25] }, [
    ui.plain({ sprite: picture('plate'), size: [152, 42], scale: 0.5 }),
    ui.label('costLabel', { fontSize: FONT.note, bold: true, color: COLOR.enamel, maxWidth: 72 }),
  ]),
]);
