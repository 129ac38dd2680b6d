import { CARD_RAND_ATTR, MAP_DAY_STATUS, MODEL_ACTION_FRAME } from '../../../define';
import type { CardRandAttr } from '../../../protocols/records';
import type { BaseModel } from './BaseModel';

// What the random attributes of cards do in a battle. Often `value1` is their chance in per cent and `value2` their
// strength. They are tried in rising order of their ids, because JavaScript sorts keys that are whole numbers. Each
// table has the rules for one moment: an attribute without a rule there is not rolled for.

/** In logic frames. */
const POISON_TIME = 45;

const NONE: Record<number, CardRandAttr> = {};
const attributesOf = (model: BaseModel) => model.battleCardData?.distRandAttrs ?? NONE;

const isMet = (model: BaseModel, attr: CardRandAttr, tag: string) => model.random.isBattleMode(attr.value1, tag);

/** Returns the damage that is left; a negative one heals. */
type HurtRule = (model: BaseModel, attr: CardRandAttr, damage: number) => number;

const hide: HurtRule = (model, attr) => {
  model.battleData.hideTime = attr.value2 * MODEL_ACTION_FRAME;
  return 0;
};

const becomeHoly: HurtRule = (model, attr) => {
  model.battleData.holyTime = attr.value2 * MODEL_ACTION_FRAME;
  return 0;
};

const HURT_RULES: Record<number, HurtRule | undefined> = {
  [CARD_RAND_ATTR.HIDE]: hide,
  [CARD_RAND_ATTR.EQUIP_HIDE]: hide,
  [CARD_RAND_ATTR.HURT_HOLY]: becomeHoly,
  [CARD_RAND_ATTR.EQUIP_HOLY]: becomeHoly,
  [CARD_RAND_ATTR.HURT_DECREASE]: (_, attr, damage) => (damage * (100 - attr.value2)) / 100,
  [CARD_RAND_ATTR.HP_RECOVERY]: ({ battleData: data }) => {
    data.beAttackedCount = 0;
    return data.hp - data.fullHp;
  },
};

/** Returns a hit's damage after the first attribute whose roll succeeds. */
export function softenDamage(model: BaseModel, damage: number): number {
  const attrs = attributesOf(model);
  for (const id in attrs) {
    const attrId = Number(id);
    const rule = HURT_RULES[attrId];
    if (!rule || !isMet(model, attrs[attrId]!, 'softenDamage')) continue;
    if (attrId === CARD_RAND_ATTR.HP_RECOVERY) model.showRandAttrOnce(attrId);
    else model.showRandAttr(attrId);
    return rule(model, attrs[attrId]!, damage);
  }
  return damage;
}

/** Whether the attribute BELIEVE refuses a status such as ice or poison. */
export function believes(model: BaseModel): boolean {
  return rollAttribute(model, CARD_RAND_ATTR.BELIEVE);
}

/** Whether an attribute takes effect. Rolls once if the model has it, otherwise not at all. */
export function rollAttribute(model: BaseModel, attrId: CARD_RAND_ATTR): boolean {
  const attr = attributesOf(model)[attrId];
  if (!attr || !isMet(model, attr, 'rollAttribute')) return false;
  model.showRandAttr(attrId);
  return true;
}

/** Applies the two attributes that change the full hit points for good. */
export function raiseHp(model: BaseModel): void {
  const { battleData: data } = model;
  const attrs = attributesOf(model);
  const more = attrs[CARD_RAND_ATTR.HP_INCREASE];
  const less = attrs[CARD_RAND_ATTR.HP_DECREASE];
  if (more) {
    data.fullHp = ((100 + more.value1) * data.fullHp) / 100;
    model.showRandAttr(CARD_RAND_ATTR.HP_INCREASE);
  }
  if (less) {
    data.fullHp = ((100 - less.value1) * data.fullHp) / 100;
    model.showRandAttr(CARD_RAND_ATTR.HP_DECREASE);
  }
}

export function raiseAttack(model: BaseModel): void {
  const { battleData: data } = model;
  const attr = attributesOf(model)[CARD_RAND_ATTR.ATTACK_ADD];
  if (!attr) return;
  data.attack1 = (data.attack1 * (100 + attr.value1)) / 100;
  data.attack2 = (data.attack2 * (100 + attr.value2)) / 100;
  model.showRandAttr(CARD_RAND_ATTR.ATTACK_ADD);
}

/** Returns whether the attribute took effect. */
type EntryRule = (model: BaseModel, attr: CardRandAttr, dayStatus: number) => boolean;

const see: EntryRule = (model, attr) => {
  if (!isMet(model, attr, 'seeHidden')) return false;
  model.battleState.isSeedHide = true;
  return true;
};

const ENTRY_RULES: Record<number, EntryRule | undefined> = {
  [CARD_RAND_ATTR.SEED_HIDE]: see,
  [CARD_RAND_ATTR.EQUIP_SEE]: see,
  [CARD_RAND_ATTR.ATTACK_NIGHT]: (model, attr, dayStatus) => {
    if (dayStatus !== MAP_DAY_STATUS.NIGHT) return false;
    model.onAttackAddPercent(attr.value1);
    return true;
  },
  [CARD_RAND_ATTR.ATTACK_QUICK]: ({ battleData: data }, attr) => {
    data.increaseSpeedPer = attr.value2;
    return true;
  },
  [CARD_RAND_ATTR.ATTACK_SLOW]: ({ battleData: data }, attr) => {
    data.increaseSpeedPer = -attr.value2;
    return true;
  },
};

/** Applies the attributes that take effect once, when the model enters the battle. */
export function applyEntryAttributes(model: BaseModel, dayStatus: number): void {
  const attrs = attributesOf(model);
  for (const id in attrs) {
    const attrId = Number(id);
    if (ENTRY_RULES[attrId]?.(model, attrs[attrId]!, dayStatus)) model.showRandAttr(attrId);
  }
}

/** One shot of a model. */
export interface Shot {
  bulletCount: number;
  addBulletCount: number;
  attack: number;
  attackPoisonTime: number;
}

type ShotRule = (shot: Shot, attr: CardRandAttr) => void;

const strike: ShotRule = (shot, attr) => {
  shot.attack = (shot.attack * attr.value2) / 100;
};

const SHOT_RULES: Record<number, ShotRule | undefined> = {
  [CARD_RAND_ATTR.BULLET_DOUBLE]: (shot, attr) => {
    shot.bulletCount = 2;
    shot.attack = (shot.attack * (100 - attr.value2)) / 100;
  },
  [CARD_RAND_ATTR.ATTACK_POISON]: (shot) => {
    shot.attackPoisonTime = POISON_TIME;
  },
  [CARD_RAND_ATTR.ATTACK_BANG]: strike,
  [CARD_RAND_ATTR.ATTACK_PER]: strike,
};

/** A shot, improved by the first attribute whose roll succeeds. */
export function rollShot(model: BaseModel, attack: number): Shot {
  const { bulletCount, addBulletCount, attack1 } = model.battleData;
  const shot = { bulletCount: bulletCount || 1, addBulletCount, attack: attack || attack1, attackPoisonTime: 0 };
  const attrs = attributesOf(model);
  for (const id in attrs) {
    const attrId = Number(id);
    const rule = SHOT_RULES[attrId];
    if (!rule || !isMet(model, attrs[attrId]!, 'rollShot')) continue;
    rule(shot, attrs[attrId]!);
    model.showRandAttr(attrId);
    break;
  }
  return shot;
}
