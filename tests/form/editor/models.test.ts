import { describe, expect, test } from 'vitest';
import { MOUSE_IDS, THINGS } from '../../../content/cast';
import { analysesBattleConfig } from '../../../src/config/analysesBattleConfig';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { formMgr } from '../../../src/core/formMgr';
import { MAP_HASH_LAYER, MODEL_ATTRIBUTE, MODEL_ID, MODEL_TYPE } from '../../../src/define';
import { FormPath, TRANSFER_LIMIT_CARD_ID } from '../../../src/define/constant';
import { EditBox, game } from '../../../src/engine';
import { editableModels, filterOf } from '../../../src/form/editor/models/catalogue';
import { ModelPreview } from '../../../src/form/editor/models/ModelPreview';
import { draftOf } from '../../../src/form/editor/models/modelStore';
import {
  nextBindScript,
  SCRIPT_KIND,
  SCRIPT_KINDS,
  scriptsOf,
  untypedScript,
  withType,
} from '../../../src/form/editor/models/scripts';
import { http } from '../../../src/net/HttpUtil';
import { loadModels } from '../../../src/scene/battle/scenes/loadBattleMap';
import { openAs, type Session } from '../../play/openAs';
import { inEditor } from './fixture';

const GET = 'hall/admin/info/model/GetModelData';
const SAVE = 'hall/admin/info/model/SaveModelData';
const SAVE_INFO = 'hall/admin/info/model/SaveModelInfo';
const SCOUT = MOUSE_IDS.scout;

const infoOf = (modelID: string) => analysesCardConfig.getModelInfoByID(modelID)!;
const lastSaved = (me: Session) => me.line.calls(SAVE).at(-1)!.modelData;
const stored = async (me: Session, modelID = SCOUT) =>
  (await me.finish(http.ApiGetModelData(modelID, infoOf(modelID).modelType)))!;
const boxText = (me: Session, name: string) => me.find(name).getComponent(EditBox)!.text;
const previewed = () => game.root.findComponent(ModelPreview)!.battleEntityView?.entityModel?.modelData.modelID;

/** The message box says this, and is confirmed. */
async function confirm(me: Session, words: string): Promise<void> {
  await me.until(() => me.screens().includes('BaseTips'));
  expect(me.texts('descLabel').join()).toContain(words);
  await me.tap('sureBtn');
}

async function save(me: Session, button: string): Promise<void> {
  await me.tap(button);
  await confirm(me, '保存成功');
}

async function inList(menuIndex = MODEL_TYPE.ENEMY, subMenuIndex = 1): Promise<Session> {
  const me = await openAs('editor');
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_MODEL_LIST_FORM, menuIndex, subMenuIndex));
  return me;
}

async function inData(modelID = SCOUT): Promise<Session> {
  const me = await openAs('editor');
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_MODEL_SCRIPT_FORM, infoOf(modelID)));
  return me;
}

async function inActions(): Promise<Session> {
  const me = await inData();
  await me.tap('编辑动作');
  await me.tap('WALK1[0]');
  return me;
}

/** Adds a script to the selected bound script and gives it a type. */
async function addScript(me: Session, button: string, type: string): Promise<void> {
  await me.tap(button);
  await me.tap('scriptName[0]');
  await me.tap('scriptName', me.find('scriptFieldsNode').children[1]!);
  await me.tap(type, me.find('scriptTypeListNode'));
}

const typeParameter = (me: Session, index: number, text: string) =>
  me.type(me.findAll('editorItemEditBox')[index]!, text);

test("the next test battle has a mouse's new speed, collision box, action and bound script", async () => {
  const { me, scene } = await inEditor(10102);
  await me.tap('模型列表');
  await me.tap('老鼠');
  await me.tap('脚本');
  await me.tap('defenseCollisionCubeNode');
  await me.type('collision', '-45|45|-8|8|0|75');
  await save(me, 'saveCollisionBtn');

  await me.tap('编辑动作');
  await me.tap('addModelActionBtn');
  await me.type('actionName', 'ATTACK1');
  await me.type('speedXParaValue', '-50');
  await save(me, 'saveModelActionBtn');
  await me.tap('WALK1[0]');
  await me.type('speedXParaValue', '-300');
  await me.tap('addBindScriptBtn');
  await addScript(me, 'addTouchScriptBtn', '运行时间[1]');
  await typeParameter(me, 0, '14');
  await addScript(me, 'addExecuteScriptBtn', '切换动作[3]');
  await typeParameter(me, 0, '3');
  await save(me, 'saveActionScriptBtn');
  for (const _ of ['actions', 'data', 'list']) await me.tap('closeBtn');

  await me.tap('测试地图');
  await me.until(() => me.findAll('startBattleBtn').length);
  await me.wait(1);
  await me.tap('startBattleBtn');
  const scout = () => scene.battle.lists.arrEnemyCommonModelList.find((one) => one.modelData.modelID === SCOUT);
  await me.until(scout, 90);
  const mouse = scout()!;
  expect(mouse.battleMoveState.currentSpeed.x).toBe(-3);
  expect(mouse.defenseCollisionCube.top.x - mouse.defenseCollisionCube.bottom.x).toBeCloseTo(90);
  await me.until(() => mouse.actionData?.actionID === 3, 3);
  expect(mouse.battleMoveState.currentSpeed.x).toBe(-0.5);
  expect(me.faults()).toEqual([]);
}, 60_000);

