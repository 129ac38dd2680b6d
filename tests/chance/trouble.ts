/** Faults that the line makes at random. */
import { drawOne } from '../../sandbox/chance';
import { MathUtil } from '../../src/core/mathUtil';
import { GAME_CODE } from '../../src/define';
import type { ApiRoute } from '../../src/protocols';
import type { Line } from '../play/Line';

interface Trouble {
  /** How likely this trouble is, compared with the others. */
  weight: number;
  strike(line: Line, route: ApiRoute, seconds: number): void;
}

const TROUBLES: Record<string, Trouble> = {
  'loses the next reply to': { weight: 6, strike: (line, route) => line.lose(route) },
  'refuses by its code the next': { weight: 2, strike: (line, route) => line.refuse(route, GAME_CODE.FAILED) },
  'fails the next': { weight: 2, strike: (line, route) => line.fail(route) },
  'is late with the next reply to': {
    weight: 6,
    strike(line, route, seconds) {
      line.world.clock.after(seconds * 1000, line.delay(route));
    },
  },
  stalls: { weight: 4, strike: (line, _route, seconds) => line.stall(seconds) },
  'is cut': { weight: 2, strike: (line) => line.cut() },
  'is cut for a while': { weight: 2, strike: (line, _route, seconds) => line.cut(seconds) },
};
const LONGEST = 12;

/**
 * Lets something go wrong, preferably with a call that is likely to come again. Returns what, and with which call or
 * for how long.
 */
export function trouble(line: Line, routes: readonly string[]): [what: string, detail: string] {
  const [name, { strike }] = drawOne(Object.entries(TROUBLES), ([, { weight }]) => weight);
  const route = MathUtil.randomArray(routes);
  const seconds = Math.random() ** 2 * LONGEST;
  strike(line, route as ApiRoute, seconds);
  return [name, /(to|next)$/.test(name) ? route : `${seconds.toFixed(1)} s`];
}
