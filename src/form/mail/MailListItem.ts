/*
 * Fills a row of the mail list from one mail and passes taps on. A tap on the row or on its stamp
 * cell runs choose, which hands the mail to the list's callBack; in MailForm that opens it.
 */
import { onTap, setShown } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { dateText } from '../../core/timeUtil';
import { plainWords } from '../../core/words';
import { MAIL_READ_FLAG, MAIL_TYPE } from '../../define';
import { SELECT_STATUS } from '../../define/client';
import { type Label, type Node, register } from '../../engine';
import type { MailData } from '../../protocols/records';
import { showItem } from '../base/PropGrid';
import { stampsFor } from './draft';
import { isOwn, isTaken, isWaiting, itemsIn, kindNameOf, subjectOf } from './mailRules';

const LONGEST_TIME = 20;
/**
 * The label starts at -124 in a row that ends at 220: a width of 330 reaches 206, while 244 stops
 * at 120, short of the seal centred at 168.
 */
const TIME_WIDTH = { alone: 330, besideSeal: 244 };

/**
 * An expireTime of 0 means no expiry to show, so the build time stands there instead.
 */
const timeOf = ({ expireTime, buildTime }: MailData) =>
  expireTime > 0 ? `邮件过期:${dateText(expireTime)}` : plainWords(buildTime, LONGEST_TIME);

export class MailListItem extends ScrollListItem<MailData> {
  mailIconNode!: Node;
  stampNode!: Node;
  titleLabel!: Label;
  typeLabel!: Label;
  timeLabel!: Label;
  takenNode!: Node;
  readNode!: Node;
  unreadNode!: Node;
  selectNode!: Node;

  override onLoad(): void {
    onTap(this.node, () => void this.choose());
  }

  private choose(): unknown {
    return this.itemData && this.callBack?.(this, this.itemData);
  }

  override updateItem(mail: MailData, index: number): void {
    super.updateItem(mail, index);
    const isRead = mail.readFlag === MAIL_READ_FLAG.READ;
    this.titleLabel.text = subjectOf(mail);
    this.typeLabel.text = kindNameOf(mail);
    // The player's own mail gets no seal when its attachment was taken. It shows no read mark
    // either, since both marks need an attachment that isn't taken.
    const isSealed = isTaken(mail) && !isOwn(mail);
    setShown(isSealed, this.takenNode);
    this.timeLabel.text = timeOf(mail);
    this.timeLabel.maxWidth = isSealed ? TIME_WIDTH.besideSeal : TIME_WIDTH.alone;
    setShown(isRead && !isTaken(mail), this.readNode);
    setShown(!isRead && !isTaken(mail), this.unreadNode);
    this.showStamp(mail);
  }

  override refreshItem(mail: MailData, index: number): void {
    this.updateItem(mail, index);
  }

  /** A mail whose attachment the receiver has to pay for shows its stamps in place of the envelope. */
  private showStamp(mail: MailData): void {
    // Other mails yield an empty list, so parcel is undefined and the envelope stays. Only the
    // first attached item decides the stamps.
    const [parcel] = mail.mailType === MAIL_TYPE.TRADE && isWaiting(mail) ? itemsIn(mail) : [];
    setShown(!parcel, this.mailIconNode);
    const cell = showItem(this.stampNode, parcel ? stampsFor(parcel) : null);
    cell.addGridEvent(() => this.choose());
  }

  override updateItemStatus(mail: MailData | null, status: SELECT_STATUS): boolean {
    // Compares the objects, not their mailId: a newer copy of the same mail doesn't match until
    // the row holds that copy.
    this.selectNode.active = mail === this.itemData && status === SELECT_STATUS.SELECT;
    return this.selectNode.active;
  }
}
register('MailListItem', MailListItem);
