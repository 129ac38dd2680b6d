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
import type { EntityModel } from '../model/EntityModel';

// How the state of a model translates into its picture.

export const WHITE = '#ffffffff';

export const OPAQUE = { opacity: 255, color: WHITE };
/** Hidden models and beaten avatars. */
export const GHOST = { opacity: 100, color: '#ffffff46' };

/** They are multiplied with the figure's colours: pure ones would leave little but black. */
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

/** Whether single pictures show it, and no skeleton. */
export const isDrawnByClips = (data: ModelData): boolean =>
  isListedClip(data) || analysesCardConfig.getCardInfoByID(data.modelID)?.battleCardType === BATTLE_CARD_TYPE.ON_SKY;

/** Negative for a mirrored body. */
export const scaleOf = ({ resourceID, scale }: ModelData): number => DIST_ANIMATION_MODELS[resourceID] ?? scale;

/** Towers lie alike for both sides of a match: only their pictures turn with the screen. */
export function isTurned(model: EntityModel): boolean {
  const turnsWithScreen = model.battleState.isChangeScreen && model.firstModelID === MODEL_ID.MODEL_PVP_TOWER;
  return model.isChangeFace() !== turnsWithScreen;
}

/** What is left of a blasted mouse has one animation, whatever its action is called. */
export const animationOf = ({ modelData, actionData }: EntityModel): string | undefined =>
  actionData && modelData.modelID === MODEL_ID.MODEL_MOUSE_BOOM_DIE ? 'DIE1' : actionData?.actionName;

const removesAtEnd = ({ arrTouchList, arrExecuteList }: BindScriptData) =>
  arrTouchList.some(({ scriptType }) => scriptType === TOUCH_SCRIPT_TYPE.onScriptActionFinish) &&
  arrExecuteList.some(({ scriptType }) => scriptType === EXECUTE_SCRIPT_TYPE.onScriptDie);

/**
 * Whether the model goes when its action ends: a death, a blast, the star of a hit. Animations keep real time while a
 * slow device or a stalled line holds the battle back, and these must not begin again meanwhile.
 */
export function isLastAction({ actionData: action, modelData }: EntityModel): boolean {
  if (!action) return false;
  const isDeath = Boolean(action.isDieStatus) || modelData.modelID === MODEL_ID.MODEL_MOUSE_BOOM_DIE;
  return isDeath || action.arrBindScript.some(removesAtEnd);
}

/** Cards and avatars keep to their cells, and the platforms that carry them do not glide. */
export const glides = ({ modelData: { modelType } }: EntityModel): boolean =>
  modelType !== MODEL_TYPE.CARD && modelType !== MODEL_TYPE.EQUIP;

export function missingActionText({ modelData, actionData }: EntityModel): string {
  const name = modelData.modelName ?? analysesCardConfig.getModelInfoByID(modelData.modelID)?.modelName ?? '';
  return `${name}缺少动作${actionData?.actionName}`;
}
