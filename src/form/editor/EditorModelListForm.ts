/*
 * Keeps a catalogue, a table of texts and a preview in step with one selected model. A pick or a
 * menu change ends in updateModelInfo, which sets the selection, buttons, texts and preview
 * together. With nothing selected, the texts describe a new model that can be added; with a
 * selection, the buttons open that model's editors instead. initForm needs the catalogue that
 * loadForm sets up at its end, so loadForm must have finished first.
 */
import { hide, onTap, setShown } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { ModelInfo } from '../../config/records/card';
import { formMgr } from '../../core/formMgr';
import { MODEL_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Node, register } from '../../engine';
import { changesOf, DraftForm, FieldTable, isModelID, mayDrop, settle, track } from './kit';
import { editableModels, filterOf } from './models/catalogue';
import { ENTRY_FIELDS, type ModelEntry } from './models/fields';
import { ModelCatalogue } from './models/ModelCatalogue';
import { ModelPreview } from './models/ModelPreview';
import { fetchModelData, saveModelInfo } from './models/modelStore';
import { fillMapHashLayers, markModelsInUse, refreshTotalFrames } from './models/upkeep';

/** All models, by type and class. Models are added here, opened in their editors, or repaired, a whole type at once. */
export class EditorModelListForm extends DraftForm {
  static override prefabPath = FormPath.EDITOR_MODEL_LIST_FORM;

  slideMenuNode!: Node;
  modelListNode!: Node;
  entryFieldsNode!: Node;
  previewNode!: Node;
  addModelBtn!: Button;
  editModelBtn!: Button;
  editCardInfoBtn!: Button;
  editModelScriptBtn!: Button;
  testModelBtn!: Button;
  /** Always hidden. It deletes nothing: it would open a test screen for star badges. */
  deleteModelBtn!: Button;
  checkAssetsBtn!: Button;
  refreshAllTotalFrameBtn!: Button;
  refreshAllMapHashValueBtn!: Button;

  /**
   * Null means that the form is ready to add a model. It is set in updateModelInfo, together with
   * the buttons and texts that depend on it.
   */
  selectModelInfo: ModelInfo | null = null;
  private catalogue!: ModelCatalogue;
  private fields!: FieldTable<ModelEntry>;
  /**
   * The last repair that was started or queued. It is kept after it ends, since a further repair
   * can be chained to a settled promise as well.
   */
  private upkeep: Promise<void> | null = null;

  /** The typed texts, for a new model or for the selected one. */
  protected get draft(): ModelEntry | undefined {
    // There is no record before loadForm has made the table, hence the optional access.
    return this.fields?.record ?? undefined;
  }

  get selectModelType(): number {
    // The menu index doubles as the model type, both for new models and for repairs.
    return this.catalogue.entry?.menuIndex ?? MODEL_TYPE.CARD;
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    this.fields = new FieldTable(this.entryFieldsNode, ENTRY_FIELDS);
    onTap(this.addModelBtn, () => this.addModel());
    // Ties a button to the selection at the time of the tap, not at the time of binding. Without a
    // selection the tap does nothing.
    const opens = (button: Button | null, open: (info: ModelInfo) => unknown) =>
      onTap(button, () => this.selectModelInfo && open(this.selectModelInfo));
    opens(this.editModelBtn, (info) => formMgr.openFormPath(FormPath.EDITOR_MODEL_INFO_FORM, info));
    opens(this.editCardInfoBtn, (info) => formMgr.openFormPath(FormPath.EDITOR_CARD_INFO_FORM, info));
    opens(this.editModelScriptBtn, (info) => formMgr.openFormPath(FormPath.EDITOR_MODEL_SCRIPT_FORM, info));
    opens(this.testModelBtn, (info) => formMgr.openFormPath(FormPath.EDITOR_TEST_MODEL_FORM, info));
    opens(this.deleteModelBtn, (info) => formMgr.openFormPath(FormPath.FIRST_FORM, info));
    onTap(this.checkAssetsBtn, () => this.keepUp(markModelsInUse));
    onTap(this.refreshAllTotalFrameBtn, () => this.keepUp(refreshTotalFrames));
    onTap(this.refreshAllMapHashValueBtn, () => this.keepUp(fillMapHashLayers));
    this.catalogue = await ModelCatalogue.setUp(this.slideMenuNode, this.modelListNode, {
      menuKey: 'model',
      colCount: 6,
      models: editableModels,
      // Tapping the selected model again arrives here with select false. It becomes null, which
      // clears the selection and brings back the add button.
      onPick: (info, select) => this.pickModel(select ? info : null),
      mayLeave: () => mayDrop(...this.drafts),
      // An empty list has no first model. The undefined then becomes null in updateModelInfo, and
      // the form is ready to add.
      onMenu: () => this.updateModelInfo(this.catalogue.models[0]),
    });
  }

