/** The field that a player leaves is there in the next stage, and not in the next run. */
import { expect, onTestFinished, test } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { layouts } from '../../sandbox/logic/layouts';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { BATTLE_STATE, ROLE_BASE_ID } from '../../src/define';
import { FORM_EVENT, FormPath } from '../../src/define/client';
import { closeBattle } from '../../src/gallery/openBattle';
import { PHASE } from '../../src/scene/battle/scenes/BattleBaseScene';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import { enterBattle } from '../play/battle';
import { openAs } from '../play/openAs';
import { comeBack, inTown } from '../town/fixture';
import { start } from './alone';

const { CHALLENGE_INDEX, FUSION_PASS_INDEX } = ROLE_BASE_ID;
const ISLANDS = 'chapter 231';

/**
 * A field as it is stored: an odd amount of fire that no stage would start with by chance, and one
 * stove. Finding 2345 and 1 again shows that the field was loaded.
 */
const LEFT = {
  surplusFireValue: 2345,
  arrBattleGridDataList: [{ row: 1, column: 2, modelID: FOOD_IDS.stove, level: 0 }],
};

const fieldOf = ({ battle }: BattleSingleScene) => ({
  fire: battle.surplusFireValue,
  cells: battle.arrBattleGridDataList.length,
});

// Each row names the key of the saved field, the counter of passed stages and the map to enter.
// The counter is set to 1, so the map entered is the second stage of the run.
test.each([
  ['an endless run', 'challenge', CHALLENGE_INDEX, 150002],
  ['a season of the islands', ISLANDS, FUSION_PASS_INDEX, 2623102],
])('%s goes on with the field of the stage before', async (_, saved, counter, second) => {
  // Registered before anything is opened, so the battle is closed even if an expectation fails.
  onTestFinished(closeBattle);
  const me = await openAs('demo', (player) => {
    player.values[counter] = 1;
    layouts(player)[saved] = LEFT;
  });
  expect(fieldOf(await enterBattle(me, second))).toEqual({ fire: 2345, cells: 1 });
});

test('who tries an island again after the end of its season begins on an empty field', async () => {
  onTestFinished(closeBattle);
  const me = await openAs('demo', (player) => {
    player.values[FUSION_PASS_INDEX] = 3;
    layouts(player)[ISLANDS] = LEFT;
  });
  const scene = await enterBattle(me, 2623104);
  // Copied before the reset, because the same scene is restarted below and would show only its new
  // field afterwards.
  const before = fieldOf(scene);
  // The end of a season as seen from the server: the counter goes back to 0 and the saved field is
  // removed, while the player still stands in the old battle.
  me.player.setValues({ [FUSION_PASS_INDEX]: 0 });
  delete layouts(me.player)[ISLANDS];
  await me.wait(0.5);
  EventListener.emit(FORM_EVENT.RESTART_BATTLE);
  // Gives the restart time to begin. The scene was READY before it too, so the wait for that phase
  // could otherwise be over at once.
  await me.wait(1);
  await me.until(() => scene.intervalFrame === PHASE.READY);
  const { initFire } = scene.mapInfo;
  expect({ before, after: fieldOf(scene) }).toEqual({
    before: { fire: 2345, cells: 1 },
    after: { fire: initFire, cells: 0 },
  });
});

test('the first field of a season is saved also when the page ends before the win is answered', async () => {
  const { me, town } = await inTown('demo', ({ values }) => void Object.assign(values, { [FUSION_PASS_INDEX]: 0 }));
  await me.finish(formMgr.openFormPath(FormPath.FUSION_FORM));
  await me.tap('开始游戏');
  await me.until(() => me.findAll('beginBattleBtn').length && !me.screens().includes('LoadingScene'));
  const scene = town.battleBaseScene as BattleSingleScene;
  await start(me, scene);
  // The report reaches the server, but its answer does not come back. The client therefore does
  // not learn that the win was taken.
  me.line.lose('logic/battle/SendBattleGameOver');
  scene.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  // The server has counted the win, and now the page is opened anew. From here on only the
  // returning client can bring the field to the server.
  await me.until(() => me.player.value(FUSION_PASS_INDEX) === 1);
  await comeBack(me);
  await me.until(() => layouts(me.player)[ISLANDS]);
  // No card was placed, so the field holds a single entry: the avatar, whose modelID is the
  // player's uin as text.
  expect(layouts(me.player)[ISLANDS]!.arrBattleGridDataList.map(({ modelID }) => modelID)).toEqual([
    String(me.player.uin),
  ]);
});
