/** What may be sent by mail, and the record that is sent. */
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { MathUtil } from '../../core/mathUtil';
import { type PropRecord, propInfoById, propNameOf, propRecord } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { heldProps } from '../../data/propServerData';
import { isPlayer } from '../../data/roleServerData';
import { MAIL_TYPE, TRADE_TYPE } from '../../define';
import type { MailData, RoleData } from '../../protocols/records';

const SHORTEST_TEXT = 4;

/** The currencies in which a mail can be paid, each with its name and what the player reads of such a mail. */
export const CURRENCIES = {
  coin: {
    name: '金币',
    terms: '需要对方支付相应的金币后获取',
    unpriced: '选择付费邮件,金币不能小于等于0',
  },
  money: {
    name: '元宝',
    terms: '需要对方支付相应的元宝后获取',
    unpriced: '选择付费邮件,元宝不能小于等于0',
  },
};

export interface Price {
  currency: keyof typeof CURRENCIES;
  /** The number that the player typed; 0 when he typed something else. */
  amount: number;
}

export interface Draft {
  uin: number;
  receiveName: string;
  subject: string;
  text: string;
  parcel: PropRecord | null;
  price: Price | null;
}

/** The stamps that a mail with this prop needs; null for a prop that can't be sent by mail. */
export function stampsFor({ propsId }: Pick<PropRecord, 'propsId'>): PropRecord | null {
  const postage = analysesGameConfig.getMailPostageInfoByID(MathUtil.dec2hex(propsId));
  return postage ? propRecord(postage.stampID, postage.postCount) : null;
}

export const lacks = ({ propsId, propsCount }: PropRecord) => ownedCount(propsId) < propsCount;

/** What the player holds and may attach to a mail, by rising id. */
export const sendableProps = (): PropRecord[] =>
  heldProps().filter((prop) => propInfoById(prop.propsId)?.trade === TRADE_TYPE.TRADABLE && stampsFor(prop));

export function parcelText({ propsId, propsCount }: PropRecord, price: Price | null): string {
  const sent = `发送${propsCount}个${propNameOf(propsId)}`;
  if (!price || !(price.amount > 0)) return `${sent} `;
  return `付费邮件, ${sent},需要付费${price.amount} ${CURRENCIES[price.currency].name}`;
}

/** Why the mail can't be sent yet, in words for the player: only the first reason. */
export function flawOf({ uin, subject, text, parcel, price }: Draft): string | undefined {
  if (subject.length < SHORTEST_TEXT) return subject ? '标题至少写4个字' : '邮件标题不能为空';
  if (text.length < SHORTEST_TEXT) return text ? '主题至少写4个字' : '邮件主题不能为空';
  if (!uin) return '收件人不能为空';
  const stamps = parcel && stampsFor(parcel);
  if (parcel && !stamps) return '私发邮件道具未配置对应邮票';
  if (stamps && lacks(stamps)) return '私人邮件的附件发送需要邮票';
  if (price && !(price.amount > 0)) return CURRENCIES[price.currency].unpriced;
  if (!isPlayer(uin)) return '请选择需要发送的对象';
  return price && !parcel ? '只有选择邮寄道具才能选择付费方式' : undefined;
}

export function mailOf({ parcel, price, ...letter }: Draft, { uin, roleName }: RoleData): MailData {
  return {
    mailId: 0,
    readFlag: 0,
    affixFlag: 0,
    messageId: 0,
    peerUid: 0,
    expireTime: 0,
    buildTime: '',
    ...letter,
    senderUin: uin,
    senderName: roleName,
    mailType: price ? MAIL_TYPE.TRADE : MAIL_TYPE.PRIVATE,
    awardData: parcel ? JSON.stringify([{ uin, propsId: parcel.propsId, propsCount: parcel.propsCount }]) : '',
    coin: 0,
    money: 0,
    ...(price && { [price.currency]: price.amount }),
  };
}
