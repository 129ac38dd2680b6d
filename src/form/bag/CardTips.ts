/*
 * Fills the tip of one card from its record and the configuration. updateData stores the card,
 * writes the plain texts, then fills stars, skill, talents and picture. The talents and the
 * picture load side by side, and a picture that finishes late is dropped if another card has been
 * asked for since. The buttons read the stored card when they are tapped, so they act on the card
 * shown last.
 */
import { fillSlots, newestRequest, onTap, setPicture, setShown } from '../../components/base';
import { analysesBattleConfig } from '../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { CardInfo, ModelInfo } from '../../config/records/card';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import type { ItemRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import {
  ARR_CARD_BASE_TYPE,
  ARR_SKILL_TYPE_DATA,
  ARR_UPGRADE_TYPE_DATA,
  CARD_MAX_LEVEL,
  CARD_SKILL_TYPE,
  DATA_TYPE,
  NullCard,
} from '../../define';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, type Node, type ProgressBar, register, Sprite } from '../../engine';
import type { CardData } from '../../protocols/records';
import { AttrGrid, type AttrValueData } from '../base/AttrGrid';
import { CardGrid } from '../base/CardGrid';
import { CardView } from '../base/CardView';
import { cardPicture } from '../base/cardParts';
import { isLocked, toggleLock } from '../base/lockCard';
import { TipPanel } from './TipPanel';
import { cardTradeLine, talentExpiry, talentText } from './tipTexts';

/**
 * At 7 stars exactly, the expiry time already takes the place of the hint; at 6 the hint is still
 * there.
 */
const FIRST_TALENT_STAR = 7;
/** The height (y) at which the text ends. The button below it is only shown in the bag. */
const TALENTS_END = -180;

/** The tip of a card: its stars, skill and talents. In the bag, it can be locked, and its talents refreshed. */
export class CardTips extends TipPanel {
  cardIconNode!: Node;
  cardViewNode!: Node;
  cardNameLabel!: Label;
  baseTypeLabel!: Label;
  tradeCountLabel!: Label;
  transDescLabel!: Label;

  upgradeIconNode!: Node;
  upgradeTypeLabel!: Label;
  upgradeProgressBar!: ProgressBar;
  upgradeStarValueLabel!: Label;

  skillNode!: Node;
  cardDescLabel!: Label;
  skillIconNode!: Node;
  skillTypeLabel!: Label;
  skillLevelLabel!: Label;
  skillProgressBar!: ProgressBar;
  skillValueLabel!: Label;

  baseAttrGridNode!: Node;
  attrDescNode!: Node;
  skillFreshNode!: Node;
  expiredTimeLabel!: Label;
  skillDetailBtn!: Button;
  freshCardAttrBtn!: Button;
  lockCardBtn!: Button;
  lockCardLabel!: Label;

  cardData: CardData = NullCard;

  /**
   * The handlers take no card with them but read cardData on each tap, so they stay right when the
   * tip is given another card.
   */
  protected override wire(): void {
    setShown(this.isBagForm, this.freshCardAttrBtn, this.lockCardBtn);
    onTap(this.freshCardAttrBtn, () => this.onClickFreshCardAttr());
    this.onSingleTap(this.lockCardBtn, () => this.onClickLockCard());
    onTap(this.skillDetailBtn, () => this.onClickSkillDetail());
  }

  /**
   * The layout has fixed heights, so the end does not depend on the card. It lies above the two
   * buttons at -216.
   */
  override fit(): number {
    return TALENTS_END;
  }

  async updateData(record: ItemRecord): Promise<void> {
    // Fields that the record lacks come from NullCard. The data type is written last, so it is
    // that of a card whatever the record says.
    const card = { ...NullCard, ...record, dataType: DATA_TYPE.CARD };
    this.cardData = card;
    this.lockCardLabel.text = isLocked(card) ? '解除锁定' : '锁定卡牌';
    // The configuration is looked up by the id as hexadecimal text, while the record holds it as a
    // number.
    const modelID = MathUtil.dec2hex(card.cardId);
    const model = analysesCardConfig.getModelInfoByID(modelID);
    const info = analysesCardConfig.getCardInfoByID(modelID);
    // Without both records nothing below is filled in; the stored card and the lock text have been
    // updated by then.
    if (!model || !info) return;

    this.cardNameLabel.text = model.modelName;
    this.baseTypeLabel.text = ARR_CARD_BASE_TYPE.find(({ baseType }) => baseType === info.baseType)?.label;
    // Mice have no class.
    this.baseTypeLabel.node.parent!.active = this.baseTypeLabel.text !== '';
    this.tradeCountLabel.text = cardTradeLine(card);
    this.transDescLabel.text = model.modelDesc;
    this.showStars(modelID, info, card.level);
    this.showSkill(info);
    await Promise.all([this.showTalents(card), this.showPicture(model, card)]);
  }

  private showStars(modelID: string, info: CardInfo, level: number): void {
    // The list of values has one entry more than the highest star, because it also counts star 0.
    // With 13 values the bar ends at 12, so a card with 6 stars shows 6/12 and a half-filled bar.
    // A card without such a list is measured against CARD_MAX_LEVEL.
    const values = analysesCardConfig.getCardStarByID(modelID)?.arrStarValues;
    showIcon(this.upgradeIconNode, `card_upgrade_type_${info.upgradeType}`);
    this.upgradeTypeLabel.text = ARR_UPGRADE_TYPE_DATA.find(
      ({ upgradeType }) => upgradeType === info.upgradeType,
    )?.label;
    showProgress(
      this.upgradeProgressBar,
      this.upgradeStarValueLabel,
      level,
      values ? values.length - 1 : CARD_MAX_LEVEL,
    );
  }

