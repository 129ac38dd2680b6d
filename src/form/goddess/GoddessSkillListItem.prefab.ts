/*
 * Lays out one skill row: a selection frame that starts inactive, the icon, the name, a caption at
 * the right and two task lines from taskLines, whose node names GoddessSkillListItem must declare
 * as fields.
 */
import { FONT, HEADING, LEFT, label, NOTE, picture, RIGHT } from '../../components/kit';
import { prefab } from '../../engine';
import { GoddessSkillListItem } from './GoddessSkillListItem';
import { taskLines } from './look';

const SIZE = [420, 100] as const;

export default prefab(GoddessSkillListItem, { size: SIZE, sprite: picture('section') }, (ui) => [
  ui.node('selectStatusNode', { sprite: picture('row_ready'), size: SIZE, active: false }),
  ui.sprite('skillIconSprite', { at: [-162, 0] }),
  label(ui, 'skillNameLabel', { ...HEADING, ...LEFT, maxWidth: 220, at: [-114, 30] }),
  label(ui, 'upLevelText', { ...NOTE, ...RIGHT, at: [194, 30] }),
  ...taskLines(ui, { width: 308, fontSize: FONT.note, at: [40, 2] }),
]);
