/*
 * Plays a new account from its registration to the last row of the guide, asking the page again
 * and again what to tap next. The reasons for the taps gather in a set, which is then compared
 * with the expected lessons.
 */
import { expect, test } from 'vitest';
import { nextMove, nextStep } from '../play/beginner';
import { openPlayer } from './players';

const FIRST_BATTLE = [101, 104, 105, 106, ...Array.from({ length: 18 }, (_, step) => 201 + step)];
/**
 * Rows of the guide: the tasks open after the second stage, the compose house after the fourth, and the last row
 * congratulates the player on his first level.
 */
const FEATURES = [414, 700, 701, 401, 600, 601, 602, 603];
const LAST = FEATURES.at(-1);

test('a new name is led through the first battle, wins the next stages, and opens the tasks and the compose house', async () => {
  const player = await openPlayer({ viewport: { width: 400, height: 180 } });
  const { page } = player;
  await player.tap('registerBtn');
  await player.sees('注册账号');
  await player.logIn('beginner', 'a secret');
  await player.sees('注册完成');
  await player.tap('enterGameBtn');
  await player.sees('灶台一区-1区');
  await player.tap('agreementBtn');
  await player.startGame();

  const met = new Set<unknown>();
  while (!met.has(LAST)) {
    await player.looks();
    // A step is either 'led', and then `nextMove` gives the tap with its reason, or it is itself
    // the place to tap.
    const step = (await (await page.waitForFunction(nextStep, undefined)).jsonValue())!;
    const move = step === 'led' ? await page.evaluate(nextMove, undefined) : { reason: 'onward', at: step };
    met.add(move?.reason);
    if (move) await player.tap(move.at);
  }
  // A set keeps the order of first insertion, so a repeated reason counts once.
  const isLesson = (row: unknown) => [...FIRST_BATTLE, ...FEATURES].includes(row as number);
  expect([...met].filter(isLesson)).toEqual([...FIRST_BATTLE, ...FEATURES]);
  expect(player.errors).toEqual([]);
});
