import type { ExecuteScriptData, TouchScriptData } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';

/** Whether a condition holds for the model. */
export type Trigger = (battle: BattleBaseControl, model: EntityModel, params: TouchScriptData) => boolean;

/** Changes the battle. True asks for another look at the model's action, which may have changed. */
export type Effect = (battle: BattleBaseControl, model: EntityModel, params: ExecuteScriptData) => boolean;

/** By script type. Types without an entry are passed over. */
const TRIGGERS: (Trigger | undefined)[] = [];
const EFFECTS: (Effect | undefined)[] = [];

/** Whether all conditions hold; those after the first that fails are not asked. */
export function onCheckTouchScriptList(
  battle: BattleBaseControl,
  model: EntityModel,
  list: readonly TouchScriptData[],
): boolean {
  for (const params of list) {
    const trigger = TRIGGERS[params.scriptType];
    if (trigger && !trigger(battle, model, params)) return false;
  }
  return true;
}

/** Runs all effects and gives the answer of the last one. */
export function onExecuteScriptList(
  battle: BattleBaseControl,
  model: EntityModel,
  list: readonly ExecuteScriptData[],
): boolean {
  let result = false;
  for (const params of list) {
    const effect = EFFECTS[params.scriptType];
    if (effect) result = effect(battle, model, params);
  }
  return result;
}
