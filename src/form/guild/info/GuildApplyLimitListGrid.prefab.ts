/*
 * Draws an option as a box with a text beside it.
 */
import { COLOR, FONT, LEFT, label, picture } from '../../../components/kit';
import { prefab } from '../../../engine';
import { GuildApplyLimitListGrid } from './GuildApplyLimitListGrid';

/**
 * The ticked box covers the empty one at the same place, so switching selectNode is enough to
 * change the look.
 */
export default prefab(GuildApplyLimitListGrid, { size: [100, 48] }, (ui) => [
  ui.plain({ sprite: picture('check_off'), at: [-30, 0] }),
  ui.node('selectNode', { sprite: picture('check_on'), at: [-30, 0] }),
  label(ui, 'descLabel', { ...LEFT, fontSize: FONT.note, bold: true, color: COLOR.ink, at: [-10, 0] }),
]);
