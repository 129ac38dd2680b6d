import type { BattleEmit } from '../control/events';
import type { EntityModel } from '../model/EntityModel';
import type { BattleContainerView } from './BattleContainerView';

/** The way out of a battle that only its own views watch: nobody else hears of it. */
export const emitTo =
  (container: BattleContainerView): BattleEmit =>
  (name, ...[subject]) => {
    const model = subject as EntityModel;
    if (name === 'ADD_ENTITY_VIEW') container.addEntityView(model);
    else if (name === 'REMOVE_ENTITY_VIEW') container.removeEntityView(model);
    else if (name === 'ADD_BATTLE_PLAYER_VIEW') container.addBattlePlayerView(model);
    else if (name === 'REMOVE_ALL_ENTITY_VIEW') container.removeAllEntityView();
  };
