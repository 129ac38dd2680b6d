/** Authors who work at the same time, and halls that tell no change by themselves. */
import { expect, test, vi } from 'vitest';
import { FOOD_IDS, MOUSE_IDS } from '../../../content/cast';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { analysesConfig } from '../../../src/config/analysesConfig';
import type { EditableTable } from '../../../src/config/editableFiles';
import type { CardInfo, CardSkillAttr, ModelInfo } from '../../../src/config/records/card';
import type { ChapterInfo, MapEnemyInfo, MapInfo } from '../../../src/config/records/chapter';
import type { TownSceneAsset } from '../../../src/config/records/scene';
import { formMgr } from '../../../src/core/formMgr';
import { loader } from '../../../src/core/loader';
import { GAME_CODE, MAP_GRID_STATUS, MODEL_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { fixed } from '../../../src/define/fixed';
import { newCell } from '../../../src/form/editor/map/cells';
import { fetchEnemyInfo } from '../../../src/form/editor/map/record';
import { fetchModelData } from '../../../src/form/editor/models/modelStore';
import { http } from '../../../src/net/HttpUtil';
import { openAs, type Session } from '../../play/openAs';
import { inEditor } from './fixture';
import { confirm, inData, infoOf, SCOUT } from './modelScreens';

const MAP = 10102;
const CARD = FOOD_IDS.xiaolong;
const OVERWRITE = '服务器上的内容已经有别的修改，是否用你的覆盖？';

const stored = <R>(me: Session, table: EditableTable, id: string | number) =>
  me.player.world.content.table<R>(table)[id]!;
/** What a colleague saves from another device. */
function colleagueSaves<R extends object>(me: Session, table: EditableTable, id: string | number, change: Partial<R>) {
  me.player.world.content.saveRecords(table, { [id]: { ...stored<R>(me, table, id), ...change } });
}

async function inWindow(button: string) {
  const { me } = await inEditor(MAP);
  await me.tap(button);
  await me.wait(0.2);
  return me;
}

test('at a hall that tells no changed file, the next save keeps the one before, and a new chapter is in the list', async () => {
  const me = await inWindow('编辑地图');
  // Such a hall reads its files only when it starts.
  vi.spyOn(me.player.world.content, 'refresh').mockResolvedValue();
  for (const [box, typed] of [
    ['initFire', '4321'],
    ['mapDesc', '有井'],
  ] as const) {
    await me.type(box, typed);
    me.line.reply('hall/map/SaveMapInfo', { code: GAME_CODE.SUCCESS });
    await me.tap('修改地图');
    await confirm(me, '成功');
  }
  expect(me.line.calls('hall/map/SaveMapInfo').at(-1)!.mapInfo).toMatchObject({ initFire: 4321, mapDesc: '有井' });

  await me.tap('closeBtn');
  await me.tap('章节列表');
  await me.tap(stored<ChapterInfo>(me, 'chapters', 1).chapterName);
  await me.type('chapterIdBox', '778');
  await me.type('chapterNameBox', '地窖');
  me.line.reply('hall/map/SaveChapterInfo', { code: GAME_CODE.SUCCESS });
  await me.tap('添加');
  await confirm(me, '成功');
  expect(me.texts('chapterListNode')).toContain('地窖');
  expect(me.faults()).toEqual([]);
});

test("a map's settings: what the colleague has changed stays, and the author is asked about the same field", async () => {
  const me = await inWindow('编辑地图');
  await me.type('initFire', '4321');
  colleagueSaves<MapInfo>(me, 'mapInfos', MAP, { mapDesc: '同事的井' });
  await me.tap('修改地图');
  await confirm(me, '成功');
  expect(stored(me, 'mapInfos', MAP)).toMatchObject({ initFire: 4321, mapDesc: '同事的井' });
  expect(me.typed('mapDesc')).toBe('同事的井');

  await me.type('initFire', '5');
  colleagueSaves<MapInfo>(me, 'mapInfos', MAP, { initFire: 99 });
  await me.tap('修改地图');
  await me.until(() => me.texts().includes(OVERWRITE));
  await me.wait(0.5);
  await me.tap('取消');
  expect({ hall: stored<MapInfo>(me, 'mapInfos', MAP).initFire, box: me.typed('initFire') }).toEqual({
    hall: 99,
    box: '5',
  });
  await me.tap('修改地图');
  await me.until(() => me.texts().includes(OVERWRITE));
  await me.wait(0.5);
  await me.tap('确定');
  await confirm(me, '成功');
  expect(stored<MapInfo>(me, 'mapInfos', MAP).initFire).toBe(5);
  expect(me.faults()).toEqual([]);
});

test('a map that a colleague has just added is not replaced by a new one with its id', async () => {
  const me = await inWindow('编辑地图');
  await me.type('mapId', '10150');
  const theirs = { ...stored<MapInfo>(me, 'mapInfos', MAP), mapId: 10150, mapName: '同事的后院' };
  // Not yet in the tables of this client.
  me.line.reply('hall/map/GetMapInfoById', { code: GAME_CODE.SUCCESS, mapInfo: theirs });
  await me.tap('添加地图');
  await confirm(me, '地图ID:10150存在');
  expect(me.line.calls('hall/map/SaveMapInfo')).toEqual([]);
  expect(analysesChapterConfig.getMapInfoById(10150)).toEqual(theirs);
});

test('an added map whose answer was lost can be added again', async () => {
  const me = await inWindow('编辑地图');
  await me.type('mapId', '10151');
  me.line.fail('hall/map/SaveMapInfo');
  await me.tap('添加地图');
  await confirm(me, '失败');
  const noted = { index: 11, updatedAt: 1772589600 };
  const mapInfo = { ...me.line.calls('hall/map/SaveMapInfo')[0]!.mapInfo, ...noted };
  me.line.reply('hall/map/GetMapInfoById', { code: GAME_CODE.SUCCESS, mapInfo });
  await me.tap('添加地图');
  await confirm(me, '成功');
});

test('a chapter that a colleague has renamed is only renamed again if the author wants it', async () => {
  const me = await inWindow('章节列表');
  await me.tap(stored<ChapterInfo>(me, 'chapters', 2).chapterName);
  await me.type('chapterNameBox', '烤箱顶');
  colleagueSaves<ChapterInfo>(me, 'chapters', 2, { chapterName: '烤箱底' });
  await me.tap('修改');
  await me.until(() => me.texts().includes(OVERWRITE));
  await me.wait(0.5);
  await me.tap('取消');
  expect(stored<ChapterInfo>(me, 'chapters', 2).chapterName).toBe('烤箱底');
});

test("a card's values: the colleague's stay beside the author's", async () => {
  const { me } = await inEditor(MAP);
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_CARD_INFO_FORM, infoOf(CARD)));
  await me.type('fireCost', '77');
  colleagueSaves<CardInfo>(me, 'cardInfos', CARD, { defaultHp1: 4242 });
  await me.tap('saveBtn');
  await confirm(me, '成功');
  expect(stored(me, 'cardInfos', CARD)).toMatchObject({ fireCost: 77, defaultHp1: 4242 });
});

