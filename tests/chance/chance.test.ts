/** A short way through the game by chance. `npm run chance` goes the long ones, with this same file. */
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { expect, test } from 'vitest';
import { type Course, Journey } from './Journey';

/** Somebody who has come far, somebody on the way, a beginner and an editor. */
const ACCOUNTS = ['demo', 'demo2', 'fresh', 'editor'];
/** For an input, on a machine with much else to do. */
const MS_AT_MOST = 600;

const { CHANCE_SEEDS = '0 1 2 3', CHANCE_INPUTS = '120', CHANCE_REPORT } = process.env;
const told: Record<string, Course> = {};

test.each(CHANCE_SEEDS.split(' ').map(Number))(
  'taps by chance from seed %i find no fault',
  async (seed) => {
    const course = await new Journey(seed, ACCOUNTS[seed % ACCOUNTS.length]!).run(Number(CHANCE_INPUTS));
    told[seed] = course;
    if (CHANCE_REPORT) {
      mkdirSync(dirname(CHANCE_REPORT), { recursive: true });
      writeFileSync(CHANCE_REPORT, JSON.stringify(told));
    }
    expect(course.faults).toEqual([]);
  },
  MS_AT_MOST * (100 + Number(CHANCE_INPUTS)),
);
