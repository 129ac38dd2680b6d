import { hide, onTap, setShown } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { ModelInfo } from '../../config/records/card';
import { formMgr } from '../../core/formMgr';
import { MODEL_TYPE } from '../../define';
import { FormPath } from '../../define/constant';
import { type Button, type Node, register } from '../../engine';
import { baseTips } from '../tips/messageBox';
import { slideTips } from '../tips/slideTips';
import { changesOf, DraftForm, FieldTable, isModelID, mayDrop, settle, track } from './kit';
import { editableModels, filterOf } from './models/catalogue';
import { ENTRY_FIELDS, type ModelEntry } from './models/fields';
import { ModelCatalogue } from './models/ModelCatalogue';
import { ModelPreview } from './models/ModelPreview';
import { fetchModelData, saveModelInfo } from './models/modelStore';
import { fillMapHashLayers, markModelsInUse, refreshTotalFrames } from './models/upkeep';

/** All models by type and class: the way to their editors, to new ones, and to the upkeep of a whole type. */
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
  /** Leads to the stage of star badges, and deletes nothing. It is kept out of sight. */
  deleteModelBtn!: Button;
  checkAssetsBtn!: Button;
  refreshAllTotalFrameBtn!: Button;
  refreshAllMapHashValueBtn!: Button;

  selectModelInfo: ModelInfo | null = null;
  private catalogue!: ModelCatalogue;
  private fields!: FieldTable<ModelEntry>;
  private upkeep: Promise<boolean> | null = null;

  /** What is typed, for a new model or for the selected one. */
  protected get draft(): ModelEntry | undefined {
    return this.fields?.record ?? undefined;
  }

  get selectModelType(): number {
    return this.catalogue.entry?.menuIndex ?? MODEL_TYPE.CARD;
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    this.fields = new FieldTable(this.entryFieldsNode, ENTRY_FIELDS);
    onTap(this.addModelBtn, () => this.addModel());
    const opens = (button: Button | null, open: (info: ModelInfo) => unknown) =>
      onTap(button, () => this.selectModelInfo && open(this.selectModelInfo));
    opens(this.editModelBtn, (info) => formMgr.openFormPath(FormPath.EDITOR_MODEL_INFO_FORM, info, this.typedWords));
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
      onPick: (info, select) => this.pickModel(select ? info : null),
      mayLeave: () => mayDrop(...this.drafts),
      onMenu: () => this.updateModelInfo(this.catalogue.models[0]),
    });
  }

  override initForm(menuIndex = 1, subMenuIndex = 1): void {
    this.catalogue.updateSelectMenu(menuIndex, subMenuIndex);
    this.updateModelInfo(this.catalogue.models[0]);
  }

  /**
   * After records have changed. The selected model stays selected, and what is typed stays typed, but for the words of the
   * model that was saved in a window of its own: those had gone there.
   */
  updateModelList(savedID = ''): void {
    if (!this.isValid) return;
    const selected = this.selectModelInfo;
    this.catalogue.updateModelList();
    if (!selected) return;
    this.fields.finish();
    const typed = selected.modelID === savedID ? {} : changesOf(this.fields.record!);
    this.updateModelInfo(this.catalogue.models.find(({ modelID }) => modelID === selected.modelID));
    Object.assign(this.fields.record!, typed);
    this.fields.refresh();
  }

  private async pickModel(info: ModelInfo | null): Promise<void> {
    if (await mayDrop(...this.drafts)) this.updateModelInfo(info);
    else this.catalogue.mark(this.selectModelInfo);
  }

  private updateModelInfo(info: ModelInfo | null = null): void {
    this.selectModelInfo = info;
    this.catalogue.mark(info);
    hide(this.deleteModelBtn);
    setShown(!info, this.addModelBtn);
    setShown(!!info, this.editModelBtn, this.editCardInfoBtn, this.editModelScriptBtn, this.testModelBtn);
    const { modelID = '', modelName = '', modelDesc = '' } = info ?? {};
    const entry = { modelID, modelName, modelDesc, typeName: this.catalogue.entry?.subMenuLabel ?? '' };
    settle(entry);
    this.fields.show(entry);
    void this.previewNode.getComponent(ModelPreview)!.showModel(info, fetchModelData);
  }

  /** Also over a selected model there are boxes to type into. */
  private get typedWords(): Pick<ModelInfo, 'modelName' | 'modelDesc'> {
    const { modelName, modelDesc } = this.fields.record!;
    return { modelName, modelDesc };
  }

  private async addModel(): Promise<void> {
    const { modelID, modelName, modelDesc } = this.fields.record!;
    if (!isModelID(modelID)) return baseTips.openView('模型id必须是十六进制结构');
    if (!modelName) return baseTips.openView('模型名称不能为空');
    if (analysesCardConfig.getModelInfoByID(modelID)) return baseTips.openView(`模型id[${modelID}]已经存在`);
    const filter = filterOf(this.catalogue.entry ?? undefined);
    const pos = typeof filter === 'number' ? filter : 0;
    const info = { modelID, modelType: this.selectModelType, resourceID: modelID, modelName, modelDesc };
    const send = () => saveModelInfo({ ...info, scale: 0.5, status: 0, pos });
    if (await track(this.fields.record!, send)) this.updateModelList();
  }

  /** One at a time: each saves whole records, and would undo what the other has just saved. */
  private async keepUp(work: (modelType: number) => Promise<boolean>): Promise<void> {
    const { selectModelType } = this;
    const start = () => work(selectModelType);
    const upkeep = this.upkeep?.then(start, start) ?? start();
    this.upkeep = upkeep;
    const isDone = await upkeep;
    this.updateModelList();
    // Mostly there was nothing to mend, which looks as if nothing had been done.
    slideTips.addTips(isDone ? '处理完成' : '有模型没有保存成功，请再试一次');
  }
}
register('EditorModelListForm', EditorModelListForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_MODEL_LIST_FORM]: EditorModelListForm;
  }
}
