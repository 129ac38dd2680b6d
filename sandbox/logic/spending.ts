/** How many ingots and how much vitality a player has spent, whichever call took them. */
import { dateText } from '../../src/core/timeUtil';
import { ROLE_BASE_ID } from '../../src/define';
import { kept } from '../kept';
import type { Player } from '../Player';
import { afterCalls } from '../serve';

const WATCHED = [ROLE_BASE_ID.MONEY, ROLE_BASE_ID.PASS_VITALITY];

const books = kept('spending', (): Record<number, { held: number; byDay: Record<string, number> }> => ({}));

const dayOf = (time: number) => dateText(time).slice(0, 10);

type Listener = (player: Player, baseId: number) => void;
const listeners: Listener[] = [];

/** Registers a step to run after ingots or vitality were spent, once that is counted. */
export function onSpent(listener: Listener): void {
  listeners.push(listener);
}

/** Compares the counters with their last values. Runs after each call, and after changes that came without one. */
export function countSpending(player: Player): void {
  for (const baseId of WATCHED) {
    const held = player.value(baseId);
    const { held: before = held, byDay = {} } = books(player)[baseId] ?? {};
    const day = dayOf(player.world.now());
    if (held < before) byDay[day] = (byDay[day] ?? 0) + before - held;
    books(player)[baseId] = { held, byDay };
    if (held < before) for (const listener of listeners) listener(player, baseId);
  }
}
afterCalls(countSpending);

export const spentByDay = (player: Player, baseId: number): Record<string, number> =>
  books(player)[baseId]?.byDay ?? {};

export const spentSoFar = (player: Player, baseId: number, since = 1): number =>
  Object.entries(spentByDay(player, baseId)).reduce((sum, [day, spent]) => sum + (day >= dayOf(since) ? spent : 0), 0);
