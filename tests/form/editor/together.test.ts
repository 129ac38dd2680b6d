/** Authors who work at the same time: what one has changed stays when the other saves. */
import { expect, test, vi } from 'vitest';
import { FOOD_IDS, MOUSE_IDS } from '../../../content/cast';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import type { EditableTable } from '../../../src/config/editableFiles';
import type { CardInfo, CardSkillAttr, ModelInfo } from '../../../src/config/records/card';
import type { MapEnemyInfo, MapInfo } from '../../../src/config/records/chapter';
import { formMgr } from '../../../src/core/formMgr';
import { loader } from '../../../src/core/loader';
import { MAP_GRID_STATUS, MODEL_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { fixed } from '../../../src/define/fixed';
import { newCell } from '../../../src/form/editor/map/cells';
import { fetchEnemyInfo } from '../../../src/form/editor/map/record';
import { fetchModelData } from '../../../src/form/editor/models/modelStore';
import { http } from '../../../src/net/HttpUtil';
import { openAs, type Session } from '../../play/openAs';
import { inEditor } from './fixture';
import { confirm, inData, infoOf, SCOUT } from './modelScreens';

/**
 * Both ids are shared by several tests here, so what a test expects has to follow from its own
 * edits or from values that it has read first.
 */
const MAP = 10102;
const CARD = FOOD_IDS.xiaolong;

/**
 * Reads the record afresh from the world's content at each call, not from the client's configs, so
 * an expectation shows what was really saved.
 */
const stored = <R>(me: Session, table: EditableTable, id: string | number) =>
  me.player.world.content.table<R>(table)[id]!;
/** What a colleague saves from another device. */
function colleagueSaves<R extends object>(me: Session, table: EditableTable, id: string | number, change: Partial<R>) {
  // The change is laid over the record as it stands at that moment, so earlier saves survive. It
  // goes straight into the content and not through the author's line, so the author's open windows
  // are not told of it.
  me.player.world.content.saveRecords(table, { [id]: { ...stored<R>(me, table, id), ...change } });
}

async function inWindow(button: string) {
  const { me } = await inEditor(MAP);
  await me.tap(button);
  await me.wait(0.2);
  return me;
}

test("a map's settings: what the colleague has changed stays, but for the same field", async () => {
  const me = await inWindow('编辑地图');
  await me.type('initFire', '4321');
  // This has to come after the window has opened: the window still holds the old description, and
  // a save that sent all its fields would write that back.
  colleagueSaves<MapInfo>(me, 'mapInfos', MAP, { mapDesc: '同事的井' });
  await me.tap('修改地图');
  await confirm(me, '成功');
  expect(stored(me, 'mapInfos', MAP)).toMatchObject({ initFire: 4321, mapDesc: '同事的井' });
  // The window must have taken over the colleague's text too, because the next save below starts
  // from this same window.
  expect(me.typed('mapDesc')).toBe('同事的井');

  await me.type('initFire', '5');
  // Now both change one field: 99 is stored first and the author's 5 comes after it. Here the last
  // save wins, so 5 is expected.
  colleagueSaves<MapInfo>(me, 'mapInfos', MAP, { initFire: 99 });
  await me.tap('修改地图');
  await confirm(me, '成功');
  expect(stored<MapInfo>(me, 'mapInfos', MAP).initFire).toBe(5);
  expect(me.faults()).toEqual([]);
});

test('a map that a colleague has just added is not replaced by a new one with its id', async () => {
  const me = await inWindow('编辑地图');
  await me.type('mapId', '10150');
  // The id 10150 becomes taken only after the window has opened and the author has typed it, so a
  // check against what the client had loaded by then would find it free.
  const theirs = { ...stored<MapInfo>(me, 'mapInfos', MAP), mapId: 10150, mapName: '同事的后院' };
  me.player.world.content.saveRecords('mapInfos', { 10150: theirs });
  await me.tap('添加地图');
  await confirm(me, '地图ID:10150存在');
  expect(me.line.calls('hall/map/SaveMapInfo')).toEqual([]);
  // The client's own config has to know the colleague's map now, which proves that the refusal
  // came from fresh data and not from a guess.
  expect(analysesChapterConfig.getMapInfoById(10150)).toEqual(theirs);
});

test("a card's values: the colleague's stay beside the author's", async () => {
  const { me } = await inEditor(MAP);
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_CARD_INFO_FORM, infoOf(CARD)));
  await me.type('fireCost', '77');
  // The two authors touch different fields of one record. Fire cost 77 must be written without
  // carrying the old defaultHp1 along with it.
  colleagueSaves<CardInfo>(me, 'cardInfos', CARD, { defaultHp1: 4242 });
  await me.tap('saveBtn');
  await confirm(me, '成功');
  expect(stored(me, 'cardInfos', CARD)).toMatchObject({ fireCost: 77, defaultHp1: 4242 });
});

test('one author lays the ground while the other places mice: both stay', async () => {
  const { me, tapCell } = await inEditor(10205);
  const { edits } = me.player.world.content;
  const hall = async () => (await me.player.world.content.json<MapEnemyInfo>('config/game/map/10205'))!;
  // A copy, so that the comparison below holds even if the editor changes the object that it was
  // given.
  const before = structuredClone(await hall());
  const fewer = before.arrEnemyGroupList.slice(0, 1);
  // The colleague cuts the list down to its first group while the author's editor still has the
  // longer one. Saving the ground must not bring the other groups back.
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
  // The parts are swapped: the colleague clears the ground while the author has the mice open.
  // Since only one group was left, deleting it must leave both lists empty. Old ground in the
  // result would mean that the author's copy was written back.
  edits.set('map/10205', { ...laid, arrMapGridInfoList: [] });
  await me.tap('deleteGroupBtn');
  await confirm(me, '删除');
  await me.until(() => me.toasts.includes('保存成功'));
  expect(await hall()).toMatchObject({ arrMapGridInfoList: [], arrEnemyGroupList: [] });
  expect(me.faults()).toEqual([]);
});

