import { analysesCardConfig } from '../../../../config/analysesCardConfig';
import {
  ATTACK_TYPE,
  BATTLE_CARD_TYPE,
  CARD_RAND_ATTR,
  DECREASE_ATTACK_TYPE,
  MAP_GRID_STATUS,
  MODEL_ATTRIBUTE,
  MODEL_CAMP,
  MODEL_ID,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
} from '../../../../define';
import { BATTLE_MAP_GRID_ITEM_HEIGHT, MAP_COLUMN_BEFORE_LINE } from '../../../../define/battle';
import type { ExecuteScripts } from '../../../../protocols/records';
import type { BattleBaseControl } from '../../control/BattleBaseControl';
import type { EntityModel } from '../../model/EntityModel';
import { vector } from '../../model/records';
import { FOR_GOOD, stunBeaten } from '../../rules/removal';
import { BATTLE_MODEL_ORDER, type Ground } from '../../world/Ground';
import { hasBit, isLive, matchesType, targetsOf } from '../targets';
import type { Effects } from '../types';

/** Durations in logic frames. */
const FLICKER_TIME = 2;
const FREEZE_TIME = 60;
const KNOCK_OUT_TIME = 450;
const SHOCK_TIME = 4;
const SHOCK_DISTANCE = 20;

/** Attacks that do not hurt mouse bread, and that `beBoomCount` counts. */
const BLASTS: number[] = [ATTACK_TYPE.BOMB, ATTACK_TYPE.BOMB_MACHINE, ATTACK_TYPE.SQUASH];

/** Models of these layers are never knocked out of their lanes. */
const STEADY_LAYERS: number[] = [
  MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_BOTTOM,
  MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
  MODEL_LAYER_TYPE.LAYER_GLOBAL_MOUSE_BOSS,
];

type Damage = (attack1: number, attack2: number, percent: number, fixed: number) => number;

/** `percent` lowers the attack; a negative one raises it. */
const DAMAGES: Record<number, Damage | undefined> = {
  [DECREASE_ATTACK_TYPE.ATTACK_1]: (attack1, _, percent, fixed) => attack1 - (attack1 * percent) / 100 + fixed,
  [DECREASE_ATTACK_TYPE.ATTACK_2]: (_, attack2, percent) => attack2 - (attack2 * percent) / 100,
  [DECREASE_ATTACK_TYPE.ATTACK_3]: (attack1, attack2, _, fixed) => attack2 + attack1 + fixed,
  [DECREASE_ATTACK_TYPE.ATTACK_4]: (attack1, attack2, percent, fixed) => {
    const rate = 100 - percent + Math.max(0, attack2);
    return (rate === 0 ? attack1 : (attack1 * rate) / 100) + fixed;
  },
};

