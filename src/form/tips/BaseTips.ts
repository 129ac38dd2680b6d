import { BaseForm } from '../../components/base/BaseForm';
import { setPicture } from '../../components/base/pictures';
import { setShown } from '../../components/base/shown';
import { onTap } from '../../components/base/taps';
import { COLOR, FONT, setButtonKind, setPanelHeight, showPrice, Unseen } from '../../components/kit';
import { FORM_TYPE, FormPath } from '../../define/client';
import {
  type Callback,
  kindOf,
  type Message,
  type MessageKeeper,
  type MessageView,
  type Price,
} from '../../dialog/message';
import { type Button, input, Label, type Node, register, type ScrollView, type Sprite, timers } from '../../engine';
import { costIcon } from '../base/itemLook';

const SURE_BUTTON_RETURNS_MS = 10_000;
/** Height of the box above and below the text, and the least height of the text, since a picture stands beside it. */
const [AROUND_WORDS, LEAST_WORDS] = [154, 130];
/** The greatest height of the text, so that both buttons stay on the screen. What is longer can be scrolled. */
const MOST_WORDS = 476;
/** x of the left and of the right button. */
const BUTTON_PLACES = [6, 198] as const;
/** Height of both buttons above the lower edge of the box. */
const BUTTONS_UP = 59;
/** Width of the text. */
export const WIDTH = 372;
/** The room that the sign and the border of a warning take away from the text. */
const WARNING = { left: 50, right: 12, height: 28 };
/** Greatest width of the digits when there is one price, and when there are two. */
const SUM_WIDTHS = [220, 78] as const;
/** Texts with more characters than this are written in smaller letters. */
const LONG = 72;
const SENTENCE = { fontSize: FONT.body, lineHeight: 34, bold: true };
const PARAGRAPH = { fontSize: FONT.note, lineHeight: 28, bold: false };

export const part = (name: string) => `image/form/message/${name}`;

/** Draws the message box. To show a message, call `baseTips` of messageBox.ts, which decides what the box shows. */
export class BaseTips extends BaseForm implements MessageView {
  static override prefabPath = FormPath.BASE_TIPS;
  override formType = FORM_TYPE.UI_LOADING;
  override onlyWhile = () => this.keeper.stands();

  titleText!: Label;
  sureDesc!: Label;
  cancelDesc!: Label;
  descLabel!: Label;
  sureBtn!: Button;
  closeBtn!: Button;
  kindSprite!: Sprite;
  wordsView!: ScrollView;
  wordsNode!: Node;
  sentenceNode!: Node;
  /** The ground and the sign behind the text of a message of the kind 'danger'. */
  warningNode!: Node;
  priceNode!: Node;
  sum1Node!: Node;
  sum2Node!: Node;
  buttonsNode!: Node;

  callSure: Callback | null = null;
  callCancel: Callback | null = null;
  /** Arguments for `callSure`. */
  args: unknown[] = [];

  private keeper!: MessageKeeper;
  private unseen!: Unseen;

  override initForm(keeper: MessageKeeper): void {
    this.keeper = keeper;
  }

  /** Runs whenever the box disappears, also when a battle closes all screens. */
  override onDisable(): void {
    this.keeper.onGone();
  }

  /** Keeps the player from confirming for a while. */
  hideSureBtn(): void {
    const { node } = this.sureBtn;
    node.active = false;
    timers.after(SURE_BUTTON_RETURNS_MS, () => {
      node.active = true;
    });
  }

  showDesc(
    text: string,
    onSure: Callback | null = null,
    onCancel: Callback | null = null,
    more: Pick<Message, 'kind' | 'prices' | 'unasked' | 'isSudden'> = {},
  ): void {
    input.renew(this.node);
    if (more.unasked || more.isSudden) this.unseen.begin();
    else this.unseen.end();
    this.callSure = onSure;
    this.callCancel = onCancel;
    this.sureBtn.node.active = true;
    this.closeBtn.node.active = onCancel !== null;
    const kind = kindOf({ ...more, onCancel });
    // The box doesn't wait for it: a message about a lost line could wait for ever.
    void setPicture(this.kindSprite, part(kind));
    this.placeButtons(kind === 'danger' && onCancel !== null);
    this.showWords(text, kind === 'danger');
    this.showSums(more.prices ?? []);
    this.fitWords();
  }

  /** Makes the box as high as its words, as far as the screen allows. */
  private fitWords(): void {
    const { node, content } = this.wordsView;
    const seen = Math.min(MOST_WORDS, this.wordsNode.height);
    for (const frame of [node, content!.parent!]) frame.height = seen;
    this.wordsView.scrollToTop();
    const height = AROUND_WORDS + Math.max(LEAST_WORDS, seen);
    setPanelHeight(this.node, height);
    this.buttonsNode.y = BUTTONS_UP - height / 2;
  }

  /** In a dangerous question the two buttons change places, so that a hasty tap where "yes" usually is does no harm. */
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
      // The exact amount, without rounding: the player must see what he is going to pay.
      showPrice(place, costIcon(price), price.costValue);
      place.child('amount')!.getComponent(Label)!.maxWidth = SUM_WIDTHS[prices.length > 1 ? 1 : 0];
    });
  }

  override loadForm(): void {
    this.unseen = this.node.findComponent(Unseen)!;
    onTap(this.sureBtn, () => this.keeper.answer(this.callSure, this.args));
    onTap(this.closeBtn, () => this.keeper.answer(this.callCancel, []));
  }
}
register('BaseTips', BaseTips);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BASE_TIPS]: BaseTips;
  }
}
