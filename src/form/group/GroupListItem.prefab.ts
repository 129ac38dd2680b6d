/*
 * Builds the cell for `GroupListItem`. The grey lamp has the same place as the green one, so the
 * class only has to switch the grey one. Both labels are anchored at their left end and so line up
 * whatever their length.
 */
import { HEADING, NOTE, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { GroupListItem } from './GroupListItem';

export default prefab(GroupListItem, { size: [286, 78], sprite: picture('section'), blocker: true }, (ui) => [
  ui.plain({ sprite: picture('lamp_green'), at: [-118, 13] }),
  ui.node('closedNode', { sprite: picture('lamp_grey'), at: [-118, 13], active: false }),
  ui.label('titleLabel', { ...HEADING, anchor: [0, 0.5], at: [-98, 13] }),
  ui.label('openTimeLabel', { ...NOTE, anchor: [0, 0.5], at: [-98, -16] }),
]);
