/** The toolbar, and the two windows that it opens for maps and chapters. */
import { expect, test } from 'vitest';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import type { ChapterInfo, MapInfo } from '../../../src/config/records/chapter';
import { formMgr } from '../../../src/core/formMgr';
import { cardServerData } from '../../../src/data/cardServerData';
import { CHALLENGE_INIT_CARD_COUNT, CHAPTER_ID, GAME_CODE, MAP_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { cellPoint } from '../../play/battle';
import type { Session } from '../../play/openAs';
import { editing, inEditor } from './fixture';

/**
 * The order counts: the tests compare whole lists, so a button that has changed its place fails
 * them just like one that is gone.
 */
const TOOLS = ['章节列表', '编辑地图', '模型列表', '修改地形', '修改固定卡牌', '出怪配置', '测试地图', '退出'];
/**
 * Texts of the dock that TOOLS doesn't hold are dropped, so a new button goes unnoticed here until
 * its caption is added there.
 */
const toolsOf = (me: Session) => me.texts('dockNode').filter((text) => TOOLS.includes(text));
/**
 * Reads the table of the world behind the hall, not the client's analysesChapterConfig, so that a
 * test can tell what was saved from what the client holds.
 */
const storedMap = (me: Session, mapId: number) => me.player.world.content.table<MapInfo>('mapInfos')[mapId];
const storedChapter = (me: Session, id: number) => me.player.world.content.table<ChapterInfo>('chapters')[id];
/**
 * The list shows name and id with nothing between them, so the row of map 10102 is its name
 * followed directly by "10102". An unknown id throws here.
 */
const rowOf = (mapId: number) => `${analysesChapterConfig.getMapInfoById(mapId)!.mapName}${mapId}`;

/** Taps a button, waits for its message, and closes that. */
async function press(me: Session, button: string, message: string): Promise<void> {
  // The message has to equal one whole text on the screen, since texts() gives a list; a part of
  // the message is not enough.
  await me.tap(button);
  await me.until(() => me.texts().includes(message), 20);
  await me.wait(0.5);
  await me.tap('确定');
  await me.wait(0.5);
}

/**
 * The default is map 10102 and not the empty 10100 of inEditor. It belongs to chapter 1, which the
 * chapter tests rely on when they tap that chapter.
 */
async function inWindow(button: string, mapId = 10102, account = 'editor') {
  const entered = await inEditor(mapId, account);
  await entered.me.tap(button);
  await entered.me.wait(0.2);
  return entered;
}

// "editor" gets the eight tools, "demo" six of them: he can neither edit the map record nor the
// models.
test.each([
  ['editor', TOOLS],
  ['demo', TOOLS.filter((tool) => tool !== '编辑地图' && tool !== '模型列表')],
])('a cell mode leaves "%s" its own button and the exit, and gives back what he had', async (account, tools) => {
  const { me } = await inEditor(10100, account);
  // One button enters and leaves its mode. The check at the head of the second round also proves
  // that leaving the first mode gave the tools back; the check after the loop does so for the
  // second.
  for (const mode of ['修改地形', '修改固定卡牌']) {
    expect(toolsOf(me)).toEqual(tools);
    await me.tap(mode);
    expect(toolsOf(me)).toEqual([mode, '退出']);
    await me.tap(mode);
  }
  expect(toolsOf(me)).toEqual(tools);
});

test('the toolbar does not wait for what others have saved', async () => {
  const { me, scene } = await inEditor();
  formMgr.closeFormPath(FormPath.EDITOR_FORM);
  // The release that delay() returns is dropped, so this answer is held back for the rest of the
  // test. The form is closed before, because inEditor has already opened it once with an answer.
  me.line.delay('hall/config/GetGameConfigUniqueIdList');
  // Not awaited: if the opening hung on the held answer, the test would fail on missing buttons
  // instead of standing still here.
  void formMgr.openFormPath(FormPath.EDITOR_FORM, scene.mapInfo);
  await me.wait(0.2);
  expect(toolsOf(me)).toEqual(TOOLS);
});

test('a challenge is tested with the chosen cards, fresh on its first map, and not without any', async () => {
  const { me, scene } = await inEditor();
  const first = analysesChapterConfig.getMapInfoByIndex(MAP_TYPE.CHALLENGE, CHAPTER_ID.CHALLENGE, 1)!;
  await me.finish(scene.loadMapInfo(first.mapId));
  const choose = (uniqueId: string) =>
    me.line.reply('logic/game/GetChallengeSelectCardUidList', {
      code: GAME_CODE.SUCCESS,
      arrBattleCardDataList: [{ uniqueId, cardCount: 2 }],
    });
  // The hall does list a card here, so the list isn't empty, and yet the toast asks for a choice
  // and the scene stays in the editor.
  choose('sold');
  await me.tap('测试地图');
  expect(me.toasts.at(-1)).toBe('需要选择卡牌后才能进行挑战');
  expect(scene.isEditing).toBe(true);

  const [uniqueId] = me.player.cards.keys();
  choose(uniqueId!);
  await me.tap('测试地图');
  await me.until(() => me.screens().includes('BattleForm'));
  // The hall's answer said 2 for this card. The battle starts with CHALLENGE_INIT_CARD_COUNT
  // instead, which is what "fresh" means.
  expect(cardServerData.getBattleSelectCardDataList()).toEqual([{ uniqueId, cardCount: CHALLENGE_INIT_CARD_COUNT }]);
});

test('what is typed and picked is saved, text that is no number is not, and the test battle has it', async () => {
  const { me, scene } = await inWindow('编辑地图');
  // Cloned, so that a save which changes the stored record in place can't change the expectation
  // with it.
  const before = structuredClone(storedMap(me, 10102)!);
  await me.type('mapName', '新灶台');
  await me.type('initFire', '4321');
  await me.type('fireFirstFrame', '很快');
  await me.type('mapRowCount', '7');
  await me.tap('mapMusicID');
  await me.tap('03');
  // Typing and picking fill a draft; the client's own record must stay as it was until the button
  // is pressed.
  expect(analysesChapterConfig.getMapInfoById(10102)).toEqual(before);
  await press(me, '修改地图', '修改地图ID:10102成功');
  // fireFirstFrame is missing among the changes, so it has to keep its old number after "很快" was
  // typed. The music is picked by its caption "03" but stored as the number 3.
  expect(storedMap(me, 10102)).toEqual({ ...before, mapName: '新灶台', initFire: 4321, mapRowCount: 7, mapMusicID: 3 });
  await me.tap('closeBtn');
  await me.tap('测试地图');
  await me.until(() => me.screens().includes('BattleForm'));
  expect({ fire: scene.battle.surplusFireValue, rows: scene.battle.grid.mapRowCount }).toEqual({ fire: 4321, rows: 7 });
  expect(me.faults()).toEqual([]);
});

test('after a change of the rows, the ground changes where the author taps', async () => {
  const { me, scene, tapCell } = await inWindow('编辑地图', 10100);
  await me.type('mapRowCount', '7');
  await press(me, '修改地图', '修改地图ID:10100成功');
  await me.tap('closeBtn');
  await me.tap('修改地形');
  // Measured after the save, so that it is the place of the cell in the map of seven rows.
  const tapped = cellPoint(scene, 3, 2);
  await tapCell(3, 2);
  await me.tap('添加');
  expect(me.find('水面').parent!.toWorld({ x: 0, y: 0 })).toEqual(tapped);
  expect(me.faults()).toEqual([]);
});

// Each case spoils one box of map 10102, which also pins the order of the checks: an empty name is
// reported before the id that exists already, and the unknown 19999 before its difference from
// 10102.
test.each([
  ['修改地图', 'mapId', '', '地图id不能为空'],
  ['添加地图', 'mapName', '', '地图名称不能为空'],
  ['修改地图', 'mapId', '19999', '地图ID:19999不存在'],
  ['修改地图', 'mapId', '10103', '编辑地图ID:10102和修改地图ID10103需要一致'],
  ['添加地图', 'mapId', '10103', '地图ID:10103存在'],
  ['添加地图', 'mapId', '第一关', '地图ID:第一关需要是正整数'],
  ['修改地图', 'mapRowCount', '9', '不支持9行10列的地图'],
])('%s with %s "%s" sends nothing', async (button, box, typed, message) => {
  const { me } = await inWindow('编辑地图');
  await me.type(box, typed);
  await press(me, button, message);
  expect(me.line.calls('hall/map/SaveMapInfo')).toEqual([]);
});

test('an added map can be changed at once, and keeps the place that the hall gave it', async () => {
  const { me } = await inWindow('编辑地图');
  // A tap on the row of the map that is being edited takes the selection away, which empties id
  // and name and hides the button for changes.
  await me.tap(rowOf(10102));
  expect(me.texts()).not.toContain('修改地图');
  expect({ mapId: me.typed('mapId'), mapName: me.typed('mapName') }).toEqual({ mapId: '', mapName: '' });
  await me.type('mapId', '10150');
  await me.type('mapName', '后院');
  await press(me, '添加地图', '添加地图ID:10150成功');
  const added = storedMap(me, 10150)!;
  // The new map has the mapModelID of 10102, so the deselection did not empty that part of the
  // draft.
  expect(added).toMatchObject({ mapName: '后院', mapModelID: storedMap(me, 10102)!.mapModelID });
  await me.type('mapDesc', '有井');
  await press(me, '修改地图', '修改地图ID:10150成功');
  // Compared with the whole record as the hall stored it, so a second save that dropped or
  // replaced a value set there would fail.
  expect(storedMap(me, 10150)).toEqual({ ...added, mapDesc: '有井' });
});

test('a save whose answer is lost is told as failed, and the draft stays', async () => {
  const { me } = await inWindow('编辑地图');
  await me.type('mapName', '新灶台');
  me.line.lose('hall/map/SaveMapInfo');
  await press(me, '修改地图', '修改地图ID:10102失败');
  expect(me.typed('mapName')).toBe('新灶台');
});

test('the editor follows a tapped chapter, and a new name shows in list and toolbar', async () => {
  const { me, scene } = await inWindow('章节列表');
  const second = structuredClone(storedChapter(me, 2)!);
  await me.tap(second.chapterName);
  // The tap loads another map, so the scene must be laid out again before its id is read.
  await editing(me);
  expect(scene.mapId).toBe(10201);
  expect(me.texts('mapCountNode').slice(0, 2)).toEqual(['普通模式关卡数量:', '10']);

  await me.type('chapterNameBox', '烤箱顶');
  await press(me, '修改', '修改2 成功');
  expect(storedChapter(me, 2)).toEqual({ ...second, chapterName: '烤箱顶' });
  expect(me.texts('mapChapterLabel')).toEqual(['烤箱顶']);
  expect(me.texts('chapterListNode')).toContain('烤箱顶');

  await me.tap('closeBtn');
  await me.tap('章节列表');
  await me.tap(storedChapter(me, 1)!.chapterName);
  await editing(me);
  expect(scene.mapId).toBe(10101);
  expect(me.faults()).toEqual([]);
});

test('a name that the hall refuses reaches no record', async () => {
  const { me } = await inWindow('章节列表', 10102, 'demo');
  const { chapterName } = storedChapter(me, 1)!;
  await me.type('chapterNameBox', '别人的');
  await press(me, '修改', '修改1 失败');
  expect(analysesChapterConfig.getChapterInfoById(1)!.chapterName).toBe(chapterName);
  expect(me.texts('mapChapterLabel')).toEqual([chapterName]);
});

test('a chapter is added in the emptied panel, under a free number only, and the edited map stays', async () => {
  const { me, scene } = await inWindow('章节列表');
  // Chapter 1 holds the edited map and is selected already, so this tap deselects it, and the next
  // press finds the id box empty.
  await me.tap(storedChapter(me, 1)!.chapterName);
  await press(me, '添加', '章节id不能为空');
  await me.type('chapterNameBox', '地窖');
  for (const [typed, message] of [
    ['2', '章节2已经存在'],
    ['0', '章节0需要是正整数'],
    ['777', '添加777 成功'],
  ] as const) {
    await me.type('chapterIdBox', typed);
    await press(me, '添加', message);
  }
  const chapterInfo = { chapterId: 777, chapterName: '地窖', distMapTypes: {} };
  // One call for three presses: the taken 2 and the invalid 0 never reached the hall. The name was
  // typed once and outlived both refusals.
  expect(me.line.calls('hall/map/SaveChapterInfo')).toEqual([{ chapterInfo }]);
  expect(scene.mapId).toBe(10102);
});
