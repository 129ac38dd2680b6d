/*
 * Runs the bench on which the player raises a card's star by spending material cards and currency.
 * Taps on cards go through `change`, and picks from the prop bag through `setAids`; both alter the
 * state and then call `draw`. That method looks everything up again by id, drops what the player
 * no longer holds, and works out the chance and the costs. The request is built from the same
 * state, so whatever alters the cards, the props or the payment has to be followed by `draw`. The
 * answer of the server then decides between the mark of success and the text for a failure.
 */
import { hide, isDoubleTap, onTap, show } from '../../components/base';
import { analysesCardConfig, type RateResult } from '../../config/analysesCardConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { accountServerData } from '../../data/accountServerData';
import { heldCount, type ItemRecord, modelNameOf } from '../../data/items';
import { roleValue } from '../../data/roleServerData';
import { CARD_MAX_LEVEL, COST_TYPE, DATA_TYPE, PROP_SUBTYPE, ROLE_BASE_ID } from '../../define';
import { FormPath, HELP_POP_UP_TYPE, RandAttrColor } from '../../define/client';
import { openItemTips } from '../../dialog/itemTips';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CardEntry } from '../base/cardChoices';
import { toggleLock } from '../base/lockCard';
import { percent } from '../base/percent';
import { showPrivilege } from '../base/privilegeLine';
import { heldCard, heldProp, propNumber, showCard, showProp, showTalents } from './cells';
import { costIn, upgradePrivilege, upgradeRate } from './chances';
import { automaticCharm, automaticClover, paymentTip, SAFE_STARS, suggestsDiamonds } from './upgradeRules';
import { GamblePanel, isWon, tellOutcome } from './WorkPanel';

/**
 * A won upgrade to this star or a higher one also opens a pop-up: star 11 gets only the mark on
 * the bench, star 12 gets both.
 */
const CELEBRATED_STAR = 12;
/**
 * The order decides which shortage is told: the first currency here that falls short is named,
 * even if others do too. The cost is appended directly to the text.
 */
const CURRENCIES = [
  [COST_TYPE.COIN, '金币不足,需要花费'],
  [COST_TYPE.INSURANCE, '钻石不足,需要花费'],
  [COST_TYPE.MONEY, '元宝不足,需要花费'],
] as const;

/** Raises the star of a food or a mouse: the first card tapped is the main card, the next ones are its materials. */
export class CardUpgrade extends GamblePanel {
  protected readonly help = HELP_POP_UP_TYPE.UPGRADE_CARD;

  upgradeCardNode!: Node;
  upgradeMaterialNode!: Node;
  assistantGridNode!: Node;
  protectGridNode!: Node;
  baseAttrGridNode!: Node;
  upgradeSuccNode!: Node;
  privilegeNode!: Node;
  upgradeCardCountLabel!: Label;
  upgradeCardNameLabel!: Label;
  upgradeTipLabel!: Label;
  protectPropCountLabel!: Label;
  assistantGridBtn!: Button;
  protectGridBtn!: Button;
  cardUpgradeBtn!: Button;
  autoUpgradeBtn!: Button;
  setUpgradeBtn!: Button;
  lockCardBtn!: Button;

  /**
   * Null while no main card is chosen. `draw` replaces it with the card now held under the same
   * `uniqueId`, so don't keep the object across redraws.
   */
  upgradeCardData: CardEntry | null = null;
  /** The materials, by their places on the bench. */
  private slots: (CardEntry | null)[] = [];
  /**
   * The id of the chosen clover as a string, in the form that `MathUtil.dec2hex` gives, or null
   * for none. It may be set before there is a main card.
   */
  private cloverID: string | null = null;
  /**
   * The id of the chosen charm, in the same form. Unlike the clover it depends on the main card:
   * `draw` resets it to null when there is no rule for a next star.
   */
  private charmID: string | null = null;
  /** The chance and the costs that are shown now. */
  private rate: RateResult | null = null;

  /**
   * The main card comes first, then the places in their order, with null for the empty ones.
   */
  protected get chosen() {
    return [this.upgradeCardData, ...this.slots];
  }

  get materials(): CardEntry[] {
    // Packed without the empty places, so an index in this array isn't a place on the bench: slots
    // of [null, A, B] give [A, B].
    return this.slots.filter((card) => card !== null);
  }

