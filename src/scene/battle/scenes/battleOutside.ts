import { EventListener } from '../../../core/EventListener';
import { BATTLE_EVENT } from '../../../define/battle';
import type { BattleOutside } from '../control/BattleBaseControl';
import { ownCardAt } from './fusion';

/**
 * What a battle on the screen needs from outside: the client's events, random numbers of its own, the player's cards.
 */
export const battleOutside: BattleOutside = {
  // The arguments fit, because `Events` is made from `BattleEvents`, but the compiler can't check that for a variable
  // name.
  emit: (name, ...args) => EventListener.emit(BATTLE_EVENT[name], ...(args as never)),
  localRandom: () => Math.random(),
  ownCardAt,
};
