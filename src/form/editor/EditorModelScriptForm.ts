/*
 * Loads a model's data into one draft object and lets a field table, type pickers and a box editor
 * change it. Simple values go straight into the draft, while a collision box has a draft of its
 * own until saveBox puts it into the model. Saving a box, deleting a box and the save button lead
 * to saveModel, which sends the whole draft and then shows it again through updateModelData. The
 * attack box being edited is known by attackBoxIndex, which must be set before the box is opened.
 */
import { onTap } from '../../components/base';
import type { ModelInfo } from '../../config/records/card';
import { formMgr } from '../../core/formMgr';
import { EDITOR_SELECT_ITEM_TYPE, FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Node, register } from '../../engine';
import type { BoxColliderData, ModelData } from '../../protocols/records';
import { DraftForm, FieldTable, isUnsaved } from './kit';
import { BoxEditor } from './models/BoxEditor';
import { BOX_KIND, BOX_TEXTS, newBox } from './models/boxes';
import { DATA_FIELDS, TYPE_PICKS, valueOfRow } from './models/fields';
import { ModelPreview } from './models/ModelPreview';
import { draftOf, saveModelData } from './models/modelStore';

/**
 * The limit is also written out in the message in addBox, so change both together.
 */
const MOST_ATTACK_BOXES = 2;

/**
 * Edits how a model fights, except for its actions. This screen owns the model's draft. The editors of attributes and
 * actions change the same draft, and each of them saves it as a whole.
 */
export class EditorModelScriptForm extends DraftForm {
  static override prefabPath = FormPath.EDITOR_MODEL_SCRIPT_FORM;

  dataFieldsNode!: Node;
  boxEditorNode!: Node;
  previewNode!: Node;
  editActionBtn!: Button;
  saveBtn!: Button;

  modelData!: ModelData;
  private fields!: FieldTable<ModelData>;
  private boxes!: BoxEditor;
  private preview!: ModelPreview;
  /**
   * Position in the attack boxes that the next save or delete applies to. It equals the number of
   * boxes while a new one is being added.
   */
  private attackBoxIndex = 0;
  /** False after a missing animation was reported, so that this happens only once. */
  private isShowingAnimation = true;

  protected get draft(): ModelData | undefined {
    return this.modelData;
  }

  /**
   * An open box has its own unsaved state, which would go unnoticed if only the model's draft were
   * checked.
   */
  protected override get drafts(): object[] {
    return [...super.drafts, ...(this.boxes?.drafts ?? [])];
  }

  override loadForm(): void {
    super.loadForm();
    this.preview = this.previewNode.getComponent(ModelPreview)!;
    // Choosing another card action plays it at once, so the pose can be judged before saving.
    this.fields = new FieldTable(this.dataFieldsNode, DATA_FIELDS, (key) => key === 'cardActionID' && this.playPose());
    for (const { key, kind, rowKey } of TYPE_PICKS) {
      this.fields.onPick(key, () =>
        this.pick(kind, (row) => {
          // The picker returns a whole row of a table, of which the model stores a single value.
          // Writing to the draft doesn't update the table, hence the refresh.
          this.modelData[key] = valueOfRow(row, rowKey);
          this.fields.refresh();
        }),
      );
    }
    this.fields.onPick('attribute', () => formMgr.openFormPath(FormPath.EDITOR_MODEL_ATTR_FORM, this.modelData));
    onTap(this.editActionBtn, () => formMgr.openFormPath(FormPath.EDITOR_MODEL_ACTION_FORM, this.modelData));
    // Saving a changed box already saves the model through saveBox. The model is saved directly
    // only when saveChanged returns nothing, which avoids a second save.
    onTap(this.saveBtn, () => this.boxes.saveChanged() ?? this.saveModel());
    this.boxes = this.boxEditorNode.getComponent(BoxEditor)!.setUp({
      preview: this.preview,
      onOpen: (kind) => this.openBox(kind),
      onAdd: (kind) => this.addBox(kind),
      onSave: (kind, box) => this.saveBox(kind, box),
      onDelete: (kind) => this.deleteBox(kind),
    });
  }

  override async initForm(modelInfo: ModelInfo): Promise<void> {
    const draft = await draftOf(modelInfo);
    // The window may have been closed while the data was loading.
    if (!this.isValid) return;
    if (!draft) return this.close();
    // Closed here without regard to changes, because updateModelData would leave an unsaved box
    // open, and it would belong to the model shown before.
    this.boxes.close();
    await this.updateModelData(draft);
  }

