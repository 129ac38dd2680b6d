import { analysesCardConfig } from '../../../../config/analysesCardConfig';
import { type CARD_RAND_ATTR, MAP_HASH_LAYER, MODEL_ATTRIBUTE, MODEL_ID, MODEL_TYPE } from '../../../../define';
import type { BattleBaseControl } from '../../control/BattleBaseControl';
import type { EntityModel } from '../../model/EntityModel';
import { vector } from '../../model/records';
import { clearOtherSlots } from '../../rules/hand';
import type { GridCell } from '../../world/Ground';
import { FOOD_LAYERS } from '../../world/MapHash';
import { adopt, ahead } from '../spawn';
import { isLive, targetsOf } from '../targets';
import type { Effects } from '../types';

const { FOOD_BOTTOM, FOOD_MIDDLE, FOOD_TOP } = MAP_HASH_LAYER;

const CARRY_TIME = 6;

export const foodEffects = {
  // Foods on the model's cell

  /** Removes the topmost card. */
  onScriptRemovePosFood(battle, model) {
    const cell = cellUnder(battle, model);
    if (cell) [FOOD_TOP, FOOD_MIDDLE, FOOD_BOTTOM].some((layer) => battle.removeOnGrid(layer, cell.column, cell.row));
  },

  /** Lifts a card away. Towers and avatars are only out of play for some time. */
  onScriptChangePosFoodPosZ(battle, model, { moveTargetZ, moveTime, missTime }) {
    const cell = cellUnder(battle, model);
    if (!cell) return;
    const [bottom, middle, top] = FOOD_LAYERS.map((layer) => battle.hash.getMapGridModel(layer, cell.column, cell.row));
    const isTower = middle?.modelData.modelID === MODEL_ID.MODEL_PVP_TOWER;
    const food = (isTower && top) || middle || top || bottom;
    if (!food) return;
    if (food.hasAttribute(MODEL_ATTRIBUTE.PVP_TOWER) || food.modelType === MODEL_TYPE.EQUIP) {
      food.missTime = missTime;
      return;
    }
    food.setMoveData(vector(0, 0, moveTargetZ), vector(), moveTime);
    food.battleState.isPvpMode = false;
    food.battleData.dieTime = moveTime;
  },

  // Foods anywhere

  /** Carries off up to `count` cards of one random kind, at least one. */
  onScriptRemoveRandFood({ targets, lists }, model, { count }) {
    const chosen = targets.getRandomFood(false);
    if (!chosen) return;
    let rest = count;
    for (const food of lists.getEntityModelList(MODEL_TYPE.CARD, chosen.mapHashValue, 0, 0)) {
      if (food.isDie() || food.modelData.modelID !== chosen.modelData.modelID) continue;
      const way = vector(model.position.x - food.position.x, model.position.y - food.position.y);
      food.setMoveData(way, vector(), CARRY_TIME);
      food.battleData.dieTime = CARRY_TIME;
      if (--rest <= 0) return;
    }
  },

  /**
   * Puts cards in the middle layer to sleep: the cards of the base type `attribute`, or with 0 all of them and the
   * avatars.
   */
  onScriptAllFoodSleep(battle, model, { modelID, effectTime, attribute }) {
    const { arrCardMiddleModelList, arrPlayerModelList } = battle.lists;
    for (const food of arrCardMiddleModelList) {
      if (attribute > 0 && food.baseType !== attribute) continue;
      food.setSleepTime(effectTime);
      if (food.battleData.sleepTime > 0) markSleeper(battle, model, food, modelID);
    }
    if (attribute !== 0) return;
    for (const player of arrPlayerModelList) {
      player.setSleepTime(effectTime);
      markSleeper(battle, model, player, modelID);
    }
  },

  // Whom the model touches

  onScriptDecreaseSpeed(battle, model, { collisionIndex, targetType, decreaseSpeedPer }) {
    for (const target of targetsOf(battle, model, collisionIndex)) {
      if (target.modelType === targetType) target.battleData.decreaseSpeedPer = decreaseSpeedPer;
    }
  },

  /**
   * Affects the touched models: `frozenType` 1 freezes and stuns them, 2 takes them out of play, 3 hides them. Hidden
   * models, and models with the same effect, are left alone.
   */
  onScriptFrozenModels(battle, model, { collisionIndex, modelType, frozenType, frozenTime }) {
    for (const target of targetsOf(battle, model, collisionIndex)) {
      const { battleData: data } = target;
      if (target.modelType !== modelType || !isLive(target) || data.hideTime > 0) continue;
      if (frozenType === 1 && data.iceTime <= 0) {
        target.setIceTime(frozenTime);
        target.setVertigoTime(frozenTime);
      } else if (frozenType === 2 && data.missTime <= 0) target.missTime = frozenTime;
      else if (frozenType === 3) data.hideTime = frozenTime;
    }
  },

  /** Breaks blocks of ice and brings back what they hold. */
  onScriptReleaseIceFreezing(battle, model, { modelID }) {
    const { arrCardBottomModelList, arrCardMiddleModelList, arrCardTopModelList, arrSpecialModelList } = battle.lists;
    const frozen = [arrCardBottomModelList, arrCardMiddleModelList, arrCardTopModelList, arrSpecialModelList];
    for (const ice of targetsOf(battle, model)) {
      if (ice.modelData.modelID !== modelID || ice.isDie()) continue;
      battle.deleteEntityModel(ice);
      for (const list of frozen) for (const other of list) if (isOnCell(other, ice)) other.missTime = 0;
    }
  },

  // Everybody of a kind

  /** Heals all mice by the number of the model's own shield points. */
  onScriptAddAllMouseHp({ lists }, { battleData }) {
    const { shieldHp } = battleData;
    const { arrEnemyPriorityModelList, arrEnemyCommonModelList, arrEnemyToolModelList } = lists;
    for (const list of [arrEnemyPriorityModelList, arrEnemyCommonModelList, arrEnemyToolModelList]) {
      for (const mouse of list) mouse.addHp(shieldHp);
    }
  },

  /** Weakens and shoots down bullets that the other side sends through the air. */
  onScriptDefenseAir({ lists }, model, { distance, addPercent }) {
    const { x, y } = model.position;
    for (const bullet of lists.arrBulletModelList) {
      const { position, battleData } = bullet;
      const isNear = Math.abs(position.x - x) < distance && Math.abs(position.y - y) < distance;
      if (!isNear || battleData.hp <= 0 || bullet.modelCamp === model.modelCamp) continue;
      if (!bullet.hasAttribute(MODEL_ATTRIBUTE.ATTACK_AIR)) continue;
      bullet.onAttackAddPercent(-addPercent);
      bullet.updateDecreaseHp(battleData.hp, true);
    }
  },

  /** Steals all fires. Each client has other fires left, so this must not roll the dice that all clients share. */
  onScriptAttractFires({ lists, random }, thief, { offsetZ, actionID }) {
    for (const fire of lists.arrFireModelList) {
      if (fire.distParentEntityModels.size > 0) continue;
      const x = (random.commonRandom() % 40) - 20;
      const y = (random.commonRandom() % 10) + 5 + 210;
      adopt(thief, fire);
      fire.runAction(actionID);
      const way = vector(
        thief.position.x + ahead(thief, x) - fire.position.x,
        thief.position.y + y - fire.position.y,
        thief.posZ + offsetZ - fire.posZ,
      );
      fire.setMoveData(way, vector(0, -7.5), 8);
    }
  },

  // Cards

  onScriptTalentChangeAction({ random }, model, { talentID, talentActionID, firstActionID, randActionID }) {
    const hasTalent = talentID > 0 && talentActionID > 0 && model.battleCardData !== null;
    if (hasTalent && model.updateBattleCardActiveAttr(talentID as CARD_RAND_ATTR)) model.runAction(talentActionID);
    else if (randActionID <= 0 || random.battleRandom('onScriptTalentChangeAction') % 2 === 1) {
      model.runAction(firstActionID);
    } else model.runAction(randActionID);
  },

  /**
   * Ends cooldowns in the hand: with `clearType` 1 of the cards in the model's cell, with 2 also of the cards in the
   * cells around it, with 3 of all other cards.
   */
  onScriptClearMenuCardCdTime(battle, model, { clearType, rangeGridCount }) {
    if (clearType === 3) clearOtherSlots(battle, model);
    else if (clearType === 1 || clearType === 2) clearSlotsAround(battle, model, clearType === 1 ? 0 : rangeGridCount);
  },
} satisfies Partial<Effects>;

