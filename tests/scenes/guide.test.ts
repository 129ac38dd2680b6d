/*
 * Plays the beginner's first battle and checks which rows of the guide appear, and when. The first
 * test replaces guideData.show with a recorder of indexes in DIST_GUIDE_MISS_LIST. It then moves
 * through the battle in order, since each step is armed on the shared guideData and shown by what
 * the battle does next. The second test arms no step and lets the pointer pass over a flame.
 */
import { expect, test, vi } from 'vitest';
import { FOOD_IDS, THINGS } from '../../content/cast';
import {
  CHECK_GUIDE_DATA_TYPE as CHECK,
  CHECK_GUIDE_DATA_STATUS,
  DIST_GUIDE_MISS_LIST,
  type GuideMissInfo,
  guideData,
  SINGLE_GUIDE_BATTLE_CARD_LIST,
} from '../../src/data/guide';
import { GUIDE_BATTLE_STATUS, ROLE_BASE_ID } from '../../src/define';
import { hover, tap } from '../../src/engine/headless';
import { logicClient } from '../../src/net/LogicClient';
import { cellPoint, enterBattle } from '../play/battle';
import { openAs } from '../play/openAs';

const XIAOLONG = FOOD_IDS.xiaolong;
const FIRE = THINGS.fire.modelID;
const STEP = { cards: 5, start: 8, secondWave: 11, placeXiaolong: 12, aboutXiaolong: 13, mouseInLane: 14 };

const inFirstBattle = () =>
  openAs('fresh', (player) => player.setValues({ [ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS]: 1 }));

test('the first battle brings the steps of its lesson about, each at its moment and once', async () => {
  const me = await inFirstBattle();
  await me.finish(logicClient.ApiGetBeginnerGuideAward(1));
  const shown: number[] = [];
  vi.spyOn(guideData, 'show').mockImplementation(async (row) => {
    // Rows are matched by identity, so a row from another list gives -1 and is not recorded.
    const step = DIST_GUIDE_MISS_LIST.indexOf(row as GuideMissInfo);
    if (step >= 0) shown.push(step);
  });
  // Arms one step, acts, and waits until something is shown. The exact comparison also fails if
  // another step comes along or the same one comes twice.
  const expectStep = async (step: number, act?: () => unknown) => {
    shown.length = 0;
    guideData.nextGuideStep = step;
    await act?.();
    await me.until(() => shown.length, 120);
    expect(shown).toEqual([step]);
  };

  // Not awaited yet: the step has to be armed while the battle is still being entered, because it
  // is shown before the scene is handed back.
  const entering = enterBattle(me, 10101);
  guideData.nextGuideStep = STEP.cards;
  const scene = await entering;
  expect(shown).toEqual([STEP.cards]);
  await expectStep(STEP.start, () => me.tap('startBattleBtn'));
  await expectStep(STEP.secondWave);

  // The overlay holds the battle and waits for the xiaolong on its cell.
  guideData.currentMissGuideStep = STEP.placeXiaolong;
  const cell = guideData.checkOf(guideData.currentRow, CHECK.MAP_GRID)!;
  cell.checkDataStatus = CHECK_GUIDE_DATA_STATUS.USER;
  scene.beginnerGuideBattleStatus(GUIDE_BATTLE_STATUS.STOP_ENEMY);
  scene.avatar!.addFireValue(200);
  await me.wait(0.2);
  await expectStep(STEP.aboutXiaolong, () => {
    tap(scene.hud.slots.arrBattleMenuCardGridList.find((one) => one.getBattleCardData()?.modelID === XIAOLONG)!.node);
    tap(cellPoint(scene, cell.column, cell.row));
  });

  await expectStep(STEP.mouseInLane);
  // The recorder is not cleared here, so a repeat within this wait would make the list longer than
  // one.
  await me.wait(3);
  expect(shown).toEqual([STEP.mouseInLane]);
  expect(guideData.checkOf(guideData.nextRow, CHECK.MAP_GRID_ENEMY)!.nextTargetNodeID).toBe('GRID-3-9');
});

test('a flame is explained also when the pointer only passes over it', async () => {
  const me = await inFirstBattle();
  const { battle, node } = await enterBattle(me, 10101);
  await me.tap('startBattleBtn');
  await me.until(() => battle.lists.arrFireModelList.length > 0);
  const show = vi.spyOn(guideData, 'show');
  const { x, y } = battle.lists.arrFireModelList[0]!.position;
  hover(node.toWorld({ x, y: y + 25 }));
  expect(show).toHaveBeenCalledWith(SINGLE_GUIDE_BATTLE_CARD_LIST[FIRE]);
});
