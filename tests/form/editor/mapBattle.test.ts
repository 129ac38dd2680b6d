/*
 * Builds a whole map through the editor's windows and then plays it as a test battle to its end.
 * The ground is laid first, then the fixed cards, then the waves, and each mode is left before the
 * next is entered. The battle must show that the parts work together: cards ride and fly to their
 * ends, and the kills match the enemies that were set. The built record is compared before and
 * after the battle.
 */
import { expect, test } from 'vitest';
import { FOOD_IDS, MOUSE_IDS } from '../../../content/cast';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { BATTLE_RESULT_TYPE, DIST_CARD_BASE_TYPE } from '../../../src/define';
import { editing, inEditor, named, shownModels } from './fixture';

const { xiaolong, wonton } = FOOD_IDS;
const { scout, king } = MOUSE_IDS;

test('a test battle plays what was built: water, fixed cards, a flight, a moving cell, a wave and a boss', async () => {
  const { me, scene, tapCell } = await inEditor();
  const fill = async (boxes: Record<string, number>) => {
    for (const [box, value] of Object.entries(boxes)) await me.type(box, String(value));
  };
  // Works for a new and for an existing entry, whichever button the window has. It counts the
  // screens before the tap and waits until there are fewer, so the next step can't hit a window
  // that is still closing.
  const confirm = async () => {
    const before = me.screens().length;
    await me.tap(me.findAll('addBtn').length ? 'addBtn' : 'editBtn');
    await me.until(() => me.screens().length < before);
  };
  // The list shows one base type at a time, so its tab comes first. The name is looked up inside
  // the list, because it can stand elsewhere on the screen too.
  const pickCard = async (modelID: string) => {
    await me.tap(DIST_CARD_BASE_TYPE[analysesCardConfig.getCardInfoByID(modelID)!.baseType]!);
    await me.tap(named(modelID).name, me.find('modelListNode'));
  };

  await me.tap('修改地形');
  await tapCell(7, 0);
  await confirm();
  await tapCell(6, 1);
  await me.tap(me.find('传菜托盘', me.find('paletteNode')).parent!);
  // The tray starts at 6x1 and ends in row 3, so the card laid on it below has to be seen at 6x3.
  await fill({ endRow: 3, intervalTime: 60 });
  await confirm();
  await me.tap('修改地形');

  await me.tap('修改固定卡牌');
  for (let row = 0; row < 5; row++) {
    for (const column of [1, 2, 3]) {
      await tapCell(column, row);
      // The card and its level are picked for the first of the fifteen cells only; the window
      // offers them again for the others.
      if (column === 1 && row === 0) {
        await pickCard(xiaolong);
        await me.tap('level');
        await me.tap('5星');
      }
      await confirm();
    }
  }
  await tapCell(6, 1);
  await pickCard(xiaolong);
  await confirm();
  await tapCell(8, 4);
  await pickCard(wonton);
  // The flight goes from column 8 to column 5 in row 4, which gives the expected "5x4".
  await fill({ startColumn: 8, endColumn: 5, speedValue: 2 });
  await confirm();
  await me.tap('修改固定卡牌');

  await me.tap('出怪配置');
  await me.until(() => me.findAll('addGroupBtn').length);
  await me.tap('addGroupBtn');
  await confirm();
  await me.tap('addWaveBtn');
  await confirm();
  await tapCell(9, 2);
  await me.tap(named(scout).name);
  await fill({ count: 2, delay: 10 });
  await confirm();
  await me.tap('addGroupBtn');
  await me.tap('enemyGroupType');
  await me.tap('BOSS');
  await confirm();
  await me.tap('BOSS分组');
  await tapCell(9, 2);
  await me.tap('BOSS');
  await me.tap(named(king).name);
  await fill({ count: 1 });
  await confirm();
  await me.tap('退出');
  await editing(me);
  const built = structuredClone(analysesChapterConfig.getMapEnemyInfoById(10100));

  await me.tap('测试地图');
  await me.until(() => me.findAll('startBattleBtn').length);
  await me.wait(1);
  await me.tap('startBattleBtn');
  await me.until(() => scene.isPlaying);
  const { battle } = scene;
  const visited = new Set<string>();
  await me.until(() => {
    // The condition also takes samples: at each poll it notes where the figures stand, since
    // places they only pass would be lost at the end.
    for (const { modelData, column, row } of shownModels(scene)) visited.add(`${modelData.modelID} ${column}x${row}`);
    return battle.battleGameOver;
  });

  // The card on the moving cell has ridden to the end of its way, and the flying one to the end of its own.
  expect([...visited]).toEqual(expect.arrayContaining([`${xiaolong} 1x4`, `${xiaolong} 6x3`, `${wonton} 5x4`]));
  expect(battle.battleGameOverData).toMatchObject({
    battleResult: BATTLE_RESULT_TYPE.SUCCESS,
    distKillEnemyCount: { [scout]: 2 },
    distKillBossCount: { [king]: 1 },
  });
  expect(analysesChapterConfig.getMapEnemyInfoById(10100)).toEqual(built);
  expect(me.faults()).toEqual([]);
});
