/** Changes the list of a model's actions. */
import { blankAction } from '../../../config/blankAction';
import type { ActionData } from '../../../protocols/records';

/** Makes a new action with the next higher id, and with the numbers of the action that had the highest id so far. */
export function nextAction(actions: readonly ActionData[]): ActionData {
  const highest = Math.max(-1, ...actions.map(({ actionID }) => actionID));
  const last = actions[indexOfAction(actions, highest)] ?? blankAction();
  const { attackCollisionCube, defenseCollisionCube, ...numbers } = last;
  return { ...numbers, actionID: highest + 1, replaceID: 0, actionName: 'NON', textureName: '', arrBindScript: [] };
}

/** Finds the first action with this id: if there are several, battles use only that one. */
export const indexOfAction = (actions: readonly ActionData[], actionID: number): number =>
  actions.findIndex((action) => action.actionID === actionID);

/** Why an action cannot be stored, or null. */
export function actionRefusal({ actionName, totalFrame }: ActionData): string | null {
  if (!actionName) return '动作名称不能为空';
  return totalFrame <= 0 ? '总帧数不能小于等于0' : null;
}

/** Why its scripts cannot be stored, or null. */
export function scriptRefusal({ arrBindScript }: ActionData): string | null {
  // The protocol allows triggers without a type, but no effects without one.
  const unfinished = arrBindScript.find((bound) =>
    [...bound.arrExecuteList, ...bound.arrElseExecuteList].some(({ scriptType }) => !scriptType),
  );
  return unfinished ? `[${unfinished.bindScriptName}]有执行脚本未选择类型` : null;
}

/** Puts a copy of the action into the list, so that later edits don't change the list until they are stored too. */
export function storeAction(actions: ActionData[], action: ActionData): void {
  const index = indexOfAction(actions, action.actionID);
  actions[index < 0 ? actions.length : index] = structuredClone(action);
}

export function removeAction(actions: ActionData[], actionID: number): void {
  const index = indexOfAction(actions, actionID);
  if (index >= 0) actions.splice(index, 1);
}

/** Sets the length of each action to that of its animation, if it has one. Returns whether any was changed. */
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
