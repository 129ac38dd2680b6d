/*
 * Edits a copy of an enemy entry and hands the result to the map's enemy editor, which does the
 * storing. initForm takes two copies: one that the fields and the model catalogue change, and one
 * that stays as it was to identify the stored entry. Picking a model sets the enemy ID and type
 * together, since the type decides whether the entry belongs to a wave or to the bosses. Adding,
 * editing and deleting run through closeAfter, with a result that tells whether the work was done.
 */
import { onTap, setShown } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { ModelInfo } from '../../config/records/card';
import type { EnemyGroup, SingleEnemy } from '../../config/records/chapter';
import { formMgr, type PathFor } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { MODEL_TYPE } from '../../define';
import { EDITOR_BATTLE_ENEMY_TYPE, FormPath } from '../../define/client';
import { fixed } from '../../define/fixed';
import { askBeforeLoss } from '../../dialog/ask';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Node, register } from '../../engine';
import { DropDown, FieldTable, settle } from './kit';
import { isBoss } from './map/enemies';
import { ENTRY_FIELDS } from './map/fields';
import { MapDialog, SILENT } from './map/MapDialog';
import { pickStar, readyModel } from './map/placing';
import { placeableModels } from './models/catalogue';
import { ModelCatalogue } from './models/ModelCatalogue';
import { ModelPreview } from './models/ModelPreview';

/** Adds, edits or deletes an entry: a number of equal enemies in the selected wave or among the bosses of its group. */
export class EditorSingleEnemyForm extends MapDialog {
  static override prefabPath = FormPath.EDITOR_SINGLE_ENEMY_FORM;

  slideMenuNode!: Node;
  modelListNode!: Node;
  previewNode!: Node;
  fieldsNode!: Node;
  dropDownNode!: Node;
  addBtn!: Button;
  editBtn!: Button;
  deleteBtn!: Button;
  cardInfoBtn!: Button;
  modelScriptBtn!: Button;

  enemyGroup!: EnemyGroup;
  /** The draft: a copy of the entry. */
  singleEnemy!: SingleEnemy;
  /**
   * Decides which buttons are shown and whether the type may cross between wave and bosses. Any
   * mode other than ADD counts as editing.
   */
  editType = EDITOR_BATTLE_ENEMY_TYPE.ADD;
  /** The entry as it was before the edit. Its position and type tell which entry of the map's record is meant. */
  private given!: SingleEnemy;
  private catalogue!: ModelCatalogue;
  private fields!: FieldTable<SingleEnemy>;

  /**
   * Looked up from the draft each time, so it follows the last accepted pick. Undefined while the
   * draft's enemyID belongs to no known model.
   */
  get selectModelInfo(): ModelInfo | undefined {
    return analysesCardConfig.getModelInfoByID(this.singleEnemy.enemyID);
  }

  protected get draft(): SingleEnemy | undefined {
    return this.singleEnemy;
  }

  private get isEdit(): boolean {
    return this.editType !== EDITOR_BATTLE_ENEMY_TYPE.ADD;
  }

  override async loadForm(): Promise<void> {
    this.fields = new FieldTable(this.fieldsNode, ENTRY_FIELDS);
    // One drop-down list serves both the level and the way in; each opens it at its own control.
    const list = await DropDown.of(this.dropDownNode);
    this.fields.onPick('level', (control) => pickStar(list, control, this.singleEnemy, () => this.fields.refresh()));
    this.fields.onPick('out', (control) => this.pickWayIn(list, control));
    this.catalogue = await ModelCatalogue.setUp(this.slideMenuNode, this.modelListNode, {
      menuKey: 'enemy',
      colCount: 3,
      models: (_menuIndex, filter) => placeableModels(MODEL_TYPE.ENEMY, filter),
      onPick: (info) => this.updateModelInfo(info),
      // A menu change shows other models but leaves the entry alone, so only the mark is set
      // again.
      onMenu: () => this.catalogue.mark(this.selectModelInfo),
    });
    onTap(this.closeBtn, () => this.leave(), SILENT);
    onTap(this.addBtn, () => this.onClickAddEntityModel(), SILENT);
    onTap(this.editBtn, () => this.onClickEditSingleEnemy(), SILENT);
    onTap(this.deleteBtn, () => this.onClickDeleteSingleEnemy(), SILENT);
    onTap(this.cardInfoBtn, () => this.openForModel(FormPath.EDITOR_CARD_INFO_FORM), SILENT);
    onTap(this.modelScriptBtn, () => this.openForModel(FormPath.EDITOR_MODEL_SCRIPT_FORM), SILENT);
  }

