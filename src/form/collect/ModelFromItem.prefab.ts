import { COLOR, HEADING, LEFT, label, picture, RIGHT, text } from '../../components/kit';
import { prefab } from '../../engine';
import { PropFromItem } from '../bag/PropFromItem';
import { SOURCE_SIZE } from './looks';

export default prefab(PropFromItem, { size: SOURCE_SIZE, sprite: picture('section_light'), blocker: true }, (ui) => [
  label(ui, 'itemDescLabel', { ...HEADING, ...LEFT, maxWidth: 206, at: [-137, 0] }),
  text(ui, '前往 ›', { ...RIGHT, bold: true, color: COLOR.rim, at: [137, 0] }),
]);
