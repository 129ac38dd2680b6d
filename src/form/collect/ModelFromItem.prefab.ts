import { COLOR, HEADING, LEFT, label, picture, RIGHT } from '../../components/kit';
import { prefab } from '../../engine';
import { PropFromItem } from '../bag/PropFromItem';
import { SOURCE_SIZE } from './look';

export default prefab(PropFromItem, { size: SOURCE_SIZE, sprite: picture('section_light'), blocker: true }, (ui) => [
  label(ui, 'itemDescLabel', { ...HEADING, ...LEFT, maxWidth: 206, at: [-137, 0] }),
  label(ui, 'wayLabel', { ...RIGHT, text: '前往 ›', bold: true, color: COLOR.rim, at: [137, 0] }),
]);
