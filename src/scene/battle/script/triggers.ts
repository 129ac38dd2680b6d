import {
  CD_TIME_TYPE,
  MAP_DAY_STATUS,
  MAP_GRID_STATUS,
  MAP_HASH_LAYER,
  MODEL_ATTRIBUTE,
  MODEL_ID,
  MODEL_TYPE,
} from '../../../define';
import { BATTLE_MAP_GRID_ITEM_WIDTH, DIST_SPECIAL_BULLETS } from '../../../define/battle';
import type { TouchScripts } from '../../../protocols/records';
import type { EntityModel } from '../model/EntityModel';
import { vector } from '../model/records';
import { FOOD_LAYERS } from '../world/MapHash';
import { freeSlaveCells } from './slaveCells';
import { matchesType, targetsOf } from './targets';
import type { Triggers } from './types';

/** This model does not notice the bullets of DIST_SPECIAL_BULLETS. */
const BLIND_MODEL = '0x00000029';

/** The model's own values that `onScriptBeAttackedCount` can compare with, instead of the number in the script. */
const ATTACKED_COUNTS: Record<number, 'defaultTime1' | 'defaultTime2' | 'fullHp' | undefined> = {
  1: 'defaultTime1',
  2: 'defaultTime2',
  3: 'fullHp',
};

const COMPARISONS: Record<number, ((a: number, b: number) => boolean) | undefined> = {
  0: (a, b) => a === b,
  1: (a, b) => a > b,
  2: (a, b) => a < b,
};

