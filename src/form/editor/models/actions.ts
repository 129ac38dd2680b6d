/** The list of a model's actions, as the editor changes it. */
import { blankAction } from '../../../config/blankAction';
import type { ActionData } from '../../../protocols/records';

/** Follows the action with the highest id, and takes over its numbers. */
export function nextAction(actions: readonly ActionData[]): ActionData {
  const highest = Math.max(-1, ...actions.map(({ actionID }) => actionID));
  const last = actions[indexOfAction(actions, highest)] ?? blankAction();
  const { attackCollisionCube, defenseCollisionCube, ...numbers } = last;
  return { ...numbers, actionID: highest + 1, replaceID: 0, actionName: 'NON', textureName: '', arrBindScript: [] };
}

/** Of two with the same id, battles see only the first. */
export const indexOfAction = (actions: readonly ActionData[], actionID: number): number =>
  actions.findIndex((action) => action.actionID === actionID);

/** Why an action cannot be stored, or null. */
export function actionRefusal({ actionName, totalFrame, arrBindScript }: ActionData): string | null {
  if (!actionName) return '动作名称不能为空';
  if (totalFrame <= 0) return '总帧数不能小于等于0';
  // The protocol knows a trigger without a type, but no such effect.
  const unfinished = arrBindScript.find((bound) =>
    [...bound.arrExecuteList, ...bound.arrElseExecuteList].some(({ scriptType }) => !scriptType),
  );
  return unfinished ? `[${unfinished.bindScriptName}]有执行脚本未选择类型` : null;
}

/** The list gets a copy, so that later edits reach it only by being stored too. */
export function storeAction(actions: ActionData[], action: ActionData): void {
  const index = indexOfAction(actions, action.actionID);
  actions[index < 0 ? actions.length : index] = structuredClone(action);
}

export function removeAction(actions: ActionData[], actionID: number): void {
  const index = indexOfAction(actions, actionID);
  if (index >= 0) actions.splice(index, 1);
}

/** Gives each action the length of its animation, where it has one. Answers whether any has changed. */
export function recountFrames(actions: readonly ActionData[], framesOf: (actionName: string) => number): boolean {
  let isChanged = false;
  for (const action of actions) {
    const frames = framesOf(action.actionName);
    if (frames <= 0 || frames === action.totalFrame) continue;
    action.totalFrame = frames;
    isChanged = true;
  }
  return isChanged;
}
