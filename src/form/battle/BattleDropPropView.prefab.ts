/*
 * Layers a card's bottom, figure, frame and star in that order, followed by a separate branch that
 * holds a prize as a picture or as a figure.
 */
import { prefab } from '../../engine';
import { BattleDropPropView } from './BattleDropPropView';
import { hudPicture } from './hud/look';

export default prefab(BattleDropPropView, { size: [100, 100], sprite: hudPicture('drop_light') }, (ui) => [
  ui.node('cardBottomNode', { sprite: hudPicture('drop_card') }),
  ui.spine('entityNode', { at: [0, -30] }),
  ui.node('cardTopNode', { sprite: hudPicture('drop_card_frame') }),
  ui.sprite('starNode', { at: [0, -38] }),
  ui.node('propNode', {}, [ui.sprite('materialNode'), ui.spine('skeletonNode', { at: [0, -30] })]),
]);