describe('the model list', () => {
  test('has an entry for every model, but for the cards that are kept out', async () => {
    await openAs('editor');
    const entries = analysesConfig.getFormMenuLabelByType('model')!.flatMap((menu) => menu.arrSubMenuLabelList!);
    const listed = entries.flatMap((entry) => editableModels(entry.menuIndex, filterOf(entry)!));
    const all = Object.values(analysesCardConfig.getModelInfos());
    const keptOut = ({ modelID }: { modelID: string }) =>
      modelID in TRANSFER_LIMIT_CARD_ID && modelID !== MODEL_ID.MODEL_PVP_TOWER;
    expect(all.filter((info) => !listed.includes(info))).toEqual(all.filter(keptOut));
  });

  test('previews the model that was tapped last, whichever way it is drawn', async () => {
    const me = await inList();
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
    for (const [id, name, words] of [
      ['12', '新鼠', '模型id必须是十六进制结构'],
      ['0x00000abc', '', '模型名称不能为空'],
      [SCOUT, '新鼠', `模型id[${SCOUT}]已经存在`],
      ['0x00000abc', '新鼠', '保存成功'],
    ] as const) {
      await me.type('modelID', id);
      await me.type('modelName', name);
      await me.tap('添加');
      await confirm(me, words);
    }
    expect(me.line.calls(SAVE_INFO)).toMatchObject([
      { modelInfo: { resourceID: '0x00000abc', modelType: MODEL_TYPE.BULLET, status: 0 } },
    ]);

    await me.tap('新鼠');
    await me.tap('脚本');
    expect(me.texts()).toEqual(
      expect.arrayContaining(['无攻击', '底层老鼠', '底层(0)', '未设置模型属性', '不检测攻击碰撞']),
    );
    await me.tap('编辑动作');
    await me.tap('saveModelActionBtn');
    await confirm(me, '动作名称不能为空');
    await me.type('actionName', 'IDLE1');
    await me.tap('saveModelActionBtn');
    await confirm(me, '总帧数不能小于等于0');
    await me.tap('closeBtn');
    expect(analysesCardConfig.getModelData('0x00000abc')).toBeUndefined();
    await save(me, 'saveBtn');
    expect(await stored(me, '0x00000abc')).toMatchObject({ scale: 0.5, arrActionList: [] });
  });

  test('shows a changed entry only once the hall has it', async () => {
    const me = await inList();
    const { modelName } = infoOf(SCOUT);
    await me.tap('修改');
    await me.type('modelName', '改名鼠');
    await me.type('status', 'many');
    me.line.tamper('up', SAVE_INFO, () => null);
    await me.tap('editBtn');
    await confirm(me, '保存失败');
    expect(infoOf(SCOUT).modelName).toBe(modelName);
    await save(me, 'editBtn');
    await me.tap('closeBtn');
    expect(me.texts('modelListNode')[0]).toBe('改名鼠');
    expect([boxText(me, 'modelName'), infoOf(SCOUT).status]).toEqual(['改名鼠', 1]);
  });

  test('mends the status, frames and layer of a whole type, and saves nothing else', async () => {
    const me = await inList();
    await me.tap('更新动作帧');
    await me.wait(3);
    const sound = await stored(me);
    const spoilt = structuredClone(sound);
    spoilt.arrActionList[0]!.totalFrame = 999;
    await me.finish(http.ApiSaveModelData({ ...spoilt, mapHashValue: 0 }));
    analysesCardConfig.updateModelInfo({ ...infoOf(SCOUT), status: 0 });
    const before = me.line.calls(SAVE).length;

    await Promise.all(['检查', '更新动作帧', '更新层级'].map((button) => me.tap(button)));
    await me.wait(3);
    expect(await stored(me)).toEqual({ ...sound, mapHashValue: MAP_HASH_LAYER.LAYER_NULL });
    expect(me.line.calls(SAVE).length - before).toBe(2);
    expect(me.line.calls(SAVE_INFO)).toMatchObject([{ modelInfo: { modelID: SCOUT, status: 1 } }]);
    expect(me.toasts).toContain(`${infoOf(SCOUT).modelName}保存成功`);
  });
});

