/** Kinds of upgrades, skills and talents of cards. */
import { CARD_RAND_ATTR, CARD_SKILL_TYPE, CARD_UPGRADE_TYPE } from '../../src/define';
import { type IconName, icon } from '../art/icons';
import { box, C } from '../art/shapes';
import { series, small, values } from './marks';
import type { PictureSource } from './picture';

const UPGRADES: Partial<Record<CARD_UPGRADE_TYPE, IconName>> = {
  [CARD_UPGRADE_TYPE.NONE]: 'card',
  [CARD_UPGRADE_TYPE.ATTACK_POWER]: 'stage',
  [CARD_UPGRADE_TYPE.COOLING_SPEED]: 'speed',
  [CARD_UPGRADE_TYPE.STRENGTH]: 'equip',
  [CARD_UPGRADE_TYPE.PRODUCTION_SPEED]: 'fire',
  [CARD_UPGRADE_TYPE.ATTACK_SPEED]: 'chilli',
  [CARD_UPGRADE_TYPE.HURT_PERCENT]: 'anise',
};
const SKILLS: Partial<Record<CARD_SKILL_TYPE, IconName>> = {
  [CARD_SKILL_TYPE.NONE]: 'book',
  [CARD_SKILL_TYPE.COOLING]: 'speed',
  [CARD_SKILL_TYPE.HIGH_PRODUCTION]: 'fire',
  [CARD_SKILL_TYPE.STRONG_ATTACK]: 'stage',
  [CARD_SKILL_TYPE.ATTACK_SPEED]: 'chilli',
};
/** Icons of card talents, by the tens of their ids: talents of all cards, of attack, of defence, of fire, rare ones. */
const TALENTS: readonly IconName[] = ['clover', 'stage', 'equip', 'fire', 'anise'];
const talents: Record<number, IconName> = {
  ...Object.fromEntries(
    values(CARD_RAND_ATTR)
      .filter((id) => id > 0 && id < CARD_RAND_ATTR.EQUIP_BEGIN)
      .map((id) => [id, TALENTS[Math.floor(id / 10)] ?? 'anise']),
  ),
  // Attributes of equipment that save a player from a bite. They pop up in the battle.
  [CARD_RAND_ATTR.EQUIP_HIDE]: 'cat',
  [CARD_RAND_ATTR.EQUIP_HOLY]: 'gem',
};
const onPlate = (name: IconName) => box(-27, -16, 54, 32, 16, C.ink, 'opacity=".82"') + icon(name, 0.6);

export const cardPictures: PictureSource[] = [
  ...series('card/card_upgrade_type_', UPGRADES as Record<string, IconName>, [38, 38], small),
  ...series('card/card_skill_type_', SKILLS as Record<string, IconName>, [38, 38], small),
  ...series('attr/', talents, [58, 36], onPlate),
];