test('a table that a hall has kept since an earlier save undoes no later one', async () => {
  const me = await openAs('editor');
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_CARD_INFO_FORM, infoOf(CARD)));
  const saveAs = async (box: string, typed: string) => {
    await me.type(box, typed);
    await me.tap('保存');
    await confirm(me, '保存成功');
  };
  await saveAs('fireCost', '61');
  const jsonData = JSON.stringify(me.player.world.content.table('cardInfos'));
  await saveAs('fireCost', '62');
  me.line.reply('hall/config/LoadGameConfigByJsonFile', { code: GAME_CODE.SUCCESS, jsonData });
  await saveAs('coolingTime', '63');
  expect(stored<CardInfo>(me, 'cardInfos', CARD)).toMatchObject({ fireCost: 62, coolingTime: 63 });
});

test("a card's skill that both have changed is asked about", async () => {
  const { me } = await inEditor(MAP);
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_CARD_SKILL_FORM, stored<CardInfo>(me, 'cardInfos', CARD)));
  await me.type('skillDesc', '我的');
  colleagueSaves<CardSkillAttr>(me, 'cardSkillAttrs', CARD, { skillDesc: '同事的' });
  await me.tap('saveBtn');
  await me.until(() => me.texts().includes(OVERWRITE));
  await me.wait(0.5);
  await me.tap('取消');
  await confirm(me, '保存失败');
  expect(stored<CardSkillAttr>(me, 'cardSkillAttrs', CARD).skillDesc).toBe('同事的');
});

