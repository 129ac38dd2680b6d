import type { BattleEmit } from '../control/events';
import type { ShownModel } from '../model/EntityModel';
import type { BattleContainerView } from './BattleContainerView';

/** For a battle that is only shown by its own views: sends them the events about models, and drops all others. */
export const emitTo =
  (container: BattleContainerView): BattleEmit =>
  (name, ...[subject]) => {
    const model = subject as ShownModel;
    if (name === 'ADD_ENTITY_VIEW') container.addEntityView(model);
    else if (name === 'REMOVE_ENTITY_VIEW') container.removeEntityView(model);
    else if (name === 'ADD_BATTLE_PLAYER_VIEW') container.addBattlePlayerView(model);
    else if (name === 'REMOVE_ALL_ENTITY_VIEW') container.removeAllEntityView();
  };
