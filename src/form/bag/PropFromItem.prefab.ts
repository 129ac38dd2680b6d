import { COLOR, LEFT, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { PropFromItem } from './PropFromItem';

export default prefab(PropFromItem, { size: [300, 44], sprite: picture('section_light') }, (ui) => [
  label(ui, 'itemDescLabel', { ...LEFT, bold: true, color: COLOR.rim, maxWidth: 240, widget: { left: 16 } }),
  ui.plain({ sprite: picture('arrow_right'), widget: { right: 14 } }),
]);
