/*
 * Lays out one tablet of the trial list. The frame of the choice is 6 larger than the tablet each
 * way and starts hidden.
 */
import { label } from '../../components/kit';
import { prefab } from '../../engine';
import { TrialMenuGrid } from './TrialMenuGrid';

export default prefab(TrialMenuGrid, { size: [236, 150], sprite: 'image/form/trial/tablet' }, (ui) => [
  ui.sprite('bossHeadSprite', { size: [110, 110], at: [0, 16] }),
  label(ui, 'chapterNameLabel', { bold: true, color: '#00EBFF', maxWidth: 200, at: [0, -53] }),
  ui.node('selectNode', { sprite: 'image/form/modes/chosen', size: [242, 156], active: false }),
]);
