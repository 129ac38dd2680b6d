/** The rare prize of a treasure, which its screen shows large. */
import { hide, show } from '../../components/base';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { TreasureActivityInfo } from '../../config/records/activity';
import type { GiftContent } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import { propRecord } from '../../data/items';
import { GIFT_CONTENT_TYPE, PROP_SUBTYPE, PROP_TYPE, ROLE_GANDER_TYPE } from '../../define';
import { BAG_EQUIP_POS_LAYER } from '../../define/client';
import type { Node } from '../../engine';
import { CardView } from '../base/CardView';
import { showItem } from '../base/PropGrid';
import { RoleView } from '../base/RoleView';

/**
 * A plain prop's cell is raised by half of this, to y 36, so that its lower edge rests on the
 * holder's origin.
 */
const CELL_HEIGHT = 72;

/**
 * Rare prizes with a count of 0 in the table are left out. The player's draws play no part, so a
 * rare prize that is already drawn stays in the list. Without a table row the list is empty.
 */
export const rarePrizesOf = (info: TreasureActivityInfo | undefined): string[] =>
  info?.arrTreasureAwardInfoList
    .filter(({ rareAward, awardCount }) => rareAward === 1 && awardCount > 0)
    .map(({ propID }) => propID) ?? [];

/**
 * Type and subtype must both match, and an unknown id counts as no gift bag.
 */
function isGiftBag(propID: string): boolean {
  const prop = analysesPropConfig.getPropInfoByID(propID);
  return prop?.propType === PROP_TYPE.PROP && prop.subType === PROP_SUBTYPE.GIFT_BAG;
}

/**
 * Only the first content of a gift counts. The result is undefined for other props and for an
 * empty gift.
 */
const contentOf = (propID: string): GiftContent | undefined =>
  isGiftBag(propID) ? analysesPropConfig.getGiftInfoByID(propID)?.arrGiftContentList[0] : undefined;

export const holdsCard = (propID: string): boolean => contentOf(propID)?.giftContentType === GIFT_CONTENT_TYPE.CARD;

/** Shows only this prize on `holder`: the card or equipment in a gift as a figure, any other prop in a cell. */
export async function showRarePrize(holder: Node, propID: string): Promise<void> {
  // A gift bag that starts with neither a card nor equipment shows nothing at all, because the
  // last branch takes only props that are not gift bags.
  const content = contentOf(propID);
  // Hides what an earlier prize left behind; the branches below show again what they reuse.
  hide(...holder.children);
  if (content?.giftContentType === GIFT_CONTENT_TYPE.CARD) {
    // Takes the figure of an earlier call if there is one, so repeated calls do not pile up
    // figures on the holder.
    const figure = holder.findComponent(CardView) ?? CardView.create(holder);
    show(figure);
    await figure.updateView(content.modelID, content.star);
  } else if (content?.giftContentType === GIFT_CONTENT_TYPE.EQUIP) {
    const figure = holder.findComponent(RoleView) ?? RoleView.create(holder, BAG_EQUIP_POS_LAYER);
    show(figure);
    await figure.initRoleEquipData(1, ROLE_GANDER_TYPE.BOY, [MathUtil.hex2int(content.equipID)]);
    // The figure may have been destroyed while the equipment loaded, and then it must not be
    // turned or updated.
    if (!figure.isValid) return;
    figure.updateRoleDirection(-1, 0.5);
    figure.updateRoleState();
  } else if (!isGiftBag(propID)) showItem(holder, propRecord(propID)).node.y = CELL_HEIGHT / 2;
}
