/*
 * Lays out one row of the line list; two rows of 286 and the gap of 12 make a width of 584.
 */
import { HEADING, LEFT, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { GameChannelListItem } from './GameChannelListItem';

export default prefab(GameChannelListItem, { size: [286, 78], sprite: picture('section'), blocker: true }, (ui) => [
  ui.node('channelStatusNode', { sprite: picture('lamp_green'), at: [-112, 0] }),
  ui.label('channelNameLabel', { ...HEADING, ...LEFT, at: [-90, 0] }),
]);