test("whoever takes his time to answer that undoes no colleague's work at other cards", async () => {
  const { me } = await inEditor(MAP);
  const other = FOOD_IDS.stove;
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_CARD_SKILL_FORM, stored<CardInfo>(me, 'cardInfos', CARD)));
  await me.type('skillDesc', '我的');
  colleagueSaves<CardSkillAttr>(me, 'cardSkillAttrs', CARD, { skillDesc: '同事的' });
  await me.tap('saveBtn');
  await me.until(() => me.texts().includes(OVERWRITE));
  colleagueSaves<CardSkillAttr>(me, 'cardSkillAttrs', other, { skillDesc: '新写的' });
  await me.wait(0.5);
  await me.tap('确定');
  await confirm(me, '保存成功');
  expect(stored<CardSkillAttr>(me, 'cardSkillAttrs', CARD).skillDesc).toBe('我的');
  expect(stored<CardSkillAttr>(me, 'cardSkillAttrs', other).skillDesc).toBe('新写的');
});

test('one author lays the ground while the other places mice: both stay, and the same waves are asked about', async () => {
  const { me, tapCell } = await inEditor(10205);
  const { edits } = me.player.world.content;
  const hall = async () => (await me.player.world.content.json<MapEnemyInfo>('config/game/map/10205'))!;
  const before = structuredClone(await hall());
  const fewer = before.arrEnemyGroupList.slice(0, 1);
  edits.set('map/10205', { ...before, arrEnemyGroupList: fewer });
  await me.tap('修改地形');
  await tapCell(3, 2);
  await me.tap(me.find('水面', me.find('paletteNode')).parent!);
  await me.tap('添加');
  const laid = await hall();
  expect(laid.arrEnemyGroupList).toEqual(fewer);
  expect(laid.arrMapGridInfoList).toHaveLength(before.arrMapGridInfoList.length + 1);
  await me.tap('修改地形');

  await me.tap('出怪配置');
  await me.until(() => me.screens().includes('EditorMapEnemyForm'));
  edits.set('map/10205', { ...laid, arrMapGridInfoList: [], arrEnemyGroupList: before.arrEnemyGroupList });
  await me.tap('deleteGroupBtn');
  await confirm(me, '删除');
  await me.until(() => me.texts().includes(OVERWRITE));
  await me.wait(0.5);
  await me.tap('取消');
  expect((await hall()).arrEnemyGroupList).toEqual(before.arrEnemyGroupList);
  await me.tap('saveBtn');
  await me.until(() => me.texts().includes(OVERWRITE));
  await me.wait(0.5);
  await me.tap('确定');
  await confirm(me, '保存成功');
  expect(await hall()).toMatchObject({ arrMapGridInfoList: [], arrEnemyGroupList: [] });
  expect(me.faults()).toEqual([]);
});

test('a cell that a colleague has changed since the window opened is only replaced if the author wants it', async () => {
  const { me, tapCell } = await inEditor();
  await me.tap('修改地形');
  await tapCell(3, 2);
  const theirs = newCell({ column: 3, row: 2 }, MAP_GRID_STATUS.OBSTACLE);
  const record = { mapId: 10100, arrShowEnemyIDList: [], arrEnemyGroupList: [], arrMapGridInfoList: [theirs] };
  me.player.world.content.edits.set('map/10100', record);
  await me.tap(me.find('水面', me.find('paletteNode')).parent!);
  await me.tap('添加');
  await me.until(() => me.texts().includes(OVERWRITE));
  await me.wait(0.5);
  await me.tap('取消');
  expect(me.line.calls('hall/map/SaveMapEnemyInfo')).toEqual([]);
});

test("another star leaves the rest of a fixed model's record alone", async () => {
  const { me, tapCell } = await inEditor();
  const modelLevel = { modelID: CARD, level: 1, skillLevel: 3 };
  const cell = { ...newCell({ column: 3, row: 2 }, MAP_GRID_STATUS.LAND), modelLevel };
  const record = { mapId: 10100, arrShowEnemyIDList: [], arrEnemyGroupList: [], arrMapGridInfoList: [cell] };
  me.player.world.content.edits.set('map/10100', record);
  await me.finish(fetchEnemyInfo(10100));
  await me.tap('修改固定卡牌');
  await tapCell(3, 2);
  await me.tap('level');
  await me.tap('5星');
  await me.tap('editBtn');
  expect(me.line.calls('hall/map/SaveMapEnemyInfo').at(-1)?.mapEnemyInfo.arrMapGridInfoList).toEqual([
    { ...cell, modelLevel: { ...modelLevel, level: 5 } },
  ]);
});

