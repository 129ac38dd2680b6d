/*
 * Makes cards of one chosen kind, singly or several at once, with an optional spice that sets
 * their stars. The state is small: the kind, the spice ID, the wanted count and whether a kind was
 * tapped yet. Rule, usable spice and counts are derived from it on demand. Each change ends in
 * show, which redraws the whole panel; draw does the same after first dropping a spice that ran
 * out. The button sends the request, and tellMade announces the result.
 */
import { onTap, setShown } from '../../components/base';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { AwardPropInfo } from '../../config/records/prop';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { cardServerData } from '../../data/cardServerData';
import { cardRecordOfModel, type ItemRecord, modelNameOf } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { AUDIO_FILE_PATH, DATA_TYPE, PROP_SUBTYPE } from '../../define';
import { FormPath, HELP_POP_UP_TYPE } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, input, type Label, type Node, register, type Toggle } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { Res } from '../../protocols';
import { cardCapacity } from '../base/cardChoices';
import { stackCosts } from '../base/costs';
import { discountText } from '../base/privilege';
import { showPrivilege } from '../base/privilegeLine';
import { fillIn, numberIn, onTyped } from '../base/typed';
import { heldProp, propNumber, showCard, showProp } from './cells';
import { makingPrivilege } from './chances';
import { makingRuleOf } from './lists';
import { bestSpice, canMake, firstShort, isEnough, makingBound, makingCosts } from './makingRules';
import { playSound, WorkPanel } from './WorkPanel';

/**
 * Also the limit below which draw drops the chosen spice.
 */
const SPICES_PER_CARD = 5;

/**
 * Read afresh at each call. The result can be 0 or less, which showCount reports as a full bag.
 */
const freeCells = () => cardCapacity() - cardServerData.getCardDataList().size;

/** Makes new cards from a formula and materials; a spice gives them their stars. */
export class CardCompose extends WorkPanel {
  protected readonly help = HELP_POP_UP_TYPE.COMPOSE_CARD;

  composeCardNode!: Node;
  composeFormulaNode!: Node;
  composeMaterialNode!: Node;
  composeSpiceNode!: Node;
  costCaptionNode!: Node;
  costNode!: Node;
  composeCardNameLabel!: Label;
  probabilityLabel!: Label;
  privilegeLabel!: Label;
  makeAllCardTipLabel!: Label;
  makeMaterialCardToggle!: Toggle;
  makeAllCardToggle!: Toggle;
  makeCardCountEditBox!: EditBox;
  cardComposeBtn!: Button;
  exchangeBtn!: Button;
  spiceGridBtn!: Button;
  autoUpgradeBtn!: Button;

  /** The most cards that one request can make. */
  makeAllCount = 1;
  /** How many cards the player wants. */
  makeCount = 1;
  /**
   * The tapped list entry, or null. It is copied rather than changed when the preview needs a star
   * level.
   */
  private kind: ItemRecord | null = null;
  /** True until a kind is tapped after the tab was opened. */
  private isUntouched = true;
  /**
   * An ID in the string form used by the configuration; propNumber converts it for the server. It
   * can be set while `spice` is undefined, when too few are owned.
   */
  private spiceID: string | null = null;

  protected get chosen() {
    return [this.kind];
  }

  /**
   * Undefined without a kind, in which case show draws empty ingredients and no costs.
   */
  private get rule() {
    return this.kind ? makingRuleOf(this.kind) : undefined;
  }

  /** The chosen spice, if the player has enough of it. */
  private get spice() {
    const info = this.spiceID && analysesPropConfig.getSpiceInfoByID(this.spiceID);
    return info && isEnough(info, ownedCount) ? info : undefined;
  }

  /** What can be made of the wanted count. One card is always ordered: without a free place, the player is told. */
  private get shownCount(): number {
    // With 8 wanted and 3 possible this is 3, and with 0 possible it is 1. `makeCount` itself
    // stays 8, so the number rises again once more can be made.
    return Math.max(1, Math.min(this.makeCount, this.makeAllCount));
  }

  /** How many cards the next tap on the button makes. */
  private get orderedCount(): number {
    // The check box decides: unless it is ticked, one card is ordered whatever number was wanted
    // before.
    return this.makeAllCardToggle.checked ? this.shownCount : 1;
  }

