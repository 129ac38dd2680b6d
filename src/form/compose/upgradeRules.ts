/** What the upgrade panel adds by itself, and what it tells about the ways to pay. */
import type { CardUpgradeRule } from '../../config/records/card';
import { COST_TYPE, ITEM_BIND_STATUS } from '../../define';
import type { CardData } from '../../protocols/records';

type Card = Pick<CardData, 'level' | 'bind'>;
/** How many of a prop the player holds. */
export type Held = (propID: string) => number;
export type CharmRule = Pick<CardUpgradeRule, 'protectPropCount' | 'protectPropID' | 'protectBindID'>;

/** Up to this star, a failure doesn't cost a star, so the card needs no protection. */
export const SAFE_STARS = 5;
const BEGINNER_UPGRADES = 200;
const LAST_INSURED_STAR = 15;

export const isBound = ({ bind }: Card) => bind === ITEM_BIND_STATUS.BIND_ED;

/** The clovers for cards from a certain star on. Higher stars come first, and better clovers too. */
const CLOVER_BANDS = [
  { from: 15, bound: ['0x123200c2', '0x123200c1'], unbound: ['0x123200b2', '0x123200b1', '0x123200b0'] },
  { from: 12, bound: ['0x123200e0', '0x123200a0', '0x12320080'], unbound: ['0x123200d0', '0x12320090', '0x12320040'] },
  { from: 6, bound: ['0x12320070', '0x12320060', '0x12320050'], unbound: ['0x12320030', '0x12320020', '0x12320010'] },
  { from: 2, bound: ['0x12320060', '0x12320050'], unbound: ['0x12320020', '0x12320010'] },
];

export function automaticClover(card: Card, upToStar: number, held: Held): string | null {
  if (card.level > upToStar) return null;
  const bands = CLOVER_BANDS.filter(({ from }) => card.level >= from);
  return bands.flatMap((band) => (isBound(card) ? band.bound : band.unbound)).find((id) => held(id) > 0) ?? null;
}

/** The charm that is added by itself. The player's last charms are left for him to add. */
export function automaticCharm(
  card: Card,
  upToStar: number,
  rule: CharmRule | undefined,
  placed: string | null,
  held: Held,
): string | null {
  if (!rule || card.level <= SAFE_STARS || card.level > upToStar) return null;
  const wanted = isBound(card) ? [rule.protectBindID, rule.protectPropID] : [placed ?? rule.protectPropID];
  return wanted.find((id) => held(id) > rule.protectPropCount) ?? null;
}

/**
 * Whether the panel selects payment with diamonds by itself, which protects the card's stars. It only helps beginners
 * in this way, and only with bound cards, because this payment binds the card.
 */
export const suggestsDiamonds = (card: Card, upgradeCount: number): boolean =>
  upgradeCount < BEGINNER_UPGRADES && isBound(card) && card.level > SAFE_STARS && card.level <= LAST_INSURED_STAR;

/** What the chosen payment does for the player. */
export function paymentTip(card: Card | null, costType: number): string {
  if (card && card.level <= SAFE_STARS) return '强化5星及以下星级,主卡不掉星,副卡消失。';
  if (costType === COST_TYPE.MONEY) return '使用元宝副卡不消失,主卡不降星绑定状态不变';
  return costType ? '使用钻石副卡不消失,主卡不降星会被绑定' : '选中钻石或元宝强化,大幅度提升成功率';
}

type Talented = Pick<CardData, 'randAttr2' | 'randAttr4'>;

/** Whether one of the card's talents is above the lowest level. */
export const isGifted = ({ randAttr2, randAttr4 }: Talented) => randAttr2 > 1 || randAttr4 > 1;

/** The question before a card is used up; null if there is no reason to ask. */
export function doubtAbout(material: Talented & Pick<CardData, 'level'>, main: Card): string | null {
  if (isGifted(material)) return '当前有中级以上天赋,是否确认选择?';
  return main.level < material.level ? '当前选择的副卡要高于主卡,是否确认选择?' : null;
}
