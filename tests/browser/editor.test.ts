/** A map is made with pointer and keyboard alone, on a stand-in of its own that keeps what it is given. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, inject, onTestFinished, test } from 'vitest';
import { FOOD_IDS, MOUSE_IDS } from '../../content/cast';
import { BATTLE_RESULT_TYPE, MAP_GRID_STATUS } from '../../src/define';
import { FormPath } from '../../src/define/client';
import type { WithHud } from '../../src/gallery/openBattle';
import type { EditorBattleScene } from '../../src/scene/battle/editor/EditorBattleScene';
import { serveBuild } from '../../tools/servePages';
import { standInServers } from '../../tools/standInServers';
import { Field } from './Field';
import type { Player } from './player';
import { openPlayer } from './players';
import { start, waitForCard } from './waveField';

type Editor = Field<WithHud<EditorBattleScene>>;

const MAP = { id: 10150, name: '后院水渠' };
const FOOD = { id: FOOD_IDS.xiaolong, kind: '直线攻击型', name: '小笼包' };
const MOUSE = { id: MOUSE_IDS.scout, name: '牙签探子' };
const WATER_ROW = 4;
const WAVE_FRAMES = [600, 700, 800];

/**
 * `evaluate` passes a single argument, so path and state travel as one tuple. With `shown` false
 * it waits until the form has gone.
 */
const isShowing = (editor: Editor, path: string, shown = true) =>
  editor.until((_scene, [wanted, state]) => dev.formMgr.checkFormIsShowing(wanted) === state, [path, shown] as const);

/**
 * Takes a new handle to the scene and returns only when that scene is editing the wanted map, no
 * loading scene is active and the editor form is open. Callers come here after each change of map
 * and after the test battle, before they tap anything.
 */
async function editing(player: Player, mapId: number): Promise<Editor> {
  const editor = await Field.of<WithHud<EditorBattleScene>>(player);
  await editor.until(
    (scene, id) => scene.isEditing && scene.mapId === id && !dev.formMgr.loadingScene?.node.active,
    mapId,
  );
  await isShowing(editor, FormPath.EDITOR_FORM);
  return editor;
}

async function enterEditor(player: Player, mapId: number): Promise<Editor> {
  await player.page.waitForFunction(() => !dev.formMgr.loadingScene?.node.active);
  await player.tap('编辑器');
  return editing(player, mapId);
}

/** Opens a window by a tap, fills it in, and waits until its button has saved and closed it. */
async function add(editor: Editor, opener: Parameters<Player['tap']>[0], path: string, fill?: () => Promise<void>) {
  await editor.player.tap(opener);
  await isShowing(editor, path);
  // Without `fill` the window is saved just as it opened, as for the group and the waves.
  await fill?.();
  await editor.player.tap('addBtn');
  await isShowing(editor, path, false);
}

async function addMap({ player }: Editor): Promise<void> {
  await player.tap('编辑地图');
  await player.type('mapId', String(MAP.id));
  await player.type('mapName', MAP.name);
  await player.type('initFire', '3000');
  await player.tap('添加地图');
  await player.sees(`添加地图ID:${MAP.id}成功`);
  await player.tap('确定');
  // The notice has to be gone before the next tap, which is meant for the window that opened it.
  await expect.poll(() => player.texts()).not.toContain('确定');
  await player.tap('closeBtn');
  await player.tap('mapChapterNode');
  // The entry is found by name and id written together, here 后院水渠10150.
  await player.tap(`${MAP.name}${MAP.id}`);
}

async function addCells(editor: Editor): Promise<void> {
  const { player } = editor;
  // The same button begins and ends the painting of cells. It is tapped again below, before the
  // fixed cards get their turn, so that a tap on a cell opens the right window.
  await player.tap('修改地形');
  for (const column of [3, 4])
    await add(editor, await editor.cell(column, WATER_ROW), FormPath.EDITOR_MAP_GRID_TYPE_FORM, () =>
      player.tap('水面'),
    );
  await player.tap('修改地形');

  await player.tap('修改固定卡牌');
  await add(editor, await editor.cell(1, 0), FormPath.EDITOR_ADD_FIXED_MODEL_FORM, async () => {
    await player.tap(FOOD.kind);
    await player.tap(FOOD.name);
  });
  await player.tap('修改固定卡牌');
}

