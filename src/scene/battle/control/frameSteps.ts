import { analysesCardConfig } from '../../../config/analysesCardConfig';
import {
  BATTLE_CARD_TYPE,
  BATTLE_STATE,
  EQUIP_POS_TYPE,
  MAP_GRID_STATUS,
  MAP_HASH_LAYER,
  MODEL_ATTRIBUTE,
  MODEL_TYPE,
} from '../../../define';
import type { EntityModel } from '../model/EntityModel';
import { fliesVertically } from '../model/hitReactions';
import { onCheckTouchScriptList, onExecuteScriptList } from '../script/dispatch';
import { BATTLE_MODEL_ORDER } from '../world/Ground';
import { FOOD_LAYERS } from '../world/MapHash';
import type { BattleBaseControl } from './BattleBaseControl';

// The steps of a logic frame that go through all models. All kinds of battle have them, with others in between: see
// their `runLogicFrame`.

/** How often a model can change its action in one frame. Faulty data may switch between two actions forever. */
const RESCAN_MAX = 16;

/** How far bullets can get below and above the map, in pixels. */
const BULLET_MARGIN_Y = 36;
/** How far skills can get to the right of the map, in pixels. */
const SKILL_MARGIN_X = 100;

/**
 * Logic frames that the cards under a time-space mouse are out of play: more than any battle has. The mouse's end
 * brings them back.
 */
const TIME_SPACE_MISS_TIME = 99999999;

function forEachModel(battle: BattleBaseControl, act: (battle: BattleBaseControl, model: EntityModel) => void): void {
  for (const list of battle.lists.all) {
    if (list === battle.lists.arrGridModelList && !battle.rules.gridsAct) continue;
    for (let i = 0; i < list.length; i++) act(battle, list[i]!);
  }
}

/** Removes dead models, and runs the scripts of all others. */
export function checkAllScripts(battle: BattleBaseControl): void {
  forEachModel(battle, checkModelScripts);
}

function checkModelScripts(battle: BattleBaseControl, model: EntityModel): void {
  const { battleData: data, battleState: state } = model;
  model.hasSound = false;
  for (const part of model.arrBindEntityModelList) part.hasSound = false;
  if (state.isDeleteDie || data.missTime > 0) return;

  if (battle.rules.skyCardsNeedPlate && model.modelType === MODEL_TYPE.CARD && isInOpenAir(battle, model)) data.hp = 0;
  const isBeaten = model.modelData.autoCheckHpDie && (data.hitCount <= 0 || data.hp <= 0);
  // A stunned model neither acts nor dies before the stun ends.
  if (data.vertigoTime > 0) return;
  if (isBeaten || data.dieTime === 0) battle.deleteEntityModel(model);
  else if (!model.isSpeedSlowTimeIgnore()) onExecuteActionScript(battle, model);
}

function isInOpenAir({ grid, hash }: BattleBaseControl, { column, row }: EntityModel): boolean {
  if (grid.getMapGridStatus(column, row) !== MAP_GRID_STATUS.AIR) return false;
  const plate = hash.getMapGridModel(MAP_HASH_LAYER.FOOD_BOTTOM, column, row);
  return plate?.firstCardData?.battleCardType !== BATTLE_CARD_TYPE.ON_SKY;
}

/**
 * Runs the scripts of a model's action, and of the actions that these scripts begin; then the scripts of its weapons.
 */
export function onExecuteActionScript(battle: BattleBaseControl, model: EntityModel): void {
  battle.targets.initCollision();
  let scans = 0;
  while (runActionScripts(battle, model)) {
    if (++scans <= RESCAN_MAX) continue;
    reportEndless(model);
    break;
  }
  if (model.modelType !== MODEL_TYPE.EQUIP) return;
  for (const part of model.arrBindEntityModelList) onExecuteActionScript(battle, part);
}

/** Returns whether the model has begun another action, whose scripts have to run as well. */
function runActionScripts(battle: BattleBaseControl, model: EntityModel): boolean {
  const action = model.actionData;
  if (!action) return false;
  for (const bound of action.arrBindScript) {
    const isMet = onCheckTouchScriptList(battle, model, bound.arrTouchList);
    const effects = isMet ? bound.arrExecuteList : bound.arrElseExecuteList;
    if (onExecuteScriptList(battle, model, effects)) return model.actionData !== action;
  }
  return false;
}

const endlessModelIDs = new Set<string>();

function reportEndless({ modelData: { modelID } }: EntityModel): void {
  if (endlessModelIDs.has(modelID)) return;
  endlessModelIDs.add(modelID);
  console.warn(`${modelID} switches its actions without end`);
}

/** Runs the timers of all models, and moves them with their cubes. */
export function onAllModelAction(battle: BattleBaseControl): void {
  forEachModel(battle, runModelAction);
}

