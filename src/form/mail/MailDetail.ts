/*
 * Shows one mail and lets the player take or recover its attachment, or delete it.
 * `updateMailDetail` stores the mail and fills the panel, and `drawControls` sets the note and
 * buttons by the mail rules. It must have run before a button is tapped. Each tap hands on the
 * mail shown at that moment, so questions and requests keep to it even if another mail is opened
 * before they end.
 */
import { BinderForm, binder, follow, isDoubleTap, onTap, setShown } from '../../components/base';
import { askBeforeLoss, askToPay } from '../../dialog/ask';
import { claiming } from '../../dialog/claim';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register, type ScrollView } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { MailData } from '../../protocols/records';
import { fillItems } from '../base/PropGrid';
import {
  attachmentsOf,
  controlsOf,
  isOwn,
  isTaken,
  isWaiting,
  pricesInWords,
  pricesOf,
  senderOf,
  subjectOf,
  textOf,
} from './mailRules';

/**
 * Opacity out of 255, so an attachment that was taken shows at about 55 percent.
 */
const FADED = 140;

/** The panel in which a mail is read. */
export class MailDetail extends BinderForm {
  senderLabel!: Label;
  subjectLabel!: Label;
  textScrollView!: ScrollView;
  textLabel!: Label;
  affixHeadNode!: Node;
  affixNode!: Node;
  payNode!: Node;
  mailDescLabel!: Label;
  deleteBtn!: Button;
  getAffixBtn!: Button;
  recoverAffixBtn!: Button;

  mailData: MailData | null = null;
  /** Called when the player has taken a mail's attachment. He may be reading another mail by then. */
  onTaken: (mail: MailData) => void = () => {};

  bindComponent(): void {
    binder.bindComponent(this);
    // The mail is read when the tap comes, not when the buttons are bound, as there is none yet at
    // that time.
    onTap(this.deleteBtn, () => this.onClickDeleteMail(this.mailData!));
    onTap(this.getAffixBtn, () => this.onClickGetMailAffix(this.mailData!));
    onTap(this.recoverAffixBtn, () => this.onClickRecoverMailAffix(this.mailData!));
  }

  updateMailDetail(mail: MailData): Promise<unknown> {
    const attachments = attachmentsOf(mail);
    // Compared before the new mail is stored, or the ids would always match. A mail that is merely
    // updated keeps its place in the text.
    if (mail.mailId !== this.mailData?.mailId) this.textScrollView.scrollToTop();
    this.mailData = mail;
    this.senderLabel.text = `发件人:${senderOf(mail)}`;
    this.subjectLabel.text = subjectOf(mail);
    this.textLabel.text = textOf(mail);
    setShown(!isOwn(mail), this.getAffixBtn);
    setShown(isOwn(mail), this.recoverAffixBtn);
    setShown(attachments.length > 0, this.affixHeadNode);
    this.affixNode.opacity = isTaken(mail) ? FADED : 255;
    // `drawControls` reads `mailData`, so it may start only after the mail is stored above.
    return Promise.all([follow(this, this.drawControls), fillItems(this.affixNode, attachments)]);
  }

  /** Runs again each minute, since the mail may expire while it is being read. */
  private drawControls(): void {
    const { canTake, canDelete, isPriced, note } = controlsOf(this.mailData!);
    this.mailDescLabel.text = note;
    setShown(isPriced, this.payNode);
    // Both buttons get the same state, though only the one that fits the mail is shown.
    this.getAffixBtn.interactable = canTake;
    this.recoverAffixBtn.interactable = canTake;
    this.deleteBtn.interactable = canDelete;
  }

  private onClickGetMailAffix(mail: MailData): unknown {
    // It may have expired since the last minute began.
    if (!controlsOf(mail).canTake) return this.drawControls();
    // An attachment without a price is requested at once. With a price, the player is asked first,
    // and the question stands only while this mail is shown unchanged and can still be taken, so
    // it also ends when the mail expires.
    const take = () => this.sureGetMailAffix(mail);
    const prices = pricesOf(mail);
    if (!prices.length) return take();
    const isShown = this.whileShown(mail);
    const stands = () => isShown() && controlsOf(mail).canTake;
    return askToPay(`收取附件需要支付${pricesInWords(mail)}, 是否确定 ? `, prices, take, stands);
  }

  /** A question about a mail closes when another mail is shown, or when the attachment was taken meanwhile. */
  private whileShown({ mailId, affixFlag }: MailData): () => boolean {
    // Id and flag were copied when the question was asked. If the attachment is taken meanwhile,
    // the flag differs from the copy, even when the same mail object was changed.
    const isSame = () => this.mailData?.mailId === mailId && this.mailData.affixFlag === affixFlag;
    return () => this.isValid && this.node.activeInHierarchy && isSame();
  }

  private sureGetMailAffix(mail: MailData): Promise<unknown> {
    return request(
      this.getAffixBtn,
      () => logicClient.ApiGetMailAffixById(mail.mailId),
      claiming({
        title: '收取附件成功',
        as: 'toast',
        prefix: '收取附件失败错误ID = ',
        spends: pricesOf(mail).length > 0,
        lost: null,
        // Passes the mail of the request, not `mailData`, which may be another one by the time the
        // reply comes.
        granted: () => this.onTaken(mail),
      }),
    );
  }

  /**
   * The counterpart for the player's own mails: it asks the outbox instead, and there is no price
   * to confirm.
   */
  private onClickRecoverMailAffix(mail: MailData): Promise<unknown> {
    return request(
      this.recoverAffixBtn,
      () => logicClient.ApiGetMailOutboxAffixById(mail.mailId),
      claiming({ title: '取回附件成功', as: 'toast', lost: null, granted: () => this.onTaken(mail) }),
    );
  }

  /** Another mail takes the place of the deleted one, so the second half of a double tap would delete it too. */
  private onClickDeleteMail(mail: MailData): unknown {
    if (isDoubleTap(this.deleteBtn.node)) return;
    const remove = () => this.deleteMail(mail);
    // Only a mail whose attachment still waits needs a question; others are deleted at once.
    return isWaiting(mail) ? askBeforeLoss('有附件未领取是否删除?', remove, this.whileShown(mail)) : remove();
  }

  /**
   * The player's own mails are deleted from the outbox, through a separate call. Success only
   * brings a tip here: `mailData` keeps the deleted mail until `updateMailDetail` is given
   * another.
   */
  private deleteMail(mail: MailData): Promise<unknown> {
    const { mailId } = mail;
    return request(
      this.deleteBtn,
      () => (isOwn(mail) ? logicClient.ApiDeleteMailOutboxById(mailId) : logicClient.ApiDeleteMailDataById(mailId)),
      { as: 'toast', lost: null, granted: () => slideTips.addTips('删除邮件成功') },
    );
  }
}
register('MailDetail', MailDetail);