  /** All forms of a card share the skill training of its first form. */
  private showSkill({ baseCardId }: CardInfo): void {
    // The same id is needed in two forms: as hexadecimal text for the configuration and as a
    // number for the player's training points.
    const baseID = MathUtil.dec2hex(baseCardId);
    const skill = analysesCardConfig.getCardSkillAttrsByID(baseID);
    // A card without a skill still gets an icon, the one for the type NONE.
    const type = skill?.skillType ?? CARD_SKILL_TYPE.NONE;
    this.skillNode.active = skill !== undefined;
    // This label shares its place with the skill type, so it has to be emptied when there is a
    // skill.
    this.cardDescLabel.text = skill ? '' : '无技能';
    showIcon(this.skillIconNode, `card_skill_type_${type}`);
    if (!skill) return;
    const points = roleServerData.getTrainSkillPointByID(baseCardId);
    const { currentLevel, currentPoint, nextPoint } = analysesCardConfig.getSkillLevelByPoint(baseID, points);
    this.skillTypeLabel.text = ARR_SKILL_TYPE_DATA.find(({ skillType }) => skillType === type)?.name;
    this.skillLevelLabel.text = `Lv.${currentLevel}`;
    // When nextPoint is 0 there is nothing left to fill, so the bar is shown full as 1/1.
    // Otherwise 30 points of 120 give 30/120 and a quarter of the bar.
    showProgress(this.skillProgressBar, this.skillValueLabel, nextPoint ? currentPoint : 1, nextPoint || 1);
  }

  private showTalents(card: CardData): Promise<unknown> {
    // The two conditions are exact opposites, so the hint and the expiry time never overlap.
    this.attrDescNode.active = card.level < FIRST_TALENT_STAR;
    this.skillFreshNode.active = card.level >= FIRST_TALENT_STAR;
    this.expiredTimeLabel.text = talentExpiry(card.randAttrTime);
    // The tap handler is added when a cell is made, not each time it is filled; it gets the talent
    // as an argument.
    return fillSlots(this.baseAttrGridNode, AttrGrid, analysesCardConfig.getCardAttrValueList(card), {
      onMake: (cell) => cell.addGridEvent(this.onClickAttrGridEvent),
    });
  }

  /** Shows the card's figure, or its cell if it has no animated figure. */
  private async showPicture({ modelID, modelType }: ModelInfo, card: CardData): Promise<void> {
    // This is asked for before the branch below, so that a card shown as a cell also outdates the
    // figure still loading for an earlier card.
    const isNewest = newestRequest(this, 'picture');
    const [icon, stage] = [this.cardIconNode, this.cardViewNode];
    // Being listed as a single card decides for the cell; any other card gets the figure. The two
    // nodes are switched as opposites, since either may be left over from the card before.
    icon.active = analysesConfig.getSingleCardInfo(modelID) !== null;
    stage.active = !icon.active;
    // The cell is made on first use and then filled again for later cards, so that cells do not
    // pile up under the node.
    if (icon.active) return (icon.findComponent(CardGrid) ?? CardGrid.create(icon)).updateItem(card);
    const data = await analysesBattleConfig.loadModelData(modelType, modelID);
    // Loading may take longer than the wait for the next card, and without this check the older
    // figure would replace the newer one.
    if (!isNewest()) return;
    // Missing model data or an action that is not listed leaves the name undefined, and the figure
    // is still updated.
    const action = data?.arrActionList.find(({ actionID }) => actionID === data.cardActionID);
    await (stage.findComponent(CardView) ?? CardView.create(stage)).updateView(modelID, card.level, action?.actionName);
  }

  /**
   * This is handed over as a bare method in showTalents, so it cannot use this unless it is bound
   * there.
   */
  onClickAttrGridEvent(_cell: AttrGrid, talent: AttrValueData): unknown {
    const text = talentText(talent);
    // A talent without a text opens nothing.
    return text && baseTips.openView(text);
  }

  onClickSkillDetail(): unknown {
    return baseTips.openView(analysesConfig.getLabelById('card_attr_type_tip'));
  }

  onClickFreshCardAttr(): unknown {
    // The title and the card arrive in this order as the arguments of FreshCardAttrForm.initForm.
    return formMgr.openFormPath(
      FormPath.FRESH_CARD_ATTR_FORM,
      analysesConfig.getLabelById('card_fresh_attr'),
      this.cardData,
    );
  }

  onClickLockCard(): unknown {
    return toggleLock(this.lockCardBtn, this.cardData);
  }
}
register('CardTips', CardTips);

const showIcon = (node: Node, name: string) => void setPicture(node.getComponent(Sprite), cardPicture(name));

/**
 * A maximum of 0 gives an empty bar in place of a division by zero. The text shows both numbers as
 * they are.
 */
function showProgress(bar: ProgressBar, label: Label, value: number, most: number): void {
  bar.progress = most > 0 ? value / most : 0;
  label.text = `${value}/${most}`;
}
