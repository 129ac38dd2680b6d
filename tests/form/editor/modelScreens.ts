/** Ways into the screens that edit a model, and to what they have saved. */
import { expect } from 'vitest';
import { MOUSE_IDS } from '../../../content/cast';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { formMgr } from '../../../src/core/formMgr';
import { FormPath } from '../../../src/define/client';
import { game } from '../../../src/engine';
import { ModelPreview } from '../../../src/form/editor/models/ModelPreview';
import { http } from '../../../src/net/HttpUtil';
import { openAs, type Session } from '../../play/openAs';

export const SAVE = 'hall/admin/info/model/SaveModelData';
export const SCOUT = MOUSE_IDS.scout;

export const infoOf = (modelID: string) => analysesCardConfig.getModelInfoByID(modelID)!;
export const lastSaved = (me: Session) => me.line.calls(SAVE).at(-1)!.modelData;
export const stored = async (me: Session, modelID = SCOUT) =>
  (await me.finish(http.ApiGetModelData(modelID, infoOf(modelID).modelType)))!;
export const previewed = () => game.root.findComponent(ModelPreview)!.battleEntityView?.entityModel?.modelData.modelID;

/** Waits for the message box, checks its text, and confirms it. */
export async function confirm(me: Session, words: string): Promise<void> {
  await me.until(() => me.screens().includes('BaseTips'));
  expect(me.texts('descLabel').join()).toContain(words);
  await me.tap('sureBtn');
}

/** Closes the foremost window without saving its changes. */
export async function abandon(me: Session): Promise<void> {
  await me.tap('closeBtn');
  await confirm(me, '修改还没有保存');
}

export async function save(me: Session, button: string): Promise<void> {
  await me.tap(button);
  await confirm(me, '保存成功');
}

export async function inData(modelID = SCOUT): Promise<Session> {
  const me = await openAs('editor');
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_MODEL_SCRIPT_FORM, infoOf(modelID)));
  return me;
}

export async function inActions(): Promise<Session> {
  const me = await inData();
  await me.tap('编辑动作');
  await me.tap('WALK1[0]');
  return me;
}

/** Selects a model in the list of models. One is selected from the start, and another tap would deselect it. */
export async function select(me: Session, modelID: string): Promise<void> {
  const { selectModelInfo } = formMgr.getComponentByUid(FormPath.EDITOR_MODEL_LIST_FORM)!;
  if (selectModelInfo?.modelID !== modelID) await me.tap(infoOf(modelID).modelName, me.find('modelListNode'));
}

/** Adds a script to the selected bound script and gives it a type. */
export async function addScript(me: Session, button: string, type: string): Promise<void> {
  await me.tap(button);
  await me.tap('scriptName[0]');
  await me.tap('scriptName', me.find('scriptFieldsNode').children[1]!);
  await me.tap(type, me.find('scriptTypeListNode'));
}

export const typeParameter = (me: Session, index: number, text: string) =>
  me.type(me.findAll('editorItemEditBox')[index]!, text);
