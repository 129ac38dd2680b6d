import type { ExecuteScripts, TouchScripts } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';

/** Whether each condition holds for the model. */
export type Triggers = {
  [Name in keyof TouchScripts]: (battle: BattleBaseControl, model: EntityModel, params: TouchScripts[Name]) => boolean;
};

/** What each effect changes. True asks for another look at the model's action, which may have changed. */
export type Effects = {
  [Name in keyof ExecuteScripts]: (
    battle: BattleBaseControl,
    model: EntityModel,
    params: ExecuteScripts[Name],
  ) => boolean | undefined;
};
