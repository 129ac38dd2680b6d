/*
 * Lays out a chapter cell with its cover, name, lock and selection frame. The code of the cell
 * decides whether the lock and the frame are visible.
 */
import { HEADING, LEFT, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { chapterPicture } from '../chapter/look';
import { TeamChapterListItem } from './TeamChapterListItem';

/**
 * Shared by the cell and its selection frame, so the frame covers the whole cell.
 */
const SIZE = [272, 94] as const;

export default prefab(TeamChapterListItem, { size: SIZE, sprite: picture('section') }, (ui) => [
  ui.sprite('coverSprite', { size: [72, 72], at: [-88, 0] }),
  label(ui, 'nameLabel', { ...HEADING, ...LEFT, maxWidth: 120, at: [-40, 0] }),
  ui.node('lockNode', { sprite: 'image/icon/lock', size: [34, 34], at: [104, 0] }),
  ui.node('selectNode', { sprite: chapterPicture('chosen'), size: SIZE }),
]);
