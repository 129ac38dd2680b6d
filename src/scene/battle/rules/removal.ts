import {
  BATTLE_CODE,
  CARD_RAND_ATTR,
  COLOR_STATUS,
  CUSTOM_STATUS,
  MAP_HASH_LAYER,
  MODEL_ATTRIBUTE,
  MODEL_ID,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
} from '../../../define';
import { MAP_HASH_COUNT } from '../../../define/battle';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import { type EntityModel, NOBODY } from '../model/EntityModel';
import type { GridCell } from '../world/Ground';
import { FOOD_LAYERS } from '../world/MapHash';
import { creditFire } from './fire';
import { isAvatar } from './placement';

// How models leave the battle, and what else happens then.

const { FOOD_BOTTOM, FOOD_MIDDLE, FOOD_TOP, MOUSE_TOOL } = MAP_HASH_LAYER;

/** Where a card would be removed, an avatar is only stunned for this many logic frames. */
const AVATAR_STUN_TIME = 75;
/** Logic frames longer than any battle: hides an avatar until something brings it back. */
export const FOR_GOOD = 9999999;
const MATCH_KNOCK_OUT_TIME = 1800;
/** A plate that always comes back would otherwise do so without end. */
const PLATE_REVIVALS_MAX = 500;

/**
 * Takes a model out of the game. It stays marked in its list until the end of the frame.
 * @param isForGood no attribute brings it back: it was shovelled away, or another model took its place
 * @returns false when there was nothing left to remove
 */
export function deleteEntityModel(battle: BattleBaseControl, model: EntityModel | null, isForGood = false): boolean {
  if (!model || model.battleState.isDeleteDie) return false;
  model.battleState.isDeleteDie = true;
  if (isAvatar(model) && (model.battleData.hp <= 0 || model.battleData.hitCount <= 0)) {
    battle.rules.onEquipDeath(battle, model);
    return true;
  }
  // Without this mark, minifiers would inline the function here and create new closures for every removed model.
  /* @__NOINLINE__ */ unlink(battle, model);
  battle.hash.clearMapGridModelHash(model, model.column, model.row);
  CONSEQUENCES[model.modelType]?.(battle, model, isForGood);
  battle.lists.delayDeleteEntityModel(model);
  for (const record of battle.rules.onRemoved) record(battle, model);
  return true;
}

function unlink(battle: BattleBaseControl, model: EntityModel): void {
  battle.targets.distRandomEnemyList.delete(model.baseModelUniqueID);
  // Most models have neither parents nor children, and `values()` of an empty map would still create an object.
  if (model.distParentEntityModels.size > 0) model.removeParentEntityModel();
  if (model.distChildEntityModels.size === 0) return;
  for (const child of model.distChildEntityModels.values()) {
    // A child that has not joined the battle yet was made in this same frame. It lives on.
    if (!child.homeList) continue;
    child.distParentEntityModels = NOBODY;
    battle.deleteEntityModel(child);
  }
}

// Beaten avatars stay in the battle. Each kind of battle chooses what happens to them in `BattleRules.onEquipDeath`.

export function knockOut(battle: BattleBaseControl, avatar: EntityModel): void {
  unlink(battle, avatar);
  stunBeaten(avatar, MATCH_KNOCK_OUT_TIME);
}

/** Stuns a beaten avatar, which then goes on with full hit points. */
export function stunBeaten(avatar: EntityModel, frames: number): void {
  avatar.colorStatus = COLOR_STATUS.DEAD;
  avatar.setVertigoTime(frames);
  avatar.supperWeaponEntityModel?.setVertigoTime(frames);
  avatar.initHp();
}

export function hideAvatar(battle: BattleBaseControl, avatar: EntityModel): void {
  unlink(battle, avatar);
  avatar.colorStatus = COLOR_STATUS.DEAD;
  avatar.battleData.hideTime = FOR_GOOD;
}

// By kind of model

type Consequence = (battle: BattleBaseControl, model: EntityModel, isForGood: boolean) => void;

const removeMouse: Consequence = ({ grid, hash, lists }, mouse) => {
  const { column, row } = mouse;
  // A mouse that never joined the battle has taken no cards out of play.
  if (mouse.hasAttribute(MODEL_ATTRIBUTE.TIME_SPACE) && mouse.homeList) {
    for (const layer of FOOD_LAYERS) hash.setGridModelMissTime(layer, column, row, 0);
    grid.addGridFixedMouse(column, row, -1);
  }
  if (mouse.masterModelUniqueID) {
    const isMaster = (other: EntityModel) => other.baseModelUniqueID === mouse.masterModelUniqueID;
    const master = lists.arrEnemyCommonModelList.find(isMaster) ?? lists.arrEnemyPriorityModelList.find(isMaster);
    master?.removeSlavePart(mouse);
  }
  mouse.removeAllSlavePart();
};

