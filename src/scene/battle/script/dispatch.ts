import { EXECUTE_SCRIPT_TYPE, TOUCH_SCRIPT_TYPE } from '../../../define';
import type { ExecuteScriptData, TouchScriptData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';
import { actionEffects } from './effects/actions';
import { attackEffects } from './effects/attacks';
import { bulletEffects } from './effects/bullets';
import { foodEffects } from './effects/food';
import { movementEffects } from './effects/movement';
import { spawningEffects } from './effects/spawning';
import { triggers } from './triggers';
import type { Effects } from './types';

const effects: Effects = {
  ...actionEffects,
  ...attackEffects,
  ...bulletEffects,
  ...foodEffects,
  ...movementEffects,
  ...spawningEffects,
};

type Operation<Params> = (battle: BattleBaseControl, model: EntityModel, params: Params) => boolean | undefined;

/** `TRIGGERS` and `EFFECTS` hold the functions by type of script. Scripts of a type without a function are skipped. */
const TRIGGERS = byType<TouchScriptData>(TOUCH_SCRIPT_TYPE, triggers);
const EFFECTS = byType<ExecuteScriptData>(EXECUTE_SCRIPT_TYPE, effects);

function byType<Params>(types: Record<string, string | number>, operations: object): (Operation<Params> | undefined)[] {
  const table: (Operation<Params> | undefined)[] = [];
  for (const [name, operation] of Object.entries(operations)) table[Number(types[name])] = operation;
  return table;
}

/** Whether all conditions hold. The conditions after the first one that fails are not tested. */
export function onCheckTouchScriptList(
  battle: BattleBaseControl,
  model: EntityModel,
  list: readonly TouchScriptData[] = [],
): boolean {
  for (const params of list) {
    const trigger = TRIGGERS[params.scriptType];
    if (trigger && !trigger(battle, model, params)) return false;
  }
  return true;
}

/** Runs all effects, and returns the result of the last one. */
export function onExecuteScriptList(
  battle: BattleBaseControl,
  model: EntityModel,
  list: readonly ExecuteScriptData[] = [],
): boolean {
  let result = false;
  for (const params of list) {
    const effect = EFFECTS[params.scriptType];
    if (effect) result = effect(battle, model, params) ?? false;
  }
  return result;
}