async function addWaves(editor: Editor): Promise<void> {
  const { player } = editor;
  await player.tap('出怪配置');
  await add(editor, 'addGroupBtn', FormPath.EDITOR_ENEMY_GROUP_FORM);
  for (const frame of WAVE_FRAMES) {
    // Typed as a frame counted from the start of the battle; the saved map holds the distance to
    // the wave before instead.
    await player.type('current', String(frame));
    await add(editor, 'addWaveBtn', FormPath.EDITOR_WAVE_ENEMY_FORM);
    await add(editor, await editor.cell(8, 2), FormPath.EDITOR_SINGLE_ENEMY_FORM, () => player.tap(MOUSE.name));
  }
  await player.tap('退出');
}

async function winTestBattle(editor: Editor): Promise<void> {
  const { player } = editor;
  // Time is held before the battle opens, so it cannot run on while the cards are being placed.
  // From here on it moves only through `pass`, which `passUntil` calls second by second.
  await editor.holdTime();
  await player.tap('测试地图');
  await isShowing(editor, FormPath.BATTLE_FORM);
  await start(editor);
  // The fixed card holds the lowest lane, and no mouse comes through the water.
  for (let row = 1; row < WATER_ROW; row++) {
    // `WATER_ROW` is 4, so rows 1, 2 and 3 get one card each, all in column 1 like the fixed card
    // in row 0.
    await player.tap(await waitForCard(editor, FOOD.id));
    await player.tap(await editor.cell(1, row));
  }
  await editor.passUntil(({ battle }) => battle.battleGameOver);
  await isShowing(editor, FormPath.BATTLE_GAME_OVER_FORM);
  // Each of the three waves holds one mouse, so a full victory counts 3 of them.
  expect(await editor.ask(({ battle }) => battle.battleGameOverData)).toMatchObject({
    battleResult: BATTLE_RESULT_TYPE.SUCCESS,
    distKillEnemyCount: { [MOUSE.id]: WAVE_FRAMES.length },
  });
  await player.tap('返回');
}

async function expectMadeMap(editor: Editor): Promise<void> {
  const { mapInfo, enemies } = await editor.ask(({ battle }) => ({
    mapInfo: battle.mapInfo,
    enemies: battle.grid.mapEnemyInfo!,
  }));
  expect(mapInfo).toMatchObject({ mapName: MAP.name, initFire: 3000 });
  // `toMatchObject` ignores extra fields but wants arrays of equal length, so these three cells
  // must be all there are, in the order in which they were made.
  expect(enemies.arrMapGridInfoList).toMatchObject([
    { column: 3, row: WATER_ROW, mapGridType: MAP_GRID_STATUS.WATER },
    { column: 4, row: WATER_ROW, mapGridType: MAP_GRID_STATUS.WATER },
    { column: 1, row: 0, modelLevel: { modelID: FOOD.id } },
  ]);
  // Frames 600, 700 and 800 become durations: 600 from the start, then 700 - 600 = 100 and 800 -
  // 700 = 100.
  const waves = [600, 100, 100].map((duration) => ({ duration, arrSingleEnemyList: [{ enemyID: MOUSE.id }] }));
  expect(enemies.arrEnemyGroupList).toMatchObject([{ arrWaveEnemyList: waves }]);
}

test('a map is made in the editor and won, and outlasts page and stand-in', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'editor-'));
  const servers = standInServers({ file: join(folder, 'accounts.json'), edits: join(folder, 'edits') });
  const site = await serveBuild(inject('outDir'), servers);
  // Registered before the page opens, so it also runs when a later step fails. The site closes
  // first, and only then is the folder deleted that its servers write to.
  onTestFinished(async () => {
    await site.close();
    rmSync(folder, { recursive: true, force: true });
  });
  const player = await openPlayer({ at: site.address, viewport: { width: 1600, height: 720 } });
  await player.enterTown('editor', '编辑区');
  // Counts the loaded files with 'Editor' in their name: none in the town and some once the editor
  // is open, so its code is fetched only on demand.
  const editorScripts = () =>
    player.page.evaluate(
      () => performance.getEntriesByType('resource').filter(({ name }) => /Editor/.test(name)).length,
    );
  expect(await editorScripts()).toBe(0);

  await addMap(await enterEditor(player, 10100));
  const editor = await editing(player, MAP.id);
  expect(await editorScripts()).toBeGreaterThan(0);
  await addCells(editor);
  await addWaves(editor);
  await winTestBattle(await editing(player, MAP.id));
  await editing(player, MAP.id);
  await player.tap('退出');
  await player.sees('出海冒险');
  expect(player.errors).toEqual([]);

  // The page is left before the servers forget, so that nothing in its memory can stand in for the
  // saved map when it is opened again.
  await player.page.goto('about:blank');
  servers.forget();
  await player.page.goto(site.address);
  await player.sees('编辑区');
  await player.startGame();
  await expectMadeMap(await enterEditor(player, MAP.id));
  expect(player.errors).toEqual([]);
});