const removeCard: Consequence = (battle, card, isForGood) => {
  const revived = isForGood ? null : revive(battle, card);
  const deed = LAST_DEEDS.find(([attribute]) => card.hasAttribute(attribute));
  if (deed) {
    deed[1](battle, card);
    return;
  }
  if (card.battleState.customStatus === CUSTOM_STATUS.LIGHT) battle.grid.updateLightStatus(card, -1);
  if (card.mapHashValue !== FOOD_BOTTOM) return;
  // What stood on top goes together with the plate. In a shared battle, so does a plate that has just come back.
  const plate = battle.hash.getMapGridModel(FOOD_BOTTOM, card.column, card.row);
  const mayStay = !battle.isShared || card.battleState.reliveCount >= PLATE_REVIVALS_MAX;
  if (plate !== revived || !mayStay) battle.deleteEntityModel(plate);
  battle.deleteEntityModel(battle.hash.getMapGridModel(FOOD_TOP, card.column, card.row));
};

/** Places a new copy of a removed card if the roll for its attribute RELIEF succeeds. */
function revive(battle: BattleBaseControl, card: EntityModel): EntityModel | null {
  const attr = card.battleCardData?.distRandAttrs[CARD_RAND_ATTR.RELIEF];
  if (!attr || !battle.random.isBattleMode(attr.value1, 'revive') || !FOOD_LAYERS.includes(card.mapHashValue)) {
    return null;
  }
  const { x, y } = card.position;
  if (battle.checkCanPutOnMapGrid(x, y, card.modelData, card.modelCamp) !== BATTLE_CODE.NONE) return null;
  const copy = battle.rules.revive(battle, card);
  if (!copy) return null;
  copy.battleState.reliveCount = card.battleState.reliveCount + 1;
  copy.showRandAttr(CARD_RAND_ATTR.RELIEF);
  return copy;
}

/** What cards with a special purpose do when they are removed. Only the first matching attribute counts. */
const LAST_DEEDS: [attribute: number, act: (battle: BattleBaseControl, card: EntityModel) => void][] = [
  [MODEL_ATTRIBUTE.PLUG, (battle, card) => removeTool(battle, card, MODEL_ATTRIBUTE.HOLE)],
  [
    MODEL_ATTRIBUTE.COFFEE,
    ({ hash }, { column, row }) => {
      for (const layer of FOOD_LAYERS) hash.wakeUpOfFixedFood(layer, column, row);
    },
  ],
  [MODEL_ATTRIBUTE.CLEAR_CD, () => {}],
  [MODEL_ATTRIBUTE.EAT_MOUSE_BREAD, (battle, card) => removeTool(battle, card, MODEL_ATTRIBUTE.MOUSE_BREAD)],
  [
    MODEL_ATTRIBUTE.FAN,
    (battle) => {
      battle.smogMissSurplusTime = battle.smogMissTotalTime;
    },
  ],
];

function removeTool(battle: BattleBaseControl, { column, row }: EntityModel, attribute: number): void {
  const tool = battle.hash.getMapGridModel(MOUSE_TOOL, column, row);
  if (tool?.hasAttribute(attribute)) battle.deleteEntityModel(tool);
}

/** What a shovel takes from a cell: the middle card first, and never the plate under an avatar. */
function foodToDig({ hash }: BattleBaseControl, { column, row }: GridCell): EntityModel | null {
  const [bottom, middle, top] = FOOD_LAYERS.map((layer) => hash.getMapGridModel(layer, column, row));
  if (middle && !isAvatar(middle)) return middle;
  return top ?? (middle ? null : (bottom ?? null));
}

/** A shovel digs at the moment when it is removed. */
const removeSpecial: Consequence = (battle, special) => {
  if (special.modelData.layer !== MODEL_LAYER_TYPE.LAYER_GLOBAL_SHOVEL) return;
  const food = foodToDig(battle, special);
  if (food) battle.deleteEntityModel(food, food.mapHashValue === FOOD_MIDDLE);
};

const CONSEQUENCES: Record<number, Consequence | undefined> = {
  [MODEL_TYPE.ENEMY]: removeMouse,
  [MODEL_TYPE.CARD]: removeCard,
  [MODEL_TYPE.SPECIAL]: removeSpecial,
  [MODEL_TYPE.FIRE]: creditFire,
};

// Cells

/**
 * Enters a model into a cell, and removes what stood there on the same layer. A mouse's tool clears the whole cell. In a
 * shared battle, a removed card may come back, and then stands there too.
 */
export function setMapGridModelHash(battle: BattleBaseControl, model: EntityModel, column: number, row: number): void {
  const layer = model.mapHashValue;
  if (!battle.grid.isInside(column, row) || layer < 0 || layer >= MAP_HASH_COUNT) return;
  if (battle.rules.magmaEvicts || model.modelData.modelID !== MODEL_ID.MODEL_MAGMA) {
    for (const taken of layer === MOUSE_TOOL ? [FOOD_TOP, FOOD_MIDDLE, FOOD_BOTTOM, MOUSE_TOOL] : [layer]) {
      const other = battle.hash.getMapGridModel(taken, column, row);
      if (other !== model) battle.deleteEntityModel(other, !battle.isShared);
    }
  }
  battle.hash.place(model, column, row);
}

/** Removes what stands on one layer of a cell, and returns whether there was anything. An avatar is only stunned. */
export function removeOnGrid(battle: BattleBaseControl, layer: number, column: number, row: number): boolean {
  const model = battle.hash.getMapGridModel(layer, column, row);
  if (!isAvatar(model)) return battle.deleteEntityModel(model);
  model!.setVertigoTime(AVATAR_STUN_TIME);
  return true;
}