test("a model's data: the colleague's stay beside the author's", async () => {
  const me = await inData();
  const { edits } = me.player.world.content;
  const before = structuredClone(analysesCardConfig.getModelData(SCOUT)!);
  const file = `battle/${fixed.distModelResourceDir[before.modelType]}/${SCOUT}`;
  edits.set(file, { ...before, attackType: before.attackType + 1 });
  await me.type('hitCount', '77');
  await me.tap('saveBtn');
  await confirm(me, '成功');
  expect(edits.get(file)).toMatchObject({ hitCount: 77, attackType: before.attackType + 1 });
});

test('the upkeep of all models undoes nothing that a colleague changes while it runs', async () => {
  const me = await openAs('editor');
  const [first, second] = [SCOUT, MOUSE_IDS.thimble];
  for (const modelID of [first, second]) colleagueSaves<ModelInfo>(me, 'modelInfos', modelID, { status: 0 });
  await me.finish(http.ApiGetGameConfigUniqueIdList());
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_MODEL_LIST_FORM, MODEL_TYPE.ENEMY, 1));
  const answer = me.line.delay('hall/admin/info/model/SaveModelInfo');
  await me.tap('检查');
  await me.until(() => stored<ModelInfo>(me, 'modelInfos', first).status === 1);
  colleagueSaves<ModelInfo>(me, 'modelInfos', second, { modelName: '铜顶针' });
  answer();
  await me.until(() => me.toasts.includes('处理完成'));
  expect(stored(me, 'modelInfos', second)).toMatchObject({ modelName: '铜顶针', status: 1 });
});

test('the upkeep of frames keeps what a colleague has just changed, also if the author looks at that model', async () => {
  const me = await openAs('editor');
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_MODEL_LIST_FORM, MODEL_TYPE.ENEMY, 1));
  const { edits } = me.player.world.content;
  const file = `battle/${fixed.distModelResourceDir[MODEL_TYPE.ENEMY]}/${SCOUT}`;
  const spoilt = structuredClone((await me.finish(fetchModelData(infoOf(SCOUT))))!);
  const { totalFrame } = spoilt.arrActionList[0]!;
  spoilt.arrActionList[0]!.totalFrame = 999;
  edits.set(file, spoilt);
  const load = loader.loadEntityModelSpine.bind(loader);
  const art = vi.spyOn(loader, 'loadEntityModelSpine').mockImplementation(async (name, type) => {
    if (name === spoilt.resourceID) {
      art.mockRestore();
      edits.set(file, { ...spoilt, hitCount: 77 });
      await fetchModelData(infoOf(SCOUT));
    }
    return load(name, type);
  });
  await me.tap('更新动作帧');
  await me.until(() => me.toasts.includes('处理完成'));
  expect(edits.get(file)).toMatchObject({
    hitCount: 77,
    arrActionList: [{ totalFrame }, ...spoilt.arrActionList.slice(1)],
  });
});

test('a town that a colleague has laid out meanwhile is only replaced if the author wants it', async () => {
  const me = await openAs('editor');
  await analysesConfig.loadLocalTownSceneAssets(3);
  const town = structuredClone(analysesConfig.getTownSceneAssetById(3)!);
  await me.finish(formMgr.openFormPath(FormPath.TOWN_SCENE_FORM));
  await me.tap('灶城大门');
  await me.type('x', '77');
  Object.values(town.assets).flat()[0]!.x += 9;
  me.player.world.content.edits.set('town/3', town);
  await me.tap('saveBtn');
  await me.until(() => me.texts().includes(OVERWRITE));
  await me.wait(0.5);
  await me.tap('取消');
  expect(me.line.calls('hall/map/SaveSceneMapAssets')).toEqual([]);
  await me.tap('saveBtn');
  await me.until(() => me.texts().includes(OVERWRITE));
  await me.wait(0.5);
  await me.tap('确定');
  await confirm(me, '保存成功');
  expect(me.line.calls('hall/map/SaveSceneMapAssets')).toHaveLength(1);
});

