import { COLOR, FONT, picture, text } from '../../components/kit';
import { prefab } from '../../engine';

/** The fire counter of a battle. Its origin is the flame, where picked fires fly to. */
export default prefab(null, { name: 'BattleFireGrid' }, (ui) => [
  ui.plain({ sprite: picture('toast'), size: [124, 48], at: [44, 0] }),
  ui.plain({ name: 'flame', sprite: 'image/icon/fire', size: [56, 56], at: [0, 2] }),
  text(ui, '0', { fontSize: FONT.title, bold: true, color: COLOR.enamel, maxWidth: 72, at: [60, 0] }),
]);
