/*
 * Drives the model editor as an author would, from the list through the data and action screens to
 * the hall, and on into a test battle. Many tests hold back, lose or spoil a message on the line
 * to fix the order in which answers arrive. They then compare three places where a model lives:
 * the boxes on the screen, the record in the hall, and the config from which battles are played.
 * An edit may reach the last two by a successful save alone.
 */
import { describe, expect, test } from 'vitest';
import { MOUSE_IDS, THINGS } from '../../../content/cast';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { formMgr } from '../../../src/core/formMgr';
import { MAP_HASH_LAYER, MODEL_ID, MODEL_TYPE } from '../../../src/define';
import { FormPath, TRANSFER_LIMIT_CARD_ID } from '../../../src/define/client';
import { editableModels, filterOf, placeableModels } from '../../../src/form/editor/models/catalogue';
import { draftOf } from '../../../src/form/editor/models/modelStore';
import { http } from '../../../src/net/HttpUtil';
import { openAs, type Session } from '../../play/openAs';
import { inEditor } from './fixture';
import {
  abandon,
  addScript,
  confirm,
  inActions,
  inData,
  infoOf,
  lastSaved,
  previewed,
  SAVE,
  SCOUT,
  save,
  select,
  stored,
  typeParameter,
} from './modelScreens';

const GET = 'hall/admin/info/model/GetModelData';
const SAVE_INFO = 'hall/admin/info/model/SaveModelInfo';
/**
 * Opens the list directly, without a map editor behind it; by default it stands on the mice.
 */
async function inList(menuIndex = MODEL_TYPE.ENEMY, subMenuIndex = 1): Promise<Session> {
  const me = await openAs('editor');
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_MODEL_LIST_FORM, menuIndex, subMenuIndex));
  return me;
}

test("the next test battle has a mouse's new speed, collision box, action and bound script", async () => {
  const { me, scene } = await inEditor(10102);
  await me.tap('模型列表');
  await me.tap('老鼠');
  await select(me, SCOUT);
  await me.tap('脚本');
  await me.tap('defenseCollisionCubeNode');
  await me.type('collision', '-45|45|-8|8|0|75');
  await save(me, 'saveCollisionBtn');

  await me.tap('编辑动作');
  // The new action gets the id after the highest one, which is 3 for this mouse. The script added
  // below names that id as its target.
  await me.tap('addModelActionBtn');
  await me.type('actionName', 'ATTACK1');
  await me.type('speedXParaValue', '-50');
  await save(me, 'saveModelActionBtn');
  await me.tap('WALK1[0]');
  await me.type('speedXParaValue', '-300');
  await me.tap('addBindScriptBtn');
  // Both scripts belong to WALK1, which was selected last: the first is the condition, and the
  // second switches to the action whose id is typed into its box.
  await addScript(me, 'addTouchScriptBtn', '运行时间[1]');
  await typeParameter(me, 0, '14');
  await addScript(me, 'addExecuteScriptBtn', '切换动作[3]');
  await typeParameter(me, 0, '3');
  await save(me, 'saveActionScriptBtn');
  // The three windows lie on one another, so each tap closes the foremost, and the words name them
  // in that order.
  for (const _ of ['actions', 'data', 'list']) await me.tap('closeBtn');

  await me.tap('测试地图');
  await me.until(() => me.findAll('startBattleBtn').length);
  await me.wait(1);
  await me.tap('startBattleBtn');
  const scout = () => scene.battle.lists.arrEnemyCommonModelList.find((one) => one.modelData.modelID === SCOUT);
  await me.until(scout, 90);
  const mouse = scout()!;
  // Speeds are typed in hundredths of what the battle uses: -300 becomes -3 while the mouse walks,
  // and -50 becomes -0.5 once the script has switched it to the new action.
  expect(mouse.battleMoveState.currentSpeed.x).toBe(-3);
  // The box was typed as -45 to 45 in x, which is 90 wide wherever the mouse stands.
  expect(mouse.defenseCollisionCube.top.x - mouse.defenseCollisionCube.bottom.x).toBeCloseTo(90);
  await me.until(() => mouse.actionData?.actionID === 3, 3);
  expect(mouse.battleMoveState.currentSpeed.x).toBe(-0.5);
  expect(me.faults()).toEqual([]);
});

