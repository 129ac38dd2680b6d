/*
 * Lays out one podium place. Its anchor is the middle of the bottom edge, so the medal at -40
 * hangs below the box.
 */
import { FONT, label, onPicture } from '../../components/kit';
import { prefab } from '../../engine';
import { OpenRankListGrid } from './OpenRankListGrid';

export default prefab(OpenRankListGrid, { size: [112, 204], anchor: [0.5, 0] }, (ui) => [
  ui.node('figureNode', { scale: 0.62 }),
  ui.sprite('medalSprite', { at: [0, -40] }),
  label(ui, 'roleNameLabel', { ...onPicture(FONT.note), maxWidth: 116, at: [0, 190] }),
  label(ui, 'valueLabel', { ...onPicture(FONT.note), lineHeight: 24, at: [0, 154] }),
]);
