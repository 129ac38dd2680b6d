import { BaseForm } from '../../components/base/BaseForm';
import { setShown } from '../../components/base/shown';
import { onTap } from '../../components/base/taps';
import { COLOR, setButtonKind, setPanelHeight, showPrice } from '../../components/kit';
import { formMgr } from '../../core/formMgr';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, input, isValid, Label, type Node, register, timers } from '../../engine';
import { costIcon } from '../base/itemLook';
import { type Callback, kindOf, type Message, type Price } from './message';

const MAINTENANCE = '系统正在维护中,请稍后再试.....';
const SURE_BUTTON_RETURNS_MS = 10_000;
/** The tray above and below the words, and their least height: the picture stands beside them. */
const [AROUND_WORDS, LEAST_WORDS] = [154, 130];
/** The buttons from the left, and how far they stand over the tray's lower edge. */
const BUTTON_PLACES = [6, 198] as const;
const BUTTONS_UP = 59;
/** Of the words, and what a warning's sign and rim take of it. */
export const WIDTH = 372;
const WARNING = { left: 50, right: 12, height: 28 };
/** Of the digits of one sum, and of each of two. */
const SUM_WIDTHS = [220, 78] as const;
/** Whole paragraphs, such as a rule, are told in smaller letters. */
const LONG = 72;
const SENTENCE = { fontSize: 22, lineHeight: 34, bold: true };
const PARAGRAPH = { fontSize: 18, lineHeight: 28, bold: false };

/** The last message wins, also over one whose box is still being loaded or answered. */
let newest: Message | null = null;
let opening: Promise<BaseTips | null> | null = null;
/** Ends the question in the box unanswered: null when another message takes its place, false when the box goes. */
let decline: (answer: false | null) => void = () => {};
/** What has come unasked while the box was up. Of each kind only the latest waits, or anybody could bury a player in questions. */
const guests = new Map<string, () => unknown>();
/** What the message in the box leads to, if the player can only confirm it: that may be his one way on. */
let wayOn: (() => unknown) | null = null;
/** No question may take that from him, such as what to do about a result that was lost when the servers closed. */
const barsQuestions = () => wayOn !== null && formMgr.checkFormIsShowing(FormPath.BASE_TIPS);
const isTaken = () => opening !== null || formMgr.checkFormIsShowing(FormPath.BASE_TIPS);

function receiveGuests(): void {
  for (const [kind, tell] of guests) {
    if (isTaken()) return;
    guests.delete(kind);
    tell();
  }
}

/** The message box. Call it through `baseTips`. */
export class BaseTips extends BaseForm {
  static override prefabPath = FormPath.BASE_TIPS;
  override formType = FORM_TYPE.UI_LOADING;
  override canDestroy = true;
  override onlyWhile = () => newest?.stands?.() !== false;

  titleText!: Label;
  sureDesc!: Label;
  cancelDesc!: Label;
  descLabel!: Label;
  sureBtn!: Button;
  closeBtn!: Button;
  /** One for each kind of message, named by it. */
  picturesNode!: Node;
  wordsNode!: Node;
  sentenceNode!: Node;
  /** The ground and the sign of a danger. */
  warningNode!: Node;
  priceNode!: Node;
  sum1Node!: Node;
  sum2Node!: Node;
  buttonsNode!: Node;

  callSure: Callback | null = null;
  callCancel: Callback | null = null;
  /** For the confirm callback. */
  args: unknown[] = [];

  /** Resolves when the box is up. Without `onCancel` the player can only confirm. A technical fault is not spelt out. */
  openView(text: string, onSure?: Callback | null, onCancel?: Callback | null, ...args: unknown[]): Promise<void> {
    return this.openVerbatim(text.includes('Error') ? MAINTENANCE : text, onSure, onCancel, ...args);
  }

  /** For a text that holds a player's name or words: whatever they are, they must not pass for a fault. */
  openVerbatim(text: string, onSure?: Callback | null, onCancel?: Callback | null, ...args: unknown[]): Promise<void> {
    return this.show({ text, onSure, onCancel, args });
  }

  async show(message: Message): Promise<void> {
    const { onSure, onCancel, args = [] } = message;
    if (onCancel && barsQuestions()) return;
    decline(null);
    // Mere news that takes the box must not take the way on with it.
    const sure = onSure ?? (isTaken() && !onCancel ? wayOn : null);
    wayOn = sure && !onCancel ? () => sure(...(args as never[])) : null;
    newest = { ...message, onSure: sure };
    // It lies over the box, which could then never be confirmed.
    formMgr.hideLoadingScene();
    opening ??= formMgr.openForm(BaseTips).finally(() => {
      opening = null;
    });
    const box = await opening;
    if (!isValid(box)) return decline(false);
    baseTips = box;
    box.args = newest.args ?? [];
    box.showDesc(newest.text, newest.onSure, newest.onCancel, newest);
  }