test("a colleague's town that a save has kept isn't undone unasked by the next one", async () => {
  const me = await openAs('editor');
  await analysesConfig.loadLocalTownSceneAssets(3);
  await me.finish(formMgr.openFormPath(FormPath.TOWN_SCENE_FORM));
  const save = async () => {
    await me.tap('saveBtn');
    await confirm(me, '保存成功');
  };
  await save();
  const { edits } = me.player.world.content;
  const town = structuredClone(edits.get('town/3')) as TownSceneAsset;
  Object.values(town.assets).flat()[0]!.x += 9;
  edits.set('town/3', town);
  await save();
  await me.tap('灶城大门');
  await me.type('x', '77');
  await me.tap('saveBtn');
  await me.until(() => me.texts().includes(OVERWRITE));
});

test("whoever doesn't replace a colleague's waves goes on unasked, and can take them over", async () => {
  const { me } = await inEditor(10205);
  const { edits } = me.player.world.content;
  const hall = async () => (await me.player.world.content.json<MapEnemyInfo>('config/game/map/10205'))!;
  const before = structuredClone(await hall());
  await me.tap('出怪配置');
  await me.until(() => me.screens().includes('EditorMapEnemyForm'));
  const theirs = before.arrEnemyGroupList.slice(0, 1);
  edits.set('map/10205', { ...before, arrEnemyGroupList: theirs });
  const answer = async (question: string, button: string) => {
    await me.until(() => me.texts().includes(question));
    await me.wait(0.5);
    await me.tap(button);
  };
  await me.tap('deleteGroupBtn');
  await confirm(me, '删除');
  await answer(OVERWRITE, '取消');
  await me.wait(0.5);
  await me.tap('deleteGroupBtn');
  await confirm(me, '删除');
  await me.wait(1);
  expect(me.screens()).not.toContain('BaseTips');

  await me.tap('saveBtn');
  await answer(OVERWRITE, '取消');
  await answer('是否改用服务器上的内容？你没有保存的修改不会保留。', '确定');
  await confirm(me, '保存成功');
  expect((await hall()).arrEnemyGroupList).toEqual(theirs);
  expect(me.texts().filter((text) => text.startsWith('第['))).toHaveLength(theirs.length);
  expect(me.faults()).toEqual([]);
});

test('waves that a hall tells without their empty lists can be taken over', async () => {
  const { me } = await inEditor(10205);
  const { content } = me.player.world;
  await me.tap('出怪配置');
  await me.until(() => me.screens().includes('EditorMapEnemyForm'));
  const [group] = (await content.json<MapEnemyInfo>('config/game/map/10205'))!.arrEnemyGroupList;
  const { arrBossEnemyList, ...lean } = group!;
  content.edits.set('map/10205', { mapId: 10205, arrEnemyGroupList: [lean, lean] });
  await me.tap('addWaveBtn');
  await me.tap('addBtn');
  for (const [question, button] of [
    [OVERWRITE, '取消'],
    ['', 'saveBtn'],
    [OVERWRITE, '取消'],
    ['是否改用服务器上的内容？你没有保存的修改不会保留。', '确定'],
  ] as const) {
    await me.until(() => !question || me.texts().includes(question));
    await me.wait(0.5);
    await me.tap(button);
  }
  await confirm(me, '保存成功');
  expect(me.texts().filter((text) => text.startsWith('第['))).toHaveLength(2);
});

test("an author's own save whose answer was lost is not taken for a colleague's", async () => {
  const me = await inWindow('编辑地图');
  await me.type('initFire', '4321');
  me.line.lose('hall/map/SaveMapInfo');
  await me.tap('修改地图');
  await confirm(me, '失败');
  await me.type('initFire', '1234');
  await me.tap('修改地图');
  await confirm(me, '成功');
  expect(stored<MapInfo>(me, 'mapInfos', MAP).initFire).toBe(1234);
  await me.tap('closeBtn');

  await me.tap('出怪配置');
  await me.until(() => me.screens().includes('EditorMapEnemyForm'));
  me.line.lose('hall/map/SaveMapEnemyInfo');
  await me.tap('deleteWaveBtn');
  await confirm(me, '删除');
  await confirm(me, '保存失败');
  const count = me.line.calls('hall/map/SaveMapEnemyInfo').length;
  await me.tap('deleteGroupBtn');
  await confirm(me, '删除');
  await me.until(() => me.line.calls('hall/map/SaveMapEnemyInfo').length > count);
});

