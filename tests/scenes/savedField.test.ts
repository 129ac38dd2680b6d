/** The field that a player leaves is there in the next stage, and not in the next run. */
import { expect, onTestFinished, test } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { layouts } from '../../sandbox/logic/layouts';
import type { Player } from '../../sandbox/Player';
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

/** A player of the islands whose server keeps a field. */
const onIslands = (lastWon: number) => (player: Player) => {
  const left = { row: 1, column: 2, modelID: FOOD_IDS.stove, level: 0 };
  player.values[FUSION_PASS_INDEX] = lastWon;
  layouts(player)[ISLANDS] = { surplusFireValue: 2345, arrBattleGridDataList: [left] };
};

test.each([
  ['an endless run', 'challenge', CHALLENGE_INDEX, 150001, 150002],
  ['a season of the islands', 'chapter 231', FUSION_PASS_INDEX, 2623101, 2623102],
])(
  '%s begins on an empty field, also at a server that keeps the last one',
  async (_, saved, counter, first, second) => {
    onTestFinished(closeBattle);
    const left = { row: 1, column: 2, modelID: FOOD_IDS.stove, level: 0 };
    const fieldOn = async (mapId: number, lastWon: number) => {
      const me = await openAs('demo', (player) => {
        player.values[counter] = lastWon;
        layouts(player)[saved] = { surplusFireValue: 2345, arrBattleGridDataList: [left] };
      });
      const { battle } = await enterBattle(me, mapId);
      return { fire: battle.surplusFireValue, cells: battle.arrBattleGridDataList.length };
    };
    expect({ first: await fieldOn(first, 0), second: await fieldOn(second, 1) }).toEqual({
      first: { fire: expect.any(Number), cells: 0 },
      second: { fire: 2345, cells: 1 },
    });
  },
);

test('who tries an island again after the end of its season begins on an empty field', async () => {
  onTestFinished(closeBattle);
  const me = await openAs('demo', onIslands(3));
  const scene = await enterBattle(me, 2623104);
  const field = () => ({ fire: scene.battle.surplusFireValue, cells: scene.battle.arrBattleGridDataList.length });
  const before = field();
  me.player.setValues({ [FUSION_PASS_INDEX]: 0 });
  await me.wait(0.5);
  EventListener.emit(FORM_EVENT.RESTART_BATTLE);
  await me.wait(1);
  await me.until(() => scene.intervalFrame === PHASE.READY);
  const { initFire } = scene.mapInfo;
  expect({ before, after: field() }).toEqual({ before: { fire: 2345, cells: 1 }, after: { fire: initFire, cells: 0 } });
});

test('the first field of a season is saved also when the page ends before the win is answered', async () => {
  const { me, town } = await inTown('demo', onIslands(0));
  await me.finish(formMgr.openFormPath(FormPath.FUSION_FORM));
  await me.tap('开始游戏');
  await me.until(() => me.findAll('beginBattleBtn').length && !me.screens().includes('LoadingScene'));
  const scene = town.battleBaseScene as BattleSingleScene;
  await start(me, scene);
  me.line.lose('logic/battle/SendBattleGameOver');
  scene.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.player.value(FUSION_PASS_INDEX) === 1);
  await comeBack(me);
  await me.until(() => layouts(me.player)[ISLANDS]!.surplusFireValue !== 2345);
  expect(layouts(me.player)[ISLANDS]!.arrBattleGridDataList.map(({ modelID }) => modelID)).toEqual([
    String(me.player.uin),
  ]);
});
