/*
 * Lays out a row of a ranking's awards. The medal and the place label share one spot at the left,
 * and the five item places grow rightwards from their own left edge.
 */
import { FONT, HEADING, LEFT, label, picture, text } from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { OpenRankAwardGrid } from './OpenRankAwardGrid';

export default prefab(OpenRankAwardGrid, { size: [740, 92], sprite: picture('section') }, (ui) => [
  ui.sprite('medalSprite', { at: [-306, 0], scale: 1.2 }),
  label(ui, 'rankIndexLabel', { fontSize: FONT.name, bold: true, maxWidth: 100, at: [-306, 0] }),
  text(ui, '名次奖励', { ...HEADING, ...LEFT, at: [-230, 0] }),
  itemPlaces(ui, 'awardGridNode', 5, { anchor: [0, 0.5], at: [-96, 0] }),
]);