describe('the model list', () => {
  test('has an entry for every model, but for the cards that are kept out', async () => {
    await openAs('editor');
    const entries = analysesConfig.getFormMenuLabelByType('model')!.flatMap((menu) => menu.arrSubMenuLabelList!);
    const listed = entries.flatMap((entry) => editableModels(entry.menuIndex, filterOf(entry)!));
    const all = Object.values(analysesCardConfig.getModelInfos());
    // The tower is in the table of limited cards and yet must have its entry in the list, so it is
    // taken out of the exception.
    const keptOut = ({ modelID }: { modelID: string }) =>
      modelID in TRANSFER_LIMIT_CARD_ID && modelID !== MODEL_ID.MODEL_PVP_TOWER;
    // Both sides are filtered from the same array and so have the same order. The check fails for
    // a model that is missing as well as for a kept-out card that is listed.
    expect(all.filter((info) => !listed.includes(info))).toEqual(all.filter(keptOut));
  });

  test('previews the model that was tapped last, whichever way it is drawn', async () => {
    const me = await inList();
    // The answer for the first mouse is held back until the bullets are on show. When it arrives
    // at last, it must not replace the preview of the bullet.
    const release = me.line.delay(GET);
    await me.tap(infoOf(MOUSE_IDS.thimble).modelName);
    await me.tap('子弹');
    release();
    await me.wait(0.2);
    expect(previewed()).toBe(THINGS.meatBall.modelID);
    expect(me.faults()).toEqual([]);
  });

  test('adds a model under a sound new id, and its data with the first save', async () => {
    const me = await inList(MODEL_TYPE.BULLET);
    await me.tap(THINGS.meatBall.name);
    // The same form is used throughout: an id that is not hexadecimal, an empty name and a taken
    // id are each refused with their own words before the fourth attempt succeeds.
    for (const [id, name, words] of [
      ['a/b', '新鼠', '模型id必须是十六进制结构'],
      ['0x00000abc', '', '模型名称不能为空'],
      [SCOUT, '新鼠', `模型id[${SCOUT}]已经存在`],
      ['0x00000abc', '新鼠', '保存成功'],
    ] as const) {
      await me.type('modelID', id);
      await me.type('modelName', name);
      await me.tap('添加');
      await confirm(me, words);
    }
    // One call in the list proves that the three refused attempts never went to the hall.
    expect(me.line.calls(SAVE_INFO)).toMatchObject([
      { modelInfo: { resourceID: '0x00000abc', modelType: MODEL_TYPE.BULLET, status: 0 } },
    ]);

    await me.tap('新鼠');
    await me.tap('脚本');
    // The model has an entry but no data yet, so the screen shows the labels of a blank record.
    expect(me.texts()).toEqual(
      expect.arrayContaining(['无攻击', '底层老鼠', '底层(0)', '未设置模型属性', '不检测攻击碰撞']),
    );
    await me.tap('编辑动作');
    await me.tap('saveModelActionBtn');
    await confirm(me, '动作名称不能为空');
    await me.type('actionName', 'IDLE1');
    await me.tap('saveModelActionBtn');
    await confirm(me, '总帧数不能小于等于0');
    await abandon(me);
    // Opening the screens and trying to save a faulty action has left no data behind; a record
    // comes into being with the save that follows.
    expect(analysesCardConfig.getModelData('0x00000abc')).toBeUndefined();
    await save(me, 'saveBtn');
    // The action that was refused and then abandoned is not in the first record either.
    expect(await stored(me, '0x00000abc')).toMatchObject({ scale: 0.5, arrActionList: [] });
  });

  test('keeps its class when a mouse is added, and offers it for waves once its card is saved', async () => {
    const me = await inList();
    await me.tap(infoOf(SCOUT).modelName);
    await me.type('modelID', '0x00000abc');
    await me.type('modelName', '新鼠');
    await me.tap('添加');
    await confirm(me, '保存成功');
    await me.tap('未分类');
    await me.tap('新鼠');
    await me.tap('信息');
    await save(me, 'saveBtn');
    const classes = analysesConfig.getFormMenuLabelByType('enemy')!.flatMap((menu) => menu.arrSubMenuLabelList!);
    const offered = classes.flatMap((entry) => placeableModels(MODEL_TYPE.ENEMY, filterOf(entry)!));
    // The check compares by identity, so the offer must hold the very entry that the config gives
    // out, not a copy with equal fields.
    expect(offered).toContain(infoOf('0x00000abc'));
  });

  test('shows a changed entry only once the hall has it', async () => {
    const me = await inList();
    const { modelName } = infoOf(SCOUT);
    await select(me, SCOUT);
    await me.tap('修改');
    await me.type('modelName', '改名鼠');
    // This text is no number, so the status must still be 1 after the save that succeeds, while
    // the name typed beside it is taken.
    await me.type('status', 'many');
    // The first request is spoilt on its way up. The entry keeps its old name until the second
    // tap, which sends the texts that are still in the form.
    me.line.tamper('up', SAVE_INFO, () => null);
    await me.tap('editBtn');
    await confirm(me, '保存失败');
    expect(infoOf(SCOUT).modelName).toBe(modelName);
    await save(me, 'editBtn');
    await me.tap('closeBtn');
    expect(me.texts('modelListNode')).toContain('改名鼠');
    expect({ typedName: me.typed('modelName'), status: infoOf(SCOUT).status }).toEqual({
      typedName: '改名鼠',
      status: 1,
    });
  });

  test('mends the status, frames and layer of a whole type, and saves nothing else', async () => {
    const me = await inList();
    // A first run brings the frames of the whole type up to date, so that the saves counted later
    // come from the damage done below and not from older differences.
    await me.tap('更新动作帧');
    await me.wait(3);
    const sound = await stored(me);
    const spoilt = structuredClone(sound);
    spoilt.arrActionList[0]!.totalFrame = 999;
    // The hall's record gets a wrong frame count and a wrong layer, and the entry in the config
    // gets a wrong status: one fault for each of the three buttons.
    await me.finish(http.ApiSaveModelData({ ...spoilt, mapHashValue: 0 }));
    analysesCardConfig.updateModelInfo({ ...infoOf(SCOUT), status: 0 });
    const before = me.line.calls(SAVE).length;

    // Started together, the frame and the layer repair work on the same record. The result must
    // hold both, so neither may write back a record read before the other's change.
    await Promise.all(['检查', '更新动作帧', '更新层级'].map((button) => me.tap(button)));
    await me.wait(3);
    expect(await stored(me)).toEqual({ ...sound, mapHashValue: MAP_HASH_LAYER.LAYER_NULL });
    // One save for the frames and one for the layer; models that were in order cause none.
    expect(me.line.calls(SAVE).length - before).toBe(2);
    expect(me.line.calls(SAVE_INFO)).toMatchObject([{ modelInfo: { modelID: SCOUT, status: 1 } }]);
    expect(me.toasts).toContain(`${infoOf(SCOUT).modelName}保存成功`);
  });
});