export const triggers: Omit<Triggers, 'onScriptNo'> = {
  // Time

  onScriptRunTime: (_, model, { actionRunTime, runTimeType }) =>
    model.actionRunTime >= timeOf(model, runTimeType, actionRunTime),

  /** Holds in one frame only, while `onScriptRunTime` holds from then on. */
  onScriptGoTrack: (_, model, { actionRunTime }) => model.actionRunTime === actionRunTime,

  onScriptCheckCDTimes(_, model, { cdTime, slowCDTime, cdTimeType, slowCDTimeType }) {
    const { battleData: data, battleCardData } = model;
    let interval = data.speedSlowTime > 0 ? timeOf(model, slowCDTimeType, slowCDTime) : 0;
    interval ||= timeOf(model, cdTimeType, cdTime);
    const quicker = battleCardData ? data.increaseSpeedPer : 0;
    if (quicker > 0) interval = Math.floor((interval * (100 - quicker)) / 100);
    return data.cdTime >= interval;
  },

  onScriptActionFinish: (_, { actionData, actionRunTime }) => !actionData || actionData.totalFrame <= actionRunTime + 1,

  onScriptNotMoveTimes: (_, model) => model.battleMoveState.moveTime <= 0,

  onScriptFireCollectTime: (battle, { distParentEntityModels, modelRunTime, battleMoveState }) =>
    distParentEntityModels.size === 0 &&
    modelRunTime >= battleMoveState.moveTime &&
    modelRunTime >= battle.fireCollectTime,

  // Hit points and hits

  onScriptCheckHp: (_, model, { hp }) => model.battleData.hp <= hp,

  onScriptCheckHpPercent: (_, { battleData }, { hp: percent }) =>
    battleData.hp <= (percent === 0 ? 0 : (percent * battleData.fullHp) / 100),

  onScriptCheckShieldHp: (_, model, { shieldHp }) => model.battleData.shieldHp <= shieldHp,

  onScriptCheckParentHp(_, model, { hp }) {
    const [parent] = model.distParentEntityModels.values();
    return !parent || parent.battleData.hp <= hp;
  },

  onScriptCheckSurplusHitCount: (_, model, { surplusHitCount }) => model.battleData.hitCount <= surplusHitCount,

  onScriptBeAttacked: (_, model, { singleMaxAttacked }) => model.battleState.curSingleMaxAttacked >= singleMaxAttacked,

  onScriptBeAttackedCount(_, { battleData: data }, { beAttackedType, beAttackedCount }) {
    const field = ATTACKED_COUNTS[beAttackedType];
    return data.beAttackedCount >= (field ? data[field] : beAttackedCount);
  },

  onScriptBeBoomCount: (_, model, { beBoomCount }) => model.battleData.beBoomCount >= beBoomCount,

  // What the model is

  onScriptCheckCustomStatus: (_, model, { customStatus }) => model.battleState.customStatus === customStatus,

  onScriptCheckCamp: (_, model, { camp }) => model.modelCamp === camp,

  onScriptCheckAttackType: (_, model, { attackType }) => model.battleData.attackType === attackType,

  onScriptIsOnPVP: (_, model) => model.battleState.isPvpMode,

  onScriptCheckRandomPer: ({ random }, model) =>
    random.isBattleMode(model.battleState.scriptRandomPer, 'onScriptCheckRandomPer'),

  // Whom it belongs to

  // The next two test the model's own status, not that of its master or of its parts.
  onScriptCheckMasterPartCustomStatus: (_, model, { customStatus }) =>
    isEnemy(model) && model.masterModelUniqueID !== 0 && model.battleState.customStatus === customStatus,

  onScriptCheckSlavePartCustomStatus: (_, model, { customStatus }) =>
    isEnemy(model) && model.battleState.customStatus === customStatus,

  onScriptCheckSlavePart4Dies: ({ grid }, model) =>
    isEnemy(model) && freeSlaveCells(grid, model).some(({ row }) => row >= 0 && row < grid.mapRowCount),

  /** Holds for every mouse: only weapons have a `mainEntityModel`. */
  onScriptCheckMasterPartDie: (_, model) => isEnemy(model) && !model.mainEntityModel,

  onScriptCheckChildNode: (_, model, { modelID }) =>
    [...model.distChildEntityModels.values()].some((child) => child.modelData.modelID === modelID),

  // Whom it touches

  onScriptCollision(battle, model, params) {
    if (params.clearCollision !== 0) model.updateDefenseCollisionCube();
    const targets = targetsOf(battle, model, params.collisionType);
    // Most bullets touch nothing. The rest is a separate function, because closures here would cost memory in every
    // call.
    return targets.length > 0 && meets(model, targets, params);
  },

  /** Whether the model touches one of these kinds. Nobody has to be dead. */
  onScriptCheckTargetDie: (battle, model, { arrEntityIDList }) =>
    targetsOf(battle, model).some((target) => arrEntityIDList.includes(target.modelData.modelID)),

  // Where it is

  onScriptIsInWater({ grid }, { position }) {
    const { column, row } = grid.getGridByPos(position);
    return grid.getMapGridStatus(column, row) === MAP_GRID_STATUS.WATER;
  },

  /** Whether the model is on the map, and no mouse's tool in its cell. */
  onScriptCheckMapFixedMouse({ grid, hash }, { position }) {
    const { column, row } = grid.getGridByPos(position);
    return grid.checkIsInMap(position.x, position.y) && !hash.getMapGridModel(MAP_HASH_LAYER.MOUSE_TOOL, column, row);
  },

  onScriptMeetFixedFood({ grid, hash }, { position }) {
    const { column, row } = grid.getGridByPos(position);
    return FOOD_LAYERS.some((layer) => hash.getMapGridModel(layer, column, row));
  },

  onScriptIsLightField: ({ grid }, { position }) => grid.isLightField(position),

  onScriptCheckMovePosition({ grid }, model, { column, addColumn, offsetX, direction }) {
    const { mapStartX, mapColumnCount } = grid.battleMapData;
    const isMirrored = model.isChangeFace();
    const columns = (direction === 1 ? mapColumnCount - 1 - column : column) + (addColumn === 1 ? 1 : 0);
    const line = isMirrored
      ? mapStartX + (mapColumnCount - columns) * BATTLE_MAP_GRID_ITEM_WIDTH - offsetX
      : mapStartX + columns * BATTLE_MAP_GRID_ITEM_WIDTH + offsetX;
    return (addColumn === 1) === isMirrored ? model.position.x <= line : model.position.x >= line;
  },

  onScriptCheckMoveColumn({ grid }, { position }, { column, compare }) {
    const current = grid.columnAt(position.x);
    return current >= 0 && (COMPARISONS[compare]?.(current, column) ?? false);
  },

  /** A model that was thrown at a cell stops exactly in its middle. */
  onScriptCheckMapFixedPos({ grid }, model) {
    const { targetGridData: target } = model;
    const { column, row } = grid.getGridByPos(model.position);
    if (!target || target.column !== column || target.row !== row) return false;
    model.position = grid.getGridPos(column, row);
    model.targetGridData = null;
    model.setMoveData(vector(), vector(), 0);
    return true;
  },

  // The battle around it

  /** Whether it is night. */
  onScriptCheckDayStatus: (battle) => battle.getDayStatus() === MAP_DAY_STATUS.NIGHT,

  onScriptIsSameTypeByColumn({ grid, hash }, { modelData, mapHashValue, column, row }) {
    for (let other = 0; other < grid.mapRowCount; other++) {
      const model = other === row ? null : hash.getMapGridModel(mapHashValue, column, other);
      if (model?.modelData.modelID === modelData.modelID) return true;
    }
    return false;
  },

  onScriptCheckModelCount({ lists }, { modelData, mapHashValue, battleCardData }, { modelCount }) {
    if (!battleCardData) return false;
    const isSame = ({ battleCardData: card }: EntityModel) => card?.baseCardId === battleCardData.baseCardId;
    return lists.getEntityModelList(modelData.modelType, mapHashValue, 0, 0).filter(isSame).length === modelCount;
  },
};