  override bindComponent(): void {
    super.bindComponent();
    showPrivilege(this.privilegeLabel, {
      current: makingPrivilege,
      words: (held) => `制作卡牌金币${discountText(held)}`,
      idle: '使用制作卡牌特权道具,减少金币消耗',
      // A privilege changes the price, so the costs have to be drawn again.
      changed: () => this.show(),
    });
    onTap(this.spiceGridBtn, () =>
      formMgr.openFormPath(FormPath.PROP_BAG_FORM, PROP_SUBTYPE.SPICE, '选择香料制作相应等级卡牌', (prop) =>
        this.takeSpice(prop),
      ),
    );
    onTap(this.exchangeBtn, () => this.onClickExchange());
    onTap(this.autoUpgradeBtn, () => formMgr.openFormPath(FormPath.AUTO_UPGRADE_FORM));
    // Either way the box is switched, the wanted count starts again from the most that is
    // possible.
    this.makeAllCardToggle.node.on('toggle', () => this.setCount(this.makeAllCount));
    onTyped(this.makeCardCountEditBox, () => this.takeCount(numberIn(this.makeCardCountEditBox)));
    this.onSpend(this.cardComposeBtn, () => this.onClickCardCompose(), {
      granted: tellMade,
      refused: () => playSound(AUDIO_FILE_PATH.COMPOSE_FAIL),
    });
  }

  /**
   * setSpice comes last because it draws, and must find the kind and both check boxes already
   * reset. The starting spice is the one bestSpice picks from those the player owns, or none.
   */
  initCardCompose(): void {
    this.kind = null;
    this.isUntouched = true;
    this.makeAllCardToggle.checked = false;
    this.makeMaterialCardToggle.checked = false;
    this.setSpice(bestSpice(analysesPropConfig.getSpiceInfoList(), ownedCount)?.propID ?? null);
  }

  /** Chooses a kind of card. If it is chosen already, it is taken away again. */
  updateComposeCardData(kind: ItemRecord): void {
    // A kind without a known name is ignored, and the present choice stays.
    if (!modelNameOf(kind.cardId!)) return;
    this.beginChoice();
    // Stays false even if this tap takes the kind away. The panel then shows the exchange button,
    // which does nothing without a rule.
    this.isUntouched = false;
    this.kind = kind.uniqueId === this.kind?.uniqueId ? null : kind;
    this.show();
    this.report();
  }

  /** A spice that has run out is taken away. From then on the button makes lesser cards. */
  draw(): void {
    // Done before show, so that the star level, count and price all drop in the same pass. With 4
    // left of the chosen spice it is removed; with 5 it stays.
    if (this.spiceID && ownedCount(this.spiceID) < SPICES_PER_CARD) {
      this.spiceID = null;
      input.renew(this.cardComposeBtn.node);
    }
    this.show();
  }

  /**
   * Entries that are not props are ignored and leave the bag open. The numeric ID is turned into
   * the string form that the configuration is searched by.
   */
  private takeSpice({ dataType, propsId = 0 }: ItemRecord): void {
    if (dataType !== DATA_TYPE.PROP) return;
    this.setSpice(MathUtil.dec2hex(propsId));
    formMgr.closeFormPath(FormPath.PROP_BAG_FORM);
  }

  private setSpice(spiceID: string | null): void {
    this.spiceID = spiceID;
    this.show();
  }

  /**
   * A typed number counts only while the check box is ticked, and is cut to what is possible: 50
   * typed with 12 possible gives 12. Otherwise `makeCount` is left alone and the box is handed the
   * possible count.
   */
  private takeCount(count: number): void {
    if (this.makeAllCardToggle.checked) this.setCount(Math.min(count, this.makeAllCount));
    else fillIn(this.makeCardCountEditBox, this.makeAllCount);
  }

  private setCount(count: number): void {
    // An upper bound of 0, or a typed 0, still becomes 1.
    this.makeCount = Math.max(1, count);
    this.show();
  }