  override initForm(menuIndex = 1, subMenuIndex = 1): void {
    this.catalogue.updateSelectMenu(menuIndex, subMenuIndex);
    this.updateModelInfo(this.catalogue.models[0]);
  }

  /**
   * Call this after records have changed. The selected model stays selected, and typed texts stay.
   *
   * @param savedID a model that was just saved in its own window. Its texts are shown as they were saved there.
   */
  updateModelList(savedID = ''): void {
    if (!this.isValid) return;
    // Read before the catalogue reloads, because the reload may bring new record objects. The
    // model is found again by its ID below.
    const selected = this.selectModelInfo;
    this.catalogue.updateModelList();
    if (!selected) return;
    this.fields.finish();
    // Must be read before updateModelInfo puts a new record into the table. If only the name was
    // typed over, only the name is carried across, and a description that changed in the catalogue
    // still shows up.
    const typed = selected.modelID === savedID ? {} : changesOf(this.fields.record!);
    this.updateModelInfo(this.catalogue.models.find(({ modelID }) => modelID === selected.modelID));
    // Put back after updateModelInfo has settled the fresh entry, so these texts still count as
    // unsaved changes.
    Object.assign(this.fields.record!, typed);
    this.fields.refresh();
  }

  /**
   * Asks before typed texts are lost. If the user refuses, the mark in the list goes back to the
   * model that is still selected.
   */
  private async pickModel(info: ModelInfo | null): Promise<void> {
    if (await mayDrop(...this.drafts)) this.updateModelInfo(info);
    else this.catalogue.mark(this.selectModelInfo);
  }

  /**
   * The one place where the selection changes. Null, or a model that was not found, empties the
   * texts and swaps the editor buttons for the add button.
   */
  private updateModelInfo(info: ModelInfo | null = null): void {
    this.selectModelInfo = info;
    this.catalogue.mark(info);
    hide(this.deleteModelBtn);
    setShown(!info, this.addModelBtn);
    setShown(!!info, this.editModelBtn, this.editCardInfoBtn, this.editModelScriptBtn, this.testModelBtn);
    const { modelID = '', modelName = '', modelDesc = '' } = info ?? {};
    // A copy, so typing doesn't change the catalogue's record. The type name comes from the open
    // submenu, not from the model.
    const entry = { modelID, modelName, modelDesc, typeName: this.catalogue.entry?.subMenuLabel ?? '' };
    // Makes the entry as shown the state that later changes are measured against.
    settle(entry);
    this.fields.show(entry);
    // Not awaited, so the texts and buttons can be used while the preview loads.
    void this.previewNode.getComponent(ModelPreview)!.showModel(info, fetchModelData);
  }

  /**
   * Checks the ID's form, then the name, then whether the ID is taken, and reports the first
   * failure. The same message for a taken ID goes along to saveModelInfo, as the check here knows
   * only the local configuration.
   */
  private async addModel(): Promise<void> {
    const { modelID, modelName, modelDesc } = this.fields.record!;
    if (!isModelID(modelID)) return baseTips.openView('模型id必须是十六进制结构');
    if (!modelName) return baseTips.openView('模型名称不能为空');
    const taken = `模型id[${modelID}]已经存在`;
    if (analysesCardConfig.getModelInfoByID(modelID)) return baseTips.openView(taken);
    const filter = filterOf(this.catalogue.entry ?? undefined);
    // Not each menu entry has a numeric filter. Under one that has none, the new model gets pos 0.
    const pos = typeof filter === 'number' ? filter : 0;
    const info = { modelID, modelType: this.selectModelType, resourceID: modelID, modelName, modelDesc };
    // The resource ID starts out equal to the model ID. Status 0 means that the new model's row
    // shows no dot.
    const send = () => saveModelInfo({ ...info, scale: 0.5, status: 0, pos }, { taken });
    if (await track(this.fields.record!, send)) this.updateModelList();
  }

  /** Runs one repair at a time. Each saves whole records, so two at once would undo each other's changes. */
  private async keepUp(work: (modelType: number) => Promise<void>): Promise<void> {
    // The type is read at the tap, so a repair that waits its turn still works on the type that
    // was open then, even if the menu has changed since.
    const { selectModelType } = this;
    const start = () => work(selectModelType);
    // Passing start twice lets the next repair run whether the one before it succeeded or failed.
    // With three quick taps, the third waits for the second, which waits for the first.
    const upkeep = this.upkeep?.then(start, start) ?? start();
    this.upkeep = upkeep;
    await upkeep;
    this.updateModelList();
  }
}
register('EditorModelListForm', EditorModelListForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_MODEL_LIST_FORM]: EditorModelListForm;
  }
}