const isEnemy = (model: EntityModel) => model.modelType === MODEL_TYPE.ENEMY;

/** The script's own time, or one of the two in the model's card. */
function timeOf({ battleCardData: card }: EntityModel, type: number, own: number): number {
  if (card && type === CD_TIME_TYPE.CONFIG_DEFAULT_TYPE) return card.defaultTime1;
  return card && type === CD_TIME_TYPE.CONFIG_SLOW_TYPE ? card.defaultTime2 : own;
}

/** Removes the targets that the model has already met in this action, also for the effects that follow. */
function forgetUsedTargets(model: EntityModel, targets: EntityModel[]): void {
  const { arrCollisionUsedModels: used, collisionUsedActionID } = model;
  if (collisionUsedActionID !== -1 && collisionUsedActionID !== model.actionData?.actionID) return;
  const fresh = targets.filter((target) => !used.includes(target));
  targets.splice(0, targets.length, ...fresh);
  used.push(...fresh);
}

function notices(model: EntityModel, target: EntityModel, modelType: number): boolean {
  const { modelID } = target.modelData;
  if (target.modelType === modelType) {
    if (modelID === MODEL_ID.MODEL_FOOD_COTTON_CANDY && model.modelType !== MODEL_TYPE.CARD) return false;
    if (model.modelData.modelID === BLIND_MODEL && modelID in DIST_SPECIAL_BULLETS) return false;
  }
  return matchesType(target, modelType);
}

/**
 * Whether one of the touched models is what the script looks for. Also notes them, so that a model with SINGLE_ATTACK
 * meets each of them only once in an action.
 */
function meets(
  model: EntityModel,
  targets: EntityModel[],
  { modelType, targetAttribute, clearCollision }: TouchScripts['onScriptCollision'],
): boolean {
  if (model.modelType === MODEL_TYPE.GRID) {
    model.arrCollisionUsedModels = [];
    return true;
  }
  if (model.hasAttribute(MODEL_ATTRIBUTE.SINGLE_ATTACK) && clearCollision === 0) forgetUsedTargets(model, targets);
  else if (model.arrCollisionUsedModels.length > 0) model.arrCollisionUsedModels = [];
  model.collisionUsedActionID = model.actionData?.actionID ?? -1;

  // A loop, because closures would cost memory for each model in each frame.
  for (const target of targets) {
    const isMet =
      targetAttribute > 0
        ? target.modelType === modelType && target.hasAttribute(1 << targetAttribute)
        : target.modelType === MODEL_TYPE.SKILL || notices(model, target, modelType);
    if (isMet) return true;
  }
  return false;
}
