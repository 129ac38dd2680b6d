/** A month card runs until the time that its counter holds. `offers.ts` sells the cards, `item.ts` starts them. */
import { DIST_MONTH_CARD_LEVEL } from '../../src/define';
import type { Player } from '../Player';

/** The player's running month cards, the best one last. */
export const runningMonthCards = (player: Player) =>
  Object.values(DIST_MONTH_CARD_LEVEL).filter(({ baseId }) => player.value(baseId) >= player.world.now());

export const hasMonthCard = (player: Player, level: number): boolean =>
  player.value(DIST_MONTH_CARD_LEVEL[level]?.baseId ?? 0) >= player.world.now();
