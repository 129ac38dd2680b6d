/*
 * Lays out the tile for one card. Both skeleton nodes start without a figure, since
 * GuideCardGridView loads them later; the name may take 148 of the 160 pixels.
 */
import { SkeletonView } from '../../components/base';
import { FONT, HEADING, label, section } from '../../components/kit';
import { prefab } from '../../engine';
import { GuideCardGridView } from './GuideCardGridView';

const SIZE = [160, 168] as const;

export default prefab(GuideCardGridView, { size: SIZE }, (ui) => [
  section(ui, { size: SIZE, light: true }),
  ui.node('cardViewNode', { with: [SkeletonView], scale: 1.2, at: [0, -38] }),
  ui.node('cardStarNode', { with: [SkeletonView], scale: 1.2, at: [46, 66] }),
  label(ui, 'cardNameLabel', { ...HEADING, fontSize: FONT.note, maxWidth: 148, at: [0, -62] }),
]);
