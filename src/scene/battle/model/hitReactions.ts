import { analysesCardConfig } from '../../../config/analysesCardConfig';
import {
  ATTACK_TYPE,
  BATTLE_CARD_TYPE,
  GUN_SKILL,
  MODEL_ATTRIBUTE,
  MODEL_ID,
  MODEL_LAYER_TYPE,
  MODEL_ROTATION_TYPE,
  MODEL_TYPE,
} from '../../../define';
import type { EntityModel } from './EntityModel';

// What a hit does to its target beside the damage: by kind of target, then by ATTACK_TYPE.

export interface Hit {
  type: number;
  /** The damage just dealt, or the percent of a fire upgrade. */
  value: number;
  /** What the target has just lost of its own `hitCount`. */
  hitCount: number;
  /** Ends of the map, for mice that are pushed. */
  leftX: number;
  rightX: number;
}

type Reaction = (target: EntityModel, attacker: EntityModel, hit: Readonly<Hit>) => void;

/** Durations in logic frames. */
const FLICKER_TIME = 2;
const ICE_TIME = 60;
const ICE_STUN_TIME = 60;
const STUN_TIME = 45;
const POISON_TIME = 45;
const LONG_POISON_TIME = 60;
/** A bullet reacts at most once in this many logic frames. */
const BULLET_GUARD_TIME = 6;
/** How far behind the map's right end a pushed mouse lands, in pixels. */
const PUSH_OVERSHOOT = 70;

const SOUND = { SQUASHED: '3009', SHIELD: '4101', BITE_ODD: '2117', BITE_EVEN: '2118' };

/** Attackers that do not hurt bosses. */
const CATS: string[] = [MODEL_ID.MODEL_CAT, MODEL_ID.MODEL_FOOD_NAINSOOK, GUN_SKILL.CAT];

const isBoss = (model: EntityModel) => model.battleCardData?.battleCardType === BATTLE_CARD_TYPE.BOSS;

/** Turns a model into another kind, if that kind is loaded. */
function become(model: EntityModel, modelID: string): boolean {
  const modelData = analysesCardConfig.getModelData(modelID);
  if (modelData) model.modelData = modelData;
  return modelData !== undefined;
}

// Bullets

export const fliesVertically = ({ battleData: { attackType } }: EntityModel) =>
  attackType === ATTACK_TYPE.VERTICAL_ROTATION || attackType === ATTACK_TYPE.ICE_VERTICAL;

const igniteBullet: Reaction = (bullet, _, { value }) => {
  if (!bullet.hasAttribute(MODEL_ATTRIBUTE.REPLACE_ID)) return;
  const { needModelID } = bullet.modelData;
  if (needModelID.includes('0x')) {
    if (!become(bullet, needModelID)) return;
    bullet.battleData.attackType = bullet.modelData.attackType;
    if (bullet.modelData.attackType === ATTACK_TYPE.FIRE) bullet.onAttackAddPercent(value - 100);
    return;
  }
  const replaceID = bullet.actionData?.replaceID ?? -1;
  if (replaceID === -1) return;
  bullet.runAction(replaceID);
  bullet.onAttackAddPercent(value - 100);
};

/** The first bounce turns a vertical bullet into a diagonal one. Any other bounce sends a bullet back. */
const DIAGONAL_AFTER: Record<number, MODEL_ROTATION_TYPE | undefined> = {
  [MODEL_ROTATION_TYPE.ROTATE_90]: MODEL_ROTATION_TYPE.ROTATE_45,
  [MODEL_ROTATION_TYPE.ROTATE_270]: MODEL_ROTATION_TYPE.ROTATE_315,
};

const bounceBullet: Reaction = (bullet) => {
  if (!bullet.hasAttribute(MODEL_ATTRIBUTE.SMALL_BULLET)) return;
  const diagonal = DIAGONAL_AFTER[bullet.currentRotation];
  if (!fliesVertically(bullet) || diagonal === undefined || bullet.battleState.rotationCount >= 1) {
    bullet.changeFace();
    return;
  }
  bullet.battleState.rotationCount++;
  bullet.currentRotation = diagonal;
  bullet.updateSpeed();
};

const BULLET_REACTIONS: Record<number, Reaction | undefined> = {
  [ATTACK_TYPE.FIRE]: igniteBullet,
  [ATTACK_TYPE.BOUNCE]: bounceBullet,
};

const reactAsBullet: Reaction = (bullet, attacker, hit) => {
  if (bullet.reportChangeTime + BULLET_GUARD_TIME > bullet.actionRunTime) return;
  bullet.reportChangeTime = bullet.actionRunTime;
  BULLET_REACTIONS[hit.type]?.(bullet, attacker, hit);
};

// Cards

const iceCard: Reaction = (card) => {
  if (!isBoss(card)) card.setIceTime(ICE_TIME);
};

const CARD_REACTIONS: Record<number, Reaction | undefined> = {
  [ATTACK_TYPE.ICE1]: iceCard,
  [ATTACK_TYPE.ICE_VERTICAL]: iceCard,
  [ATTACK_TYPE.ICE_VERTIGO]: (card, attacker, hit) => {
    if (isBoss(card)) return;
    iceCard(card, attacker, hit);
    if (card.battleData.iceTime > 0) card.setVertigoTime(ICE_STUN_TIME);
  },
};

/** A tower takes no damage from its own side, and changes sides when it falls. */
const hitTower: Reaction = (tower, attacker, { value, hitCount }) => {
  if (attacker.modelCamp === tower.modelCamp) {
    tower.undoHit(value, hitCount);
    attacker.battleData.dieTime = 1;
  } else if (tower.battleData.hp <= 0 || tower.battleData.hitCount <= 0) {
    attacker.battleData.dieTime = 1;
    tower.modelCamp = attacker.modelCamp;
    tower.initHp();
  }
};

