/*
 * Drives the two windows that change single cells of a map, one for the ground and one for the
 * fixed model on it. Both write the same list of cells, so much of this checks that a save of one
 * part leaves the other part and the other cells alone. A test enters through inMode, which sets
 * the shared session that the helpers and the final check for faults use. Results are read at
 * three places: the last list sent to the hall, the client's cached list, and the figures and
 * names on the map.
 */
import { afterEach, describe, expect, it, onTestFinished } from 'vitest';
import { CELL_ART, FOOD_IDS } from '../../../content/cast';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { formMgr } from '../../../src/core/formMgr';
import { baseData } from '../../../src/data/baseData';
import { DIST_CARD_BASE_TYPE, MAP_GRID_STATUS, MODEL_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { newCell } from '../../../src/form/editor/map/cells';
import { saveCells } from '../../../src/form/editor/map/record';
import type { Session } from '../../play/openAs';
import { inEditor, named, shownModels } from './fixture';
import { abandon } from './modelScreens';

const { LAND, WATER, MOVE } = MAP_GRID_STATUS;
const SAVE = 'hall/map/SaveMapEnemyInfo';
const xiaolong = named(FOOD_IDS.xiaolong);
const wonton = named(FOOD_IDS.wonton);

let me: Session;
afterEach(() => expect(me.faults()).toEqual([]));

async function inMode(mode: '修改地形' | '修改固定卡牌') {
  const editor = await inEditor();
  me = editor.me;
  // baseData lives as long as the module, so a cell remembered by an earlier test would otherwise
  // fill the window of the next one.
  baseData.mapGridInfoData = null;
  await me.tap(mode);
  return editor;
}

/**
 * Tied to map 10100 whatever map is open, which the test with a change of maps makes use of.
 */
const cached = () => analysesChapterConfig.getMapEnemyInfoById(10100)!.arrMapGridInfoList;
/**
 * The list of the latest save, or undefined before the first one, so it can also serve as a
 * condition to wait for.
 */
const sent = () => me.line.calls(SAVE).at(-1)?.mapEnemyInfo.arrMapGridInfoList;
const isOpen = () => me.screens().some((name) => /GridType|FixedModel/.test(name));
/**
 * Searched inside the palette, because the map shows names of grounds as well. The tap goes to the
 * entry around the label.
 */
const pickGround = (name: string) => me.tap(me.find(name, me.find('paletteNode')).parent!);

async function pickModel({ modelID, name }: { modelID: string; name: string }) {
  await me.tap(DIST_CARD_BASE_TYPE[analysesCardConfig.getCardInfoByID(modelID)!.baseType]!);
  await me.tap(name, me.find('modelListNode'));
}

describe('the ground of a cell', () => {
  it('is saved, named on the map, marked when it is opened again, and deleted', async () => {
    const { scene, tapCell } = await inMode('修改地形');
    await tapCell(3, 2);
    expect(me.texts()).not.toContain('删除');
    await pickGround('水面');
    await me.tap('添加');
    // A save carries the list of cells, not one cell. Ground without a card still has a
    // modelLevel, with an empty modelID and level 0.
    expect(sent()).toEqual([
      { column: 3, row: 2, mapGridType: WATER, mapObstacleAi: 0, modelLevel: { modelID: '', level: 0 } },
    ]);
    const cell = scene.mapGridView.getMapGrid(3, 2)!;
    expect(me.texts(cell.node)).toEqual(['水面']);

    await tapCell(3, 2);
    expect(me.texts()).not.toContain('模型不存在');
    expect(formMgr.getComponentByUid(FormPath.EDITOR_MAP_GRID_TYPE_FORM)!.selectModelInfo!.modelName).toBe('水面');
    await me.tap('删除');
    // Land without a model needs no entry, so the deletion leaves an empty list and not a cell of
    // type LAND.
    expect({ sent: sent(), cached: cached(), isOpen: isOpen() }).toEqual({ sent: [], cached: [], isOpen: false });
  });

  it('can be no ground that is only just listed', async () => {
    const { tapCell } = await inMode('修改地形');
    const modelID = '0x50000099';
    const known = analysesCardConfig.getModelInfoByType(MODEL_TYPE.GRID)[0]!;
    analysesCardConfig.distModelInfos[modelID] = { ...known, modelID, modelName: '新地', pos: 0 };
    // The tests of this file share the table, so the invented ground has to go even when the test
    // fails.
    onTestFinished(() => void delete analysesCardConfig.distModelInfos[modelID]);
    await tapCell(3, 2);
    await pickGround('新地');
    expect(me.toasts).toEqual(['不支持的类型']);
  });

  it('that moves takes only what is in range, and no place that is taken', async () => {
    const { tapCell } = await inMode('修改地形');
    await tapCell(4, 2);
    // No ground was picked: the window starts with water, as the message about 4x2 below confirms.
    await me.tap('添加');
    await tapCell(3, 2);
    await pickGround('传菜托盘');
    // Box, typed text, and what the box holds afterwards. Text out of range or without a number
    // falls back, for example "0" to 3, while "5列" is read as 5. Column 4 is accepted although 4x2
    // is taken, because places are checked when the cell is added.
    const tries = [
      ['startColumn', '0', '3'],
      ['startColumn', '5列', '5'],
      ['endRow', '', '2'],
      ['speedValue', '10', '1'],
      ['intervalTime', '59', '100'],
      ['offsetX', 'abc', '0'],
      ['column', '4', '4'],
    ] as const;
    for (const [box, text, kept] of tries) {
      await me.type(box, text);
      expect(me.typed(box), `${box} ${text}`).toBe(kept);
    }
    await me.tap('添加');
    expect(me.texts()).toContain('4x2 已经存在水面');
    await me.tap('sureBtn');
    await me.type('column', '6');
    // The rows run from 0 to 4, so row 5 is the first one outside the map.
    await me.type('row', '5');
    await me.tap('添加');
    expect(me.texts()).toContain('6x5 不在地图内');
    await me.tap('sureBtn');
    await me.type('row', '2');
    await me.tap('添加');
    // The cell was opened at 3x2 but is stored at column 6: its boxes decide about the place, not
    // the tap.
    expect(sent()).toMatchObject([
      { column: 4, mapGridType: WATER },
      { column: 6, mapGridType: MOVE, moveGridInfo: { startColumn: 5, endRow: 2, offsetX: 0 } },
    ]);
  });

  // A lost answer and a refusal must look the same to the author: a message, an unchanged cache
  // and a window that can be used again.
  it.each([
    ['lost', (me: Session) => me.line.lose(SAVE)],
    ['refused', (me: Session) => me.line.refuse(SAVE)],
  ])('reaches neither cache nor hall when it is abandoned, and waits for another try when %s', async (_, fail) => {
    const { tapCell } = await inMode('修改地形');
    await tapCell(3, 2);
    await me.tap('添加');
    await tapCell(3, 2);
    await pickGround('障碍');
    await abandon(me);

    await tapCell(5, 1);
    fail(me);
    await me.tap('添加');
    await me.until(() => me.texts().includes('保存失败'));
    // The one cell is the water at 3x2. Neither the abandoned obstacle nor the failed cell has got
    // into the cache.
    expect(cached()).toHaveLength(1);
    await me.tap('sureBtn');
    await me.tap('添加');
    // The second cell is water too, so the abandoned pick of an obstacle was not remembered for
    // it.
    expect(sent()!.map(({ mapGridType }) => mapGridType)).toEqual([WATER, WATER]);
    expect({ cached: cached(), isOpen: isOpen() }).toEqual({ cached: sent(), isOpen: false });
  });

  it('undoes no other cell whose save is late, and its window stays until it is saved itself', async () => {
    const { tapCell } = await inMode('修改地形');
    const release = me.line.delay(SAVE);
    // Stands for another save under way. It hands over a change of the list, not a finished list,
    // so a later change can build on its result.
    const other = saveCells(10100, (cells) => [...cells, newCell({ column: 3, row: 2 }, WATER)]);
    await tapCell(4, 2);
    await pickGround('障碍');
    await me.tap('添加');
    // The save is still unanswered, so closing must have no effect yet.
    await me.tap('closeBtn');
    expect(isOpen()).toBe(true);
    release();
    await me.finish(other);
    await me.until(() => !isOpen());
    // Both cells are in the last list. Had the window's save started from the list as it was
    // before the release, column 3 would be missing.
    expect(sent()!.map(({ column }) => column)).toEqual([3, 4]);
    expect(me.screens()).not.toContain('BaseTips');
  });
});

describe('a fixed model', () => {
  it('stands on the map, and the next cell goes on with it but not with its ground', async () => {
    const { scene, tapCell } = await inMode('修改地形');
    await tapCell(3, 2);
    await pickGround('水面');
    await me.tap('添加');
    await me.tap('修改地形');
    await me.tap('修改固定卡牌');

    await tapCell(3, 2);
    // No model is picked yet, so nothing can be added and the window stays.
    await me.tap('添 加');
    expect(isOpen()).toBe(true);
    await pickModel(xiaolong);
    await me.tap('level');
    await me.tap('3星');
    await me.tap('添 加');
    await me.until(() => !isOpen());
    await tapCell(4, 1);
    // The window already offers the last model here, but nothing is laid on 4x1, so deleting
    // neither saves nor closes.
    await me.tap('删 除');
    await me.tap('sureBtn');
    expect(isOpen()).toBe(true);
    await me.tap('修 改');
    await me.until(() => !isOpen());
    const modelLevel = { modelID: xiaolong.modelID, level: 3 };
    // The second cell took over model and level 3 from the first, but lies on LAND and not on the
    // water.
    expect(sent()).toMatchObject([
      { mapGridType: WATER, modelLevel },
      { mapGridType: LAND, modelLevel, column: 4, row: 1 },
    ]);
    expect(shownModels(scene)).toHaveLength(2);

    // Column 0 is where the player's character stands, so the remembered card must be turned down
    // there.
    await tapCell(0, 1);
    await me.tap('修 改');
    expect(me.texts()).toContain('角色站立区域不能添加未设定卡牌');
    await me.tap('sureBtn');
    await me.tap('closeBtn');

    await tapCell(3, 2);
    await me.tap('删 除');
    expect(me.texts()).toContain(`是否删除当前[ ${xiaolong.name} ]配置?`);
    await me.tap('sureBtn');
    // Deleting the card empties the modelLevel of 3x2 but keeps its entry, since the water still
    // needs one.
    expect(sent()).toMatchObject([{ mapGridType: WATER, modelLevel: { modelID: '' } }, { column: 4 }]);
  });

  it('that flies keeps its flight only with a speed, and moves to where that starts', async () => {
    const { tapCell } = await inMode('修改固定卡牌');
    await tapCell(3, 2);
    await pickModel(wonton);
    await me.tap('添 加');
    await me.until(() => !isOpen());
    // Strict, so that keys of a flight may not even be there as undefined when the speed is 0.
    expect(sent()![0]!.modelLevel).toStrictEqual({ modelID: wonton.modelID, level: 0 });

    await tapCell(3, 2);
    expect(['startColumn', 'endColumn', 'speedValue'].map((box) => me.typed(box))).toEqual(['10', '2', '0']);
    await me.type('speedValue', '2');
    await me.type('startColumn', '4');
    // 11 is out of range and leaves the 4 typed before, which is what gets saved.
    await me.type('startColumn', '11');
    await me.tap('修 改');
    await me.until(() => !isOpen());
    // The cell was laid at column 3. With a speed its place follows startColumn, so the entry
    // moves to column 4 and doesn't stay behind.
    expect(sent()).toMatchObject([{ column: 4, modelLevel: { startColumn: 4, endColumn: 2, speedValue: 2 } }]);
  });

  it('that starts beside the map is reached by the last cell of its row, and comes back without a speed', async () => {
    const { tapCell } = await inMode('修改固定卡牌');
    await tapCell(3, 2);
    await pickModel(wonton);
    await me.type('speedValue', '2');
    await me.type('startColumn', '10');
    await me.tap('添 加');
    await me.until(() => !isOpen());
    // The columns on the map are 0 to 9, so 10 lies just beside it and can't be tapped. The entry
    // is therefore opened through 9x2, and without a speed it returns to that column.
    expect(sent()).toMatchObject([{ column: 10 }]);
    await tapCell(9, 2);
    await me.type('speedValue', '0');
    await me.tap('修 改');
    await me.until(() => !isOpen());
    expect(sent()).toMatchObject([{ column: 9, row: 2 }]);
  });

  it('whose save is answered after a change of maps does not appear on the other one', async () => {
    const { scene, tapCell } = await inMode('修改固定卡牌');
    const release = me.line.delay(SAVE);
    await tapCell(3, 2);
    await pickModel(xiaolong);
    await me.tap('添 加');
    // Waits until the request is out; changing the map earlier would not test a late answer.
    await me.until(sent);
    await me.tap('closeBtn');
    await me.finish(scene.loadMapInfo(10102));
    await me.until(() => scene.isEditing);
    const before = shownModels(scene);
    release();
    await me.wait(0.2);
    expect(shownModels(scene).length).toBe(before.length);
    // The late save still counts for its own map: cached() reads 10100 although 10102 is open.
    expect(cached()).toHaveLength(1);
  });
});

describe('a card and the ground under it', () => {
  const standing = { modelID: xiaolong.modelID, level: 0 };
  const nothing = { modelID: '', level: 0 };

  // Enters the mode, works, waits for the window to close and leaves the mode again, because the
  // other tool's button is hidden as long as this mode is on.
  async function change(tool: '修改地形' | '修改固定卡牌', work: () => Promise<void>) {
    await me.tap(tool);
    await work();
    await me.until(() => !isOpen());
    await me.tap(tool);
  }

  // Water has no model of its own, while a tray keeps its own in modelLevel, the same field that a
  // card uses. The second case checks that the tray's model comes back once the card is gone.
  it.each([
    ['水面', { mapGridType: WATER, modelLevel: nothing }],
    ['传菜托盘', { mapGridType: MOVE, modelLevel: { modelID: CELL_ART.trolley.modelID, level: 0 } }],
  ])('are laid, changed and deleted one without the other (%s)', async (kind, ground) => {
    const { scene, tapCell } = await inMode('修改固定卡牌');
    await tapCell(3, 2);
    await pickModel(xiaolong);
    await me.tap('添 加');
    await me.until(() => !isOpen());
    await me.tap('修改固定卡牌');

    await change('修改地形', async () => {
      await tapCell(3, 2);
      await pickGround(kind);
      await me.tap('添加');
    });
    // With both on the cell, modelLevel names the card, and the ground is known by mapGridType
    // alone.
    expect(sent()).toMatchObject([{ mapGridType: ground.mapGridType, modelLevel: standing }]);
    // A tray is drawn, so the map doesn't name it.
    const named = kind === '水面' ? `水面\n${xiaolong.name}` : xiaolong.name;
    expect(me.texts(scene.mapGridView.getMapGrid(3, 2)!.node)).toEqual([named]);

    await change('修改地形', async () => {
      await tapCell(3, 2);
      expect(formMgr.getComponentByUid(FormPath.EDITOR_MAP_GRID_TYPE_FORM)!.selectModelInfo!.modelName).toBe(kind);
      await me.tap('删除');
    });
    // Without its ground the entry must equal a card laid on plain land, with no rest of the
    // tray's movement.
    expect(sent()).toStrictEqual([newCell({ column: 3, row: 2 }, LAND, xiaolong.modelID)]);

    await change('修改地形', async () => {
      await tapCell(3, 2);
      await pickGround(kind);
      await me.tap('添加');
    });
    await change('修改固定卡牌', async () => {
      await tapCell(3, 2);
      await me.tap('删 除');
      await me.tap('sureBtn');
    });
    // The ground has its first form again, for the tray including its own modelID, which the card
    // had displaced.
    expect(sent()).toMatchObject([ground]);
  });

  it('have one place where the ground is an object: a card replaces it, but is not replaced', async () => {
    const { tapCell } = await inMode('修改地形');
    await tapCell(3, 2);
    await pickGround('花边垫');
    await me.tap('添加');
    await me.tap('修改地形');
    await me.tap('修改固定卡牌');
    await tapCell(3, 2);
    // The cell has an entry already, but the window treats it as free for a card and offers to add
    // one.
    expect(me.texts('formTitleLabel')).toEqual(['添加']);
    await pickModel(xiaolong);
    await me.tap('添 加');
    await me.until(() => !isOpen());
    await me.tap('修改固定卡牌');
    await me.tap('修改地形');
    await tapCell(3, 2);
    await pickGround('花边垫');
    await me.tap('添加');
    // The other way round is refused, and the message names the card that holds the place.
    await me.until(() => me.texts().includes(`3x2 已经存在${xiaolong.name}`));
    expect(sent()).toHaveLength(1);
  });
});
