/*
 * Edits the data and the actions of a model through the editor's screens and compares what was
 * typed with what was last saved or what the hall has stored. The helpers open a screen for one
 * model, the scout where none is named, and `save` or `confirm` deals with the messages in
 * between. Two tests go further: one loads models for a battle to see the new art, and the last
 * one skips the screens and sends a draft to the hall directly.
 */
import { describe, expect, test } from 'vitest';
import { MOUSE_IDS } from '../../../content/cast';
import { analysesBattleConfig } from '../../../src/config/analysesBattleConfig';
import { MODEL_ATTRIBUTE, MODEL_TYPE } from '../../../src/define';
import { device } from '../../../src/engine/headless';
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
import { openAs } from '../../play/openAs';
import {
  addScript,
  confirm,
  inActions,
  inData,
  infoOf,
  lastSaved,
  previewed,
  SCOUT,
  save,
  stored,
  typeParameter,
} from './modelScreens';

describe("a model's data", () => {
  // The last column tells whether a preview is expected. A model without one must still open, save
  // and cause no fault.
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
    // Loaded once before the edit, so that the old art is already there when the second load has
    // to bring the new one.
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
    // A second tap takes an attribute off again, so 水 is not in the result. The search is limited
    // to the list because the same words may stand elsewhere on the screen.
    for (const name of ['放空', '机器', '水', '替换ID', '水']) await me.tap(name, me.find('attrListNode'));
    await me.tap('saveBtn');
    await me.until(() => !me.screens().includes('EditorModelAttrForm'));
    expect(me.texts()).toEqual(expect.arrayContaining(['火焰攻击', '机器|替换ID']));
    // The hexadecimal text 0x10 is saved as 16, in the same record as the attributes.
    expect(lastSaved(me)).toMatchObject({
      attackParaValue: 16,
      attribute: MODEL_ATTRIBUTE.MACHINE | MODEL_ATTRIBUTE.REPLACE_ID,
    });
  });

  test("a box can be saved while it is typed in, and the model's save does not leave it behind", async () => {
    const me = await inData();
    await me.tap('defenseCollisionCubeNode');
    await me.tap('topX');
    // Changes the text while the entry is still open, without finishing it. The button for the box
    // has to be there already, and the save of the whole model has to include the 45.
    device().textEntry!.replace('45');
    expect(me.findAll('saveCollisionBtn')).toHaveLength(1);
    await save(me, 'saveBtn');
    expect(lastSaved(me).defenseCollisionCube!.top.x).toBe(45);
  });

  test('there is room for two attack boxes, and the picked one is deleted', async () => {
    const me = await inData();
    await me.tap('addAttackCollisionBtn');
    await me.type('topZ', '33');
    await save(me, 'saveCollisionBtn');
    // With the new box the model has two, so there is no button for a third. Box 0 is then picked
    // and deleted, and the one with 33 must be what is left.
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
    // A value for a box that is gone is refused with a message. The save after it shows that the
    // form does not write the deleted box back from what it had on screen.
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
    // The form still holds the deleted action, so it can be saved once more. It is added at the
    // end, which gives the order 1, 2, 0.
    await save(me, 'saveModelActionBtn');
    expect(lastSaved(me).arrActionList.map(({ actionID }) => actionID)).toEqual([1, 2, 0]);
  });

  test('the scripts of a new action are saved with it, and of two alike the selected one is deleted', async () => {
    const me = await inActions();
    await me.tap('addModelActionBtn');
    await me.tap('addBindScriptBtn');
    await me.type('bindScriptName', '两次');
    // Two scripts of the same type that differ in one parameter. The second is the selected one,
    // so the entry with 1 must survive; a search by type alone could take the wrong one.
    for (const hp of ['1', '2']) {
      await addScript(me, 'addTouchScriptBtn', '检查血量[5]');
      await typeParameter(me, 0, hp);
    }
    await me.tap('deleteTouchScriptBtn');
    await confirm(me, '是否删除当前[检查血量]触发脚本?');
    await me.tap('两次');
    // A script without a type blocks the save until it is deleted. After that the new action is
    // saved as the fourth, at index 3, together with its scripts.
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
      // The rows of the editor's own tables are used, so a type that is added there is tested here
      // without a change.
      scriptsOf(bound, kind).push(...SCRIPT_KINDS[kind].types.map((row) => withType(untypedScript(), kind, row)));
    }
    // One without a type is sent too and has to come back like the others.
    scriptsOf(bound, SCRIPT_KIND.TOUCH).push(untypedScript());
    draft.arrActionList[0]!.arrBindScript = [bound];
    const reply = await me.finish(http.ApiSaveModelData(draft));
    // On a failed request the error takes the place of the scripts, so the comparison fails and
    // prints the reason.
    expect(reply.isSucc ? reply.res.modelData?.arrActionList[0]?.arrBindScript : reply.err).toEqual([bound]);
  });
});