test("another star leaves the rest of a fixed model's record alone", async () => {
  const { me, tapCell } = await inEditor();
  const modelLevel = { modelID: CARD, level: 1, skillLevel: 3 };
  // skillLevel 3 is there to be lost: a save that rebuilt modelLevel from the chosen star alone
  // would drop it.
  const cell = { ...newCell({ column: 3, row: 2 }, MAP_GRID_STATUS.LAND), modelLevel };
  const record = { mapId: 10100, arrShowEnemyIDList: [], arrEnemyGroupList: [], arrMapGridInfoList: [cell] };
  me.player.world.content.edits.set('map/10100', record);
  // The record was put in after the editor had opened, so the client has to fetch it before the
  // cell at column 3, row 2 can be tapped.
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
  // One more than before makes sure that the colleague's value differs from the one that the form
  // has loaded.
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
  // Brings the two zero statuses to the client before the list opens, so that the upkeep finds
  // work to do on both models.
  await me.finish(http.ApiGetGameConfigUniqueIdList());
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_MODEL_LIST_FORM, MODEL_TYPE.ENEMY, 1));
  // Holds back the reply to the first save. The server has then stored the first model while the
  // upkeep still waits, and the colleague's new name for the second one falls into exactly that
  // gap. Calling answer lets the upkeep go on.
  const answer = me.line.delay('hall/admin/info/model/SaveModelInfo');
  await me.tap('检查');
  await me.until(() => stored<ModelInfo>(me, 'modelInfos', first).status === 1);
  colleagueSaves<ModelInfo>(me, 'modelInfos', second, { modelName: '铜顶针' });
  answer();
  await me.wait(3);
  // Both must be there: status 1 shows that the upkeep did reach the second model, and the name
  // shows that it did not write an older copy.
  expect(stored(me, 'modelInfos', second)).toMatchObject({ modelName: '铜顶针', status: 1 });
});

test('the upkeep of frames keeps what a colleague has just changed, also if the author looks at that model', async () => {
  const me = await openAs('editor');
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_MODEL_LIST_FORM, MODEL_TYPE.ENEMY, 1));
  const { edits } = me.player.world.content;
  const file = `battle/${fixed.distModelResourceDir[MODEL_TYPE.ENEMY]}/${SCOUT}`;
  const spoilt = structuredClone((await me.finish(fetchModelData(infoOf(SCOUT))))!);
  // The right number of frames is kept before 999 overwrites it, as the upkeep is expected to
  // restore it.
  const { totalFrame } = spoilt.arrActionList[0]!;
  spoilt.arrActionList[0]!.totalFrame = 999;
  edits.set(file, spoilt);
  // Bound before the spy takes its place, so the replacement can still load the real art, even
  // after it has been restored.
  const load = loader.loadEntityModelSpine.bind(loader);
  const art = vi.spyOn(loader, 'loadEntityModelSpine').mockImplementation(async (name, type) => {
    // Runs once, in the middle of the upkeep: the record has been read, but the art that gives the
    // frames is still loading. Restoring the spy first keeps the colleague's save from being
    // repeated. The fetch then plays the author who looks at the model, which brings the newer
    // record into the client's store.
    if (name === spoilt.resourceID) {
      art.mockRestore();
      edits.set(file, { ...spoilt, hitCount: 77 });
      await fetchModelData(infoOf(SCOUT));
    }
    return load(name, type);
  });
  await me.tap('更新动作帧');
  await me.wait(3);
  expect(edits.get(file)).toMatchObject({
    hitCount: 77,
    arrActionList: [{ totalFrame }, ...spoilt.arrActionList.slice(1)],
  });
});

test("another description of a skill leaves the colleague's skill type alone, in the card's record too", async () => {
  const { me } = await inEditor(MAP);
  const { skillType } = stored<CardInfo>(me, 'cardInfos', CARD);
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_CARD_SKILL_FORM, stored<CardInfo>(me, 'cardInfos', CARD)));
  await me.type('skillDesc', '我的');
  colleagueSaves<CardSkillAttr>(me, 'cardSkillAttrs', CARD, { skillType: skillType + 1 });
  colleagueSaves<CardInfo>(me, 'cardInfos', CARD, { skillType: skillType + 1 });
  // The client's tables now hold the new skill type, but the form was opened with the old one. The
  // type stands in two tables, and a save from the form must put the old value back in neither.
  await me.finish(http.ApiGetGameConfigUniqueIdList());
  await me.tap('saveBtn');
  await confirm(me, '保存成功');
  expect(stored(me, 'cardSkillAttrs', CARD)).toMatchObject({ skillDesc: '我的', skillType: skillType + 1 });
  expect(stored(me, 'cardInfos', CARD)).toMatchObject({ skillType: skillType + 1 });
});

test('a save fetches its table once, after it, where nobody else has changed it', async () => {
  const { me } = await inEditor(MAP);
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_CARD_INFO_FORM, infoOf(CARD)));
  await me.type('fireCost', '77');
  // Counted as a difference, because opening the editor and the form may already have loaded
  // tables.
  const loads = () => me.line.calls('hall/config/LoadGameConfigByJsonFile').length;
  const before = loads();
  await me.tap('saveBtn');
  await confirm(me, '成功');
  // None would leave the client with its old table, and two would mean a needless load when no one
  // else has saved.
  expect(loads() - before).toBe(1);
});