  /** The rule for the main card's next star. Undefined without a main card, or if it has the highest star. */
  private get rule() {
    // A missing main card counts as one with the highest star, so the single comparison below
    // covers both cases and the config isn't asked in either.
    const star = this.upgradeCardData?.level ?? CARD_MAX_LEVEL;
    return (star < CARD_MAX_LEVEL && analysesCardConfig.getCardUpgradeRuleByLevel(star)) || undefined;
  }

  override bindComponent(): void {
    super.bindComponent();
    showPrivilege(this.privilegeLabel!, {
      current: upgradePrivilege,
      words: ({ value }) => `强化概率增加${value}%`,
      idle: '使用强化特权道具,可直接增加概率',
      // The chance on the screen has to be worked out anew when the privilege changes.
      changed: () => this.draw(),
    });
    onTap(this.privilegeNode, () => this.onClickHelpForm());
    onTap(this.assistantGridBtn, () =>
      formMgr.openFormPath(FormPath.PROP_BAG_FORM, PROP_SUBTYPE.CLOVER, '选择四叶草可提升强化卡片的概率', (prop) =>
        this.takeClover(prop),
      ),
    );
    onTap(this.protectGridBtn, () =>
      formMgr.openFormPath(
        FormPath.PROP_BAG_FORM,
        PROP_SUBTYPE.PROTECTION,
        '选中保级符可以保护主卡不被降低星级',
        (prop) => this.takeCharm(prop),
      ),
    );
    onTap(this.setUpgradeBtn, () => formMgr.openFormPath(FormPath.SET_UPGRADE_FORM));
    onTap(this.lockCardBtn, () => this.onClickLockCard());
    // The compose house closes only after the other form has opened. If opening it yields nothing,
    // the player stays here with the bench as it was.
    onTap(this.autoUpgradeBtn, async () => {
      if (await formMgr.openFormPath(FormPath.AUTO_UPGRADE_FORM)) formMgr.closeFormPath(FormPath.COMPOSE_FORM);
    });
    this.onSpend(this.cardUpgradeBtn, () => this.onClickCardUpgrade(), {
      as: 'toast',
      holdsRefused: true,
      // A granted request isn't yet a won gamble: `upgradeStatus` tells that, so both callbacks
      // ask `isWon`.
      granted: ({ upgradeStatus }) => tellOutcome(isWon(upgradeStatus), '强化失败'),
      done: ({ upgradeStatus, uniqueId }) => this.showOutcome(isWon(upgradeStatus), heldCard(uniqueId)),
    });
  }

  /**
   * Has to run before cards are offered. `slots` starts as an empty array, and until `clear` has
   * filled it with nulls no free place is found for a material. The clover is reset separately
   * because `clear` leaves it alone.
   */
  initCardUpgrade(): void {
    this.cloverID = null;
    this.clear();
    this.draw();
  }

  // ---------------------------------------------------------------- choosing

  updateUpgradeCardData(card: CardEntry): void {
    // A tap works as a toggle. The main card empties the whole bench, a material leaves its place,
    // and a new card takes the first free place. With slots [A, null, C], tapping D gives [A, D,
    // C], and then tapping A gives [null, D, C]. When no place is free, a new card isn't added.
    const slot = this.slots.findIndex((material) => material?.uniqueId === card.uniqueId);
    const free = this.slots.indexOf(null);
    this.change(() => {
      if (!this.upgradeCardData) this.upgradeCardData = card;
      else if (this.upgradeCardData.uniqueId === card.uniqueId) this.clear();
      else if (slot >= 0) this.slots[slot] = null;
      else if (free >= 0) this.slots[free] = card;
      // This runs after each tap that leaves a main card, also when a material was taken off. A
      // clover that the player removed can therefore come back with the next tap, if
      // `automaticClover` names one.
      if (this.upgradeCardData) this.placeAids(this.upgradeCardData);
    });
  }

  /**
   * The frame for a change of the cards. The step has to come before `draw`, which reads the new
   * state, and `report` comes last, when cards that are no longer held have left the bench. The
   * mark of an earlier success disappears with the first change after it.
   */
  private change(step: () => unknown): void {
    this.beginChoice();
    hide(this.upgradeSuccNode);
    step();
    this.draw();
    this.report();
  }

