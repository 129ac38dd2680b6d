/*
 * Plays the screen on which an author sets the enemies of a map, through a headless session that
 * taps, types and reads texts. A test opens a map with `inWaves` or `inEditor`, which fills the
 * shared `me`, and the small helpers below then work on that session. Results are read from two
 * sides: the last save request on the line, and the record that the client keeps in
 * `analysesChapterConfig`. The second half delays, loses or spoils requests to see that edits
 * survive. Those tests depend on the order of hold, edit and release.
 */
import { describe, expect, it, onTestFinished } from 'vitest';
import { MOUSE_IDS } from '../../../content/cast';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import type { MapEnemyInfo } from '../../../src/config/records/chapter';
import { formMgr } from '../../../src/core/formMgr';
import { baseData } from '../../../src/data/baseData';
import { BATTLE_CARD_TYPE, GAME_CODE, MAP_GRID_STATUS, MODEL_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { fixed } from '../../../src/define/fixed';
import { press } from '../../../src/engine/headless';
import { newCell } from '../../../src/form/editor/map/cells';
import { saveCells } from '../../../src/form/editor/map/record';
import type { ModelData } from '../../../src/protocols/records';
import { watchPage } from '../../play/leavingPage';
import type { Session } from '../../play/openAs';
import { editing, inEditor, named, shownModels } from './fixture';
import { abandon, stored } from './modelScreens';

const SAVE = 'hall/map/SaveMapEnemyInfo';
const LOAD = 'hall/map/GetMapEnemyInfo';
const BARE = 10100;
/** A map with three waves in its first group and a boss in its second. */
const FULL = 10205;
const scout = named(MOUSE_IDS.scout);
const king = named(MOUSE_IDS.king);

/**
 * The session of the running test. The helpers read it when they are called, so a test has to
 * assign it, directly or through `inWaves`, before it uses one of them.
 */
let me: Session;

async function inWaves(mapId: number) {
  const editor = await inEditor(mapId);
  me = editor.me;
  // `baseData` belongs to the module and outlives a test. What an earlier test picked would
  // otherwise fill in the next dialog.
  baseData.singleEnemy = null;
  await me.tap('出怪配置');
  await me.until(() => me.screens().includes('EditorMapEnemyForm'));
  return editor;
}

/**
 * The record in the latest save request, not the one in the client's cache. It throws as long as
 * nothing has been saved.
 */
const sent = (): MapEnemyInfo => me.line.calls(SAVE).at(-1)!.mapEnemyInfo;
const wavesOf = (group = 0) => sent().arrEnemyGroupList[group]!.arrWaveEnemyList;
/**
 * Hidden children are left out, so the counts and indexes in the tests are those of the waves on
 * show.
 */
const markers = () => me.find('enemyFrameNode').children.filter(({ active }) => active);
const entryCells = () => me.find('singleEnemyNode').children.flatMap((slot) => slot.children.filter((n) => n.active));
/**
 * Matches the dialogs on top of the wave screen but not `EditorMapEnemyForm` itself, which is why
 * `confirm` can wait for an empty list while that screen stays open.
 */
const dialogs = () => me.screens().filter((name) => /Group|WaveEnemy|SingleEnemy/.test(name));

async function confirm(button = 'addBtn') {
  await me.tap(button);
  await me.until(() => !dialogs().length);
}

async function addGroup(position?: number) {
  await me.tap('addGroupBtn');
  // Compared with undefined because 0 is a real position: `addGroup(0)` has to type it, while a
  // call without an argument keeps what the dialog suggests.
  if (position !== undefined) await me.type('enemyGroupIndex', String(position));
  await confirm();
}

/**
 * The frame goes into the box of the timeline before the dialog opens, since the place and the
 * duration of the new wave follow from the arrow.
 */
async function addWave(frame: number) {
  await me.type('current', String(frame));
  await me.tap('addWaveBtn');
  await confirm();
}

describe('the enemies of a map', () => {
  it('are built from nothing: a group, waves along the timeline, mice and a boss', async () => {
    const { scene, tapCell } = await inWaves(BARE);
    // The hint is collected at three stages, with no group, with a group and with waves, and the
    // three are compared together below.
    const steps = [me.texts('nextStepLabel')];
    await tapCell(5, 2);
    expect(me.texts()).toContain('请先添加分组');
    await me.tap('sureBtn');
    await addGroup();
    expect(me.texts()).toContain('第[0]组小兵');
    steps.push(me.texts('nextStepLabel'));
    // The last frame lies between two waves on purpose. 100 and 200 give durations of 100 and 100;
    // 150 then goes in between with 50, counted from the wave at 100.
    for (const frame of [100, 200, 150]) await addWave(frame);
    steps.push(me.texts('nextStepLabel'));
    expect(steps.flat()).toEqual([
      '先在左边添加一个分组',
      '拖动箭头选好时间，再添加一波',
      '点击地图给这一波添加老鼠，越靠右来得越晚',
    ]);
    // A duration counts from the wave before, so the last wave keeps its 100 and moves from frame
    // 200 to 250. The markers stand at a fifth of their frames: 100, 150 and 250 become 20, 30 and
    // 50.
    expect(wavesOf().map(({ duration }) => duration)).toEqual([100, 50, 100]);
    expect(markers().map(({ x }) => x)).toEqual([20, 30, 50]);
    expect(me.typed('current')).toBe('150');

    await tapCell(5, 2);
    // No mouse is picked yet, so this tap must leave the dialog open.
    await me.tap('addBtn');
    expect(dialogs()).toHaveLength(1);
    await me.tap(scout.name);
    // Of these texts just the 3 is taken. 20, 0, a letter and an empty box all leave the count as
    // it was, which the saved entry shows.
    for (const text of ['3', '20', '0', 'x', '']) await me.type('count', text);
    await me.type('delay', '500');
    await me.type('singleEnemyIndex', 'first');
    await confirm();
    // Index 1 is the wave at frame 150, the one that was added last and is still selected. The
    // position "first" is no number, so the entry keeps 0, and the delay of 500 does not get
    // through either.
    const [entry] = wavesOf()[1]!.arrSingleEnemyList;
    expect(entry).toMatchObject({ singleEnemyIndex: 0, enemyID: scout.modelID, count: 3, type: 1 });
    expect(entry!.delay).toBeLessThan(500);
    await me.until(() => shownModels(scene).length === 3);

    // The second dialog starts from the mouse and the count of the first one, with the next free
    // place, 1.
    await tapCell(9, 0);
    expect({ texts: me.texts(), count: me.typed('count'), place: me.typed('singleEnemyIndex') }).toEqual({
      texts: expect.arrayContaining([`添加${scout.name}`]),
      count: '3',
      place: '1',
    });
    await me.tap('BOSS');
    await me.tap(king.name);
    await confirm();
    // A boss belongs to the group and not to a wave. That is why two cells are on show here and
    // one, the boss, is left after the wave is deleted.
    expect(sent().arrEnemyGroupList[0]!.arrBossEnemyList).toMatchObject([{ type: BATTLE_CARD_TYPE.BOSS }]);
    expect(entryCells()).toHaveLength(2);
    await me.tap('deleteWaveBtn');
    await me.tap('sureBtn');
    expect(entryCells()).toHaveLength(1);

    await me.tap('退出');
    await editing(me);
    expect(analysesChapterConfig.getMapEnemyInfoById(BARE)).toEqual(sent());
    expect(me.faults()).toEqual([]);
  });

  it('an entry is moved, keeps its kind, and is deleted once however often that is asked', async () => {
    const { scene, tapCell } = await inWaves(FULL);
    // The third entry, so that the move to 0 below shifts those in front of it.
    await me.tap(entryCells()[2]!);
    await me.tap('BOSS');
    await me.tap(king.name);
    expect(me.texts()).toContain('编辑状态不允许修改老鼠类型,可直接删除后再添加');
    await me.tap('sureBtn');
    await me.type('count', '9');
    await me.type('singleEnemyIndex', '0');
    // Holds the answer to the edit, so that the delete is asked for while that save is still under
    // way.
    const release = me.line.delay(SAVE);
    await me.tap('editBtn');
    // By now, another entry has its old position.
    await me.tap('deleteBtn');
    await me.tap('sureBtn');
    release();
    await me.until(() => !dialogs().length);
    // The edited entry is at 0 with its count of 9 and the indexes have no gap, so the delete that
    // came during the save did not take it.
    const entries = wavesOf()[0]!.arrSingleEnemyList;
    expect(entries.map(({ singleEnemyIndex }) => singleEnemyIndex)).toEqual([0, 1, 2, 3]);
    expect(entries[0]).toMatchObject({ count: 9, type: BATTLE_CARD_TYPE.ENEMY });

    // Models can stand outside the columns of the map, where no cell can be tapped, so one inside
    // is looked for. The tap on its cell opens the entry it stands for, and the four entries
    // become three.
    const preview = shownModels(scene).find(({ column }) => column >= 0 && column < 10)!;
    await tapCell(preview.column, preview.row);
    await me.tap('deleteBtn');
    await confirm('sureBtn');
    expect(wavesOf()[0]!.arrSingleEnemyList).toHaveLength(3);
  });

  /** Places a copy of the scout on an empty map. `keep` decides who knows how it fights. */
  async function placeNewMouse(modelID: string, keep: (data: ModelData) => unknown) {
    // The session has to be open first, because `stored` reads the scout's data through it. `keep`
    // then gets a copy under the new ID, before the tables name the mouse for the picker.
    const { tapCell } = await inWaves(BARE);
    keep({ ...(await stored(me, scout.modelID)), modelID });
    const { distModelInfos, distCardInfos } = analysesCardConfig;
    distModelInfos[modelID] = { ...distModelInfos[scout.modelID]!, modelID, modelName: '新鼠' };
    distCardInfos[modelID] = { ...distCardInfos[scout.modelID]!, modelID };
    // These tables are shared by the tests of the module. The cleanup also runs when a test fails,
    // and it includes the model data, which `keep` or the screen itself may have put there.
    onTestFinished(() => {
      delete distModelInfos[modelID];
      delete distCardInfos[modelID];
      delete analysesCardConfig.distModelDatas[modelID];
    });
    await addGroup();
    await addWave(100);
    await tapCell(5, 2);
    await me.tap('新鼠');
    await confirm();
    expect(wavesOf()[0]!.arrSingleEnemyList).toMatchObject([{ enemyID: modelID }]);
  }

  // A warning does not refuse the mouse: `placeNewMouse` has already checked that the entry was
  // saved when the text is looked for.
  it.each([
    ['of which nobody has saved how it fights', '0x00000199', () => {}, '还没有保存脚本，玩家现在进不了这张地图'],
    [
      'without actions',
      '0x00000198',
      (data: ModelData) => analysesCardConfig.setModelData({ ...data, arrActionList: [] }),
      '还没有动作，既不走也不倒，玩家打不完这张地图',
    ],
  ])('a mouse %s is added with a warning: players could not win', async (_which, modelID, keep, warning) => {
    await placeNewMouse(modelID, keep);
    expect(me.texts()).toContain(`[新鼠]${warning}`);
  });

  it('a mouse that a colleague has finished since this page was loaded is added without a warning', async () => {
    const folder = fixed.distModelResourceDir[MODEL_TYPE.ENEMY];
    const modelID = '0x00000197';
    // The data is put on the hall's side alone and not in the client's cache. Without a warning,
    // the screen must have asked the hall before it judged the mouse.
    await placeNewMouse(modelID, (data) => me.player.world.content.edits.set(`battle/${folder}/${modelID}`, data));
    expect(me.screens()).not.toContain('BaseTips');
  });

  it('a full wave takes no tap on the map', async () => {
    const { scene, tapCell } = await inWaves(FULL);
    const { arrSingleEnemyList: entries } =
      analysesChapterConfig.getMapEnemyInfoById(FULL)!.arrEnemyGroupList[0]!.arrWaveEnemyList[0]!;
    // Fills the cached record in place up to the limit of ten. The test relies on the screen
    // reading that same record, so a copy here would leave the wave as it was.
    while (entries.length < 10) entries.push({ ...entries[0]!, singleEnemyIndex: entries.length });
    const { column, row } = shownModels(scene).find((mouse) => mouse.column >= 0 && mouse.column < 9)!;
    await tapCell(column, row);
    expect(me.texts()).toContain('单波里最多增加10组');
  });

  it('waves are selected, moved and deleted, and the arrow is dragged', async () => {
    await inWaves(FULL);
    // A copy, because the edits below change the cached record and the expected waves are taken
    // from the state before them.
    const before = structuredClone(analysesChapterConfig.getMapEnemyInfoById(FULL)!).arrEnemyGroupList[0]!;
    const [first, second, third] = before.arrWaveEnemyList;
    await me.tap(markers()[2]!);
    expect(me.typed('current')).toBe(String(first!.duration + second!.duration + third!.duration));
    await me.tap('editWaveBtn');
    await me.type('duration', '499');
    // The limit itself is refused: 499 is taken, 500 brings the message, and the box goes back to
    // 499.
    await me.type('duration', '500');
    expect(me.texts()).toContain('延迟限制在0-500之间');
    await me.tap('sureBtn');
    expect(me.typed('duration')).toBe('499');
    await me.type('position', '0');
    await confirm('editBtn');
    expect(wavesOf()[0]).toEqual({ ...third, enemyWaveIndex: 0, duration: 499 });

    // The move made the order third, first, second. Index 2 now holds the former second wave, so
    // deleting it leaves the former first at index 1.
    await me.tap('deleteWaveBtn');
    expect(me.texts()).toContain('是否删除当前选中的第[ 2 ]波');
    await me.tap('sureBtn');
    expect(wavesOf()[1]).toEqual({ ...first, enemyWaveIndex: 1 });
    expect({ markers: markers().length, entries: entryCells(), deleteButtons: me.findAll('deleteWaveBtn') }).toEqual({
      markers: 2,
      entries: [],
      deleteButtons: [],
    });

    // The drag goes far beyond the end of the timeline, and the arrow stops at the total of 5000.
    // A total of 0 is not taken.
    press(me.find('frameNode')).moveBy(2000, 0).release();
    expect(me.typed('current')).toBe('5000');
    await me.type('total', '0');
    expect(me.typed('total')).toBe('5000');
  });

  it('a wave that is added at a typed position is the selected one', async () => {
    await inWaves(FULL);
    await me.tap('addWaveBtn');
    await me.type('position', '2');
    await confirm();
    await me.tap('editWaveBtn');
    expect(me.typed('position')).toBe('2');
  });

  it('an edit that changes nothing leaves the selection alone', async () => {
    await inWaves(FULL);
    await me.tap(markers()[2]!);
    const frame = me.typed('current');
    await me.tap('editWaveBtn');
    await confirm('editBtn');
    // The dialog closing is not enough here: the message shows that the save has ended, and the
    // selection has to be the same after that as well.
    await me.until(() => me.toasts.includes('保存成功'));
    await me.tap('editWaveBtn');
    expect([me.typed('position'), me.typed('current')]).toEqual(['2', frame]);
  });

  it('the current group stays the same one when others come, and the timeline follows when it goes', async () => {
    await inWaves(FULL);
    const [, bosses] = analysesChapterConfig.getMapEnemyInfoById(FULL)!.arrEnemyGroupList;
    // The new group pushes the current one from index 0 to 1. The wave that is deleted next must
    // come from the old group, so the counts are 0, 2 and 1 and not an error in the empty group.
    await addGroup(0);
    await me.tap('deleteWaveBtn');
    await me.tap('sureBtn');
    expect(sent().arrEnemyGroupList.map((group) => group.arrWaveEnemyList.length)).toEqual([0, 2, 1]);
    await me.tap('deleteGroupBtn');
    expect(me.texts()).toContain('是否删除当前[ 1 ]组');
    await me.tap('sureBtn');
    // With its predecessor gone, the group of the boss is the current one. Its cells are those of
    // its one wave followed by the bosses of the group.
    const left = [...bosses!.arrWaveEnemyList[0]!.arrSingleEnemyList, ...bosses!.arrBossEnemyList];
    expect({ markers: markers().length, entries: entryCells().length }).toEqual({ markers: 1, entries: left.length });
    expect(me.texts('groupScrollView')).toEqual(['第[0]组小兵', 'BOSS分组']);
  });

  it('cells are added, cleared and removed from here too', async () => {
    await inWaves(BARE);
    const form = formMgr.getComponentByUid(FormPath.EDITOR_MAP_ENEMY_FORM)!;
    const cell = newCell({ column: 3, row: 2 }, MAP_GRID_STATUS.WATER, scout.modelID);
    await me.finish(form.addMapGridInfoData(cell));
    // The same cell a second time is answered with a message and adds nothing. Deleting the card
    // then takes the model but leaves the water, and deleting the grid takes the cell.
    await me.finish(form.addMapGridInfoData(cell));
    expect(me.texts()).toContain('3x2 已经存在固定模型');
    await me.finish(form.deleteMapGridInfoCardData(cell));
    expect(sent().arrMapGridInfoList).toEqual([newCell(cell, MAP_GRID_STATUS.WATER)]);
    await me.finish(form.deleteMapGridInfoData(cell));
    expect(sent().arrMapGridInfoList).toEqual([]);
  });
});

describe('no work is lost', () => {
  it.each(['lose', 'refuse'] as const)('a failed load (%s) leads back to the toolbar', async (fault) => {
    ({ me } = await inEditor(FULL));
    me.line[fault](LOAD);
    await me.tap('出怪配置');
    await me.until(() => me.screens().includes('BaseTips'));
    await editing(me);
    expect(me.screens()).not.toContain('EditorMapEnemyForm');
    expect(analysesChapterConfig.getMapEnemyInfoById(FULL)!.arrEnemyGroupList).toHaveLength(2);
  });

  it('a cell that is edited while its map still loads is not saved with an older record', async () => {
    const editor = await inEditor(BARE);
    me = editor.me;
    // An older record without groups, put in the cache so that a save made from it would show up
    // as an empty list.
    const older = { mapId: 10104, arrShowEnemyIDList: [], arrMapGridInfoList: [], arrEnemyGroupList: [] };
    analysesChapterConfig.setMapEnemyInfo(10104, older);
    await me.tap('修改地形');
    const release = me.line.delay(LOAD);
    await me.tap('mapChapterNode');
    await me.tap(`${analysesChapterConfig.getMapInfoById(10104)!.mapName}10104`);
    await editor.tapCell(3, 2);
    release();
    // The dialog was opened by a tap during the load. Confirming it makes sense once the scene has
    // changed to the new map and takes edits again.
    await me.until(() => me.findAll('addBtn').length && editor.scene.mapId === 10104 && editor.scene.isEditing);
    await me.wait(1);
    await me.tap('addBtn');
    expect(sent().mapId).toBe(10104);
    expect(sent().arrEnemyGroupList).not.toEqual([]);
  });

  it('an abandoned group edit and text that is no number reach no record', async () => {
    await inWaves(FULL);
    await me.tap('editGroupBtn');
    await me.type('maxFrameLimit', '77');
    await abandon(me);
    await me.tap('editGroupBtn');
    await me.type('waveSkipChapterId', '2');
    // The second character is the letter o. Both boxes must keep their last number, so the group
    // stays at 0 and the chapter stays 2.
    for (const box of ['enemyGroupIndex', 'waveSkipChapterId']) await me.type(box, '1o');
    await me.tap('enemyGroupType');
    await me.tap('BOSS');
    await confirm('editBtn');
    expect(sent().arrEnemyGroupList[0]).toMatchObject({ maxFrameLimit: 0, waveSkipChapterId: 2, enemyGroupType: 2 });
  });

  it('one save is under way at a time, and the latest state follows', async () => {
    await inWaves(BARE);
    const release = me.line.delay(SAVE);
    for (let i = 0; i < 3; i++) await addGroup();
    release();
    await me.wait(0.2);
    // The first request left with one group. The two additions made meanwhile wait, and each then
    // sends the state at its turn, so no request carries two groups.
    expect(me.line.calls(SAVE).map(({ mapEnemyInfo }) => mapEnemyInfo.arrEnemyGroupList.length)).toEqual([1, 3, 3]);
  });

  it('a map of which the hall has no waves yet keeps those that its players have met so far', async () => {
    const { me: author, scene } = await inEditor(BARE);
    me = author;
    me.line.reply(LOAD, { code: GAME_CODE.SUCCESS });
    await me.finish(scene.loadMapInfo(FULL));
    // The same answer, a success without a record, is prepared for the load of the scene and again
    // for that of the screen. Neither may empty the two groups in the cache, to which the new one
    // is added.
    me.line.reply(LOAD, { code: GAME_CODE.SUCCESS });
    await me.tap('出怪配置');
    await me.until(() => me.screens().includes('EditorMapEnemyForm'));
    await addGroup();
    expect(sent().arrEnemyGroupList).toHaveLength(3);
  });

  it('the browser asks before a reload also while changed waves wait for the save of a cell', async () => {
    await inWaves(BARE);
    const asks = watchPage();
    const release = me.line.delay(SAVE);
    // Not awaited, because its answer is held until `release` and the test would stop here. The
    // group added next has to queue behind it.
    void saveCells(BARE, (cells) => [...cells, newCell({ column: 3, row: 2 }, MAP_GRID_STATUS.WATER)]);
    await addGroup();
    expect(asks()).toBe(true);
    release();
    await me.until(() => sent().arrEnemyGroupList.length);
    await me.wait(0.2);
    expect(asks()).toBe(false);
  });

  it('a failed save is told, outlives the screen, and is made up for with one tap', async () => {
    await inWaves(BARE);
    expect(me.texts()).not.toContain('保存数据');
    const asks = watchPage();
    // The request is replaced by null on its way up, so the save fails while the edit is already
    // in the client.
    me.line.tamper('up', SAVE, () => null);
    await addGroup();
    await me.until(() => me.texts().includes('保存失败'));
    expect(asks()).toBe(true);
    await me.tap('sureBtn');
    await me.tap('退出');
    await editing(me);
    // Screens of the town may cache the older record of the game's package like this.
    analysesChapterConfig.setMapEnemyInfo(BARE, {
      ...analysesChapterConfig.getMapEnemyInfoById(BARE)!,
      arrEnemyGroupList: [],
    });
    await me.tap('出怪配置');
    await me.tap('保存数据');
    // The one group comes from the unsaved edit, since the cached record was just replaced by one
    // without groups. Once it is saved, the button and the question of the browser go away.
    expect(sent().arrEnemyGroupList).toHaveLength(1);
    expect(asks()).toBe(false);
    expect(me.texts()).toContain('保存成功');
    expect(me.texts()).not.toContain('保存数据');
  });
});
