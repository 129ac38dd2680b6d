/*
 * Lays out the panels, the empty cast node and a button for each motion.
 */
import { button, PAGE, section } from '../components/kit';
import { prefab } from '../engine';
import { CastPage, MOTIONS, ROWS } from './CastPage';

/**
 * Panels end 26 below the feet: `y` 196 and height 126 span 170 to 296.
 */
export default prefab(CastPage, PAGE, (ui) => [
  ...ROWS.map(({ y, height }) => section(ui, { size: [1560, height], at: [0, y + height / 2 - 26] })),
  ui.node('castNode', {}),
  ui.node(
    'motionsNode',
    {},
    MOTIONS.map((name, i) =>
      button(ui, 'anyBtn', { text: name, look: 's', kind: 'secondary', at: [-728 + i * 120, 336] }),
    ),
  ),
]);
