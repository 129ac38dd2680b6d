/** What a mail holds, and what the player may do with it while he reads it. */
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { plainName, plainText, plainWords, untagged } from '../../core/words';
import { isFromBlocked } from '../../data/blacklist';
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

/**
 * Whether nobody has taken the attachment yet. A player's client sends each letter without the flag. Some servers keep it
 * like that, and set it in none of their own: then what the letter holds tells.
 */
export const isWaiting = (mail: MailData): boolean =>
  mail.affixFlag === MAIL_AFFIX_FLAG.HAVE_AFFIX ||
  (mail.affixFlag === MAIL_AFFIX_FLAG.NONE && (isPlayer(mail.senderUin) ? itemsIn(mail).length > 0 : holdsGoods(mail)));
export const isTaken = (mail: MailData) => mail.affixFlag === MAIL_AFFIX_FLAG.GOT_AFFIX;

const KIND_NAMES: Partial<Record<number, string>> = {
  [SYSTEM]: '系统邮件',
  [PRIVATE]: '私人邮件',
  [TRADE]: '交易邮件',
};

/** The type of a player's mail was written by his client, so it can't make a letter one of the system. */
export function kindOf(mail: MailData): number {
  const { mailType, senderUin } = mail;
  if (!isPlayer(senderUin) || mailType === PRIVATE || mailType === TRADE) return mailType;
  return pricesOf(mail).length ? TRADE : PRIVATE;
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

/** The longest text that is shown, in characters. Players can't write that much, so only harmful mails are cut. */
const LONGEST_TEXT = 1000;

/**
 * Only the tags of a letter of the system are left out, also where that names a player: what he types is no such letter,
 * and stays as he has typed it.
 */
const written = (mail: MailData, words: string) => (mail.mailType === SYSTEM ? untagged(words) : words);

export const subjectOf = (mail: MailData): string =>
  plainWords(written(mail, mail.subject), MAIL_LIMIT.SUBJECT_MAX_LENGTH);
export const textOf = (mail: MailData): string => plainText(written(mail, mail.text), LONGEST_TEXT);

const item = (propsId: number, propsCount: number): PropRecord => ({ dataType: DATA_TYPE.PROP, propsId, propsCount });
const isPositive = (value: unknown) => Number.isSafeInteger(value) && (value as number) > 0;

/**
 * The list of items was sent by another player's client, so entries that aren't valid items are left out. In a mail of the
 * system, the operators may have written the numbers as texts.
 */
export const itemsIn = ({ awardData }: MailData): PropRecord[] =>
  itemsInText(awardData, (entry: PropRecord | null) => {
    const [propsId, propsCount] = [Number(entry?.propsId), Number(entry?.propsCount)];
    return isPositive(propsId) && isPositive(propsCount) ? item(propsId, propsCount) : [];
  });

/** Whether the system gives something that this client can't show. The player shall have it all the same. */
const holdsUnknown = ({ senderUin, awardData }: MailData): boolean =>
  !isPlayer(senderUin) && itemsInText(awardData, (entry: object | null) => entry ?? []).length > 0;

const sumsOf = ({ money, coin }: MailData): Price[] =>
  [
    { costType: MONEY, costValue: money },
    { costType: COIN, costValue: coin },
  ].filter(({ costValue }) => costValue > 0);

/**
 * Whether the server gives what the mail holds, and nobody is paid for it. Such a mail may name a player: who has sold
 * something gets his money from the buyer. But money beside items that a player sends is their price, whatever the type.
 */
function isGiven(mail: MailData): boolean {
  const isFromPlayer = isPlayer(mail.senderUin);
  const [hasItems, hasSums] = [itemsIn(mail).length > 0, sumsOf(mail).length > 0];
  // A player's letter is of this type only when it asks a price for its items. Otherwise the market sends it, with goods
  // that were bought, or with the money for them.
  if (mail.mailType === TRADE) return hasItems ? !hasSums : !isFromPlayer;
  // A server may leave its own mails without a type.
  if (!isFromPlayer) return mail.mailType !== PRIVATE;
  return mail.mailType === SYSTEM && !(hasItems && hasSums);
}

/** Money that is given shows behind the items. */
export function attachmentsOf(mail: MailData): PropRecord[] {
  const sums = isGiven(mail) ? sumsOf(mail) : [];
  return [...itemsIn(mail), ...sums.map(({ costType, costValue }) => item(costType, costValue))];
}

const holdsGoods = (mail: MailData): boolean => attachmentsOf(mail).length > 0 || holdsUnknown(mail);

/** All that the receiver has to pay for the attachment; an empty list when it is free. */
export const pricesOf = (mail: MailData): Price[] => (isGiven(mail) ? [] : sumsOf(mail));

export const pricesInWords = (mail: MailData): string => pricesOf(mail).map(priceInWords).join('和');

/** Whether the player has blocked its sender. What a sale has brought him is his all the same. */
export const isUnwanted = (mail: MailData): boolean =>
  isFromBlocked(mail) && !(isGiven(mail) && attachmentsOf(mail).length > 0);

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
  const hasGoods = isWaiting(mail) && holdsGoods(mail);
  const expires = mail.expireTime > 0;
  const hasExpired = expires && mail.expireTime < systemTimeMgr.systemTime;
  // Once a letter has expired, its attachment belongs to the sender again. What the server gives belongs to nobody else.
  const canTake = hasGoods && (isOwn(mail) ? !expires || hasExpired : !hasExpired || isGiven(mail));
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
