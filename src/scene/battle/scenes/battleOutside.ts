import { EventListener } from '../../../core/EventListener';
import { BATTLE_EVENT } from '../../../define/battle';
import type { BattleOutside } from '../control/BattleBaseControl';
import { ownCardAt } from './fusion';

/** What a battle on the screen has around it: the client's event bus, the machine's own dice, and the player's cards. */
export const battleOutside: BattleOutside = {
  // `Events` has them from `BattleEvents`, but the compiler does not follow a name that varies.
  emit: (name, ...args) => EventListener.emit(BATTLE_EVENT[name], ...(args as never)),
  localRandom: () => Math.random(),
  ownCardAt,
};
