import { COLOR, LEFT, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { WIDTH } from './look';
import { PropFromItem } from './PropFromItem';

export default prefab(PropFromItem, { size: [WIDTH, 44], sprite: picture('section_light'), blocker: true }, (ui) => [
  label(ui, 'itemDescLabel', { ...LEFT, bold: true, maxWidth: WIDTH - 110, widget: { left: 16 } }),
  label(ui, 'wayLabel', { text: '前往 ›', bold: true, color: COLOR.rim, widget: { right: 16 } }),
]);
