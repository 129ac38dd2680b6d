import { prefab } from '../../../engine';
import { BELOW_STRIP, topStrip } from '../award/looks';
import { PANEL } from '../looks';
import { GuildTaskItem } from './GuildTaskItem';

export default prefab(GuildTaskItem, { size: PANEL }, (ui) => [
  topStrip(ui, { icon: 'task', title: '', titleName: 'titleLabel', noteName: 'buildingLabel' }),
  ui.scrollList('taskListNode', BELOW_STRIP),
]);
