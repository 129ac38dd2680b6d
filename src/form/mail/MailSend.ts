import { BinderForm, binder, follow, onTap, playTap, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { plainName } from '../../core/words';
import { gameServerData } from '../../data/gameServerData';
import { heldCount, type ItemRecord, type PropRecord, padList, propNameOf } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { DATA_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { onRequest } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Label, type Node, register, type Toggle } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RoomRoleData } from '../../protocols/records';
import { PropGrid, showItem } from '../base/PropGrid';
import { fillIn, isLeftOut, onCountTyped, wholeNumberIn } from '../base/typed';
import {
  CURRENCIES,
  type Draft,
  flawOf,
  lacks,
  mailOf,
  type Price,
  parcelText,
  sendableProps,
  stampsFor,
} from './draft';
import { mailToTakeUp, untilSent } from './unsentMail';

const BAG_CELLS = 30;

/** The panel in which a mail is written. The receiver and the price stay when the next mail is begun. */
export class MailSend extends BinderForm {
  receiveBtn!: Button;
  receiveNameLabel!: Label;
  receiveHintNode!: Node;
  mailSubjectEditBox!: EditBox;
  mailTextEditBox!: EditBox;
  propsListNode!: Node;
  affixNode!: Node;
  stampNode!: Node;
  propCountEditBox!: EditBox;
  increaseBtn!: Button;
  decreaseBtn!: Button;
  coinToggle!: Toggle;
  moneyToggle!: Toggle;
  costCoinEditBox!: EditBox;
  costMoneyEditBox!: EditBox;
  payMailText!: Label;
  sendBtn!: Button;

  propsScrollList!: ScrollList<ItemRecord | null>;
  private receiver: Pick<RoomRoleData, 'name' | 'uin'> | null = null;
  private parcel: PropRecord | null = null;
  /** The words that this panel itself has put into the boxes. What the player types is never replaced. */
  private readonly suggested = new Map<EditBox, string>();
  /** The title and the text of the mail that was sent last. */
  private sentWords: readonly string[] = [];

