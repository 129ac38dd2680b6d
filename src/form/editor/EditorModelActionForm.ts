/*
 * Runs the window in which a model's actions are edited. Choosing an action copies it into
 * `editorModelActionData`, and the fields, boxes and scripts work on that copy until `storeAction`
 * puts it into `modelData` and saves the model. Deleting an action or a box and recounting all
 * frames change `modelData` directly. `loadForm` must have finished before `initForm` runs, since
 * the list is set up at its very end.
 */
import { hide, onTap, show } from '../../components/base';
import type { ScrollList } from '../../components/list';
import { blankAction } from '../../config/blankAction';
import { FormPath } from '../../define/client';
import { askBeforeLoss } from '../../dialog/ask';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, type Node, register } from '../../engine';
import type { ActionData, BoxColliderData, ModelData } from '../../protocols/records';
import { EditorActionListItem } from './EditorActionListItem';
import { DraftForm, FieldTable, mayDrop, settle, setUpRows, takeOver } from './kit';
import * as actions from './models/actions';
import { BindScriptPanel } from './models/BindScriptPanel';
import { BoxEditor } from './models/BoxEditor';
import { BOX_KIND, BOX_TEXTS, newBox } from './models/boxes';
import { ACTION_FIELDS } from './models/fields';
import { ModelPreview } from './models/ModelPreview';
import { saveModelData } from './models/modelStore';

/**
 * The field of an action that holds the box of each kind, so the same methods serve both kinds. An
 * action has at most one box of a kind, and an empty field means that it has none.
 */
const BOX_FIELD = { [BOX_KIND.DEFENSE]: 'defenseCollisionCube', [BOX_KIND.ATTACK]: 'attackCollisionCube' } as const;

/**
 * Edits a model's actions, with their collision boxes and scripts. One action is edited at a time, as a copy that gets
 * into the model when it is saved.
 */
export class EditorModelActionForm extends DraftForm {
  static override prefabPath = FormPath.EDITOR_MODEL_ACTION_FORM;

  modelActionComBoxNode!: Node;
  modelActionNameLabel!: Label;
  modelActionNode!: Node;
  totalFrameLabel!: Label;
  actionFieldsNode!: Node;
  boxEditorNode!: Node;
  previewNode!: Node;
  bindScriptNode!: Node;
  modelBindScriptNode!: Node;
  addModelActionBtn!: Button;
  saveModelActionBtn!: Button;
  deleteModelActionBtn!: Button;
  refreshTotalFrameBtn!: Button;
  refreshAllTotalFrameBtn!: Button;

  /** The draft of the whole model. It belongs to the screen that has opened this one. */
  modelData!: ModelData;
  /**
   * Starts blank so that `draft` has an object to return before `initForm` runs.
   */
  editorModelActionData = blankAction();
  private list!: ScrollList<ActionData>;
  private fields!: FieldTable<ActionData>;
  private boxes!: BoxEditor;
  private scripts!: BindScriptPanel;
  private preview!: ModelPreview;

  /** Only the edited action. The screen that owns the model's draft asks before other changes of the model are lost. */
  protected get draft(): ActionData {
    return this.editorModelActionData;
  }

