/** Plays the game at random for a short time. `npm run chance` plays for longer, with this same file. */
import { expect, test } from 'vitest';
import { Journey } from './Journey';
import { report } from './report';

/** A player who has come far, one on the way, a beginner and an editor. */
const ACCOUNTS = ['demo', 'demo2', 'fresh', 'editor'];
/** The longest time for one input, on a machine with much else to do. */
const MS_AT_MOST = 5000;

const { CHANCE_SEEDS = '0 1 2 3', CHANCE_INPUTS = '120' } = process.env;

test.each(CHANCE_SEEDS.split(' ').map(Number))(
  'taps by chance from seed %i find no fault',
  async (seed) => {
    const journey = new Journey(seed, ACCOUNTS[seed % ACCOUNTS.length]!, (log) => report(seed, log));
    const log = await journey.run(Number(CHANCE_INPUTS));
    expect(log.faults).toEqual([]);
  },
  MS_AT_MOST * (100 + Number(CHANCE_INPUTS)),
);
