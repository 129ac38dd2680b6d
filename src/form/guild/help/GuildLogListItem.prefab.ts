import { LEFT, label, picture } from '../../../components/kit';
import { prefab } from '../../../engine';
import { GuildLogListItem } from './GuildLogListItem';

export default prefab(GuildLogListItem, { size: [852, 42] }, (ui) => [
  ui.plain({ sprite: 'image/icon/guild', scale: 0.5, at: [-410, 2] }),
  label(ui, 'logLabel', { ...LEFT, maxWidth: 806, at: [-386, 2] }),
  ui.plain({ sprite: picture('divider'), size: [852, 2], at: [0, -20] }),
]);
