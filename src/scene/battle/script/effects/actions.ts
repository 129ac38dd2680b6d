import { CUSTOM_STATUS, MODEL_TYPE } from '../../../../define';
import type { Vector } from '../../../../protocols/records';
import { NOBODY } from '../../model/EntityModel';
import { vector } from '../../model/records';
import { BATTLE_MODEL_ORDER } from '../../world/Ground';
import { adopt } from '../spawn';
import { firstTargetOf } from '../targets';
import type { Effects } from '../types';

/** In a list of sounds: play nothing this time. */
const SILENCE = '0';

const NONE: Readonly<Vector> = vector();

/** What a model does to itself: its action, timers, marks and links. */
export const actionEffects = {
  // Actions

  onScriptChangeAction(_, model, { actionID, isContinue }) {
    model.runAction(actionID, isContinue === 1);
    return true;
  },

  /** As the last effect of a script, it keeps the action's later scripts from running in this frame. */
  onScriptBreakTouch: () => true,

  onScriptRandomToAction({ random }, model, { arrActionIDs }) {
    const roll = random.battleRandom('onScriptRandomToAction');
    model.runAction(arrActionIDs[roll % arrActionIDs.length] ?? model.modelData.initialActionID);
  },

  // Life and timers

  /** Dies at once (0), after `dieTime` logic frames, or after as many as the action has run so far (-1). */
  onScriptDie(battle, model, { dieTime }) {
    if (dieTime === 0) battle.deleteEntityModel(model);
    else if (dieTime > 0) model.battleData.dieTime = dieTime;
    else if (dieTime === -1) model.battleData.dieTime = model.actionRunTime;
  },

  onScriptAddSelfHp(_, model, { hp }) {
    model.addHp(hp);
  },

  onScriptClearCDTimes(_, model) {
    model.battleData.cdTime = 0;
  },

  onScriptAddCDTime(_, model, { cdTime }) {
    model.battleData.cdTime += cdTime;
  },

  onScriptMissTimes(_, model, { missTime }) {
    model.missTime = missTime;
  },

  onScriptSetHideStatus(_, model, { hideTime }) {
    model.battleData.hideTime = hideTime;
  },

  onScriptSetVertigoTime(_, model, { vertigoTime }) {
    model.setVertigoTime(vertigoTime);
  },

  onScriptClearBeAttackedCount(_, model) {
    model.battleData.beAttackedCount = 0;
  },

  onScriptSetBounceAttack(_, { battleData: data, battleCardData: card }, { starDouble }) {
    const isByStar = card && starDouble > 0;
    data.bounceAttackValue = isByStar ? Math.floor((data.attack1 * card.star) / starDouble) : data.attack1;
  },

  // Marks

  onScriptSetCustomStatus({ grid }, model, { customStatus }) {
    const { battleState: state } = model;
    if (state.customStatus === CUSTOM_STATUS.LIGHT) grid.updateLightStatus(model, -1);
    state.customStatus = customStatus;
    if (customStatus === CUSTOM_STATUS.LIGHT) grid.updateLightStatus(model, 1);
  },

  onScriptSetAllPartCustomStatus(_, model, { customStatus }) {
    for (const part of [model, ...model.arrBindEntityModelList]) part.battleState.customStatus = customStatus;
  },

  onScriptChangeOrder(_, model, { changeOrder }) {
    if (changeOrder > 0) model.order = BATTLE_MODEL_ORDER(model.row, model.column, changeOrder);
  },

  onScriptPlayMusic({ random }, model, { arrMusicIDs }) {
    if (arrMusicIDs.length === 0) return;
    const part = (random.randomPlayMusic('onScriptPlayMusic') % 100) / 100;
    const musicID = arrMusicIDs[Math.floor(part * arrMusicIDs.length)]!;
    if (musicID !== SILENCE) model.effectMusicID = musicID;
    // A bite rolls the shared dice only if the attacker has made no sound. Clients may choose different sounds from the
    // list, so this must depend on the list and not on the choice.
    model.hasSound ||= arrMusicIDs.some((id) => id !== SILENCE);
  },

  /** Model data uses this script, but it has no effect. */
  onScriptExchangeStarLevel: () => false,

  // Place and cubes

  onScriptMoveByPos(_, model, { distanceX, distanceY, distanceZ, moveTime }) {
    model.setMoveData(vector(distanceX, distanceY, distanceZ), NONE, moveTime);
  },

  onScriptChangePosZ(_, model, { moveTargetZ, moveTime }) {
    model.setMoveData(vector(0, 0, moveTargetZ), NONE, moveTime);
  },

  onScriptMoveToGridCenter({ grid }, model) {
    const { x, y } = model.position;
    model.position = grid.getMapFixedPosition(grid.getMapColumnByX(x), grid.getMapRowByY(y));
  },

  /** Shifts a cube until all cubes are placed again at the end of the frame. Index 2 or more is the defence cube. */
  onScriptChangeCollisionCube(_, model, { offsetX, offsetY, offsetZ, collisionIndex }) {
    if (collisionIndex < 0) return;
    const cube = model.distAttackCollisionCubes[collisionIndex] ?? model.defenseCollisionCube;
    for (const corner of [cube.bottom, cube.top]) {
      corner.x += offsetX;
      corner.y += offsetY;
      corner.z += offsetZ;
    }
  },

  // Links

  /** Makes the first touched card the model's parent. */
  onScriptSetFoodParent(battle, model) {
    const food = firstTargetOf(battle, model, MODEL_TYPE.CARD);
    if (food) adopt(food, model);
  },

  /** Takes the parent itself out of the battle. */
  onScriptRemoveParent(battle, model) {
    for (const parent of [...model.distParentEntityModels.values()]) battle.deleteEntityModel(parent);
  },

  /** Takes the first child of a kind out of the battle. */
  onScriptRemoveChildModel(battle, model, { modelID }) {
    for (const child of model.distChildEntityModels.values()) {
      if (child.modelData.modelID !== modelID || !child.distParentEntityModels.has(model.baseModelUniqueID)) continue;
      battle.deleteEntityModel(child);
      return;
    }
  },

  /** The children stay in the battle, and can be hit again. */
  onScriptRemoveChildren(_, model) {
    for (const child of model.distChildEntityModels.values()) {
      if (!child.distParentEntityModels.has(model.baseModelUniqueID)) continue;
      child.distParentEntityModels = NOBODY;
      child.missTime = 0;
    }
    model.distChildEntityModels = NOBODY;
  },

  onScriptFireAutoFly(battle, model) {
    if (model.modelType === MODEL_TYPE.FIRE) battle.onFireAutoFly(model);
  },
} satisfies Partial<Effects>;