  private show(): void {
    const { kind, rule, spice } = this;
    // Previews the card with the stars of the spice. Without a usable spice it has level 0 and is
    // shown as not bound.
    showCard(this.composeCardNode, kind && { ...kind, level: spice?.level ?? 0, bind: spice?.bind ?? 0 });
    // Tapping the spice cell removes the spice.
    showProp(this.composeSpiceNode, heldProp(this.spiceID), () => this.setSpice(null));
    showIngredient(this.composeFormulaNode, rule?.formulaID ? { propID: rule.formulaID, propCount: 1 } : undefined);
    this.composeCardNameLabel.text = kind ? modelNameOf(kind.cardId!) : '';
    this.probabilityLabel.text = this.isUntouched ? '0%' : '100%';
    this.composeMaterialNode.children.forEach((holder, i) => {
      showIngredient(holder, rule?.arrMaterialInfoList[i]);
    });

    // Without a kind there is no rule, so the button can't be pressed, though it is still visible
    // until the first tap on a kind.
    const isReady = rule !== undefined && canMake(rule, ownedCount);
    this.cardComposeBtn.interactable = isReady;
    // The two conditions are exact opposites, so one main button is visible at any time.
    setShown(isReady || this.isUntouched, this.cardComposeBtn);
    setShown(!isReady && !this.isUntouched, this.exchangeBtn);
    // Must run before showCost: it renews `makeAllCount`, on which `orderedCount` and so the price
    // depend. The other way round, the cost would belong to the previous kind or spice.
    this.showCount();
    this.showCost();
  }

  private showCount(): void {
    // The bound takes in ingredients, spice and free places. Without a rule it falls back to 1.
    this.makeAllCount = this.rule ? makingBound(this.rule, this.spice, freeCells(), ownedCount) : 1;
    const box = this.makeCardCountEditBox;
    // The text is left alone while the player is typing in the box. It is empty, which lets the
    // placeholder show, when no kind is chosen and the check box is off.
    if (input.editing !== box) box.text = this.kind || this.makeAllCardToggle.checked ? String(this.shownCount) : '';
    this.makeAllCardTipLabel.text = freeCells() <= 0 ? '卡牌格子不足' : '';
  }

  private showCost(): void {
    // The kind and the spice each bring their own price; makingCosts combines them for the ordered
    // count and the privilege. An empty list stands for no kind.
    const prices = this.rule ? [this.rule.distCostCurrency, this.spice?.distCostCurrency ?? {}] : [];
    stackCosts(this.costNode, this.costCaptionNode, makingCosts(prices, this.orderedCount, makingPrivilege().value));
  }

  private onClickCardCompose() {
    if (!this.kind) return;
    const count = this.orderedCount;
    // With a full bag `orderedCount` is still 1, so 1 > 0 brings up this message. Returning
    // nothing means that no request is sent.
    if (count > freeCells()) return void baseTips.openView('背包空余道具格子不足,先去合成卡牌后再来制作吧');
    const makesMaterials = Number(this.makeMaterialCardToggle.checked);
    return logicClient.ApiCardCompose(this.kind.cardId!, propNumber(this.spiceID), makesMaterials, count);
  }

  /**
   * Opens the exchange for the first ingredient that is short. The title depends on whether that
   * is the formula; without a rule `short` is undefined and no form opens.
   */
  private onClickExchange(): unknown {
    const short = this.rule && firstShort(this.rule, ownedCount);
    const title = short === this.rule?.formulaID ? '配方兑换' : '材料兑换';
    return short && formMgr.openFormPath(FormPath.EXCHANGE_FORM, title, propNumber(short));
  }
}
register('CardCompose', CardCompose);

/**
 * Uses the server's answer, not the panel's state, which may have changed meanwhile. With
 * `makeCount` 3 and `level` 2 the text starts with 制作成功3张2.
 */
function tellMade({ cardId = 0, level = 0, makeCount }: Res<'logic/card/CardCompose'>): void {
  const text = `制作成功${makeCount}张${level} 星[${modelNameOf(cardId)}]`;
  void slideTips.addCardTips(cardRecordOfModel(MathUtil.dec2hex(cardId), level), text);
  playSound(AUDIO_FILE_PATH.COMPOSE_SUCCESS);
}

function showIngredient(holder: Node | null, needed: AwardPropInfo | undefined): void {
  // Owning 2 where 3 are needed greys the cell; owning exactly 3 does not. With nothing needed the
  // value is undefined and the cell is simply drawn empty.
  const isShort = needed && ownedCount(needed.propID) < needed.propCount;
  showProp(holder, heldProp(needed?.propID)).setGridGrayscale(isShort);
}