  /** Shows the model, at first and after each save. A collision box with unsaved changes stays open. */
  async updateModelData(modelData: ModelData): Promise<void> {
    this.modelData = modelData;
    this.fields.show(modelData);
    if (!this.boxes.drafts.some(isUnsaved)) this.boxes.close();
    this.showBoxRows();
    // The animation can be played only after the preview has loaded the model, so this is awaited
    // first.
    await this.preview.show(modelData);
    if (this.isShowingAnimation) this.isShowingAnimation = this.playPose();
  }

  /**
   * Plays the card action, or the initial action if the list has no action with that ID. With
   * cardActionID 7, initialActionID 1 and a list holding only action 1, action 1 is played. The
   * result tells whether the animation was found.
   */
  private playPose(): boolean {
    const { arrActionList, cardActionID, initialActionID } = this.modelData;
    const nameOf = (id: number) => arrActionList.find(({ actionID }) => actionID === id)?.actionName;
    return this.preview.play(nameOf(cardActionID) ?? nameOf(initialActionID));
  }

  private pick(kind: EDITOR_SELECT_ITEM_TYPE, onPick: (row: object, index: number) => void): Promise<unknown> {
    const { modelData } = this;
    const tell = (_cell: unknown, row: object, _isMarked: boolean, index: number) => onPick(row, index);
    // Handing over the draft makes the picker mark and list the present values, unsaved ones
    // included, instead of those in the stored record.
    return formMgr.openFormPath(FormPath.EDITOR_SELECT_ITEM_FORM, kind, modelData.modelID, tell, modelData);
  }

  private async saveModel(): Promise<void> {
    // A model without a resource of its own uses the one named after its ID.
    this.modelData.resourceID ||= this.modelData.modelID;
    // Called before the save, so the box rows match the draft even if the save fails. The change
    // then stays in the draft and goes out with the next save.
    this.showBoxRows();
    if ((await saveModelData(this.modelData)) && this.isValid) await this.updateModelData(this.modelData);
  }

  // ---------------------------------------------------------------- collision boxes

  private get attackBoxes(): BoxColliderData[] {
    // Without stored boxes this gives a new empty array that isn't part of the model, so a change
    // made to it is lost. That is why saveBox assigns its result back.
    return this.modelData.arrAttackCollisionCubes ?? [];
  }

  private showBoxRows(): void {
    const { defenseCollisionCube, arrAttackCollisionCubes } = this.modelData;
    const hasRoom = this.attackBoxes.length < MOST_ATTACK_BOXES;
    this.boxes.updateCollisionCubeStatus(!!defenseCollisionCube, !!arrAttackCollisionCubes, hasRoom);
  }

  private openBox(kind: BOX_KIND): unknown {
    // There is at most one defense box, so it opens directly. Attack boxes are first offered in a
    // picker, whose row index is the position in the array.
    if (kind === BOX_KIND.DEFENSE) return this.boxes.open(kind, this.modelData.defenseCollisionCube);
    return this.pick(EDITOR_SELECT_ITEM_TYPE.MODEL_ATTACK_COLLISION, (_row, index) => {
      this.attackBoxIndex = index;
      this.boxes.open(kind, this.attackBoxes[index]);
    });
  }

  /**
   * Opens a new box without touching the model; it becomes part of the model in saveBox. So giving
   * up a new box leaves nothing to undo.
   */
  private addBox(kind: BOX_KIND): unknown {
    if (kind === BOX_KIND.DEFENSE && this.modelData.defenseCollisionCube)
      return baseTips.openView(BOX_TEXTS[kind].exists);
    if (kind === BOX_KIND.ATTACK) {
      if (this.attackBoxes.length >= MOST_ATTACK_BOXES) return baseTips.openView('攻击防御框不能大于2');
      // One past the last box, which makes saveBox append instead of replace.
      this.attackBoxIndex = this.attackBoxes.length;
    }
    return this.boxes.open(kind, newBox());
  }

  private saveBox(kind: BOX_KIND, box: BoxColliderData): Promise<void> {
    if (kind === BOX_KIND.DEFENSE) this.modelData.defenseCollisionCube = box;
    else this.modelData.arrAttackCollisionCubes = this.attackBoxes.toSpliced(this.attackBoxIndex, 1, box);
    return this.saveModel();
  }

  /**
   * Changes the draft and saves at once, along with whatever else in the draft was still unsaved.
   */
  private deleteBox(kind: BOX_KIND): Promise<void> {
    if (kind === BOX_KIND.DEFENSE) delete this.modelData.defenseCollisionCube;
    else this.attackBoxes.splice(this.attackBoxIndex, 1);
    return this.saveModel();
  }
}
register('EditorModelScriptForm', EditorModelScriptForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_MODEL_SCRIPT_FORM]: EditorModelScriptForm;
  }
}
