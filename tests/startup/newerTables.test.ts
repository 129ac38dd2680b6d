/*
 * Starts the game against a hall that announces 60 newer tables and loses the requests for them,
 * and checks that the player still gets in without faults.
 */
import { expect, it } from 'vitest';
import { GAME_CODE } from '../../src/define';
import { amiss, pressStart, startPage } from '../net/wholeGame';

it('a hall that lists newer tables and never delivers them holds up the player for half a minute at most', async () => {
  const me = await startPage();
  const names = Array.from({ length: 60 }, (_, i) => `table${i}.json`);
  me.line.reply('hall/config/GetGameConfigUniqueIdList', {
    code: GAME_CODE.SUCCESS,
    distJsonFileUniqueIDs: Object.fromEntries(names.map((name) => [name, 'newer'])),
  });
  // One loss for each of the 60 tables.
  me.line.lose('hall/config/LoadGameConfigByJsonFile', names.length);
  await pressStart(me);
  await me.until(() => me.line.calls('hall/config/LoadGameConfigByJsonFile').length);
  // The limit of 40 counts from the first request for a table.
  await me.until(() => !amiss(me).length, 40);
  expect(me.faults()).toEqual([]);
});