const biteCard: Reaction = (card, attacker, hit) => {
  if (card.hasAttribute(MODEL_ATTRIBUTE.PVP_TOWER)) hitTower(card, attacker, hit);
  if (attacker.hasSound) return;
  const isOdd = (card.random.battleRandom('biteCard') % 100) % 2 === 1;
  attacker.playSound(isOdd ? SOUND.BITE_ODD : SOUND.BITE_EVEN);
};

const reactAsCard: Reaction = (card, attacker, hit) => {
  card.setFlickerTime(FLICKER_TIME);
  (CARD_REACTIONS[hit.type] ?? biteCard)(card, attacker, hit);
};

// Mice

const iceMouse: Reaction = (mouse, attacker) => {
  const hasShield = mouse.actionData?.isUseShield && mouse.battleData.shieldHp > 0;
  if (hasShield && attacker.modelData.ignoreShield === 0) {
    attacker.playSound(null);
    mouse.playSound(SOUND.SHIELD);
  } else if (!isBoss(mouse)) mouse.setIceTime(ICE_TIME);
};

const bombMouse: Reaction = (mouse) => {
  if (mouse.hasAttribute(MODEL_ATTRIBUTE.MOUSE_BREAD)) return;
  mouse.updateSpeedSlowTime();
  if (mouse.battleData.hp <= 0) become(mouse, MODEL_ID.MODEL_MOUSE_BOOM_DIE);
};

const pushMouse: Reaction = (mouse, attacker, { leftX, rightX }) => {
  const push = mouse.isChangeFace() ? -attacker.battleData.attack2 : attacker.battleData.attack2;
  const { position } = mouse;
  position.x += push;
  if (push > 0) {
    if (position.x > rightX) position.x = rightX + PUSH_OVERSHOOT;
  } else if (position.x < leftX) position.x = leftX;
};

const MOUSE_REACTIONS: Record<number, Reaction | undefined> = {
  [ATTACK_TYPE.SQUASH]: (mouse) => {
    if (mouse.battleData.hp <= 0) mouse.battleData.dieTime = 1;
    mouse.playSound(SOUND.SQUASHED);
  },
  [ATTACK_TYPE.BOMB_MACHINE]: (mouse, _, { value, hitCount }) => {
    if (!mouse.hasAttribute(MODEL_ATTRIBUTE.MACHINE)) mouse.undoHit(value, hitCount);
    else if (mouse.battleData.hp > 0 && mouse.battleData.hitCount > 0) mouse.setVertigoTime(STUN_TIME);
  },
  [ATTACK_TYPE.POISON]: (mouse) => mouse.setPoisonTime(POISON_TIME),
  // Ice that no shield stops. In spite of its name it works as poison: it slows down and hurts.
  [ATTACK_TYPE.ICE2]: (mouse) => mouse.setPoisonTime(LONG_POISON_TIME),
  [ATTACK_TYPE.ICE1]: iceMouse,
  [ATTACK_TYPE.ICE_VERTICAL]: iceMouse,
  [ATTACK_TYPE.VERTIGO]: (mouse, attacker) => {
    const isSheltered =
      attacker.hasAttribute(MODEL_ATTRIBUTE.ATTACK_AIR) && mouse.hasAttribute(MODEL_ATTRIBUTE.DEFENSE_AIR);
    if (!isSheltered) mouse.setVertigoTime(STUN_TIME);
  },
  [ATTACK_TYPE.BOMB]: bombMouse,
  [ATTACK_TYPE.STAR_BOMB]: bombMouse,
  [ATTACK_TYPE.HIT_BACK]: pushMouse,
  [ATTACK_TYPE.FIRE]: (mouse) => {
    mouse.battleData.iceTime = 0;
    mouse.updateSpeedSlowTime();
  },
  [ATTACK_TYPE.IN_WATER]: (mouse) => {
    if (mouse.battleData.hp <= 0) become(mouse, MODEL_ID.MODEL_MOUSE_WATER_DIE);
  },
  [ATTACK_TYPE.BOUNCE]: (mouse, attacker) => {
    if (!attacker.hasAttribute(MODEL_ATTRIBUTE.MACHINE)) mouse.changeFace();
  },
};

/** How mice react, by drawing layer: common mice get statuses, bosses get none, and spikes (LURKER) damage cars. */
const LAYER_REACTIONS: Record<number, Reaction | undefined> = {
  [MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_COMMON]: (mouse, attacker, hit) => {
    mouse.setFlickerTime(FLICKER_TIME);
    MOUSE_REACTIONS[hit.type]?.(mouse, attacker, hit);
  },
  [MODEL_LAYER_TYPE.LAYER_GLOBAL_MOUSE_BOSS]: (boss, attacker, { value, hitCount }) => {
    boss.setFlickerTime(FLICKER_TIME);
    if (CATS.includes(attacker.modelData.modelID)) boss.undoHit(value, hitCount);
  },
  [MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_SPECIAL]: (mouse, attacker, { type }) => {
    if (type !== ATTACK_TYPE.LURKER || !mouse.hasAttribute(MODEL_ATTRIBUTE.CAR)) return;
    mouse.beHit(1);
    attacker.beHit(1);
  },
};

/** By the target's MODEL_TYPE. */
export const HIT_REACTIONS: Record<number, Reaction | undefined> = {
  [MODEL_TYPE.BULLET]: reactAsBullet,
  [MODEL_TYPE.CARD]: reactAsCard,
  [MODEL_TYPE.ENEMY]: (mouse, attacker, hit) => LAYER_REACTIONS[mouse.modelData.layer]?.(mouse, attacker, hit),
};
