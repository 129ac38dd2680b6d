/*
 * Lets the player pick two cards and one talent on each, then asks the server to move the
 * partner's talent to the base card. Two Side objects hold the whole choice. Taps on cards go
 * through updateInheritCardData to choose, which replaces both sides, draws and reports. A later
 * draw looks the same cards up again by `uniqueId` and keeps the picked lines. The button leads
 * through a confirmation to inherit, which sends both card IDs and both line numbers.
 */
import { onTap, setShown } from '../../components/base';
import { setGrey } from '../../components/kit';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { formMgr } from '../../core/formMgr';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { awardRecords, modelNameOf } from '../../data/items';
import { AUDIO_FILE_PATH } from '../../define';
import { FormPath, HELP_POP_UP_TYPE, SELECT_STATUS } from '../../define/client';
import { askBeforeLoss } from '../../dialog/ask';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CardEntry } from '../base/cardChoices';
import { keepsLocked } from '../base/lockCard';
import { heldCard, noTap, showCard, showProp, showTalents, talentsOf } from './cells';
import { hasExpired, talentTime } from './talentTime';
import { playSound, WorkPanel } from './WorkPanel';

/** A chosen card, and which of its talents is picked. */
class Side {
  /**
   * Replaced by `take` for a new choice, but assigned directly in CardAttrInherit.draw, where
   * `line` must survive.
   */
  card: CardEntry | null = null;
  /**
   * Index into the card's talents, counted from 0. It is also what the server gets.
   */
  line = 0;

  /**
   * Picks the first talent that is filled in: with `attrId` values 0, 0, 7 the line becomes 2. If
   * there is none, or no card, `findIndex` gives -1 and `Math.max` turns that into 0, so `line`
   * stays a valid index.
   */
  take(card: CardEntry | null): void {
    this.card = card;
    this.line = Math.max(
      0,
      talentsOf(card).findIndex(({ attrId }) => attrId !== 0),
    );
  }

  /**
   * Worked out from the current system time at each call, so the text is only as fresh as the last
   * draw.
   */
  get timeText(): string {
    return this.card ? `天赋:${talentTime(this.card.randAttrTime, systemTimeMgr.systemTime)}` : '';
  }

  /**
   * Draws the talents and marks the picked one. A tap on a filled line stores it and runs this
   * method again, which moves the mark; a tap on an empty line changes nothing.
   */
  async showLines(slots: Node | null): Promise<void> {
    const cells = await showTalents(slots, this.card, (line) => {
      if (!talentsOf(this.card)[line]?.attrId) return;
      this.line = line;
      return this.showLines(slots);
    });
    const picked = cells[this.line];
    if (picked?.itemData?.attrId) picked.resetItemStatus(SELECT_STATUS.SELECT);
  }
}

/** Moves a talent from one card, the partner, to another one, the base card. The partner is used up. */
export class CardAttrInherit extends WorkPanel {
  protected readonly help = HELP_POP_UP_TYPE.ATTR_INHERIT_CARD;

  baseCardNode!: Node;
  inheritCardNode!: Node;
  baseAttrGridNode!: Node;
  inheritAttrGridNode!: Node;
  inheritMaterialNode!: Node;
  baseCardNameLabel!: Label;
  inheritCardNameLabel!: Label;
  expiredTimeLabel!: Label;
  inheritExpiredTimeLabel!: Label;
  baseExpiredTipText!: Label;
  inheritExpiredTipText!: Label;
  cardAttrInheritBtn!: Button;
  cardAttrFreshBtn!: Button;

  /**
   * Both sides are created once and refilled, so the tap handlers made in showLines keep pointing
   * at live state.
   */
  private readonly base = new Side();
  private readonly partner = new Side();

  get baseCardData(): CardEntry | null {
    return this.base.card;
  }

  /**
   * The base card comes first, and expiredCard relies on that order. Either place can be null.
   */
  protected get chosen() {
    return [this.base.card, this.partner.card];
  }

  /**
   * The first card whose talents have run out. If both have, the base card is returned, so the
   * partner's turn comes once the base card is renewed or replaced.
   */
  private get expiredCard() {
    return this.chosen.find((card) => card && hasExpired(card.randAttrTime, systemTimeMgr.systemTime));
  }

