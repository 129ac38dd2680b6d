/*
 * Opens the screens of the model editor as examples for the gallery, some of them in a state that
 * takes several touches to reach. The helpers build on each other: the script example starts from
 * the actions example, and the one with the types from the script example. Touches are sent to
 * nodes found by name or row, so renamed nodes or reordered data change what an example shows.
 */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { findChildInNode } from '../../../core/binder';
import { formMgr } from '../../../core/formMgr';
import { MODEL_TYPE } from '../../../define';
import { FormPath } from '../../../define/client';
import { type Node, timers } from '../../../engine';
import type { Examples } from '../../../gallery/examples';
import { asEditor } from '../../../gallery/openEditor';
import { draftOf } from './modelStore';

/**
 * A function, so that the configuration is read when an example opens and not when this module
 * loads.
 */
const mouse = () => analysesCardConfig.getModelInfoByType(MODEL_TYPE.ENEMY)[1]!;

const touch = (within: Node, name: string) => findChildInNode(name, within)!.emit('touch-end');
/**
 * Looks for the list first, then for the content inside it, since each list has a content node of
 * the same name. Rows count from 0.
 */
const touchRow = (within: Node, list: string, row: number) =>
  findChildInNode('_Node$content', findChildInNode(`_Node$${list}`, within)!)!.children[row]!.emit('touch-end');

async function openActions(): Promise<Node> {
  // The form gets a draft rather than the model's info, and `draftOf` asks the server for it
  // first.
  const form = await formMgr.openFormPath(FormPath.EDITOR_MODEL_ACTION_FORM, (await draftOf(mouse()))!);
  return form!.node;
}

async function openScript(): Promise<Node> {
  const node = await openActions();
  touchRow(node, 'modelActionNode', 1);
  // Before it changes to another action, the screen checks for unsaved changes, which takes a moment.
  await new Promise<void>((go) => timers.after(100, go));
  // The order matters: the effects listed next belong to the bound script chosen here, the third
  // one.
  touchRow(node, 'bindScriptScrollList', 2);
  touchRow(node, 'executeScriptScrollList', 0);
  // Buttons listen for `click`, unlike the rows, which take `touch-end`.
  findChildInNode('_Button$addAttackCollisionBtn', node)!.emit('click');
  return node;
}

export default {
  EditorModelListForm: asEditor(() => formMgr.openFormPath(FormPath.EDITOR_MODEL_LIST_FORM)),
  'EditorModelListForm.boss': asEditor(async () => {
    // Row 18 is the nineteenth enemy in the list, so this depends on the order of the models.
    const form = await formMgr.openFormPath(FormPath.EDITOR_MODEL_LIST_FORM, MODEL_TYPE.ENEMY);
    touchRow(form!.node, 'modelListNode', 18);
  }),
  EditorModelInfoForm: asEditor(() => formMgr.openFormPath(FormPath.EDITOR_MODEL_INFO_FORM, mouse())),
  EditorModelScriptForm: asEditor(async () => {
    const form = await formMgr.openFormPath(FormPath.EDITOR_MODEL_SCRIPT_FORM, mouse());
    touch(form!.node, '_Node$defenseCollisionCubeNode');
  }),
  EditorModelAttrForm: asEditor(async () =>
    formMgr.openFormPath(FormPath.EDITOR_MODEL_ATTR_FORM, (await draftOf(mouse()))!),
  ),
  EditorModelActionForm: asEditor(openActions),
  'EditorModelActionForm.script': asEditor(openScript),
  'EditorModelActionForm.types': asEditor(async () => touch(await openScript(), 'scriptName')),
} satisfies Examples;