function runModelAction({ grid }: BattleBaseControl, model: EntityModel): void {
  if (model.battleState.isDeleteDie) return;
  if (model.updateEntityModelAction()) {
    const { x, y } = model.position;
    model.order = BATTLE_MODEL_ORDER(grid.rowAt(y), grid.columnAt(x), model.modelData.layer);
  }
  for (const part of model.arrBindEntityModelList) part.updateEntityModelAction();
}

export function checkModelOutMap(battle: BattleBaseControl): void {
  const { lists, rules } = battle;
  const { enemyStartX } = battle.grid.battleMapData;
  const removeBeyond = (list: EntityModel[], maxX: number) => {
    for (const model of list) if (model.position.x > maxX) battle.deleteEntityModel(model);
  };
  for (const bullet of lists.arrBulletModelList) if (isBulletOut(battle, bullet)) battle.deleteEntityModel(bullet);
  removeBeyond(lists.arrEnemyCommonModelList, enemyStartX);
  removeBeyond(lists.arrEnemyPriorityModelList, enemyStartX);
  removeBeyond(lists.arrSkillModelList, enemyStartX + SKILL_MARGIN_X);
  if (rules.specialsLeaveMap) removeBeyond(lists.arrSpecialModelList, enemyStartX + SKILL_MARGIN_X);
}

function isBulletOut({ grid }: BattleBaseControl, bullet: EntityModel): boolean {
  if (bullet.hasAttribute(MODEL_ATTRIBUTE.OUT_MAP)) return false;
  const { gameOverX, enemyStartX, mapStartY, mapEndY } = grid.battleMapData;
  const { x, y } = bullet.position;
  if (x < gameOverX || x > enemyStartX) return true;
  return !fliesVertically(bullet) && (y < mapStartY - BULLET_MARGIN_Y || y > mapEndY + BULLET_MARGIN_Y);
}

/** Takes models that were removed in this frame out of their lists, the last first. */
export function delayDeleteModels(battle: BattleBaseControl): void {
  const { lists, rules, outside } = battle;
  for (let model = lists.arrDelayDeleteModelList.pop(); model; model = lists.arrDelayDeleteModelList.pop()) {
    // A model that has not joined yet must not join later.
    if (!lists.deleteBaseModel(model)) lists.removeEntityModel(lists.arrDelayAddModelList, model);
    else if (battle.isShared) battle.arrModelRecyclePoolList.push(model);
    outside.emit('REMOVE_ENTITY_VIEW', model, rules.battleType);
  }
}

/** Adds models that were made in this frame to their lists, the last first. */
export function dealDelayAddModels(battle: BattleBaseControl): void {
  const { lists } = battle;
  for (let model = lists.arrDelayAddModelList.pop(); model; model = lists.arrDelayAddModelList.pop()) {
    if (lists.addBaseModel(model)) welcome(battle, model);
  }
}

function welcome(battle: BattleBaseControl, model: EntityModel): void {
  const { rules, outside } = battle;
  if (model.battleState.isOnDisplay) {
    model.updateDefenseCollisionCube();
    model.updateAttackCollisionCube();
    model.updateBindCollisionCube();
  }
  if (model.hasAttribute(MODEL_ATTRIBUTE.TIME_SPACE)) swallowCell(battle, model);
  if (model.modelType === MODEL_TYPE.FIRE) shareFire(battle, model);
  const isAvatar =
    model.modelType === MODEL_TYPE.EQUIP &&
    analysesCardConfig.getModelInfoByID(model.modelData.modelID)?.pos !== EQUIP_POS_TYPE.SUPER_WEAPON;
  outside.emit(isAvatar ? 'ADD_BATTLE_PLAYER_VIEW' : 'ADD_ENTITY_VIEW', model, rules.battleType);
}

function swallowCell({ grid, hash }: BattleBaseControl, { column, row }: EntityModel): void {
  for (const layer of FOOD_LAYERS) hash.setGridModelMissTime(layer, column, row, TIME_SPACE_MISS_TIME);
  grid.addGridFixedMouse(column, row, 1);
}

/** Players who fight together each get half of every fire as it comes. */
function shareFire(battle: BattleBaseControl, fire: EntityModel): void {
  const players = battle.getBattlePlayerModelList();
  if (players.length < 2 || fire.getRealAttack() <= 0) return;
  for (const player of players) player.addFireValue(Math.floor(fire.getRealAttack() / 2));
}

/** The players lose with their last avatar, or when a mouse gets past them. */
export function checkGameOverCondition(battle: BattleBaseControl): void {
  const { lists, grid } = battle;
  const players = [...battle.distBattlePlayerModels.values()];
  const isPast = (mouse: EntityModel) => mouse.position.x < grid.battleMapData.gameOverX;
  const isAnyPast = lists.arrEnemyCommonModelList.some(isPast) || lists.arrEnemyPriorityModelList.some(isPast);
  const areAllDead = players.length > 0 && players.every((player) => player.isDie());
  if (isAnyPast || areAllDead) battle.setBattleStatus(BATTLE_STATE.FAILURE);
}