describe('no work is lost', () => {
  test('the data editor does not open without the hall, and never on an older record', async () => {
    const me = await inList();
    await me.finish(http.ApiSaveModelData({ ...(await stored(me)), hitCount: 77 }));
    await select(me, SCOUT);
    // The answer is lost once. The editor must stay closed rather than open on what the page
    // already holds, and the next tap must bring the 77 from the hall.
    me.line.lose(GET);
    await me.tap('脚本');
    await confirm(me, '读取模型数据失败');
    expect(me.screens()).toEqual(['EditorModelListForm']);
    await me.tap('脚本');
    expect(me.typed('hitCount')).toBe('77');
  });

  test('a model of which the hall has no data, and says so by an error, opens as players have it', async () => {
    const me = await inList();
    const { modelType } = infoOf(SCOUT);
    // The clone keeps the expected values apart from whatever the editor later does to the loaded
    // record.
    const packaged = structuredClone((await analysesConfig.loadModelData(SCOUT, modelType))!);
    await select(me, SCOUT);
    // An error that the hall itself sends opens the packaged data, whereas a lost answer, as in
    // the test before, opens nothing.
    me.line.fail(GET);
    await me.tap('脚本');
    expect(me.typed('hpParaValue')).toBe(String(packaged.hpParaValue));
    await me.tap('saveBtn');
    await confirm(me, '保存成功');
    expect(me.line.calls(SAVE).at(-1)!.modelData.arrActionList).toHaveLength(packaged.arrActionList.length);
  });

  test('abandoned edits and texts that are no numbers reach neither the hall nor a battle', async () => {
    const me = await inData();
    const before = await stored(me);
    await me.type('hpParaValue', '12abc');
    await me.tap('attribute');
    await me.tap('机器');
    // This closes the window of attributes and drops the choice made there; the data editor
    // beneath stays open.
    await abandon(me);
    await me.tap('attackCollisionCubeNode');
    await me.tap('攻击碰撞[0]');
    await me.type('topX', '500');
    // Going over to the other collision box would lose the typed 500, so the same question comes
    // up here without a tap on the close button.
    await me.tap('defenseCollisionCubeNode');
    await confirm(me, '修改还没有保存');
    await me.tap('编辑动作');
    await save(me, 'saveModelActionBtn');
    // Typed after the save of the actions and then abandoned, so this speed must not travel along
    // with the save of the data that follows.
    await me.type('speedXParaValue', '-999');
    await abandon(me);
    await save(me, 'saveBtn');
    // The record goes up as it was read, but for the name, which is taken from the model's entry.
    expect(lastSaved(me)).toEqual({ ...before, modelName: infoOf(SCOUT).modelName });

    await me.type('hitCount', '9');
    await abandon(me);
    expect(analysesCardConfig.getModelData(SCOUT)!.hitCount).toBe(before.hitCount);
  });

  test('a failed save is told, and leaves the edits to be saved again', async () => {
    const me = await inActions();
    await me.type('speedY', '4');
    me.line.tamper('up', SAVE, () => null);
    await me.tap('saveModelActionBtn');
    await confirm(me, '保存失败');
    expect(analysesCardConfig.getModelData(SCOUT)!.arrActionList[0]!.speedY).toBe(0);
    // No question comes up on closing, because the edit has already passed into the data editor's
    // draft. The save there carries the speed of 4 to the hall.
    await me.tap('closeBtn');
    await save(me, 'saveBtn');
    expect((await stored(me)).arrActionList[0]!.speedY).toBe(4);
  });

  test('a second save waits for the first, also when the screens are gone by then', async () => {
    const me = await inActions();
    // The first save hangs, so the second, with a hitCount of 8, has to queue behind it. The 9 is
    // typed after that second tap and is never saved.
    const release = me.line.delay(SAVE);
    await me.tap('saveModelActionBtn');
    formMgr.closeFormPath(FormPath.EDITOR_MODEL_ACTION_FORM);
    await me.type('hitCount', '8');
    await me.tap('saveBtn');
    await me.type('hitCount', '9');
    formMgr.closeFormPath(FormPath.EDITOR_MODEL_SCRIPT_FORM);
    expect(me.line.calls(SAVE)).toHaveLength(1);
    // Not awaited yet, since the draft has to wait for the queued save, which can't finish before
    // the release. It must then show 8, not the state before the save or the abandoned 9.
    const reopened = draftOf(infoOf(SCOUT));
    await me.wait();
    release();
    expect((await me.finish(reopened))!.hitCount).toBe(8);
    expect(analysesCardConfig.getModelData(SCOUT)!.hitCount).toBe(8);
    expect(me.faults()).toEqual([]);
  });

  test("the list's late answer does not take a saved change from the battles", async () => {
    const me = await inList();
    // The list's request for the preview stays open while the editor loads, changes and saves the
    // model. Its answer lands last and must not put the old hitCount back.
    const release = me.line.delay(GET);
    await me.tap(infoOf(MOUSE_IDS.thimble).modelName);
    await me.tap('脚本');
    await me.type('hitCount', '6');
    await save(me, 'saveBtn');
    release();
    await me.wait();
    expect(analysesCardConfig.getModelData(MOUSE_IDS.thimble)!.hitCount).toBe(6);
  });
});
