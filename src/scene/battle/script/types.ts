import type { ExecuteScripts, TouchScripts } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { EntityModel } from '../model/EntityModel';

/** Whether each condition holds for the model. */
export type Triggers = {
  [Name in keyof TouchScripts]: (battle: BattleBaseControl, model: EntityModel, params: TouchScripts[Name]) => boolean;
};

/** What each effect does. True if the model may have begun another action, whose scripts should run at once. */
export type Effects = {
  [Name in keyof ExecuteScripts]: (
    battle: BattleBaseControl,
    model: EntityModel,
    params: ExecuteScripts[Name],
  ) => boolean | undefined;
};