  /** Takes the cards and the charm away. The clover stays. */
  private clear(): void {
    this.upgradeCardData = null;
    // The scene decides how many materials fit: three children of the node give [null, null,
    // null].
    this.slots = this.upgradeMaterialNode.children.map(() => null);
    this.charmID = null;
    this.clearPayment();
    hide(this.upgradeSuccNode);
  }

  /**
   * Treats the two aids differently: a clover that is already chosen is kept, while a charm named
   * by `automaticCharm` replaces the present one. Only if no charm is named, and the payment isn't
   * `MONEY`, may the diamond mark be shown.
   */
  private placeAids(card: CardEntry): void {
    // A level missing from the saved settings counts as 0.
    const { assistantUpgradeLevel = 0, protectUpgradeLevel = 0 } = accountServerData.getSetupData();
    const charmID = automaticCharm(card, protectUpgradeLevel, this.rule, this.charmID, heldCount);
    this.cloverID ??= automaticClover(card, assistantUpgradeLevel, heldCount);
    if (charmID) this.charmID = charmID;
    else if (this.costType !== COST_TYPE.MONEY && suggestsDiamonds(card, roleValue(ROLE_BASE_ID.UPGRADE_CARD_COUNT)))
      show(this.insuranceSelectNode);
  }

  /**
   * Needs no main card, so a clover can be picked first. The bag closes only when a prop was
   * taken; for an entry of another type it stays open.
   */
  private takeClover({ dataType, propsId = 0 }: ItemRecord): void {
    if (dataType !== DATA_TYPE.PROP) return;
    this.setAids(MathUtil.dec2hex(propsId), this.charmID);
    formMgr.closeFormPath(FormPath.PROP_BAG_FORM);
  }

  /**
   * Leaves the bag open when it refuses. Without a main card it only shows the details of the
   * prop, because the number of charms needed depends on the card's star. With too few charms, a
   * message names that number: 2 held of 3 needed is refused, 3 of 3 is taken. At the highest star
   * there is no rule, so 0 are needed and the charm passes here, but `draw` takes it off again.
   */
  private takeCharm(prop: ItemRecord): unknown {
    if (prop.dataType !== DATA_TYPE.PROP) return;
    if (!this.upgradeCardData) return openItemTips(prop);
    const charmID = MathUtil.dec2hex(prop.propsId!);
    const needed = this.rule?.protectPropCount ?? 0;
    if (heldCount(charmID) < needed) {
      const { level } = this.upgradeCardData;
      return baseTips.openView(`保级符不足,强化${level}星卡，需要${needed}张保级符,公会可获得大量保级符。`);
    }
    this.setAids(this.cloverID, charmID);
    return formMgr.closeFormPath(FormPath.PROP_BAG_FORM);
  }

  /**
   * Sets both ids at once, so a caller that changes one has to pass the other as it is. No card is
   * tapped here, and unlike `change` this doesn't call `report`.
   */
  private setAids(cloverID: string | null, charmID: string | null): void {
    this.beginChoice();
    this.cloverID = cloverID;
    this.charmID = charmID;
    this.draw();
  }

  /**
   * While the main card has at most `SAFE_STARS` stars, the payment marks don't react. Without a
   * main card they do, so the payment can be chosen first.
   */
  protected override flip(mark: Node, other: Node): void {
    if (!this.upgradeCardData || this.upgradeCardData.level > SAFE_STARS) super.flip(mark, other);
  }

  // ---------------------------------------------------------------- showing

  /** Cards that the player doesn't have any more are taken away. */
  draw(): void {
    const card = heldCard(this.upgradeCardData?.uniqueId);
    // The look-up found nothing although a main card was chosen, so that card is gone. Its
    // materials, its charm and the payment go with it.
    if (!card && this.upgradeCardData) this.clear();
    this.upgradeCardData = card;
    // A material that is gone leaves null in its place, so the others keep their positions.
    this.slots = this.slots.map((material) => heldCard(material?.uniqueId));
    this.upgradeCardCountLabel.text = `总强化次数:${roleValue(ROLE_BASE_ID.UPGRADE_CARD_COUNT)}`;
    this.upgradeCardNameLabel.text = card ? modelNameOf(card.cardId) : '';
    showCard(this.upgradeCardNode, card, () => this.change(() => this.clear()));
    this.upgradeMaterialNode.children.forEach((holder, slot) => {
      // Replacing one element by null keeps the length of the array: emptying place 1 of [A, B, C]
      // gives [A, null, C]. Removing the element would shift C to another holder.
      showCard(holder, this.slots[slot] ?? null, () => this.change(() => this.slots.splice(slot, 1, null)));
    });
    // Not waited for, so the rest of the panel is drawn without a pause.
    void showTalents(this.baseAttrGridNode, card, (slot) =>
      baseTips.openView(`卡牌强化到${RandAttrColor[slot]!.desc}星,随机生成一条属性`),
    );
    this.updateAssistantProtectGrid();
    // Has to come after the aids were checked, since the chance is worked out with the clover that
    // is left.
    this.calculateUpgradeCardRate();
  }