  /**
   * Adds the drafts of the box editor, so that `mayDrop` asks about them too. `boxes` is set only
   * in `loadForm`, hence the `?.` for earlier reads.
   */
  protected override get drafts(): object[] {
    return [...super.drafts, ...(this.boxes?.drafts ?? [])];
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    this.preview = this.previewNode.getComponent(ModelPreview)!;
    this.fields = new FieldTable(this.actionFieldsNode, ACTION_FIELDS, (key) => this.onEditBoxActionChange(key));
    onTap(this.modelActionComBoxNode, () => this.onTouchEndModelActionComboBox());
    onTap(this.bindScriptNode, () => this.onTouchEndBindScriptNode());
    onTap(this.addModelActionBtn, () => this.onClickAddModelAction());
    // The action is saved directly only if `saveChanged` returns null or undefined. A box saved
    // through `onSave` ends in the same save of the action, so running both would save twice.
    const saveAction = () => this.boxes.saveChanged() ?? this.onClickSaveModelAction();
    onTap(this.saveModelActionBtn, saveAction);
    onTap(this.deleteModelActionBtn, () => this.onClickDeleteModelAction());
    onTap(this.refreshTotalFrameBtn, () => this.onClickRefreshTotalFrame());
    onTap(this.refreshAllTotalFrameBtn, () => this.onClickRefreshAllTotalFrame());
    this.boxes = this.boxEditorNode.getComponent(BoxEditor)!.setUp({
      preview: this.preview,
      // `this.boxes` is assigned only after `setUp` has returned, so this callback must not be
      // called during `setUp`. It opens the box of the working copy, not the one stored in the
      // model.
      onOpen: (kind) => this.boxes.open(kind, this.editorModelActionData[BOX_FIELD[kind]]),
      onAdd: (kind) => this.addBox(kind),
      onSave: (kind, box) => this.saveBox(kind, box),
      onDelete: (kind) => this.deleteBox(kind),
    });
    this.scripts = this.modelBindScriptNode.getComponent(BindScriptPanel)!;
    await this.scripts.setUp(() => this.storeAction());
    this.list = await setUpRows<ActionData>(this.modelActionNode, EditorActionListItem, {
      callBack: (_cell, action, _isMarked, index) => this.onClickActionComboBoxGridEvent(action, index),
    });
  }

  /**
   * A model without actions starts on a blank one. The preview is awaited last, so the fields and
   * the list don't wait for it.
   */
  override async initForm(modelData: ModelData): Promise<void> {
    this.modelData = modelData;
    this.updateModelActionData(modelData.arrActionList[0] ?? blankAction());
    this.showList();
    await this.preview.show(modelData);
  }

  private onTouchEndModelActionComboBox(): void {
    show(this.modelActionNode);
    hide(this.modelBindScriptNode);
  }

  private onTouchEndBindScriptNode(): void {
    hide(this.modelActionNode);
    show(this.modelBindScriptNode);
    this.scripts.updateBindScript(this.editorModelActionData);
  }

  // ---------------------------------------------------------------- the working action

  private async onClickAddModelAction(): Promise<void> {
    // Adding only begins a new working copy. Saving it is a separate step.
    if (await mayDrop(...this.drafts)) this.updateModelActionData(actions.nextAction(this.modelData.arrActionList));
  }

  private async onClickActionComboBoxGridEvent(action: ActionData, index: number): Promise<void> {
    // Nothing changes before the answer, so after a refusal the edited action and its mark stay as
    // they were.
    if (!(await mayDrop(...this.drafts))) return;
    this.updateModelActionData(action);
    this.list.selectOnly(index);
    // The list stays open here, so the scripts appear beside it. The two switching handlers above
    // hide one when they show the other.
    show(this.modelBindScriptNode);
    this.preview.play(action.actionName);
  }

  /**
   * Makes a copy of `action` the edited one and brings the whole screen onto it. The box editor is
   * closed because it may still hold a box of the previous action.
   */
  private updateModelActionData(action: ActionData): void {
    // The copy has to be deep: boxes are nested objects, and with a shallow copy an edit of one
    // would reach the model before it is saved.
    const working = structuredClone(action);
    this.fields.show(working);
    this.editorModelActionData = working;
    this.boxes.close();
    this.scripts.updateBindScript(working);
    settle(working);
    this.showHeading();
    this.showBoxRows();
  }

  private showHeading(): void {
    this.modelActionNameLabel.text = this.editorModelActionData.actionName;
    this.showTotalFrame();
  }

  private showTotalFrame(): void {
    this.totalFrameLabel.text = String(this.editorModelActionData.totalFrame);
  }

  /** Fills the list of actions. The edited one is marked and visible, with six others above it. */
  private showList(): void {
    const { arrActionList } = this.modelData;
    const index = actions.indexOfAction(arrActionList, this.editorModelActionData.actionID);
    // Index 9 scrolls to row 3, which leaves six rows above. Index 4 would give -2, so it is
    // raised to 0 and the list starts at its top.
    this.list.updateListData([...arrActionList], Math.max(0, index - 6));
    this.list.selectOnly(index);
  }

  /**
   * Frames are counted by action name, so a new name needs a new count. For other fields it is
   * enough to redraw the label.
   */
  private onEditBoxActionChange(key: string): void {
    if (key === 'actionName') this.onClickRefreshTotalFrame();
    else this.showTotalFrame();
  }

