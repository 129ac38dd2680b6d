import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { CARD_MAX_LEVEL, MODEL_ENTITY_LAYER, MODEL_TYPE } from '../../../define';
import { FrameAnimation, instantiate, type Node } from '../../../engine';
import { EDITOR_DEBUG_MODEL, GAME_DEBUG_MODEL } from '../../../env';
import type { ShownModel } from '../model/EntityModel';

const HEIGHT = 12;
/** Only matches and the ground have camps below this number. */
const FIRST_PLAIN_CAMP = 10;

/** The clip of each star level; there is none for 0. */
const CLIPS = Array.from({ length: CARD_MAX_LEVEL + 1 }, (_, star) => (star ? `IDLE${star}` : ''));

const wearsBadge = ({ modelData, modelCamp }: ShownModel) =>
  modelData.modelType === MODEL_TYPE.CARD ||
  modelCamp < FIRST_PLAIN_CAMP ||
  GAME_DEBUG_MODEL === 1 ||
  EDITOR_DEBUG_MODEL === 1;

/**
 * Shows the model's star level on a node that stands at its feet. Cheap enough for every frame.
 * @param badge what the last call for this holder returned
 */
export function starBadge(model: ShownModel, holder: Node, badge: Node | null): Node | null {
  const clip = wearsBadge(model) ? CLIPS[model.modelStar] : '';
  if (!clip) {
    if (badge) badge.active = false;
    return badge;
  }
  const shown = badge ?? addBadge(holder);
  if (!shown) return null;
  const animation = shown.getComponent(FrameAnimation);
  if (!animation?.state(clip)?.isPlaying) animation?.play(clip);
  // On a mirrored field, the number is mirrored again to be readable.
  shown.setScale(model.battleState.isChangeScreen ? -1 : 1, 1);
  shown.y = HEIGHT + model.posZ;
  shown.active = true;
  return shown;
}

function addBadge(holder: Node): Node | null {
  const { starNode } = analysesBattleConfig;
  const badge = starNode && instantiate(starNode);
  if (badge) holder.addChild(badge, MODEL_ENTITY_LAYER.STAR);
  return badge;
}
