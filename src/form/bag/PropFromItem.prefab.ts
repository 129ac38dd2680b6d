import { COLOR, LEFT, label, picture, text } from '../../components/kit';
import { prefab } from '../../engine';
import { PropFromItem } from './PropFromItem';

export default prefab(PropFromItem, { size: [300, 44], sprite: picture('section_light') }, (ui) => [
  label(ui, 'itemDescLabel', { ...LEFT, bold: true, maxWidth: 210, widget: { left: 16 } }),
  text(ui, '前往 ›', { bold: true, color: COLOR.rim, widget: { right: 16 } }),
]);