  private onClickRefreshTotalFrame(): void {
    actions.recountFrames([this.editorModelActionData], (name) => this.preview.totalFrame(name));
    // The recount has written to the record directly, so the table must read it again.
    this.fields.refresh();
    this.showTotalFrame();
  }

  // ---------------------------------------------------------------- what changes the model

  private async onClickSaveModelAction(): Promise<void> {
    // A refusal is the text shown to the user. If there is none, `storeAction` goes on with its
    // own check of the scripts.
    const refusal = actions.actionRefusal(this.editorModelActionData);
    return refusal ? baseTips.openView(refusal) : this.storeAction();
  }

  /**
   * The common end of the ways to save an action. The save button and the box editor come through
   * `onClickSaveModelAction`, while the script panel calls this directly.
   */
  private async storeAction(): Promise<void> {
    const refusal = actions.scriptRefusal(this.editorModelActionData);
    if (refusal) return baseTips.openView(refusal);
    actions.storeAction(this.modelData.arrActionList, this.editorModelActionData);
    // The copy settles before the model is saved. Its changes are in the model's draft by now, so
    // dropping the copy loses nothing even if the save fails.
    settle(this.editorModelActionData);
    this.showHeading();
    await this.saveModelScript();
  }

  private onClickDeleteModelAction(): void {
    // Name and ID are read before the question, so the action removed is the one that the user was
    // asked about.
    const { actionName, actionID } = this.editorModelActionData;
    void askBeforeLoss(`是否删除[${actionName}]配置?`, () => {
      actions.removeAction(this.modelData.arrActionList, actionID);
      void this.saveModelScript();
    });
  }

  private async onClickRefreshAllTotalFrame(): Promise<void> {
    // Without a view in the preview there is nothing to count frames from.
    if (!this.preview.battleEntityView) return;
    actions.recountFrames(this.modelData.arrActionList, (name) => this.preview.totalFrame(name));
    // The edited action needs the new count too, or its next save would bring the old one back.
    this.onClickRefreshTotalFrame();
    // Only the count is taken over, so other unsaved edits of the action still count as changes.
    takeOver(this.editorModelActionData, { totalFrame: this.editorModelActionData.totalFrame });
    await this.saveModelScript();
  }

  /** Shows and saves the model's draft. When the save fails, the draft and the list keep the changes. */
  private async saveModelScript(): Promise<void> {
    this.showList();
    await saveModelData(this.modelData, { failed: '保存失败' });
  }

  // ---------------------------------------------------------------- collision boxes

  private showBoxRows(): void {
    const { defenseCollisionCube, attackCollisionCube } = this.editorModelActionData;
    this.boxes.updateCollisionCubeStatus(!!defenseCollisionCube, !!attackCollisionCube);
  }

  /**
   * Refuses a second box of the same kind, which would replace the first. The new box gets into
   * the working copy only through `saveBox`.
   */
  private addBox(kind: BOX_KIND): void {
    if (this.editorModelActionData[BOX_FIELD[kind]]) void baseTips.openView(BOX_TEXTS[kind].exists);
    else this.boxes.open(kind, newBox());
  }

  /**
   * Puts the box into the working copy and then saves the whole action, so its other edits are
   * stored too. If the check refuses the action, the box stays in the copy and the model is
   * unchanged.
   */
  private saveBox(kind: BOX_KIND, box: BoxColliderData): Promise<void> {
    this.editorModelActionData[BOX_FIELD[kind]] = box;
    this.showBoxRows();
    return this.onClickSaveModelAction();
  }

  /**
   * Removes the box from the stored action and from the copy separately, so the copy's other edits
   * don't get into the model. If the action isn't stored yet, `stored` is undefined and only the
   * copy changes.
   */
  private deleteBox(kind: BOX_KIND): Promise<void> {
    const { arrActionList } = this.modelData;
    const working = this.editorModelActionData;
    const stored = arrActionList[actions.indexOfAction(arrActionList, working.actionID)];
    delete stored?.[BOX_FIELD[kind]];
    takeOver(working, { [BOX_FIELD[kind]]: undefined });
    this.showBoxRows();
    return this.saveModelScript();
  }
}
register('EditorModelActionForm', EditorModelActionForm);

/**
 * Adds the screen to the types of `formMgr`, with its path as the key.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_MODEL_ACTION_FORM]: EditorModelActionForm;
  }
}