describe('no work is lost', () => {
  test('the data editor does not open without the hall, and never on an older record', async () => {
    const me = await inList();
    await me.finish(http.ApiSaveModelData({ ...(await stored(me)), hitCount: 77 }));
    me.line.lose(GET);
    await me.tap('脚本');
    await confirm(me, '读取模型数据失败');
    expect(me.screens()).toEqual(['EditorModelListForm']);
    await me.tap('脚本');
    expect(boxText(me, 'hitCount')).toBe('77');
  });

  test('abandoned edits and texts that are no numbers reach neither the hall nor a battle', async () => {
    const me = await inData();
    const before = await stored(me);
    await me.type('hpParaValue', '12abc');
    await me.tap('attribute');
    await me.tap('机器');
    await me.tap('closeBtn');
    await me.tap('attackCollisionCubeNode');
    await me.tap('攻击碰撞[0]');
    await me.type('topX', '500');
    await me.tap('编辑动作');
    await save(me, 'saveModelActionBtn');
    await me.type('speedXParaValue', '-999');
    await me.tap('closeBtn');
    await save(me, 'saveBtn');
    expect(lastSaved(me)).toEqual({ ...before, modelName: infoOf(SCOUT).modelName });

    await me.type('hitCount', '9');
    await me.tap('closeBtn');
    expect(analysesCardConfig.getModelData(SCOUT)!.hitCount).toBe(before.hitCount);
  });

  test('a failed save is told, and leaves the edits to be saved again', async () => {
    const me = await inActions();
    await me.type('speedY', '4');
    me.line.tamper('up', SAVE, () => null);
    await me.tap('saveModelActionBtn');
    await confirm(me, '保存失败');
    expect(analysesCardConfig.getModelData(SCOUT)!.arrActionList[0]!.speedY).toBe(0);
    await me.tap('closeBtn');
    await save(me, 'saveBtn');
    expect((await stored(me)).arrActionList[0]!.speedY).toBe(4);
  });

  test('a second save waits for the first, also when the screens are gone by then', async () => {
    const me = await inActions();
    const release = me.line.delay(SAVE);
    await me.tap('saveModelActionBtn');
    await me.tap('closeBtn');
    await me.type('hitCount', '8');
    await me.tap('saveBtn');
    await me.type('hitCount', '9');
    await me.tap('closeBtn');
    expect(me.line.calls(SAVE)).toHaveLength(1);
    const reopened = draftOf(infoOf(SCOUT));
    await me.wait();
    release();
    expect((await me.finish(reopened))!.hitCount).toBe(8);
    expect(analysesCardConfig.getModelData(SCOUT)!.hitCount).toBe(8);
    expect(me.faults()).toEqual([]);
  });

  test("the list's late answer does not take a saved change from the battles", async () => {
    const me = await inList();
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

describe("a model's data", () => {
  test.each([
    ['a ground', '0x50000006', true],
    ['a ground without art', '0x50000001', false],
    ['a badge', '0x14e10010', false],
  ])('of %s is shown without complaint, and stored', async (_what, modelID, hasPreview) => {
    const me = await inData(modelID);
    expect(previewed()).toBe(hasPreview ? modelID : undefined);
    await me.type('hitCount', '3');
    await save(me, 'saveBtn');
    expect((await stored(me, modelID)).hitCount).toBe(3);
    expect(me.faults()).toEqual([]);
  });

  test('with another resource gives the next battle that art', async () => {
    const me = await inData(MOUSE_IDS.thimble);
    await me.finish(loadModels([MOUSE_IDS.thimble]));
    await me.type('resourceID', SCOUT);
    await save(me, 'saveBtn');
    await me.finish(loadModels([MOUSE_IDS.thimble]));
    expect(analysesBattleConfig.getSkeletonData(MODEL_TYPE.ENEMY, MOUSE_IDS.thimble)!.path).toContain(SCOUT);
  });

  test('picked types and attributes go with what was typed', async () => {
    const me = await inData();
    await me.type('attackParaValue', '0x10');
    await me.tap('attackType');
    await me.tap('火焰攻击');
    await me.tap('attribute');
    for (const name of ['放空', '机器', '水', '替换ID', '水']) await me.tap(name, me.find('attrListNode'));
    await me.tap('saveBtn');
    await me.until(() => !me.screens().includes('EditorModelAttrForm'));
    expect(me.texts()).toEqual(expect.arrayContaining(['火焰攻击', '机器|替换ID']));
    expect(lastSaved(me)).toMatchObject({
      attackParaValue: 16,
      attribute: MODEL_ATTRIBUTE.MACHINE | MODEL_ATTRIBUTE.REPLACE_ID,
    });
  });

  test('there is room for two attack boxes, and the picked one is deleted', async () => {
    const me = await inData();
    await me.tap('addAttackCollisionBtn');
    await me.type('topZ', '33');
    await save(me, 'saveCollisionBtn');
    expect(me.findAll('addAttackCollisionBtn')).toEqual([]);
    await me.tap('attackCollisionCubeNode');
    await me.tap('攻击碰撞[0]');
    await me.tap('deleteCollisionBtn');
    await confirm(me, '是否删除当前攻击碰撞框配置?');
    await confirm(me, '保存成功');
    expect(lastSaved(me).arrAttackCollisionCubes).toMatchObject([{ top: { z: 33 } }]);
  });
});

describe("a model's actions", () => {
  test('a deleted box stays deleted', async () => {
    const me = await inActions();
    await me.tap('addDefenseCollisionBtn');
    await me.type('topX', '20');
    await save(me, 'saveCollisionBtn');
    expect(lastSaved(me).arrActionList[0]!.defenseCollisionCube!.top.x).toBe(20);
    await me.tap('deleteCollisionBtn');
    await confirm(me, '是否删除当前防御碰撞框配置?');
    await confirm(me, '保存成功');
    await me.type('topX', '1');
    await confirm(me, '编辑前需要先添加');
    await save(me, 'saveModelActionBtn');
    expect(lastSaved(me).arrActionList[0]!.defenseCollisionCube).toBeUndefined();
    expect(me.texts('defenseCollisionCubeNode')).toEqual(['不检测防御碰撞']);
  });

  test('a deleted action comes back last when it is saved again', async () => {
    const me = await inActions();
    await me.tap('deleteModelActionBtn');
    await confirm(me, '是否删除[WALK1]配置?');
    await confirm(me, '保存成功');
    expect(me.texts('modelActionNode')).toEqual(['ATTACK1[1]', 'DIE1[2]']);
    await save(me, 'saveModelActionBtn');
    expect(lastSaved(me).arrActionList.map(({ actionID }) => actionID)).toEqual([1, 2, 0]);
  });

  test('the scripts of a new action are saved with it, and of two alike the selected one is deleted', async () => {
    const me = await inActions();
    await me.tap('addModelActionBtn');
    await me.tap('addBindScriptBtn');
    await me.type('bindScriptName', '两次');
    for (const hp of ['1', '2']) {
      await addScript(me, 'addTouchScriptBtn', '检查血量[5]');
      await typeParameter(me, 0, hp);
    }
    await me.tap('deleteTouchScriptBtn');
    await confirm(me, '是否删除当前[检查血量]触发脚本?');
    await me.tap('两次');
    await me.tap('addElseScriptBtn');
    await me.tap('saveActionScriptBtn');
    await confirm(me, '[两次]有执行脚本未选择类型');
    await me.tap('scriptName[0]');
    await me.tap('deleteElseScriptBtn');
    await confirm(me, '非执行脚本');
    await save(me, 'saveActionScriptBtn');
    expect(lastSaved(me).arrActionList[3]!.arrBindScript).toMatchObject([
      { bindScriptID: 1, bindScriptName: '两次', arrTouchList: [{ hp: 1 }], arrElseExecuteList: [] },
    ]);
    expect(me.faults()).toEqual([]);
  });

  test('every type of script comes back from the hall with all the parameters that the editor gives it', async () => {
    const me = await openAs('editor');
    const draft = (await me.finish(draftOf(infoOf(SCOUT))))!;
    const bound = nextBindScript([]);
    for (const kind of [SCRIPT_KIND.TOUCH, SCRIPT_KIND.EXECUTE]) {
      scriptsOf(bound, kind).push(...SCRIPT_KINDS[kind].types.map((row) => withType(untypedScript(), kind, row)));
    }
    scriptsOf(bound, SCRIPT_KIND.TOUCH).push(untypedScript());
    draft.arrActionList[0]!.arrBindScript = [bound];
    const reply = await me.finish(http.ApiSaveModelData(draft));
    expect(reply.isSucc ? reply.res.modelData?.arrActionList[0]?.arrBindScript : reply.err).toEqual([bound]);
  });
});
