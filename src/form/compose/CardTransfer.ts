/*
 * Turns a card into the next form of its chain, with a chance that depends on the chosen payment.
 * The chosen card is kept here and the payment in the base class. A tap on a card, a changed
 * privilege or fresh data leads to draw, which works out the successor, vouchers, chance and costs
 * again. The server's answer may be a loss: only a win clears the choice and opens the success
 * form.
 */
import { setGrey } from '../../components/kit';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { modelNameOf } from '../../data/items';
import { COST_TYPE } from '../../define';
import { FormPath, HELP_POP_UP_TYPE } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CardEntry } from '../base/cardChoices';
import { percent } from '../base/percent';
import { showPrivilege } from '../base/privilegeLine';
import { heldCard, heldProp, showCard, showProp } from './cells';
import { costIn, transferPrivilege, transferRate } from './chances';
import { modelIDOf, transferRuleOf } from './lists';
import { GamblePanel, isWon, tellOutcome } from './WorkPanel';

/**
 * Looked up by `costType`; 0 stands for no special payment and explains both options.
 */
const NOTES: Record<number, string> = {
  0: '选中钻石转职提升50%成功率,元宝转职100%概率成功',
  [COST_TYPE.INSURANCE]: '使用钻石失败不扣除转职凭证',
  [COST_TYPE.MONEY]: '使用元宝转职100%概率成功',
};

/** The card in its next form; null if there is none. */
function successorOf(card: CardEntry): CardEntry | null {
  // A card without a rule gets an empty chain and so has no successor.
  const chain = transferRuleOf(card)?.arrTransCardIDList ?? [];
  const place = chain.indexOf(modelIDOf(card));
  // In a chain A, B, C, card B stands at 1 and becomes C, while C finds nothing after it. The
  // check on `place` matters: a card outside the chain gives -1, and -1 + 1 would wrongly pick A.
  const nextID = place >= 0 && chain[place + 1];
  // A copy with another `cardId`; level, `uniqueId` and the rest stay those of the present card.
  // The chain holds hex strings, `cardId` is a number.
  return nextID ? { ...card, cardId: MathUtil.hex2int(nextID) } : null;
}

/**
 * Gives an empty text for no card or an unknown model, which clears the label.
 */
const descriptionOf = (card: CardEntry | null) =>
  (card && analysesCardConfig.getModelInfoByID(modelIDOf(card))?.modelDesc) ?? '';

/** Turns a card into its next form. */
export class CardTransfer extends GamblePanel {
  protected readonly help = HELP_POP_UP_TYPE.TRANSFER_CARD;

  baseCardNode!: Node;
  transferCardNode!: Node;
  transferMaterialNode!: Node;
  baseCardNameLabel!: Label;
  transferCardNameLabel!: Label;
  baseCardTransLabel!: Label;
  transferCardLabel!: Label;
  transferTipLabel!: Label;
  cardTransferBtn!: Button;

  baseCardData: CardEntry | null = null;

  protected get chosen() {
    return [this.baseCardData];
  }

  override bindComponent(): void {
    super.bindComponent();
    showPrivilege(this.privilegeLabel!, {
      current: transferPrivilege,
      words: ({ value }) => `转职概率增加${value}%`,
      idle: '使用转职特权道具,可直接增加概率',
      // The privilege adds to the chance, so the rate has to be worked out again.
      changed: () => this.draw(),
    });
    this.onSpend(this.cardTransferBtn, () => this.onClickCardTransfer(), {
      as: 'toast',
      // An accepted request can still be a failed transfer, so the outcome is read from
      // `transferStatus`.
      granted: ({ transferStatus }) => tellOutcome(isWon(transferStatus), '转职失败'),
      // After a loss the card stays chosen for another try. The card is looked up by the ID in the
      // answer, before celebrate clears the choice.
      done: ({ transferStatus, uniqueId }) => isWon(transferStatus) && this.celebrate(heldCard(uniqueId)),
    });
  }

  /**
   * The payment is cleared along with the card, so the next card doesn't start with a costly one
   * still ticked. It does not report; callers that need that do it themselves.
   */
  initCardTransfer(): void {
    this.baseCardData = null;
    this.clearPayment();
    this.draw();
  }

  /** Chooses a card. If it is chosen already, it is taken away again. */
  addTransferCardData(card: CardEntry): void {
    this.beginChoice();
    if (card.uniqueId === this.baseCardData?.uniqueId) this.initCardTransfer();
    else {
      this.baseCardData = card;
      this.draw();
    }
    this.report();
  }

  /** Takes the card away after a success, so that nobody pays for another transfer by accident. */
  private celebrate(card: CardEntry | null): void {
    this.initCardTransfer();
    this.report();
    if (card) void formMgr.openFormPath(FormPath.UPGRADE_SUCC_FORM, '恭喜您转职成功', card);
  }

  draw(): void {
    // Renews the card from the current data. If it is gone, all that follows is drawn empty.
    const card = heldCard(this.baseCardData?.uniqueId);
    this.baseCardData = card;
    const successor = card && successorOf(card);
    // The same card is passed back in, which addTransferCardData treats as a second tap and takes
    // it away.
    showCard(this.baseCardNode, card, () => this.addTransferCardData(card!));
    showCard(this.transferCardNode, successor);
    this.baseCardNameLabel.text = card ? modelNameOf(card.cardId) : '';
    this.transferCardNameLabel.text = successor ? modelNameOf(successor.cardId) : '';
    this.baseCardTransLabel.text = descriptionOf(card);
    this.transferCardLabel.text = descriptionOf(successor);
    const vouchers = (card && transferRuleOf(card)?.arrTransPropIDList) ?? [];
    this.transferMaterialNode.children.forEach((holder, i) => {
      const voucher = heldProp(vouchers[i]);
      // Greys a voucher of which the player has none. A cell without a voucher gives undefined,
      // not 0, and stays ungreyed.
      showProp(holder, voucher).setGridGrayscale(voucher?.propsCount === 0);
    });
    this.calculateTransferCardRate();
  }

  private calculateTransferCardRate(): void {
    // Null without a card, which shows 0 as the chance and greys the button.
    const rate = this.baseCardData && transferRate(this.baseCardData, this.costType);
    this.transferTipLabel.text = NOTES[this.costType];
    this.probabilityLabel.text = rate ? percent(rate.baseProbability) : '0';
    this.costCoinLabel.text = costIn(rate, COST_TYPE.COIN);
    this.costInsuranceLabel.text = costIn(rate, COST_TYPE.INSURANCE);
    this.costMoneyLabel.text = costIn(rate, COST_TYPE.MONEY);
    // A chance of 0 greys the button just as a missing rate does.
    setGrey(this.cardTransferBtn, !rate?.baseProbability);
  }

  private onClickCardTransfer() {
    const card = this.baseCardData;
    // Also covers the `!` below: a card without a rule has no successor and has already returned.
    if (!card || !successorOf(card)) return;
    const { level } = transferRuleOf(card)!;
    // With level 3 required, a card of level 2 gets the message and nothing is sent; level 3
    // itself is enough.
    if (card.level < level) return void baseTips.openView(`被转职卡需要达到${level}星才能转职`);
    return logicClient.ApiCardTransfer(card.uniqueId, this.costType);
  }
}
register('CardTransfer', CardTransfer);