  /**
   * Whether the player agrees. A question that he never answers is declined; null says that he could not answer, since
   * another message has taken the box, or leads to his way on.
   */
  async ask(question: string, more: Pick<Message, 'kind' | 'stands'> = {}): Promise<boolean | null> {
    if (barsQuestions()) return null;
    return new Promise((resolve) => {
      void this.show({ ...more, text: question, onSure: () => resolve(true), onCancel: () => resolve(false) });
      decline = resolve;
    });
  }

  /** For what comes unasked, such as an invitation: it must not take the place of a question that is still open. */
  whenFree(tell: () => unknown, kind = 'invitation'): unknown {
    if (!isTaken()) return tell();
    return void guests.set(kind, tell);
  }

  /** Also when a battle sweeps all screens away. */
  override onDisable(): void {
    decline(false);
    // It is still closing.
    void Promise.resolve().then(receiveGuests);
  }

  closeView(): true {
    wayOn = null;
    return formMgr.closeForm(BaseTips);
  }

  /** Takes a message back, but not another that has taken its place. */
  withdraw(text: string): void {
    if (newest?.text === text) this.closeView();
  }

  /** Keeps the player from confirming for a while. */
  hideSureBtn(): void {
    const node = this.sureBtn?.node;
    if (!node) return;
    node.active = false;
    timers.after(SURE_BUTTON_RETURNS_MS, () => {
      node.active = true;
    });
  }

  showDesc(
    text: string,
    onSure: Callback | null = null,
    onCancel: Callback | null = null,
    more: Pick<Message, 'kind' | 'prices'> = {},
  ): void {
    input.renew(this.node);
    this.callSure = onSure;
    this.callCancel = onCancel;
    this.sureBtn.node.active = true;
    this.closeBtn.node.active = onCancel !== null;
    const kind = kindOf({ ...more, onCancel });
    for (const picture of this.picturesNode.children) picture.active = picture.name === kind;
    this.placeButtons(kind === 'danger' && onCancel !== null);
    this.showWords(text, kind === 'danger');
    this.showSums(more.prices ?? []);
    const height = AROUND_WORDS + Math.max(LEAST_WORDS, this.wordsNode.height);
    setPanelHeight(this.node, height);
    this.buttonsNode.y = BUTTONS_UP - height / 2;
  }

  /** Nobody loses anything by tapping where "yes" usually stands. */
  private placeButtons(isDanger: boolean): void {
    setButtonKind(this.sureBtn, isDanger ? 'danger' : 'primary');
    const [left, right] = isDanger ? [this.sureBtn, this.closeBtn] : [this.closeBtn, this.sureBtn];
    left.node.x = BUTTON_PLACES[0];
    right.node.x = BUTTON_PLACES[1];
  }

  private showWords(text: string, isDanger: boolean): void {
    const label = this.descLabel;
    const width = isDanger ? WIDTH - WARNING.left - WARNING.right : WIDTH;
    Object.assign(label, text.length > LONG ? PARAGRAPH : SENTENCE);
    label.wrapWidth = width;
    label.color = isDanger ? COLOR.chilliDark : COLOR.ink;
    label.node.x = isDanger ? WARNING.left - WIDTH / 2 : -WIDTH / 2;
    label.text = text;
    setShown(isDanger, this.warningNode);
    this.sentenceNode.height = label.node.height + (isDanger ? WARNING.height : 0);
    this.warningNode.height = this.sentenceNode.height + 4;
  }

  private showSums(prices: readonly Price[]): void {
    setShown(prices.length > 0, this.priceNode);
    [this.sum1Node, this.sum2Node].forEach((place, i) => {
      const price = prices[i];
      setShown(price !== undefined, place);
      if (!price) return;
      // To the last coin: what is shown is what will be gone.
      showPrice(place, costIcon(price), price.costValue);
      place.child('amount')!.getComponent(Label)!.maxWidth = SUM_WIDTHS[prices.length > 1 ? 1 : 0];
    });
  }

  override loadForm(): void {
    onTap(this.sureBtn, () => this.answer(this.callSure, this.args));
    onTap(this.closeBtn, () => this.answer(this.callCancel, []));
  }

  /** The callback may open the next message, which then takes over this box. */
  private answer(callback: Callback | null, args: unknown[]): void {
    const answered = newest;
    wayOn = null;
    try {
      if (this.onlyWhile()) callback?.(...(args as never[]));
    } finally {
      if (newest === answered) this.closeView();
    }
  }
}
register('BaseTips', BaseTips);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BASE_TIPS]: BaseTips;
  }
}

/** The box shown last; before the first message it has no node. */
export let baseTips = new BaseTips();
