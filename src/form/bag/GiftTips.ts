/*
 * Shows what a gift or a chest contains, and opens it from the bag. `updateData` first hides the
 * parts of the contents section, then the kind of prop picks the path. A gift of one card or one
 * piece of equipment goes to the figure; other gifts and chests go to the list. Each path shows
 * only the parts that it fills. The list is created once and reused for later props.
 */
import { hide, newestRequest, playTap, show } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { GiftContent } from '../../config/records/prop';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { contentRecord, heldCount, type ItemRecord } from '../../data/items';
import { DATA_TYPE, EQUIP_POS_TYPE, PROP_SUBTYPE, PROP_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import type { CardData, EquipData } from '../../protocols/records';
import { CardView } from '../base/CardView';
import { withChances } from './chestChances';
import { showEquipAttrs, tryOn } from './equipParts';
import { GiftContentItem } from './GiftContentItem';
import { keyNameOf, openGiftOrChest } from './opening';
import { PropPanel } from './PropPanel';
import { isPropOf } from './propKinds';
import { lifetimeLine } from './tipTexts';

const COLUMNS = 4;
/** The greatest height of the list outside the bag: two rows. */
export const MOST_CONTENTS = 284;

/** The tip of a gift or a chest: how to open it, and what is in it. A single card or costume is shown as a figure. */
export class GiftTips extends PropPanel {
  propOpenLabel!: Label;
  giftDescLabel!: Label;
  openDetailNode!: Node;
  giftScrollViewNode!: Node;
  /** Contains the parts that are shown in place of the list. */
  figureNode!: Node;
  cardEquipViewNode!: Node;
  cardViewNode!: Node;
  equipViewNode!: Node;
  equipAttrNode!: Node;
  equipAttrGridNode!: Node;
  useBtn!: Button;

  /**
   * The prop whose contents the list holds now. It changes only together with the list, so coming
   * back to the same gift after a figure needs no refill.
   */
  private listedGiftID = '';
  /**
   * The promise is kept rather than the list, so that a second call during the set-up waits for
   * the same list instead of building another.
   */
  private giftScrollList: Promise<ScrollList<ItemRecord & GiftContent>> | null = null;

  protected override wire(): void {
    this.onSingleTap(this.useBtn, () => this.onClickUseGift());
  }

  /**
   * The use button stands outside the row of actions, so its own state decides. `fitList` asks
   * this to know whether it must leave room for a button.
   */
  protected override get hasButtons(): boolean {
    return this.useBtn.node.active;
  }

  async updateData(prop: ItemRecord): Promise<void> {
    const info = this.showHead(prop);
    // Must be set before the contents are shown, because `fitList` reads it through `hasButtons`.
    this.useBtn.node.active = this.isBagForm && heldCount(prop.propsId ?? 0) > 0;
    if (!info) return;
    // Clears what an earlier prop left visible. Equipment without attributes, for example, would
    // otherwise appear beside the attributes of the one before.
    hide(this.openDetailNode, this.giftScrollViewNode, this.figureNode, this.cardEquipViewNode, this.equipAttrNode);
    this.propOpenLabel.text = '';
    this.giftDescLabel.text = info.propDesc;
    if (isPropOf(info, PROP_SUBTYPE.GIFT_BAG)) await this.showGift(info.propID);
    else if (isPropOf(info, PROP_SUBTYPE.TREASURE_CHEST)) await this.showChest(info.propID);
  }

  private showGift(giftID: string): Promise<void> {
    this.propOpenLabel.text = '直接使用';
    // A card is looked for first, then equipment, and the list is for gifts with neither. If the
    // table has no contents for the gift, the list is empty.
    const card = analysesPropConfig.getGiftCardInfo(giftID);
    if (card) return this.showCard(card);
    const equip = analysesPropConfig.getGiftEquipInfo(giftID);
    if (equip) return this.updateEquipData(equip);
    const contents = analysesPropConfig.getGiftInfoByID(giftID)?.arrGiftContentList;
    return this.showContents(giftID, contents?.map(contentRecord) ?? []);
  }

  private async showChest(chestID: string): Promise<void> {
    const chest = analysesPropConfig.getChestInfoByID(chestID);
    if (!chest) return;
    const key = keyNameOf(chest);
    // With a `digCount` of 3 and no key, this reads 直接开启获得3个物品. With a key, its name is put
    // between 需要 and 开启获得.
    this.propOpenLabel.text = `${key === null ? '直接开启获得' : `需要${key}开启获得`}${chest.digCount}个物品`;
    await this.showContents(chestID, withChances(chest.arrGiftContentList));
  }

  /** If only the number of these gifts has changed, the list keeps its scroll position. */
  private async showContents(propID: string, contents: (ItemRecord & GiftContent)[]): Promise<void> {
    const isNewest = newestRequest(this, 'contents');
    show(this.openDetailNode, this.giftScrollViewNode);
    this.giftScrollList ??= setUpList(this.giftScrollViewNode, GiftContentItem, {
      colCount: COLUMNS,
      itemSpaceX: 9,
      itemSpaceY: 8,
      callBack: (_cell, content) => this.onClickPropGridEvent(content),
    });
    const list = await this.giftScrollList;
    // Another call may have started during the wait, and its contents must not be overwritten by
    // these. The id is stored only after this check, so an outdated call can't mark its prop as
    // listed.
    if (!isNewest() || this.listedGiftID === propID) return;
    this.listedGiftID = propID;
    // A partly filled last row counts as a full one: 10 contents in 4 columns need 3 rows.
    this.fitList(list, Math.ceil(contents.length / COLUMNS), MOST_CONTENTS);
    list.updateListData(contents);
  }

  /** Only cards whose skill can be trained show their figure. */
  private async showCard({ cardId, level }: CardData): Promise<void> {
    const modelID = MathUtil.dec2hex(cardId);
    const model = analysesCardConfig.getModelInfoByID(modelID);
    if (model) this.giftDescLabel.text = model.modelDesc;
    // The skill is looked up under the id of the base card, not under the card's own. If none is
    // found, the tip ends with the description.
    const baseCardId = analysesCardConfig.getCardInfoByID(modelID)?.baseCardId ?? 0;
    if (!analysesCardConfig.getCardSkillAttrsByID(MathUtil.dec2hex(baseCardId))) return;
    const holder = this.putOnStage(this.cardViewNode);
    // Reuses the view that already stands on the holder, so that a second card doesn't put another
    // figure on top of the first.
    await (holder.findComponent(CardView) ?? CardView.create(holder)).updateView(modelID, level);
  }

  /**
   * Redraws the head with the equipment in place of the gift. `propInfo` remains the row of the
   * gift, so the use button still opens the gift.
   */
  async updateEquipData(equip: EquipData): Promise<void> {
    this.showCell({ ...equip, dataType: DATA_TYPE.EQUIP });
    const model = analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(equip.itemId));
    if (!model) return;
    this.showTitle(model.modelName, PROP_TYPE.EQUIPMENT, lifetimeLine(equip.expiredTime, this.isBagForm));
    const attrs = analysesEquipConfig.getFixedAttrValueList(equip);
    if (attrs.length > 0) this.showFigure(this.equipAttrNode);
    const hasFigure = model.pos === EQUIP_POS_TYPE.COSTUME || model.pos === EQUIP_POS_TYPE.WING;
    // Without a figure the second entry is simply false, which `Promise.all` accepts as already
    // done.
    await Promise.all([
      showEquipAttrs(this.equipAttrGridNode, attrs),
      hasFigure && tryOn(this.putOnStage(this.equipViewNode), [equip.itemId]),
    ]);
  }

  /** Shows a part and the heading above it. Without any part, as for a plain card, the heading stays hidden. */
  private showFigure(part: Node | null): void {
    show(this.openDetailNode, this.figureNode, part);
  }

  /**
   * Both holders stand on the same stage, so the other one is turned off. The chosen one is
   * returned for the caller to fill.
   */
  private putOnStage(holder: Node): Node {
    this.showFigure(this.cardEquipViewNode);
    for (const one of [this.cardViewNode, this.equipViewNode]) one.active = one === holder;
    return holder;
  }

  /** Closes an earlier tip about a content, which may lie under other screens. */
  onClickPropGridEvent(content: ItemRecord): unknown {
    playTap();
    formMgr.closeFormPath(FormPath.CHEST_TIPS_FROM);
    return formMgr.openFormPath(FormPath.CHEST_TIPS_FROM, content);
  }

  /**
   * The button can be visible for a held prop that has no row in the table. `propInfo` is
   * undefined then, and a tap does nothing.
   */
  onClickUseGift(): unknown {
    return this.propInfo && openGiftOrChest(this.propInfo.propID, this.useBtn);
  }
}
register('GiftTips', GiftTips);
