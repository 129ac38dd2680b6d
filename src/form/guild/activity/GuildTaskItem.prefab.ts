/*
 * Places a strip with the title and the building's label above the list of tasks.
 */
import { prefab } from '../../../engine';
import { BELOW_STRIP, topStrip } from '../award/look';
import { PANEL } from '../look';
import { GuildTaskItem } from './GuildTaskItem';

export default prefab(GuildTaskItem, { size: PANEL }, (ui) => [
  topStrip(ui, { icon: 'task', title: '', titleName: 'titleLabel', noteName: 'buildingLabel' }),
  ui.scrollList('taskListNode', BELOW_STRIP),
]);
