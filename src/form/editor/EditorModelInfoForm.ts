/*
 * Runs the window for one catalogue entry. `initForm` gives the field table a copy of the entry,
 * and the table's record then serves as the draft. After a successful save, an open model list and
 * the status label are brought up to date.
 */
import { onTap } from '../../components/base';
import type { ModelInfo } from '../../config/records/card';
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, type Node, register } from '../../engine';
import { EditorModelListForm } from './EditorModelListForm';
import { changesOf, DraftForm, FieldTable, settle } from './kit';
import { INFO_FIELDS } from './models/fields';
import { ModelPreview } from './models/ModelPreview';
import { saveModelInfo } from './models/modelStore';

/** A model's entry in the catalogue: its name, description, art and whether it is in use. */
export class EditorModelInfoForm extends DraftForm {
  static override prefabPath = FormPath.EDITOR_MODEL_INFO_FORM;

  infoFieldsNode!: Node;
  statusLabel!: Label;
  previewNode!: Node;
  editBtn!: Button;

  private fields!: FieldTable<ModelInfo>;

  /**
   * The table holds the only draft, so there is no second copy to keep in step.
   */
  protected get draft(): ModelInfo | undefined {
    return this.fields.record ?? undefined;
  }

  override loadForm(): void {
    super.loadForm();
    this.fields = new FieldTable(this.infoFieldsNode, INFO_FIELDS);
    onTap(this.editBtn, () => this.saveInfo());
  }

  /** A model that isn't in use (status 0) gets status 1 as a suggestion, since it is mostly edited to be used. */
  override initForm(modelInfo: ModelInfo): void {
    const draft = { ...modelInfo, status: modelInfo.status || 1 };
    // The suggested status is already in the draft here, so opening the window and leaving it
    // unedited doesn't count as a change.
    settle(draft);
    this.fields.show(draft);
    // Shows the status that the entry has, not the suggested one.
    this.statusLabel.text = String(modelInfo.status ?? 0);
    void this.previewNode.getComponent(ModelPreview)!.showModel(modelInfo);
  }

  private async saveInfo(): Promise<void> {
    const info = this.fields.record!;
    // Read before the save, so the label later shows the status that was sent, even if the field
    // has changed meanwhile.
    const { status } = info;
    if (!info.modelName) return baseTips.openView('模型名称不能为空');
    // The suggestion was settled with the draft, so `changesOf` alone would leave it out. The
    // status is therefore added to the changes in any case.
    if (!(await saveModelInfo(info, { changes: { ...changesOf(info), status } }))) return;
    formMgr.getBaseForm(EditorModelListForm)?.updateModelList(info.modelID);
    if (this.isValid) this.statusLabel.text = String(status);
  }
}
register('EditorModelInfoForm', EditorModelInfoForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_MODEL_INFO_FORM]: EditorModelInfoForm;
  }
}