  override bindComponent(): void {
    super.bindComponent();
    // The card is looked up at the moment of the tap, not when the handler is bound. If no chosen
    // card has expired by then, no form opens.
    onTap(
      this.cardAttrFreshBtn,
      () => this.expiredCard && formMgr.openFormPath(FormPath.FRESH_CARD_ATTR_FORM, '卡牌天赋保鲜', this.expiredCard),
    );
    onTap(this.cardAttrInheritBtn, () => this.onClickCardAttrInherit());
  }

  initAttrInheritData(): void {
    this.choose(null, null);
  }

  /**
   * The first card tapped becomes the base card and later ones the partner. Tapping the base card
   * again clears both sides, tapping the partner again clears only the partner, and any other card
   * replaces the partner.
   */
  updateInheritCardData(card: CardEntry): void {
    const base = this.base.card;
    if (!base) this.choose(card, null);
    else if (base.uniqueId === card.uniqueId) this.choose(null, null);
    else this.choose(base, this.partner.card?.uniqueId === card.uniqueId ? null : card);
  }

  /**
   * Both sides are always set together, so choosing a partner also puts the base card's line back
   * to its first filled talent. Drawing comes before the report because draw may replace the cards
   * with their current entries.
   */
  private choose(base: CardEntry | null, partner: CardEntry | null): void {
    this.beginChoice();
    this.base.take(base);
    this.partner.take(partner);
    this.draw();
    this.report();
  }

  /** The picked talents stay picked: news from the server must not change which talent the player gives up. */
  draw(): void {
    // Only `card` is renewed, not through `take`, which would reset the line. A card the player no
    // longer holds is expected to come back empty, and everything below copes with null.
    for (const side of [this.base, this.partner]) side.card = heldCard(side.card?.uniqueId);
    const [base, partner] = [this.base.card, this.partner.card];
    // A tap on the shown base card clears the partner as well, just like tapping it in the list.
    showCard(this.baseCardNode, base, () => this.initAttrInheritData());
    showCard(this.inheritCardNode, partner);
    this.baseCardNameLabel.text = base ? modelNameOf(base.cardId) : '';
    this.inheritCardNameLabel.text = partner ? modelNameOf(partner.cardId) : '';
    this.expiredTimeLabel.text = this.base.timeText;
    this.inheritExpiredTimeLabel.text = this.partner.timeText;
    // The tip fills the spot of the time text while that side has no card.
    this.baseExpiredTipText.text = base ? '' : '过期天赋不能传承';
    this.inheritExpiredTipText.text = partner ? '' : '传承后卡牌消失';
    // Not awaited: the talent cells may appear after the rest of the panel is drawn.
    void this.base.showLines(this.baseAttrGridNode);
    void this.partner.showLines(this.inheritAttrGridNode);
    this.showBackMaterial(partner);
    setShown(Boolean(this.expiredCard), this.cardAttrFreshBtn);
    setGrey(this.cardAttrInheritBtn, !partner);
  }

  /**
   * The returned materials depend on the partner's level alone. Holders beyond the end of the list
   * get null, which empties cells left from the partner before.
   */
  private showBackMaterial(partner: CardEntry | null): void {
    const given = awardRecords(
      partner ? analysesCardConfig.getCardInheritAttrRuleByLevel(partner.level)?.arrBackMaterials : [],
    );
    this.inheritMaterialNode.children.forEach((holder, i) => {
      showProp(holder, given[i] ?? null, noTap);
    });
  }

  /**
   * Checks the pair again, since the handler stays bound while the button is grey. A partner that
   * keepsLocked holds back stops here, before the question is asked.
   */
  private onClickCardAttrInherit(): unknown {
    const [base, partner] = [this.base.card, this.partner.card];
    if (!base || !partner || keepsLocked(partner)) return;
    const question = `传承后${partner.level}星${modelNameOf(partner.cardId)}会消失，是否继续？`;
    return askBeforeLoss(question, () => this.inherit(base, partner));
  }

  private async inherit(base: CardEntry, partner: CardEntry): Promise<void> {
    // Fixed before the request is built, so a later tap on a talent can't alter what `send` passes
    // on. The order, base then partner, matches that of the two card IDs.
    const lines = [this.base.line, this.partner.line] as const;
    const send = () => logicClient.ApiCardAttrInherit(base.uniqueId, partner.uniqueId, ...lines, 0);
    await this.spend(this.cardAttrInheritBtn, send, {
      prefix: '传承失败',
      granted() {
        slideTips.addTips('天赋传承成功');
        playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
      },
      refused: () => playSound(AUDIO_FILE_PATH.UPGRADE_FAIL),
    });
  }
}
register('CardAttrInherit', CardAttrInherit);
