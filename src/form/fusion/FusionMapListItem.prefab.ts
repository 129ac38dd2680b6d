/*
 * Lays out an island's row from left to right: picture, name, stars, awards and a button.
 */
import { button, cells, HEADING, LEFT, label, NOTE, picture, text } from '../../components/kit';
import { prefab } from '../../engine';
import { FusionMapListItem } from './FusionMapListItem';

/**
 * The lock and the auto battle button share one place, and FusionMapListItem shows at most one of
 * them. The selection frame is 2 larger than the row in both directions, so it stands out by 1 on
 * each side.
 */
export default prefab(FusionMapListItem, { size: [888, 92], sprite: picture('section') }, (ui) => [
  ui.sprite('isletSprite', { at: [-392, 0] }),
  label(ui, 'mapNameLabel', { ...HEADING, ...LEFT, maxWidth: 200, at: [-346, 16] }),
  text(ui, '三星奖励自动战斗领取', { ...NOTE, ...LEFT, at: [-346, -16] }),
  ui.plain({ sprite: picture('star_on'), size: [30, 30], at: [-114, 0] }),
  label(ui, 'starCountLabel', { ...HEADING, ...LEFT, at: [-94, 0] }),
  cells(ui, 'awardGridNode', 4, { at: [106, 0] }),
  button(ui, 'autoBattleBtn', { text: '自动战斗', kind: 'secondary', at: [354, 0] }),
  ui.node('lockNode', { sprite: 'image/icon/lock', at: [354, 0] }),
  ui.node('selectNode', { sprite: 'image/form/modes/chosen', size: [890, 94], active: false }),
]);
