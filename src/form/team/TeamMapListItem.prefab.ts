/*
 * Builds a map's row: a pot with the map's number on it, the name, and at the right either stars
 * or a lock, which take up the same space.
 */
import { FONT, HEADING, LEFT, label, onPicture, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { chapterPicture } from '../chapter/look';
import { TeamMapListItem } from './TeamMapListItem';

/**
 * Shared by the row and `selectNode`, so that the picture marking the choice covers the row
 * exactly.
 */
const SIZE = [344, 78] as const;

export default prefab(TeamMapListItem, { size: SIZE, sprite: picture('section_light') }, (ui) => [
  ui.sprite('potSprite', { at: [-132, 2] }),
  label(ui, 'indexLabel', { ...onPicture(FONT.body), at: [-132, -3] }),
  label(ui, 'nameLabel', { ...HEADING, ...LEFT, maxWidth: 184, at: [-98, 0] }),
  ui.node('starNode', { sprite: picture('star_on'), size: [26, 26], at: [104, 1] }, [
    label(ui, 'starLabel', { bold: true, at: [34, -1] }),
  ]),
  ui.node('lockNode', { sprite: 'image/icon/lock', size: [34, 34], at: [136, 0] }),
  ui.node('selectNode', { sprite: chapterPicture('chosen'), size: SIZE }),
]);