  /** The clover and the charm are taken away if the player doesn't have enough of them any more. */
  private updateAssistantProtectGrid(): void {
    const { rule, cloverID, charmID } = this;
    // The clover must be known to the config and held at least once. It is checked only when there
    // is a rule, so one picked ahead of the main card stays.
    if (rule && cloverID && !(analysesPropConfig.getAssistantInfoByID(cloverID) && heldCount(cloverID) > 0))
      this.cloverID = null;
    const charms = charmID ? heldCount(charmID) : 0;
    const charmsNeeded = rule?.protectPropCount ?? 0;
    // Without a rule the charm goes at once. With one, all the charms needed have to be there: 2
    // held of 3 needed removes it, 3 of 3 keeps it.
    if (!rule || charms < charmsNeeded) this.charmID = null;
    showProp(this.assistantGridNode, heldProp(this.cloverID), () => this.setAids(null, this.charmID));
    showProp(this.protectGridNode, heldProp(this.charmID), () => this.setAids(this.cloverID, null)).updateCount(0);
    // The number needed stands before the number held: 3 needed and 7 held give "3/7".
    this.protectPropCountLabel.text = this.charmID ? `${charmsNeeded}/${charms}` : '';
  }

  private calculateUpgradeCardRate(): void {
    const card = this.upgradeCardData;
    const rate = card && upgradeRate(card, this.materials, this.costType, propNumber(this.cloverID));
    // Kept for `onClickCardUpgrade`, which checks the player's currencies against the same costs
    // that are shown here.
    this.rate = rate;
    this.probabilityLabel.text = rate ? percent(rate.baseProbability) : '0';
    this.costCoinLabel.text = MathUtil.toFixedWan(costIn(rate, COST_TYPE.COIN), 0);
    this.costInsuranceLabel.text = MathUtil.toFixedWan(costIn(rate, COST_TYPE.INSURANCE));
    this.costMoneyLabel.text = MathUtil.toFixedWan(costIn(rate, COST_TYPE.MONEY));
    // A missing main card and a chance of 0 both switch the button off.
    this.cardUpgradeBtn.interactable = (rate?.baseProbability ?? 0) > 0;
    this.upgradeTipLabel.text = paymentTip(card, this.costType);
  }

  // ---------------------------------------------------------------- requests

  private onClickCardUpgrade() {
    // Returns the request, or sends nothing if there is no main card or a currency falls short.
    // Holding exactly the cost is enough: 500 held for a cost of 500 passes, 499 doesn't.
    const { upgradeCardData: card, materials, costType } = this;
    if (!card) return;
    const short = CURRENCIES.find(([currency]) => roleValue(currency) < costIn(this.rate, currency));
    if (short) return slideTips.addTips(`${short[1]}${costIn(this.rate, short[0])}`);
    const [clover, charm] = [propNumber(this.cloverID), propNumber(this.charmID)];
    const ids = materials.map(({ uniqueId }) => uniqueId);
    return logicClient.ApiCardUpgrade(card.uniqueId, ids, clover, costType, charm);
  }

  private showOutcome(hasWon: boolean, card: CardEntry | null): void {
    // Set for both outcomes, so a failure right after a success removes the mark.
    this.upgradeSuccNode.active = hasWon;
    if (hasWon && card && card.level >= CELEBRATED_STAR)
      void formMgr.openFormPath(FormPath.UPGRADE_SUCC_FORM, '恭喜您强化成功', card);
  }

  private onClickLockCard(): unknown {
    const card = heldCard(this.upgradeCardData?.uniqueId);
    // The second tap of a double tap is dropped; otherwise it would undo the first one.
    return card && !isDoubleTap(this.lockCardBtn.node) && toggleLock(this.lockCardBtn, card);
  }
}
register('CardUpgrade', CardUpgrade);
