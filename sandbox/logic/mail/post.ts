/**
 * The post office. A letter is stored once, though it lies in two boxes, so that its attachment can only be taken once:
 * by the receiver, or by the sender after it has expired.
 */
import type { AwardPropInfo } from '../../../src/config/records/prop';
import { MathUtil } from '../../../src/core/mathUtil';
import { DAY, dateText } from '../../../src/core/timeUtil';
import {
  GAME_CODE,
  GAME_PROP_ID,
  MAIL_AFFIX_FLAG,
  MAIL_LIMIT,
  MAIL_READ_FLAG,
  MAIL_TYPE,
  ROLE_BASE_ID,
} from '../../../src/define';
import type { AwardItemData, MailData } from '../../../src/protocols/records';
import { keptByWorld } from '../../kept';
import type { Player } from '../../Player';
import type { World } from '../../World';

const { NONE, HAVE_AFFIX, GOT_AFFIX } = MAIL_AFFIX_FLAG;

export type Box = 'inbox' | 'outbox';

export interface Letter {
  mail: Omit<MailData, 'readFlag'>;
  /** The boxes in which the letter still lies, and whether it was read there. */
  boxes: Partial<Record<Box, MAIL_READ_FLAG>>;
}

export interface Draft {
  subject: string;
  text: string;
  props?: readonly AwardPropInfo[];
  /** A gift if the system sends the letter, a price if a player does. */
  coin?: number;
  money?: number;
  /** Without a sender the letter comes from the system, and never expires. */
  sender?: Player;
}

/** The newest letter first. */
const officeOf = keptByWorld('post', () => ({ lastId: 0, letters: [] as Letter[] }));

const ownerOf = ({ mail }: Letter, box: Box) => (box === 'inbox' ? mail.uin : mail.senderUin);

export const lettersOf = ({ world, uin }: Player, box: Box): Letter[] =>
  officeOf(world).letters.filter((letter) => box in letter.boxes && ownerOf(letter, box) === uin);

export const mailIn = ({ mail, boxes }: Letter, box: Box): MailData => ({ ...mail, readFlag: boxes[box] ?? 0 });

export const isWaiting = ({ mail }: Letter) => mail.affixFlag === HAVE_AFFIX;

export const hasExpired = ({ mail }: Letter, world: World) => mail.expireTime > 0 && mail.expireTime < world.now();

function push(player: Player | undefined, box: Box, mail: MailData | null, arrDeleteMailIdList: number[] = []): void {
  if (box === 'inbox') player?.push('logic/notify/NotifyUpdateMailData', { mailData: mail, arrDeleteMailIdList });
  else player?.push('logic/notify/NotifyUpdateMailOutboxData', { mailOutboxData: mail, arrDeleteMailIdList });
}

/** Shows a changed letter to those in whose boxes it lies. */
export function publish(world: World, letter: Letter): void {
  for (const box of Object.keys(letter.boxes) as Box[]) {
    push(world.accounts.findPlayer(ownerOf(letter, box)), box, mailIn(letter, box));
  }
  world.memory?.touch();
}

/** Sends a letter. Attached things are not taken from anybody here: the caller has done that. */
export function sendMail(receiver: Player, { subject, text, props = [], coin = 0, money = 0, sender }: Draft): Letter {
  const { world } = receiver;
  const office = officeOf(world);
  const hasSum = coin > 0 || money > 0;
  const items = props.map(({ propID, propCount }) => ({ propsId: MathUtil.hex2int(propID), propsCount: propCount }));
  const playersKind = hasSum ? MAIL_TYPE.TRADE : MAIL_TYPE.PRIVATE;
  const letter: Letter = {
    mail: {
      mailId: ++office.lastId,
      messageId: 0,
      peerUid: 0,
      subject,
      text,
      coin,
      money,
      uin: receiver.uin,
      receiveName: receiver.role.roleName,
      senderUin: sender?.uin ?? 0,
      senderName: sender?.role.roleName ?? '',
      mailType: sender ? playersKind : MAIL_TYPE.SYSTEM,
      affixFlag: items.length || hasSum ? HAVE_AFFIX : NONE,
      awardData: items.length ? JSON.stringify(items) : '',
      expireTime: sender && items.length ? world.now() + MAIL_LIMIT.MAIL_MAX_VALIDITY_DAYy * DAY : 0,
      buildTime: dateText(world.now()),
    },
    boxes: { inbox: MAIL_READ_FLAG.UNREAD, ...(sender && !sender.isInvented && { outbox: MAIL_READ_FLAG.READ }) },
  };
  office.letters.unshift(letter);
  publish(world, letter);
  return letter;
}

export function discard(player: Player, letter: Letter, box: Box): void {
  const office = officeOf(player.world);
  delete letter.boxes[box];
  if (!Object.keys(letter.boxes).length) office.letters = office.letters.filter((other) => other !== letter);
  push(player, box, null, [letter.mail.mailId]);
}

export function handOver(player: Player, letter: Letter): AwardItemData[] {
  const { mail } = letter;
  const items: { propsId: number; propsCount: number }[] = JSON.parse(mail.awardData || '[]');
  const props = items.map(({ propsId, propsCount }) => ({ propID: MathUtil.dec2hex(propsId), propCount: propsCount }));
  const sums = [
    { propID: GAME_PROP_ID.MONEY_PROPS_ID, propCount: mail.money },
    { propID: GAME_PROP_ID.COIN_PROPS_ID, propCount: mail.coin },
  ].filter(({ propCount }) => propCount > 0 && mail.mailType === MAIL_TYPE.SYSTEM);
  Object.assign(mail, { affixFlag: GOT_AFFIX, expireTime: 0 });
  publish(player.world, letter);
  return player.award([...props, ...sums]);
}

/** The receiver pays what a player's letter asks; the money goes to its sender by post. */
export function payFor(player: Player, { mail }: Letter): GAME_CODE {
  if (mail.mailType !== MAIL_TYPE.TRADE) return GAME_CODE.SUCCESS;
  const { coin, money, senderUin, receiveName, subject } = mail;
  const paid = player.pay({ [ROLE_BASE_ID.COIN]: coin, [ROLE_BASE_ID.MONEY]: money });
  const sender = player.world.accounts.findPlayer(senderUin);
  if (paid === GAME_CODE.SUCCESS && sender && !sender.isInvented) {
    sendMail(sender, {
      subject: '货款到了',
      text: `${receiveName}为“${subject.trim()}”付了钱，请查收。`,
      coin,
      money,
    });
  }
  return paid;
}