export const attackEffects = {
  onScriptAttackOther(battle, attacker, params) {
    const { attackType } = attacker.battleData;
    const { mapStartX, mapEndX } = battle.grid.battleMapData;
    const damage = damageOf(attacker, params);
    const ignoresShield = (params.ignoreShield || attacker.modelData.ignoreShield) === 1;
    let rest = params.attackCount;
    for (const target of targetsOf(battle, attacker, params.collisionType)) {
      target.magnetizeTime = 0;
      if (rest <= 0) return;
      if (!isLive(target) || !hasBit(target, params.attribute) || !matchesType(target, params.targetType)) continue;
      if (BLASTS.includes(attackType)) {
        if (target.hasAttribute(MODEL_ATTRIBUTE.MOUSE_BREAD)) continue;
        target.battleData.beBoomCount++;
      }
      rest--;
      if (target.actionData?.isGodStatus) {
        target.battleData.beAttackedCount++;
        continue;
      }

      if (target.modelType !== MODEL_TYPE.BULLET) strike(battle, attacker, target, damage, ignoresShield);
      target.setBeAttackStatus(attackType, attacker, damage, 0, mapStartX, mapEndX);
      if (target.modelData.modelID === MODEL_ID.MODEL_MOUSE_BOOM_DIE) battle.updateBattleTransGemSkill(target);
      if (attackType === ATTACK_TYPE.ICE_VERTIGO && target.battleCardData) {
        if (resistsFreezing(target, attacker)) return;
        freeze(battle, target);
      }
      const isKnockedOut = target.modelType === MODEL_TYPE.EQUIP && target.battleData.hp < 0;
      if (attackType === ATTACK_TYPE.BOSS_ATTACK && isKnockedOut) knockOutPlayer(target);
    }
  },

  /** Takes hits (`hitCount`) from its targets instead of hit points. */
  onScriptHitOther(battle, attacker, { attackCount, targetType, hitCount, attribute }) {
    const { attackType } = attacker.modelData;
    const { mapStartX, mapEndX } = battle.grid.battleMapData;
    let rest = attackCount;
    for (const target of targetsOf(battle, attacker)) {
      if (rest <= 0) return;
      if (target.battleState.isDeleteDie || !isLive(target) || !hasBit(target, attribute)) continue;
      const { holyTime } = target.battleData;
      if (matchesType(target, targetType)) {
        rest--;
        if (holyTime > 0) continue;
        target.beHit(hitCount);
        target.setBeAttackStatus(attackType, attacker, 0, hitCount, mapStartX, mapEndX);
      } else if (attacker.hasAttribute(MODEL_ATTRIBUTE.CAR) && attacker.battleMoveState.moveTime <= 0) {
        // The car waits until it can run the target over.
        attacker.setMoveData(vector(), vector(), holyTime);
      }
    }
  },

  /** Knocks models into a neighbouring lane, or aside where there is none. */
  onScriptShockOther(battle, attacker, { modelType, decreaseShieldHP }) {
    for (const target of targetsOf(battle, attacker)) {
      const { layer, shieldHpParaValue } = target.modelData;
      if (target.modelType !== modelType || STEADY_LAYERS.includes(layer)) continue;
      if (target.hasAttribute(MODEL_ATTRIBUTE.CAR)) continue;
      const step = chooseLane(battle, attacker, target);
      if (step === 0) {
        const x = target.position.x > attacker.position.x ? SHOCK_DISTANCE : -SHOCK_DISTANCE;
        target.setMoveData(vector(x), vector(), SHOCK_TIME);
        continue;
      }
      target.row += step;
      const way = vector(target.getMoveXByTimes(SHOCK_TIME), step * BATTLE_MAP_GRID_ITEM_HEIGHT);
      target.setMoveData(way, vector(), SHOCK_TIME);
      target.order = BATTLE_MODEL_ORDER(target.row, MAP_COLUMN_BEFORE_LINE, attacker.modelData.layer);
      if (decreaseShieldHP === 1) target.battleData.shieldHp -= shieldHpParaValue;
    }
  },

  /** Raises the attack of other models for some time, except models of the same card family. */
  onScriptAttackBuff(battle, attacker, { targetType, attribute, collisionIndex, attackExPercent, attackExTime }) {
    const family = attacker.battleCardData?.baseCardId ?? 0;
    const isFamily = ({ modelData, battleCardData }: EntityModel) =>
      family > 0 && (Number(modelData.modelID) === family || battleCardData?.baseCardId === family);
    for (const target of targetsOf(battle, attacker, collisionIndex)) {
      if (target.modelType !== targetType || !isLive(target) || !hasBit(target, attribute) || isFamily(target))
        continue;
      target.battleData.attackExTime = attackExTime;
      target.battleData.attackExPercent = attackExPercent;
    }
  },

  /** Hurts one of the cards in the magma, and makes mice faster. Cotton candy in the magma takes the damage instead. */
  onScriptMagmaAttack(battle, magma, { increaseSpeedPer }) {
    const { attack1 } = magma.battleData;
    const targets = targetsOf(battle, magma);
    const candy = targets.find((target) => target.modelData.modelID === MODEL_ID.MODEL_FOOD_COTTON_CANDY);
    if (candy && !candy.isDie()) {
      candy.updateDecreaseHp(attack1, true);
      releasePlayer(battle, candy);
      return true;
    }

    for (const target of targets) {
      if (!isLive(target) || target.battleData.hideTime > 0) continue;
      if (target.modelType === MODEL_TYPE.BULLET) {
        if (!target.hasAttribute(MODEL_ATTRIBUTE.SINGLE_ATTACK))
          Object.assign(target.battleData, { dieTime: 0, hp: 0 });
      } else if (target.modelType === MODEL_TYPE.ENEMY) {
        magma.showRandAttrOnce(CARD_RAND_ATTR.DEFLAGRATION);
        target.battleData.increaseSpeedPer = increaseSpeedPer;
      } else if (matchesType(target, MODEL_TYPE.CARD)) {
        target.updateDecreaseHp(attack1, true);
        if (target.modelType === MODEL_TYPE.EQUIP && target.battleData.hp < 0) knockOutPlayer(target);
        return false;
      }
    }
    return false;
  },
} satisfies Partial<Effects>;

/** The damage of an attack. `decreaseHp` is always added, also where the formula already contains it. */
function damageOf({ battleData }: EntityModel, params: ExecuteScripts['onScriptAttackOther']): number {
  const { decreaseAttackType, percent, decreaseHp } = params;
  const { attack1, attack2 } = battleData;
  return (DAMAGES[decreaseAttackType]?.(attack1, attack2, percent, decreaseHp) ?? 0) + decreaseHp;
}