test('a table that a colleague has put back as it was is believed', async () => {
  const me = await openAs('editor');
  const load = async () => (await me.finish(http.loadJsonDataByFileName('cardSkillAttrs'))) as Record<string, object>;
  const before = await load();
  const changed = { ...before, [CARD]: { ...before[CARD], skillDesc: '新的' } };
  await me.finish(http.ApiSaveGameConfigByJsonFile('cardSkillAttrs', JSON.stringify(changed)));
  expect(stored(me, 'cardSkillAttrs', CARD)).toEqual(changed[CARD]);
  me.player.world.content.edits.set('cardSkillAttrs', {});
  await me.wait(150);
  expect(await load()).toEqual(before);
});

test("another description of a skill leaves the colleague's skill type alone, in the card's record too", async () => {
  const { me } = await inEditor(MAP);
  const { skillType } = stored<CardInfo>(me, 'cardInfos', CARD);
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_CARD_SKILL_FORM, stored<CardInfo>(me, 'cardInfos', CARD)));
  await me.type('skillDesc', '我的');
  colleagueSaves<CardSkillAttr>(me, 'cardSkillAttrs', CARD, { skillType: skillType + 1 });
  colleagueSaves<CardInfo>(me, 'cardInfos', CARD, { skillType: skillType + 1 });
  await me.finish(http.ApiGetGameConfigUniqueIdList());
  await me.tap('saveBtn');
  await confirm(me, '保存成功');
  expect(stored(me, 'cardSkillAttrs', CARD)).toMatchObject({ skillDesc: '我的', skillType: skillType + 1 });
  expect(stored(me, 'cardInfos', CARD)).toMatchObject({ skillType: skillType + 1 });
});

test('a save fetches its table once before it, to see what others have done, and once after it', async () => {
  const { me } = await inEditor(MAP);
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_CARD_INFO_FORM, infoOf(CARD)));
  await me.type('fireCost', '77');
  const loads = () => me.line.calls('hall/config/LoadGameConfigByJsonFile').length;
  const before = loads();
  await me.tap('saveBtn');
  await confirm(me, '成功');
  expect(loads() - before).toBe(2);
});

test('at a hall that goes on telling the old waves, the next save keeps those before it', async () => {
  const { me, tapCell } = await inEditor(10205);
  const save = 'hall/map/SaveMapEnemyInfo';
  const groups = () => me.line.calls(save).at(-1)!.mapEnemyInfo.arrEnemyGroupList.length;
  await me.tap('出怪配置');
  await me.until(() => me.screens().includes('EditorMapEnemyForm'));
  const before = analysesChapterConfig.getMapEnemyInfoById(10205)!.arrEnemyGroupList.length;
  for (const count of [1, 2]) {
    me.line.reply(save, { code: GAME_CODE.SUCCESS });
    await me.tap('addGroupBtn');
    await me.tap('addBtn');
    await me.until(() => me.line.calls(save).length === count);
    expect(groups()).toBe(before + count);
  }
  await me.tap('closeBtn');
  await me.tap('修改地形');
  await tapCell(3, 2);
  await me.tap('添加');
  await me.until(() => me.line.calls(save).length === 3);
  expect(groups()).toBe(before + 2);
});

test('at such a hall, saved waves are still there when their editor opens again', async () => {
  const { me } = await inEditor(10204);
  const openWaves = async () => {
    await me.tap('出怪配置');
    await me.until(() => me.screens().includes('EditorMapEnemyForm'));
  };
  await openWaves();
  me.line.reply('hall/map/SaveMapEnemyInfo', { code: GAME_CODE.SUCCESS });
  await me.tap('addGroupBtn');
  await me.tap('addBtn');
  await me.until(() => me.toasts.includes('保存成功'));
  const saved = me.line.calls('hall/map/SaveMapEnemyInfo').at(-1)!.mapEnemyInfo;
  await me.tap('closeBtn');
  await openWaves();
  expect(analysesChapterConfig.getMapEnemyInfoById(10204)).toEqual(saved);
});

