/*
 * Pins down the dice of a battle, which have to fall alike for all clients. The tests draw rolls
 * through separate counters and check where these wrap, which of them a seed moves, and that a
 * percent chance uses up a roll whatever its outcome.
 */
import { expect, it } from 'vitest';
import { BattleRandom, RANDOM_MODE } from '../../src/scene/battle/control/battleRandom';
import { RANDOM_TABLE } from '../../src/scene/battle/control/randomTable';
import { newRandom } from './fixture';

it('rolls a thousand different numbers, every percent equally often', () => {
  expect(new Set(RANDOM_TABLE).size).toBe(1000);
  const counts = Array(100).fill(0);
  for (const value of RANDOM_TABLE) counts[value % 100]++;
  // A thousand values over a hundred remainders leave ten for each, so the set shrinks to one
  // number.
  expect(new Set(counts)).toEqual(new Set([10]));
});

it('gives all clients the same rolls from the same seed, around and around', () => {
  const random = newRandom();
  expect([random.battleRandom(), random.battleRandom(), random.battleRandom()]).toEqual([15883, 10620, 19820]);
  // Rolls 4 to 998 go by here. The next three are 999, 1000 and 1001, and the last one starts the
  // table again.
  for (let i = 4; i < 999; i++) random.battleRandom();
  expect([random.battleRandom(), random.battleRandom(), random.battleRandom()]).toEqual([14817, 18429, 15883]);
});

it('seeds the shared streams and leaves the own counters running', () => {
  const random = new BattleRandom();
  random.randomCostFireIndex = 57;
  random.setRandomSeed(1234);
  // The seed wraps at 1000, so 1234 becomes 234.
  expect(random).toMatchObject({ battleIndex: 234, activityDropIndex: 234, battleDropIndex: 234, commonIndex: 0 });
  expect({ sharedRow: random.randomRow(), ownCostFire: random.randomCostFire() }).toEqual({
    sharedRow: 1,
    ownCostFire: 58,
  });
  random.setRandomSeed(0);
  // A new seed does not take the row counter back: it goes on from 1 to 2.
  expect(random.randomRow()).toBe(2);
  random.randomMusicIndex = 99;
  expect([random.randomPlayMusic(), random.randomPlayMusic()]).toEqual([100, 1]);
});

it.each([
  [RANDOM_MODE.BATTLE_MODE, 30, [false, true, true]],
  [RANDOM_MODE.BATTLE_MODE, 0, [false, false, false]],
  [RANDOM_MODE.BATTLE_MODE, 100, [true, true, true]],
  [RANDOM_MODE.MINI_BATTLE_MODE, 0, [false, true, true]],
])('in mode %i a chance of %i percent gives %j for 83, 20, 20', (mode, percent, expected) => {
  // Modulo 100 the first rolls are 83, 20 and 20, so a chance of 30 fails once and then holds
  // twice.
  const random = newRandom();
  random.setRandomMode(mode);
  expect(expected.map(() => random.isBattleMode(percent))).toEqual(expected);
  expect(random.battleIndex).toBe(3);
});
