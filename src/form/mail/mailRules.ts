/** What a mail holds, and what the player may do with it while he reads it. */
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { roleServerData } from '../../data/roleServerData';
import { DATA_TYPE, MAIL_AFFIX_FLAG, MAIL_LIMIT, MAIL_TYPE, ROLE_BASE_ID } from '../../define';
import type { MailData } from '../../protocols/records';
import { itemsInText, type PropRecord } from '../base/items';
import { priceInWords } from '../base/price';
import { plainName, plainWords } from '../base/words';
import type { Price } from '../tips/message';

const { COIN, MONEY } = ROLE_BASE_ID;

export const isOwn = (mail: MailData) => mail.senderUin === roleServerData.getCurrentUin();
export const isWaiting = (mail: MailData) => mail.affixFlag === MAIL_AFFIX_FLAG.HAVE_AFFIX;
export const isTaken = (mail: MailData) => mail.affixFlag === MAIL_AFFIX_FLAG.GOT_AFFIX;
const isSystem = (mail: MailData) => mail.mailType === MAIL_TYPE.SYSTEM;

export const KIND_NAMES: Partial<Record<number, string>> = {
  [MAIL_TYPE.SYSTEM]: '系统邮件',
  [MAIL_TYPE.PRIVATE]: '私人邮件',
  [MAIL_TYPE.TRADE]: '交易邮件',
};

export const senderOf = ({ mailType, senderName }: MailData): string =>
  (mailType !== MAIL_TYPE.PRIVATE && KIND_NAMES[mailType]) || plainName(senderName);

export const subjectOf = ({ subject }: MailData): string => plainWords(subject, MAIL_LIMIT.SUBJECT_MAX_LENGTH);

const item = (propsId: number, propsCount: number): PropRecord => ({ dataType: DATA_TYPE.PROP, propsId, propsCount });
const isPositive = (value: unknown) => Number.isSafeInteger(value) && (value as number) > 0;

/** The list of items was sent by another player's client, so entries that aren't valid items are left out. */
export const itemsIn = ({ awardData }: MailData): PropRecord[] =>
  itemsInText(awardData, (entry: PropRecord | null) =>
    entry && isPositive(entry.propsId) && isPositive(entry.propsCount) ? item(entry.propsId, entry.propsCount) : [],
  );

/** In a mail from the system, money is a gift and shows behind the items. In a player's mail it is the price. */
export function attachmentsOf(mail: MailData): PropRecord[] {
  const sums = isSystem(mail) ? [item(MONEY, mail.money), item(COIN, mail.coin)] : [];
  return [...itemsIn(mail), ...sums.filter(({ propsCount }) => propsCount > 0)];
}

/** What the receiver has to pay for the attachment; null when it is free. */
export function priceOf(mail: MailData): Price | null {
  if (isSystem(mail)) return null;
  if (mail.money > 0) return { costType: MONEY, costValue: mail.money };
  return mail.coin > 0 ? { costType: COIN, costValue: mail.coin } : null;
}

/**
 * What the player is asked before this mail is deleted; '' for no question. Mails from the system need none once their
 * items are taken, but a player's letter can't be restored.
 */
export function doubtAboutDeleting(mail: MailData): string {
  if (isWaiting(mail)) return '有附件未领取是否删除?';
  return isSystem(mail) ? '' : '信件删除后不能恢复，是否删除？';
}

interface Controls {
  /** Whether the attachment can be taken now, or taken back by its sender. */
  canTake: boolean;
  canDelete: boolean;
  isPriced: boolean;
  note: string;
}

export function controlsOf(mail: MailData): Controls {
  const hasGoods = isWaiting(mail) && attachmentsOf(mail).length > 0;
  const price = hasGoods ? priceOf(mail) : null;
  const expires = mail.expireTime > 0;
  const hasExpired = expires && mail.expireTime < systemTimeMgr.systemTime;
  const notes: [applies: boolean, note: string][] = [
    [isOwn(mail) && expires, '邮件过期后可以取回附件'],
    [hasExpired, '邮件已过期'],
    [isTaken(mail) && !isSystem(mail), '邮件附件已领取'],
    [price !== null, `付费邮件需要支付${price && priceInWords(price)}`],
  ];
  return {
    canTake: hasGoods && (!isOwn(mail) || !expires || hasExpired),
    canDelete: !(isSystem(mail) && hasGoods) && !(isOwn(mail) && expires && isWaiting(mail)),
    isPriced: price !== null,
    note: notes.find(([applies]) => applies)?.[1] ?? '',
  };
}
