/** What a mail holds, and what the player may do with it while he reads it. */
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { plainName, plainText, plainWords, untagged } from '../../core/words';
import { itemsInText, type PropRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { DATA_TYPE, MAIL_AFFIX_FLAG, MAIL_LIMIT, MAIL_TYPE, ROLE_BASE_ID } from '../../define';
import type { Price } from '../../dialog/message';
import type { MailData } from '../../protocols/records';
import { priceInWords } from '../base/price';

const { COIN, MONEY } = ROLE_BASE_ID;
const { SYSTEM, PRIVATE, TRADE } = MAIL_TYPE;

/** Whether the player has sent it. */
export const isOwn = ({ senderUin }: MailData): boolean => senderUin === roleServerData.getCurrentUin();

/** Whether nobody has taken the attachment yet. */
export const isWaiting = ({ affixFlag }: MailData): boolean => affixFlag === MAIL_AFFIX_FLAG.HAVE_AFFIX;
export const isTaken = ({ affixFlag }: MailData): boolean => affixFlag === MAIL_AFFIX_FLAG.GOT_AFFIX;

/** The system's mails are gifts. Money in a player's letter is the price of its items. */
const isSystem = ({ mailType }: MailData): boolean => mailType === SYSTEM;

const KIND_NAMES: Partial<Record<number, string>> = {
  [SYSTEM]: '系统邮件',
  [PRIVATE]: '私人邮件',
  [TRADE]: '交易邮件',
};

export const kindNameOf = ({ mailType }: MailData): string => KIND_NAMES[mailType] ?? KIND_NAMES[SYSTEM]!;

/** What a player may call himself to pass for the makers of the game. His number then tells that he is a player. */
const OFFICIAL = /系统|官方/;

export function senderOf(mail: MailData): string {
  const { mailType, senderUin, senderName } = mail;
  if (mailType !== PRIVATE) return kindNameOf(mail);
  const name = plainName(senderName || String(senderUin || ''));
  return OFFICIAL.test(name) ? `${name}[${senderUin}]` : name;
}

/** The longest text that is shown, in characters. Players can't write that much, so only harmful mails are cut. */
const LONGEST_TEXT = 1000;

/** The system's letters may have tags. What a player types stays as he has typed it. */
const written = (mail: MailData, words: string) => (isSystem(mail) ? untagged(words) : words);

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

const sumsOf = ({ money, coin }: MailData): Price[] =>
  [
    { costType: MONEY, costValue: money },
    { costType: COIN, costValue: coin },
  ].filter(({ costValue }) => costValue > 0);

/** Money that is given shows behind the items. */
export function attachmentsOf(mail: MailData): PropRecord[] {
  const sums = isSystem(mail) ? sumsOf(mail) : [];
  return [...itemsIn(mail), ...sums.map(({ costType, costValue }) => item(costType, costValue))];
}

/** All that the receiver has to pay for the attachment; an empty list when it is free. */
export const pricesOf = (mail: MailData): Price[] => (isSystem(mail) ? [] : sumsOf(mail));

export const pricesInWords = (mail: MailData): string => pricesOf(mail).map(priceInWords).join('和');

interface Controls {
  /** Whether the attachment can be taken now, or taken back by its sender. */
  canTake: boolean;
  canDelete: boolean;
  isPriced: boolean;
  note: string;
}

export function controlsOf(mail: MailData): Controls {
  // The system may give something that this client can't show.
  const hasGoods = isWaiting(mail) && (isSystem(mail) || itemsIn(mail).length > 0);
  const expires = mail.expireTime > 0;
  const hasExpired = expires && mail.expireTime < systemTimeMgr.systemTime;
  // Once a letter has expired, its attachment belongs to the sender again. What the server gives belongs to nobody else.
  const canTake = hasGoods && (isOwn(mail) ? !expires || hasExpired : !hasExpired || isSystem(mail));
  const isPriced = hasGoods && !hasExpired && pricesOf(mail).length > 0;
  const notes: [applies: boolean, note: string][] = [
    [isTaken(mail) && !isSystem(mail), '邮件附件已领取'],
    [isOwn(mail) && expires && hasGoods, '邮件过期后可以取回附件'],
    [hasExpired, '邮件已过期'],
    [isPriced, `付费邮件需要支付${pricesInWords(mail)}`],
  ];
  return {
    canTake,
    canDelete: !(isSystem(mail) && canTake && !hasExpired) && !(isOwn(mail) && expires && isWaiting(mail)),
    isPriced,
    note: notes.find(([applies]) => applies)?.[1] ?? '',
  };
}
