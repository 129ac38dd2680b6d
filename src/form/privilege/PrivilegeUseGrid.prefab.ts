/*
 * Lays out a daily choice: three item places on the left, description above status in the middle,
 * and the use button on the right.
 */
import { button, FONT, HEADING, LEFT, label, NOTE, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { PrivilegeUseGrid } from './PrivilegeUseGrid';

/**
 * Two columns of 558 with the list's gap of 5 take 1121, just within its width of 1122.
 */
export default prefab(PrivilegeUseGrid, { size: [558, 76], sprite: picture('section') }, (ui) => [
  itemPlaces(ui, 'propGridNode', 3, { scale: 0.8, at: [-172, 0] }),
  label(ui, 'descLabel', { ...HEADING, ...LEFT, fontSize: FONT.note, maxWidth: 254, at: [-72, 14] }),
  label(ui, 'useLabel', { ...NOTE, ...LEFT, bold: true, at: [-72, -16] }),
  button(ui, 'useBtn', { text: '使用', kind: 'secondary', look: 's', width: 80, at: [230, 0] }),
]);
