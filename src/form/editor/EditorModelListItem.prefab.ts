import { LEFT, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorModelListItem } from './EditorModelListItem';

const SIZE = [132, 40] as const;

export default prefab(EditorModelListItem, { size: SIZE, sprite: picture('tab_off') }, (ui) => [
  ui.node('selectStatusNode', { size: SIZE, sprite: picture('submenu_on'), active: false }),
  label(ui, 'itemDescLabel', { ...LEFT, fontSize: 16, bold: true, maxWidth: 102, at: [-56, 0] }),
  ui.node('modelStatusNode', { size: [12, 12], sprite: picture('check_on'), at: [54, 0] }),
]);
