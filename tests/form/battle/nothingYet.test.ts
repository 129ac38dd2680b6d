/*
 * Starts players who have nothing saved yet and checks that this is an ordinary beginning. Refused
 * server routes must lead to an empty field without faults, and a player without a team for the
 * ruins must be able to fill one. Refusals are registered before the battle is entered, since the
 * requests are made on the way in.
 */
import { expect, onTestFinished, test } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { CHAPTER_ID, GAME_CODE } from '../../../src/define';
import { FormPath, GODDESS_TAB } from '../../../src/define/client';
import { teamCards } from '../../../src/form/goddess/team';
import { closeBattle } from '../../../src/gallery/openBattle';
import { enterBattle } from '../../play/battle';
import { openAs } from '../../play/openAs';
import { fillTeam } from '../goddess/fixture';

const { MAP_NOT_EXIST, UNLIMIT_INDEX_LOW, GUILD_EXPEDITION_NOT_EXIST, BATTLE_RESULT_NON_EXIST_CARD_ID } = GAME_CODE;

test.each([
  ['a stage', 10102, 'logic/battle/GetChapterBattleGridDataList', MAP_NOT_EXIST],
  ['the endless challenge', 150001, 'logic/game/GetChallengeBattleCardList', UNLIMIT_INDEX_LOW],
  [
    'the expedition',
    800002 + 100 * CHAPTER_ID.LEMON,
    'logic/game/GetGuildExpeditionCardList',
    GUILD_EXPEDITION_NOT_EXIST,
  ],
] as const)('%s for which a server has saved no field begins on an empty one', async (_name, mapId, route, code) => {
  const me = await openAs('demo');
  onTestFinished(closeBattle);
  me.line.refuse(route, code);
  // This second refusal applies to all three kinds of map, on top of the route each row names.
  me.line.refuse('logic/battle/GetBattleRecordCardUniqueIdList', BATTLE_RESULT_NON_EXIST_CARD_ID);
  const { battle } = await enterBattle(me, mapId);
  expect({ field: battle.arrBattleGridDataList, faults: me.faults() }).toEqual({ field: [], faults: [] });
});

test('who has no card for the ruins yet picks a team there', async () => {
  const me = await openAs('demo2');
  me.line.manner = 'lean';
  await me.finish(formMgr.openFormPath(FormPath.GODDESS_FORM, GODDESS_TAB.RUINS));
  // The empty team is checked first, so that the nine cards below can only come from fillTeam.
  expect(teamCards()).toEqual([]);
  await fillTeam(me);
  expect({ team: teamCards().length, faults: me.faults() }).toEqual({ team: 9, faults: [] });
});