function cellUnder({ grid }: BattleBaseControl, { position: { x, y } }: EntityModel): GridCell | null {
  return grid.checkIsInMap(x, y) ? { column: grid.getMapColumnByX(x), row: grid.getMapRowByY(y) } : null;
}

const isOnCell = (model: GridCell, { column, row }: GridCell) => model.column === column && model.row === row;

/** Puts a mark on a sleeping model. The mark disappears when the sleep ends. */
function markSleeper(battle: BattleBaseControl, maker: EntityModel, sleeper: EntityModel, modelID: string): void {
  const { position, posZ, column, row, battleData } = sleeper;
  const isMark = (model: EntityModel) => model.modelData.modelID === modelID && isOnCell(model, sleeper);
  let mark = battle.lists.arrSpecialModelList.find(isMark) ?? null;
  if (!mark) {
    const card = analysesCardConfig.getBattleCardData(modelID, 0);
    const point = vector(position.x, position.y, posZ);
    mark = battle.initEntityModel(modelID, point, column, row, maker.modelCamp, card);
    if (mark) battle.lists.delayAddEntityModel(mark);
  }
  if (mark) mark.battleData.dieTime = battleData.sleepTime;
}

/** Ends the cooldown, in the hand, of the cards that stand within `range` cells of the model. */
function clearSlotsAround(battle: BattleBaseControl, { column, row }: EntityModel, range: number): void {
  for (let otherRow = row - range; otherRow <= row + range; otherRow++) {
    for (let otherColumn = column - range; otherColumn <= column + range; otherColumn++) {
      for (const layer of FOOD_LAYERS) {
        const food = battle.hash.getMapGridModel(layer, otherColumn, otherRow);
        if (!food?.battleCardData || !isLive(food) || food.battleData.hideTime > 0) continue;
        battle.getBattleCardMenuModelById(food.battleCardData.cardId)?.clearCardCDTime();
      }
    }
  }
}
