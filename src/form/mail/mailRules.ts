/** What a mail holds, and what the player may do with it while he reads it. */
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { plainName, plainWords } from '../../core/words';
import { itemsInText, type PropRecord } from '../../data/items';
import { isPlayer, roleServerData } from '../../data/roleServerData';
import { DATA_TYPE, MAIL_AFFIX_FLAG, MAIL_LIMIT, MAIL_TYPE, ROLE_BASE_ID } from '../../define';
import type { Price } from '../../dialog/message';
import type { MailData } from '../../protocols/records';
import { priceInWords } from '../base/price';

const { COIN, MONEY } = ROLE_BASE_ID;
const { SYSTEM, PRIVATE, TRADE } = MAIL_TYPE;

/** Whether the player has sent it. Nobody writes to himself, so what he receives is never his own. */
export function isOwn({ uin, senderUin }: MailData): boolean {
  const own = roleServerData.getCurrentUin();
  return senderUin === own && uin !== own;
}

export const isWaiting = (mail: MailData) => mail.affixFlag === MAIL_AFFIX_FLAG.HAVE_AFFIX;
export const isTaken = (mail: MailData) => mail.affixFlag === MAIL_AFFIX_FLAG.GOT_AFFIX;

const KIND_NAMES: Partial<Record<number, string>> = {
  [SYSTEM]: '系统邮件',
  [PRIVATE]: '私人邮件',
  [TRADE]: '交易邮件',
};

/** The type of a player's mail was written by his client, so it can't make a letter one of the system. */
export function kindOf({ mailType, senderUin, money, coin }: MailData): number {
  if (!isPlayer(senderUin) || mailType === PRIVATE || mailType === TRADE) return mailType;
  return money > 0 || coin > 0 ? TRADE : PRIVATE;
}

const isSystem = (mail: MailData) => kindOf(mail) === SYSTEM;

export const kindNameOf = (mail: MailData): string => KIND_NAMES[kindOf(mail)] ?? KIND_NAMES[SYSTEM]!;

/** What a player may call himself to pass for the makers of the game. His number then tells that he is a player. */
const OFFICIAL = /系统|官方/;

export function senderOf(mail: MailData): string {
  const { senderUin, senderName } = mail;
  const kind = kindOf(mail);
  if (kind !== PRIVATE && KIND_NAMES[kind]) return KIND_NAMES[kind];
  const name = plainName(senderName || String(senderUin || ''));
  return OFFICIAL.test(name) ? `${name}[${senderUin}]` : name;
}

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

/** All that the receiver has to pay for the attachment; an empty list when it is free. */
export function pricesOf(mail: MailData): Price[] {
  if (isSystem(mail)) return [];
  const prices = [
    { costType: MONEY, costValue: mail.money },
    { costType: COIN, costValue: mail.coin },
  ];
  return prices.filter(({ costValue }) => costValue > 0);
}

export const pricesInWords = (mail: MailData): string => pricesOf(mail).map(priceInWords).join('和');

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
  const expires = mail.expireTime > 0;
  const hasExpired = expires && mail.expireTime < systemTimeMgr.systemTime;
  // Once a letter has expired, its attachment belongs to the sender again. A gift of the system belongs to nobody else.
  const canTake = hasGoods && (isOwn(mail) ? !expires || hasExpired : !hasExpired || isSystem(mail));
  const isPriced = hasGoods && !hasExpired && pricesOf(mail).length > 0;
  const notes: [applies: boolean, note: string][] = [
    [isOwn(mail) && expires, '邮件过期后可以取回附件'],
    [hasExpired, '邮件已过期'],
    [isTaken(mail) && !isSystem(mail), '邮件附件已领取'],
    [isPriced, `付费邮件需要支付${pricesInWords(mail)}`],
  ];
  return {
    canTake,
    canDelete: !(isSystem(mail) && canTake && !hasExpired) && !(isOwn(mail) && expires && isWaiting(mail)),
    isPriced,
    note: notes.find(([applies]) => applies)?.[1] ?? '',
  };
}
