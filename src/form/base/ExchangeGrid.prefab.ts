/*
 * An item cell with a cost plate on it. The plate is drawn at half scale, so `ExchangeGrid`
 * divides by that scale when sizing it.
 */
import { COLOR, FONT, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { ExchangeGrid } from './ExchangeGrid';
import { PROP_SIZE } from './propParts';

export default prefab(ExchangeGrid, { size: PROP_SIZE, sprite: picture('cell'), blocker: true }, (ui) => [
  ui.node('costNode', {}, [
    ui.node('plateNode', { sprite: picture('plate'), scale: 0.5 }),
    ui.label('costLabel', { fontSize: FONT.count, lineHeight: 19, bold: true, color: COLOR.enamel }),
  ]),
]);
