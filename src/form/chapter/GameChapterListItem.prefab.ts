/*
 * Lays out the card of one chapter in the picker, whose sprites and labels GameChapterListItem
 * fills.
 */
import { HEADING, LEFT, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { GameChapterListItem } from './GameChapterListItem';
import { chapterPicture } from './look';

/**
 * Shared by the card and the frame that marks it as chosen, so that the frame always fits.
 */
const size = [280, 368] as const;

export default prefab(GameChapterListItem, { size, sprite: picture('section_light'), blocker: true }, (ui) => [
  ui.sprite('coverSprite', { at: [0, 40] }),
  ui.node('selectNode', { size, sprite: chapterPicture('chosen') }),
  ui.sprite('iconSprite', { at: [-94, -136] }),
  label(ui, 'chapterNameLabel', { ...HEADING, ...LEFT, maxWidth: 176, at: [-54, -122] }),
  ui.plain({ sprite: picture('star_on'), size: [22, 22], at: [-44, -151] }),
  label(ui, 'starCountLabel', { ...LEFT, bold: true, at: [-28, -152] }),
]);
