import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { ATTACK_TYPE, EQUIP_POS_TYPE, GUN_SKILL, MODEL_ACTION_FRAME, MODEL_CAMP, MODEL_ID } from '../../../define';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { BattleGemModel } from '../model/BattleGemModel';
import type { BattlePlayerModel } from '../model/BattlePlayerModel';
import type { EntityModel } from '../model/EntityModel';
import { type CollisionCube, collisionCube, vector } from '../model/records';
import { throwFire } from './fire';

// What the gems in the avatars' equipment do by themselves.

interface Power {
  /** Changes the equipment that holds the gem (`host`), or what is around it. */
  act?: (host: EntityModel, value: number, battle: BattleBaseControl, avatar: BattlePlayerModel) => void;
  /** Logic frames until the gem acts again; without this it acts only once. */
  every?: number;
}

/** By kind of gem (GUN_SKILL). */
export type Powers = Partial<Record<string, Power>>;

const addBullets: Power = {
  act: ({ battleData }, value) => {
    battleData.addBulletCount = value;
  },
};
const setBullets: Power = {
  act: ({ battleData }, value) => {
    battleData.bulletCount = value;
  },
};
const setInterval: Power = {
  act: ({ battleData, battleCardData }, value) => {
    battleData.defaultTime1 = value;
    if (battleCardData) battleCardData.defaultTime1 = value;
  },
};
const setSecondAttack: Power = {
  act: ({ battleData }, value) => {
    battleData.attack2 = value;
  },
};
const raiseAttack: Power = { act: (host, value) => host.onAttackAddPercent(value) };

/** Powers without `act` are already included in the values that the server sends. */
export const WAVE_POWERS: Powers = {
  [GUN_SKILL.BACK_FIRE]: {
    act: (_host, value, _battle, avatar) => void avatar.addFireValue(value),
    every: MODEL_ACTION_FRAME,
  },
  [GUN_SKILL.ADD_FIRE]: {
    act: (host, value, battle) => throwFire(battle, host, MODEL_ID.MODEL_FIRE, value),
    every: 225,
  },
  [GUN_SKILL.ICE]: { act: (host, _value, battle) => chillAround(battle, host), every: 30 },
  [GUN_SKILL.BOUNCE_ATTACK]: {
    act: ({ battleData }, value) => {
      battleData.bounceAttackValue = value;
    },
  },
  [GUN_SKILL.SEA_GOD_HP]: { act: (host, value) => host.addFullHpPercent(value) },
  [GUN_SKILL.SEA_GOD_COUNT]: addBullets,
  [GUN_SKILL.STAR_RAIN_COUNT]: addBullets,
  [GUN_SKILL.DEAD_GOD_COUNT]: {
    act: ({ battleData }, value) => {
      battleData.addBulletCount = value;
      battleData.bulletCount = value;
    },
  },
  [GUN_SKILL.DEAD_GOD_CD]: setInterval,
  [GUN_SKILL.SPEED]: setInterval,
  [GUN_SKILL.AUTO_GUN_ATTACK2]: setSecondAttack,
  [GUN_SKILL.AUTO_GUN_ATTACK3]: setSecondAttack,
  [GUN_SKILL.SHOT_VERTIGO]: {
    act: ({ battleState }, value) => {
      battleState.scriptRandomPer = value;
    },
  },
  [GUN_SKILL.ATTACK_ADD_PERCENT]: {},
  [GUN_SKILL.HP]: {},
  [GUN_SKILL.SEA_GOD_ATTACK]: {},
  [GUN_SKILL.DEAD_GOD_ATTACK]: {},
  [GUN_SKILL.ATTACK]: {},
};

/** A demonstration gets no values from the server: its gems raise them here. */
export const MINI_POWERS: Powers = {
  ...WAVE_POWERS,
  [GUN_SKILL.ATTACK_ADD_PERCENT]: raiseAttack,
  [GUN_SKILL.ATTACK]: raiseAttack,
  [GUN_SKILL.SEA_GOD_ATTACK]: raiseAttack,
  [GUN_SKILL.DEAD_GOD_ATTACK]: raiseAttack,
  [GUN_SKILL.HP]: { act: (host, value) => host.addFullHp(value) },
  [GUN_SKILL.SEA_GOD_COUNT]: setBullets,
  [GUN_SKILL.STAR_RAIN_COUNT]: setBullets,
  [GUN_SKILL.DEAD_GOD_COUNT]: setBullets,
  [GUN_SKILL.ICE]: { act: WAVE_POWERS[GUN_SKILL.ICE]!.act },
};

/** One logic frame of all gems, players in rising order of their ids. */
export function updateBattlePlayerGemList(battle: BattleBaseControl): void {
  for (const avatar of battle.getBattlePlayerModelList()) updateBattleGemSkill(battle, avatar);
}

function updateBattleGemSkill(battle: BattleBaseControl, avatar: BattlePlayerModel): void {
  for (const gem of avatar.arrBattleGemModelList) {
    gem.updateBattleFrame();
    const power = battle.rules.powers[gem.baseGemID];
    const host = gem.isNotPassiveCDTime() && power && hostOf(battle, avatar, gem);
    if (!host) continue;
    power.act?.(host, gem.value, battle, avatar);
    gem.setPassiveCDTime(power.every ?? -1);
  }
}

/** The equipment that holds the gem. With `bindsSuperWeapons`, a super weapon's gems act on its second model. */
function hostOf({ rules }: BattleBaseControl, avatar: BattlePlayerModel, { equipID }: BattleGemModel) {
  const isSuper = analysesCardConfig.getModelInfoByID(equipID)?.pos === EQUIP_POS_TYPE.SUPER_WEAPON;
  return isSuper && !rules.bindsSuperWeapons ? avatar.supperWeaponEntityModel : avatar.getBaseModelByEquipID(equipID);
}

const CHILL_BOX: CollisionCube = { ...collisionCube(), bottom: vector(-105, -105, -30), top: vector(105, 105, 80) };

function chillAround({ targets, lists }: BattleBaseControl, host: EntityModel): void {
  const box = collisionCube();
  host.updateCommonCollisionCube(box, CHILL_BOX);
  const chilled: EntityModel[] = [];
  targets.onAttackTypeWithList(host, lists.arrEnemyPriorityModelList, box, chilled);
  targets.onAttackTypeWithList(host, lists.arrEnemyCommonModelList, box, chilled);
  for (const mouse of chilled) mouse.setBeAttackStatus(ATTACK_TYPE.ICE2, host, 0, 0);
}

const TRANS_FIRE_CHANCE = 30;

/** A mouse was blown up: the best gem of all players that turns such mice into fire may act, and pays everybody. */
export function updateBattleTransGemSkill(battle: BattleBaseControl, target: EntityModel): void {
  const avatars = battle.getBattlePlayerModelList();
  let best: BattleGemModel | null = null;
  for (const gem of avatars.flatMap((avatar) => avatar.arrBattleGemModelList)) {
    if (gem.baseGemID === GUN_SKILL.TRANS_FIRE && (!best || gem.level > best.level)) best = gem;
  }
  if (!best || battle.random.battleRandom('updateBattleTransGemSkill') % 100 >= TRANS_FIRE_CHANCE) return;
  throwFire(battle, target, MODEL_ID.MODEL_FIRE, best.value, { camp: MODEL_CAMP.DEFAULT });
  for (const avatar of avatars) avatar.addFireValue(best.value);
}