  override initForm(group: EnemyGroup, entry: SingleEnemy, mode: EDITOR_BATTLE_ENEMY_TYPE): void {
    this.enemyGroup = group;
    this.editType = mode;
    // Two separate copies: edits reach neither the caller's entry nor the one kept for finding it
    // again.
    this.given = structuredClone(entry);
    this.singleEnemy = structuredClone(entry);
    // Comes before settle, so a type brought up to date from the card doesn't count as a change by
    // the user. It also needs editType and given, which are set above.
    this.takeCardType();
    settle(this.singleEnemy);
    setShown(this.isEdit, this.editBtn, this.deleteBtn);
    setShown(!this.isEdit, this.addBtn);
    this.catalogue.updateSelectMenu(1, 1);
    this.catalogue.mark(this.selectModelInfo);
    this.fields.show(this.singleEnemy);
    this.updateEntityView();
  }

  /**
   * Takes a picked model into the draft, unless it has no card or would move a stored entry
   * between wave and bosses.
   */
  updateModelInfo({ modelID }: ModelInfo): void {
    const card = analysesCardConfig.getCardInfoByID(modelID);
    if (!card) slideTips.addTips('不支持的类型');
    else if (this.changesList(card.battleCardType))
      void baseTips.openView('编辑状态不允许修改老鼠类型,可直接删除后再添加');
    else Object.assign(this.singleEnemy, { enemyID: modelID, type: card.battleCardType });
    // Reads the draft again instead of using the picked model. After a refused pick the mark thus
    // returns to the model that the entry still has.
    this.catalogue.mark(this.selectModelInfo);
    this.fields.refresh();
    this.updateEntityView();
  }

  updateEntityView(): void {
    const info = this.selectModelInfo;
    this.formTitleLabel!.text = (this.isEdit ? '编辑' : '添加') + (info?.modelName ?? '');
    // Not awaited: the title is right at once, and the preview follows when it is ready.
    void this.previewNode.getComponent(ModelPreview)!.showModel(info);
  }

  /** Whether this type would move a stored entry from its wave to the bosses, or back. That isn't possible. */
  private changesList(type: number): boolean {
    // When editing a wave enemy, a boss type gives true and is refused, while another ordinary
    // type gives false. When adding, nothing is stored yet, so any type will do.
    return this.isEdit && isBoss({ type }) !== isBoss(this.given);
  }

  /** Updates the entry's type, since the card may have been edited after the entry was stored, even from here. */
  private takeCardType(): void {
    const type = analysesCardConfig.getCardInfoByID(this.singleEnemy.enemyID)?.battleCardType;
    // If the card now has a type from the other list, the entry keeps its old type, as it could
    // otherwise not be found where it is stored.
    if (type !== undefined && !this.changesList(type)) this.singleEnemy.type = type;
  }

  private pickWayIn(list: DropDown, control: Node): void {
    // Held from the time the list opens, so the choice goes to the entry it was opened for.
    const entry = this.singleEnemy;
    list.open(
      control,
      fixed.arrEnemyOutTypeData,
      { field: 'desc', current: ({ type }) => type === entry.out },
      (row) => {
        entry.out = row.type;
        this.fields.refresh();
      },
    );
  }

  private openForModel(path: PathFor<[ModelInfo]>): void {
    if (this.selectModelInfo) void formMgr.openFormPath(path, this.selectModelInfo);
  }

  onClickAddEntityModel(): Promise<void> {
    const { selectModelInfo: info, enemyEditor: editor } = this;
    // Copied before the first wait, so what is added is the entry as it was at the tap.
    const entry = structuredClone(this.singleEnemy);
    return this.closeAfter(async () => {
      if (!info || !editor) return false;
      await readyModel(info);
      // Getting the model ready can take a while, and the window may be gone by then; in that case
      // nothing is added.
      if (!this.isValid || !(await editor.addSingleEnemyInfo(entry))) return false;
      // Remembered only after the entry was really added.
      baseData.singleEnemy = entry;
      return true;
    });
  }

  onClickEditSingleEnemy(): Promise<void> {
    // The card can be edited from this very window, so the type taken in initForm may be out of
    // date.
    this.takeCardType();
    const { enemyID, singleEnemyIndex: position } = this.singleEnemy;
    // The entry carries its old index, by which it is found, and the wanted position goes along
    // separately. If the draft's index was changed from 2 to 0, the editor gets an entry with
    // index 2 and position 0.
    const entry = { ...structuredClone(this.singleEnemy), singleEnemyIndex: this.given.singleEnemyIndex };
    return this.closeAfter(() => enemyID !== '' && this.enemyEditor?.editSingleEnemyInfo(entry, position));
  }

  onClickDeleteSingleEnemy(): void {
    // Names the stored entry, not the draft: picking another model first doesn't change what is
    // deleted.
    const { enemyID } = this.given;
    if (enemyID) void askBeforeLoss(`是否删除当前[ ${enemyID} ]配置?`, () => this.removeSingleEnemyData());
  }

  removeSingleEnemyData(): Promise<void> {
    // Passes the untouched copy, because the draft's index or type may no longer match the stored
    // entry.
    return this.closeAfter(() => this.enemyEditor?.deleteSingleEnemyInfo(this.enemyGroup, this.given));
  }
}
register('EditorSingleEnemyForm', EditorSingleEnemyForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_SINGLE_ENEMY_FORM]: EditorSingleEnemyForm;
  }
}
