/*
 * Lays out one task row of 584 by 140: the level's picture with the target number on it, the
 * description above a progress bar, and the button on the right. The names match the fields of
 * `AchieveListItem`.
 */
import { button, FONT, HEADING, IN_BAR, LEFT, label, onPicture, picture, progressBar } from '../../components/kit';
import { prefab } from '../../engine';
import { AchieveListItem } from './AchieveListItem';

export default prefab(AchieveListItem, { size: [584, 140], sprite: picture('section') }, (ui) => [
  ui.sprite('levelSprite', { at: [-240, 2], scale: 1.5 }),
  label(ui, 'totalLabel', { ...onPicture(FONT.note), at: [-240, -16], maxWidth: 60 }),
  label(ui, 'descLabel', { ...HEADING, ...LEFT, maxWidth: 310, at: [-190, 19] }),
  progressBar(ui, 'progressBar', { width: 300, at: [-40, -19] }, [label(ui, 'countLabel', IN_BAR)]),
  button(ui, 'gotoBtn', { text: '立即前往', kind: 'secondary', width: 136, at: [206, 0] }),
]);