  get isBegun(): boolean {
    return this.parcel !== null || this.mailSubjectEditBox.text !== '' || this.mailTextEditBox.text !== '';
  }

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.receiveBtn, () => formMgr.openFormPath(FormPath.MAIL_SELECT_ROLE_FORM));
    onTap(this.increaseBtn, () => this.changeCount(1));
    onTap(this.decreaseBtn, () => this.changeCount(-1));
    onRequest(this.sendBtn, () => this.onClickSendMail(), {
      as: 'toast',
      lost: '没有收到回音，请到“已发送”里看看是否寄出',
      granted: () => slideTips.addTips('发送成功'),
      done: () => this.beginAnew(),
    });
    onCountTyped(this.propCountEditBox, {
      most: () => (this.parcel ? heldCount(this.parcel.propsId) : 0),
      take: (count) => this.onTouchPropCountToggle(count),
    });
    this.costCoinEditBox.node.on('text-changed', () => this.updateMailText());
    this.costMoneyEditBox.node.on('text-changed', () => this.updateMailText());
    this.coinToggle.node.on('toggle', () => this.updateToggle(this.coinToggle));
    this.moneyToggle.node.on('toggle', () => this.updateToggle(this.moneyToggle));
    this.propsScrollList = await setUpList(this.propsListNode, PropGrid, {
      colCount: 4,
      itemSpaceX: 5,
      itemSpaceY: 5,
      callBack: (cell, item) => this.onClickPropGridEvent(cell, item),
    });
    for (const box of [this.mailSubjectEditBox, this.mailTextEditBox])
      box.node.on('text-changed', () => this.keepWords());
    this.takeUpWords();
  }

  /** Doesn't empty the boxes: a mail that was begun is still there when the player comes back from the other tabs. */
  initMailSend(): Promise<void> {
    return follow(this, this.draw);
  }

  private takeUpWords(): void {
    const unsentMail = mailToTakeUp();
    if (!unsentMail) return;
    this.mailSubjectEditBox.text = unsentMail.subject;
    this.mailTextEditBox.text = unsentMail.text;
    if (unsentMail.to) this.mailSelectRoleData(unsentMail.to);
  }

  private keepWords(): void {
    // Suggested words describe the attachment. The attachment isn't kept, so these words aren't either.
    const typedIn = (box: EditBox) => (box.text === this.suggested.get(box) ? '' : box.text);
    const [subject, text] = [this.mailSubjectEditBox, this.mailTextEditBox].map(typedIn) as [string, string];
    gameServerData.unsentMail = { subject, text, to: this.receiver };
  }

  /** Keeps a mail that is still being sent: the server may refuse it, and then the player gets his words back. */
  forgetWords(): void {
    if (!gameServerData.unsentMail?.isUnderWay) gameServerData.unsentMail = null;
  }

  /** Keeps what the player has typed for his next mail while the last one was on its way. */
  private beginAnew(): void {
    for (const box of [this.mailSubjectEditBox, this.mailTextEditBox])
      if ([...this.sentWords, this.suggested.get(box)].includes(box.text)) box.text = '';
    this.keepWords();
    this.parcel = null;
    this.draw();
  }

  /** Attaches no more than the bag still holds. */
  private draw(): void {
    const { parcel } = this;
    const held = parcel ? heldCount(parcel.propsId) : 0;
    this.propsScrollList.replaceListData(padList(sendableProps(), BAG_CELLS));
    this.propsScrollList.mark({ isChosen: ({ propsId }) => held > 0 && propsId === parcel?.propsId });
    this.attach(parcel && held > 0 ? { ...parcel, propsCount: Math.min(parcel.propsCount, held) } : null);
    if (this.parcel?.propsCount !== parcel?.propsCount) this.updateMailText();
  }

  mailSelectRoleData(receiver: Pick<RoomRoleData, 'name' | 'uin'>): void {
    this.receiver = receiver;
    this.receiveNameLabel.text = `${plainName(receiver.name)}[${receiver.uin}]`;
    setShown(false, this.receiveHintNode);
    this.keepWords();
  }

  // ---------------------------------------------------------------- the attachment

  onClickPropGridEvent({ scrollItemIdx }: PropGrid, { propsId }: ItemRecord): void {
    if (!propsId) return;
    playTap();
    this.suggest(this.mailSubjectEditBox, `发送${propNameOf(propsId)} `);
    this.propsScrollList.selectOnly(scrollItemIdx);
    this.attach({ dataType: DATA_TYPE.PROP, propsId, propsCount: heldCount(propsId) });
    this.updateMailText();
  }

  private attach(parcel: PropRecord | null): void {
    const stamps = parcel && stampsFor(parcel);
    this.parcel = parcel;
    showItem(this.affixNode, parcel);
    showItem(this.stampNode, stamps).setGridGrayscale(stamps !== null && lacks(stamps));
    fillIn(this.propCountEditBox, parcel?.propsCount ?? '');
  }

  private changeCount(step: number): void {
    if (!this.parcel) return;
    const propsCount = this.parcel.propsCount + step;
    if (propsCount >= 1 && propsCount <= heldCount(this.parcel.propsId)) this.attach({ ...this.parcel, propsCount });
    this.updateMailText();
  }

  private onTouchPropCountToggle(propsCount: number): void {
    if (this.parcel) this.attach({ ...this.parcel, propsCount });
    this.updateMailText();
  }

  // ---------------------------------------------------------------- the price

  private get price(): Price | null {
    if (this.coinToggle.checked) return { currency: 'coin', amount: wholeNumberIn(this.costCoinEditBox) };
    return this.moneyToggle.checked ? { currency: 'money', amount: wholeNumberIn(this.costMoneyEditBox) } : null;
  }

  /** Whether the player has typed a price without ticking its currency: his parcel would be given away. */
  private get isPriceIdle(): boolean {
    return !this.price && [this.costCoinEditBox, this.costMoneyEditBox].some((box) => !isLeftOut(box));
  }

  /** An amount that stayed beside an unticked currency would keep the player from giving the parcel away. */
  private updateToggle(own: Toggle): void {
    for (const toggle of [this.coinToggle, this.moneyToggle]) if (toggle !== own) toggle.checked = false;
    if (!this.coinToggle.checked) this.costCoinEditBox.text = '';
    if (!this.moneyToggle.checked) this.costMoneyEditBox.text = '';
    const { price } = this;
    this.payMailText.text = price ? CURRENCIES[price.currency].terms : '付费邮件选择';
    this.updateMailText();
  }

  private updateMailText(): void {
    if (this.parcel) this.suggest(this.mailTextEditBox, parcelText(this.parcel, this.price));
  }

  /** Fills in the box, unless the player has written something of his own there. */
  private suggest(box: EditBox, words: string): void {
    if (box.text && box.text !== this.suggested.get(box)) return;
    box.text = words;
    this.suggested.set(box, box.text);
  }

  // ---------------------------------------------------------------- sending

  private onClickSendMail() {
    const draft: Draft = {
      uin: this.receiver?.uin ?? 0,
      receiveName: this.receiveNameLabel.text,
      subject: this.mailSubjectEditBox.text,
      text: this.mailTextEditBox.text,
      parcel: this.parcel,
      price: this.price,
    };
    const flaw = flawOf(draft) ?? (draft.parcel && this.isPriceIdle ? '写了价钱，还没勾上金币或元宝' : null);
    if (flaw) return slideTips.addTips(flaw);
    this.sentWords = [draft.subject, draft.text];
    const role = roleServerData.getRoleData();
    return role ? untilSent(logicClient.ApiSendMailData(mailOf(draft, role))) : undefined;
  }
}
register('MailSend', MailSend);
