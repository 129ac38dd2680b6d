import { button, HEADING, LEFT, label, NOTE, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/looks';
import { PrivilegeUseGrid } from './PrivilegeUseGrid';

export default prefab(PrivilegeUseGrid, { size: [558, 84], sprite: picture('section') }, (ui) => [
  itemPlaces(ui, 'propGridNode', 3, { anchor: [0, 0.5], scale: 0.84, at: [-270, 0] }),
  label(ui, 'descLabel', { ...HEADING, ...LEFT, fontSize: 18, maxWidth: 232, at: [-64, 14] }),
  label(ui, 'useLabel', { ...NOTE, ...LEFT, bold: true, at: [-64, -16] }),
  button(ui, 'useBtn', { text: '使用', kind: 'secondary', look: 's', width: 88, at: [222, 0] }),
]);
