/** The animated figure that advertises an offer: the card or the equipment in the first gift among its awards. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { AwardPropInfo } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import {
  EQUIP_POS_TYPE,
  GIFT_CONTENT_TYPE,
  PLAYER_ANI_TYPE,
  PROP_SUBTYPE,
  PROP_TYPE,
  ROLE_GANDER_TYPE,
} from '../../define';
import { BAG_EQUIP_POS_LAYER } from '../../define/client';
import type { Node } from '../../engine';
import { CardView } from '../base/CardView';
import { RoleView } from '../base/RoleView';

/** Animations made for advertising, by the id of a card. Other cards have none. */
const CARD_FIGURES: Partial<Record<string, string>> = { '0x11507300': '0x60000021', '0x11501800': '0x60000023' };
/** The only suit that has an animation made for advertising. */
const SUIT = { modelID: '0x14d01910', figure: '0x60000022' };

/** Makes the figure move, or stand still. */
export type Pose = (isLively: boolean) => void;

/**
 * An id without config leaves both fields undefined, and the answer is false. A gift bag must also
 * have the type PROP, while the experience subtype counts under any type.
 */
function isGift({ propID }: AwardPropInfo): boolean {
  const { propType, subType } = analysesPropConfig.getPropInfoByID(propID) ?? {};
  return (
    (propType === PROP_TYPE.PROP && subType === PROP_SUBTYPE.GIFT_BAG) || subType === PROP_SUBTYPE.EXPERIENCE_PROPS
  );
}

/**
 * Gives null, and makes no view, for a card without an entry in `CARD_FIGURES`. Otherwise it waits
 * for the view to take the figure, so the caller gets the pose only after that.
 */
async function showCard(holder: Node, modelID: string): Promise<Pose | null> {
  const figure = CARD_FIGURES[modelID];
  if (!figure) return null;
  const view = CardView.create(holder);
  view.node.setScale(1.7);
  await view.updateViewOther(modelID, 0, figure, 'IDLE1');
  // IDLE1 is also what the view starts with, so a pose of false leads back to the opening state.
  return (isLively) => view.setAnimation(isLively ? 'ATTACK1' : 'IDLE1');
}

/**
 * Unlike `showCard`, this never gives null. Equipment that is neither the suit nor a title skips
 * both branches and gets just the new view with its state updated.
 */
async function showRole(holder: Node, equipID: string): Promise<Pose> {
  const view = RoleView.create(holder, BAG_EQUIP_POS_LAYER);
  if (equipID === SUIT.modelID) {
    // The id is kept as hexadecimal text, but the list of worn pieces takes numbers.
    await view.initRoleEquipData(1, ROLE_GANDER_TYPE.BOY, [MathUtil.hex2int(equipID)]);
    await view.updateViewOther(SUIT.modelID, SUIT.figure, 0.8);
    view.updateRoleDirection(-1, 1);
  } else if (analysesCardConfig.getModelInfoByID(equipID)?.pos === EQUIP_POS_TYPE.TITLE) {
    // A title has no figure of its own here, so the suit's figure carries it. Both calls run
    // together, and the direction is set once both are done.
    await Promise.all([
      view.updateViewOther(SUIT.modelID, SUIT.figure, 0.7),
      view.initRoleTitle(equipID, { x: 0, y: 400 }, 0.5),
    ]);
    view.updateRoleDirection(1, 1);
  }
  view.updateRoleState();
  return (isLively) => view.setAnimation(isLively ? PLAYER_ANI_TYPE.RUN : PLAYER_ANI_TYPE.IDLE);
}

/**
 * Only the first content of the first gift counts; later ones aren't tried when it has no figure.
 * A caller must allow for null, which comes from awards without a gift, from content that is
 * neither a card nor equipment, and from a card without a figure.
 */
export async function showHeadline(holder: Node, awards: readonly AwardPropInfo[]): Promise<Pose | null> {
  const content = analysesPropConfig.getGiftInfoByID(awards.find(isGift)?.propID ?? '')?.arrGiftContentList[0];
  if (content?.giftContentType === GIFT_CONTENT_TYPE.CARD) return showCard(holder, content.modelID);
  return content?.giftContentType === GIFT_CONTENT_TYPE.EQUIP ? showRole(holder, content.equipID) : null;
}