test('what a colleague has put back as it was stays so when the author goes on', async () => {
  const { me } = await inEditor(MAP);
  const { content } = me.player.world;
  const waves = async () => (await content.json<MapEnemyInfo>(`config/game/map/${MAP}`))!;
  const [{ initFire }, before] = [{ ...stored<MapInfo>(me, 'mapInfos', MAP) }, structuredClone(await waves())];
  const change = async (box: string, typed: string) => {
    await me.tap('编辑地图');
    await me.type(box, typed);
    await me.tap('修改地图');
    await confirm(me, '成功');
    await me.tap('closeBtn');
  };
  const deleteFirst = async (button: string) => {
    await me.tap('出怪配置');
    await me.until(() => me.screens().includes('EditorMapEnemyForm'));
    await me.tap(button);
    await me.tap('sureBtn');
    await me.until(() => me.toasts.splice(0).includes('保存成功'));
    await me.tap('closeBtn');
  };
  await change('initFire', '4321');
  await deleteFirst('deleteGroupBtn');
  colleagueSaves<MapInfo>(me, 'mapInfos', MAP, { initFire });
  content.edits.set(`map/${MAP}`, before);
  await me.wait(150);

  await change('mapDesc', '有井');
  await deleteFirst('deleteWaveBtn');
  expect(stored(me, 'mapInfos', MAP)).toMatchObject({ initFire, mapDesc: '有井' });
  expect((await waves()).arrEnemyGroupList).toHaveLength(before.arrEnemyGroupList.length);
  expect(me.faults()).toEqual([]);
});

test('a hall that fills in empty fields, or leaves them out, is not taken for a colleague', async () => {
  const { me } = await inEditor(10205);
  const { content } = me.player.world;
  await me.tap('出怪配置');
  await me.until(() => me.screens().includes('EditorMapEnemyForm'));
  for (const [saves, waveSkipChapterId] of [0, undefined, undefined].entries()) {
    await me.tap('addGroupBtn');
    await me.tap('addBtn');
    await me.until(() => me.toasts.length > saves, 5);
    const saved = (await content.json<MapEnemyInfo>('config/game/map/10205'))!;
    const groups = saved.arrEnemyGroupList.map((group) => ({ ...group, waveSkipChapterId }));
    content.edits.set('map/10205', { ...saved, arrEnemyGroupList: groups });
  }
});

test('waves that a hall has kept since an earlier save undo no later ones, and are taken for no colleague', async () => {
  const { me } = await inEditor(10205);
  const { content } = me.player.world;
  const hall = async () => (await content.json<MapEnemyInfo>('config/game/map/10205'))!;
  const states = [structuredClone(await hall())];
  await me.tap('出怪配置');
  await me.until(() => me.screens().includes('EditorMapEnemyForm'));
  for (const [saves, told] of [0, 0, 1].entries()) {
    me.line.reply('hall/map/GetMapEnemyInfo', { code: GAME_CODE.SUCCESS, mapEnemyInfo: states[told] });
    await me.tap('addGroupBtn');
    await me.tap('addBtn');
    await me.until(() => me.toasts.length > saves, 5);
    states.push(structuredClone(await hall()));
  }
  expect(states[3]!.arrEnemyGroupList).toHaveLength(states[0]!.arrEnemyGroupList.length + 3);
});

test("a hall's own note of each save is taken for no colleague's work after a lost answer", async () => {
  const { me } = await inEditor(10205);
  const { content } = me.player.world;
  await me.tap('出怪配置');
  await me.until(() => me.screens().includes('EditorMapEnemyForm'));
  for (const [saves, updatedAt] of [9, 10, 11].entries()) {
    if (saves === 1) me.line.lose('hall/map/SaveMapEnemyInfo');
    await me.tap('addGroupBtn');
    await me.tap('addBtn');
    if (saves === 1) await confirm(me, '保存失败');
    await me.until(() => me.line.calls('hall/map/SaveMapEnemyInfo').length > saves, 5);
    await me.wait(0.5);
    const saved = (await content.json<MapEnemyInfo>('config/game/map/10205'))!;
    content.edits.set('map/10205', { ...saved, updatedAt });
  }
  expect(me.line.calls('hall/map/SaveMapEnemyInfo')).toHaveLength(3);
});