/** Deals the damage to the target, and takes what the target returns. */
function strike(
  battle: BattleBaseControl,
  attacker: EntityModel,
  target: EntityModel,
  damage: number,
  ignoresShield: boolean,
): void {
  const { battleData: data, modelData } = target;
  if (data.holyTime <= 0) {
    const isPiercing = attacker.battleData.attackType === ATTACK_TYPE.STICK;
    if (isPiercing) data.shieldHp -= damage;
    target.updateDecreaseHp(damage, isPiercing || ignoresShield);
    // A dead model that is stunned would stay until the stun ends.
    const canBeStunned = target.modelType === MODEL_TYPE.CARD || target.modelType === MODEL_TYPE.ENEMY;
    if (!isPiercing && canBeStunned && data.hp <= 0) data.vertigoTime = 0;
    if (attacker.modelType !== MODEL_TYPE.BULLET) attacker.setFlickerTime(FLICKER_TIME);
    // Also called with 0, because a hit without poison ends a poisoning that is under way.
    if (modelData.layer !== MODEL_LAYER_TYPE.LAYER_GLOBAL_MOUSE_BOSS) {
      target.setPoisonTime(attacker.battleData.attackPoisonTime);
    }
    if (target.hasAttribute(MODEL_ATTRIBUTE.PVP_TOWER)) battle.beTowerAttacked(attacker.modelCamp);
  }
  if (data.hp <= 0) return;
  const bounce = target.getBattleCardHurtBounceAttr();
  if (bounce <= 0) return;
  attacker.updateDecreaseHp(bounce);
  attacker.setFlickerTime(FLICKER_TIME);
}

/** Whether a target can't be frozen. The attack then ends, and spares all targets that come after it. */
function resistsFreezing(target: EntityModel, attacker: EntityModel): boolean {
  const isSheltered =
    target.hasAttribute(MODEL_ATTRIBUTE.ATTACK_AIR) && attacker.hasAttribute(MODEL_ATTRIBUTE.DEFENSE_AIR);
  return target.battleCardData?.battleCardType === BATTLE_CARD_TYPE.BOSS || isSheltered;
}

function freeze(battle: BattleBaseControl, target: EntityModel): void {
  target.setIceTime(FREEZE_TIME);
  target.setVertigoTime(FREEZE_TIME);
  const { position, column, row } = target;
  const card = analysesCardConfig.getBattleCardData(MODEL_ID.MODEL_ICE, 0);
  const point = vector(position.x, position.y);
  const ice = battle.initEntityModel(MODEL_ID.MODEL_ICE, point, column, row, MODEL_CAMP.SYSTEM, card);
  if (!ice) return;
  ice.setChangeFace(target.isChangeFace());
  battle.lists.delayAddEntityModel(ice);
}

/** Instead of dying, an avatar is stunned and hidden, and then goes on with full hit points. */
function knockOutPlayer(player: EntityModel): void {
  player.battleData.hideTime = FOR_GOOD;
  stunBeaten(player, KNOCK_OUT_TIME);
}

/** Cotton candy brings a knocked-out avatar on its cell back, but only the first avatar of a team. */
function releasePlayer({ lists }: BattleBaseControl, { column, row }: EntityModel): void {
  const [player] = lists.arrPlayerModelList;
  if (player?.column !== column || player.row !== row || player.battleData.hideTime <= 0) return;
  Object.assign(player.battleData, { hideTime: 0, vertigoTime: 0 });
  if (player.supperWeaponEntityModel) player.supperWeaponEntityModel.battleData.vertigoTime = 0;
}

/** The lane beside the attacker's that can carry the target: -1, 1, or 0 for none. One roll where both can. */
function chooseLane({ grid, random }: BattleBaseControl, attacker: EntityModel, target: EntityModel): number {
  const above = isLaneOpen(grid, attacker.row + 1, target);
  const below = isLaneOpen(grid, attacker.row - 1, target);
  if (above && below) return random.battleRandom('onScriptShockOther') % 2 === 1 ? 1 : -1;
  if (above) return 1;
  return below ? -1 : 0;
}

function isLaneOpen(grid: Ground, row: number, target: EntityModel): boolean {
  const status = grid.getMapGridStatus(grid.mapColumnCount - 1, row);
  if (target.hasAttribute(MODEL_ATTRIBUTE.WATER)) return status === MAP_GRID_STATUS.WATER;
  return status !== MAP_GRID_STATUS.OUT && status !== MAP_GRID_STATUS.WATER;
}
