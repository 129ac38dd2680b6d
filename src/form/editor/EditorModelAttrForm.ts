/*
 * Runs the window for a model's `attribute`, a number whose bits are switched by tapping rows.
 * Opening and tapping both go through `showAttribute`, which keeps the draft, the fields and the
 * marks in step. A successful save also updates an open script editor of the same model and then
 * leaves the window.
 */
import { onTap } from '../../components/base';
import type { ScrollList } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { FormPath, SELECT_STATUS } from '../../define/client';
import { fixed } from '../../define/fixed';
import { type Button, type Node, register } from '../../engine';
import type { ModelData } from '../../protocols/records';
import { EditorModelScriptForm } from './EditorModelScriptForm';
import { EditorScrollListItem } from './EditorScrollListItem';
import { DraftForm, FieldTable, settle, setUpRows, track } from './kit';
import { toggleAttribute } from './models/attributes';
import { ATTRIBUTE_FIELDS } from './models/fields';
import { saveModelData } from './models/modelStore';

type AttributeRow = (typeof fixed.arrModelAttrData)[number];

/** Edits the bits of a model's `attribute`. They get into the model's draft only when they are saved. */
export class EditorModelAttrForm extends DraftForm {
  static override prefabPath = FormPath.EDITOR_MODEL_ATTR_FORM;

  attrFieldsNode!: Node;
  attrListNode!: Node;
  saveBtn!: Button;

  private modelData!: ModelData;
  /**
   * The number is wrapped in an object because `settle` and `track` work on an object, not on a
   * bare number.
   */
  protected readonly draft = { attribute: 0 };
  private fields!: FieldTable<number>;
  private list!: ScrollList<AttributeRow>;

  override async loadForm(): Promise<void> {
    super.loadForm();
    this.fields = new FieldTable(this.attrFieldsNode, ATTRIBUTE_FIELDS);
    onTap(this.saveBtn, () => this.saveAttribute());
    this.list = await setUpRows<AttributeRow>(this.attrListNode, EditorScrollListItem, {
      columns: 4,
      field: 'desc',
      callBack: (_cell, row) => this.showAttribute(toggleAttribute(this.draft.attribute, row.attribute)),
    });
  }

  override initForm(modelData: ModelData): void {
    this.modelData = modelData;
    this.list.updateListData(fixed.arrModelAttrData);
    this.showAttribute(modelData.attribute);
    // This has to follow `showAttribute`, which writes the model's bits into the draft. The other
    // way round, they would count as a change by the user.
    settle(this.draft);
  }

  private showAttribute(bits: number): void {
    this.draft.attribute = bits;
    this.fields.show(bits);
    for (const [index, { attribute }] of fixed.arrModelAttrData.entries()) {
      // With bits 5, the rows for 1 and 4 are marked and the row for 2 is not, since 5 & 2 is 0. A
      // row that stands for several bits is marked as soon as one of them is set.
      this.list.distSelectItemIdx[index] = attribute & bits ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT;
    }
    this.list.refreshMultipleGridStatus();
  }

  private async saveAttribute(): Promise<void> {
    const { modelData } = this;
    const before = modelData.attribute;
    // `saveModelData` takes the whole model, so the new bits must be in it during the save. If
    // that fails, the old value is put back and the model's draft keeps no unsaved bits.
    modelData.attribute = this.draft.attribute;
    if (!(await track(this.draft, () => saveModelData(modelData, { saved: '' })))) {
      modelData.attribute = before;
      return;
    }
    const editor = formMgr.getBaseForm(EditorModelScriptForm);
    // Compares the objects themselves, so an editor that holds another model is left alone.
    if (editor?.modelData === modelData) void editor.updateModelData(modelData);
    // `leave` asks first if the user has changed more during the save.
    if (this.isValid) await this.leave();
  }
}
register('EditorModelAttrForm', EditorModelAttrForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_MODEL_ATTR_FORM]: EditorModelAttrForm;
  }
}
