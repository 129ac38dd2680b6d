import { analysesCardConfig } from '../../../config/analysesCardConfig';
import {
  BATTLE_CARD_TYPE,
  COLOR_STATUS,
  EXECUTE_SCRIPT_TYPE,
  MODEL_ID,
  MODEL_ROTATION_TYPE,
  MODEL_TYPE,
  TOUCH_SCRIPT_TYPE,
} from '../../../define';
import { DIST_ANIMATION_MODELS } from '../../../define/battle';
import type { BindScriptData, ModelData } from '../../../protocols/records';
import type { ShownModel } from '../model/EntityModel';

// How a model's state decides what its picture looks like.

export const WHITE = '#ffffffff';

export const OPAQUE = { opacity: 255, color: WHITE };
/** The look of hidden models and beaten avatars. */
export const GHOST = { opacity: 100, color: '#ffffff46' };

/** Multiplied with the figure's own colours, so pure colours would leave almost only black. */
export const TINTS: Record<COLOR_STATUS, string> = {
  [COLOR_STATUS.NORMAL]: WHITE,
  [COLOR_STATUS.BE_HIT]: '#ffb0a0',
  [COLOR_STATUS.BE_ICED]: '#8fd0ff',
  [COLOR_STATUS.BE_POISONED]: '#b7e07a',
  [COLOR_STATUS.ICE_BE_HIT]: '#a9a4d0',
  [COLOR_STATUS.POISON_BE_HIT]: '#c9a860',
  [COLOR_STATUS.DEAD]: '#6b5a55',
};

/** Degrees, counter-clockwise. */
export const ANGLES: Record<number, number> = {
  [MODEL_ROTATION_TYPE.NONE]: 0,
  [MODEL_ROTATION_TYPE.ROTATE_90]: -90,
  [MODEL_ROTATION_TYPE.ROTATE_180]: 180,
  [MODEL_ROTATION_TYPE.ROTATE_270]: -270,
  [MODEL_ROTATION_TYPE.ROTATE_45]: 45,
  [MODEL_ROTATION_TYPE.ROTATE_135]: 135,
  [MODEL_ROTATION_TYPE.ROTATE_225]: 225,
  [MODEL_ROTATION_TYPE.ROTATE_315]: 315,
};

export const isListedClip = ({ resourceID }: ModelData): boolean => resourceID in DIST_ANIMATION_MODELS;

/** Whether the model is drawn by clips of single pictures instead of a skeleton. */
export const isDrawnByClips = (data: ModelData): boolean =>
  isListedClip(data) || analysesCardConfig.getCardInfoByID(data.modelID)?.battleCardType === BATTLE_CARD_TYPE.ON_SKY;

/** The scale of the model's body; negative if it is mirrored. */
export const scaleOf = ({ resourceID, scale }: ModelData): number => DIST_ANIMATION_MODELS[resourceID] ?? scale;

/**
 * Whether the body is turned around. The towers of a match are the same for both sides, so only their picture turns.
 */
export function isTurned(model: ShownModel): boolean {
  const turnsWithScreen = model.battleState.isChangeScreen && model.firstModelID === MODEL_ID.MODEL_PVP_TOWER;
  return model.isChangeFace() !== turnsWithScreen;
}

/** The name of the animation to play. A mouse that was blown up has only one, whatever its action is called. */
export const animationOf = ({ modelData, actionData }: ShownModel): string | undefined =>
  actionData && modelData.modelID === MODEL_ID.MODEL_MOUSE_BOOM_DIE ? 'DIE1' : actionData?.actionName;

const removesAtEnd = ({ arrTouchList, arrExecuteList }: BindScriptData) =>
  arrTouchList.some(({ scriptType }) => scriptType === TOUCH_SCRIPT_TYPE.onScriptActionFinish) &&
  arrExecuteList.some(({ scriptType }) => scriptType === EXECUTE_SCRIPT_TYPE.onScriptDie);

/**
 * Whether the model disappears when its action ends, such as a death or an explosion. These animations must not repeat:
 * they run in real time, even if the battle is held up by a slow device or connection.
 */
export function isLastAction({ actionData: action, modelData }: ShownModel): boolean {
  if (!action) return false;
  const isDeath = Boolean(action.isDieStatus) || modelData.modelID === MODEL_ID.MODEL_MOUSE_BOOM_DIE;
  return isDeath || action.arrBindScript.some(removesAtEnd);
}

/** Whether the picture glides. Cards and avatars don't: they stay in their cells or on platforms, which don't glide. */
export const glides = ({ modelData: { modelType } }: ShownModel): boolean =>
  modelType !== MODEL_TYPE.CARD && modelType !== MODEL_TYPE.EQUIP;

export function missingActionText({ modelData, actionData }: ShownModel): string {
  const name = modelData.modelName ?? analysesCardConfig.getModelInfoByID(modelData.modelID)?.modelName ?? '';
  return `${name}缺少动作${actionData?.actionName}`;
}
