/*
 * Works on a shallow copy of one enemy group and writes it back only when the add or the edit
 * button is tapped. initForm decides by the mode whether a stored group lies behind the draft, and
 * that in turn decides which of the two buttons is shown. Both buttons put the group into the
 * map's list and then hand the whole record to the enemy editor, which redraws and saves it.
 */
import { onTap, setShown } from '../../components/base';
import type { EnemyGroup, MapEnemyInfo } from '../../config/records/chapter';
import { EDITOR_BATTLE_ENEMY_TYPE, FormPath } from '../../define/client';
import { fixed } from '../../define/fixed';
import { type Button, type Node, register } from '../../engine';
import { DropDown, FieldTable, settle } from './kit';
import { newGroup } from './map/enemies';
import { GROUP_FIELDS } from './map/fields';
import { MapDialog } from './map/MapDialog';
import { insertByPosition, moveToPosition } from './map/positions';

/** Adds a group of enemies to a map, or edits one: its place, its type, its time limit and who gets to play it. */
export class EditorEnemyGroupForm extends MapDialog {
  static override prefabPath = FormPath.EDITOR_ENEMY_GROUP_FORM;

  fieldsNode!: Node;
  dropDownNode!: Node;
  addBtn!: Button;
  editBtn!: Button;

  mapEnemyInfo!: MapEnemyInfo;
  /** The draft. It shares its waves and bosses with the stored group. */
  enemyGroup!: EnemyGroup;
  private stored: EnemyGroup | null = null;
  private fields!: FieldTable<EnemyGroup>;

  protected get draft(): EnemyGroup | undefined {
    return this.enemyGroup;
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    this.fields = new FieldTable(this.fieldsNode, GROUP_FIELDS);
    const list = await DropDown.of(this.dropDownNode);
    this.fields.onPick('enemyGroupType', (control) => this.pickType(list, control));
    onTap(this.addBtn, () => this.onClickAddEnemyGroup());
    onTap(this.editBtn, () => this.onClickEditEnemyGroup());
  }

  override initForm(record: MapEnemyInfo, position: number, mode: EDITOR_BATTLE_ENEMY_TYPE): void {
    this.mapEnemyInfo = record;
    this.stored = mode === EDITOR_BATTLE_ENEMY_TYPE.EDIT ? record.arrEnemyGroupList[position]! : null;
    // Only the top level is copied, so picked and typed values stay in the draft until a button is
    // tapped.
    this.enemyGroup = { ...(this.stored ?? newGroup(position)) };
    setShown(!this.stored, this.addBtn);
    setShown(Boolean(this.stored), this.editBtn);
    this.fields.show(this.enemyGroup);
    settle(this.enemyGroup);
  }

  private pickType(list: DropDown, control: Node): void {
    // Held here so that the choice goes to the draft for which the list was opened.
    const group = this.enemyGroup;
    const current = ({ type }: { type: number }) => type === group.enemyGroupType;
    list.open(control, fixed.arrEnemyGroupTypeData, { field: 'desc', current }, ({ type }) => {
      group.enemyGroupType = type;
      this.fields.refresh();
    });
  }

  onClickAddEnemyGroup(): void {
    insertByPosition(this.mapEnemyInfo.arrEnemyGroupList, this.enemyGroup, 'enemyGroupIndex');
    this.handOn();
  }

  onClickEditEnemyGroup(): void {
    // Object.assign returns the stored object itself, so the group keeps its identity. The enemy
    // editor looks for its selected group by identity, and a new object would make it lose the
    // selection.
    const group = Object.assign(this.stored!, this.enemyGroup);
    moveToPosition(this.mapEnemyInfo.arrEnemyGroupList, group, 'enemyGroupIndex', group.enemyGroupIndex);
    this.handOn();
  }

  private handOn(): void {
    // Not awaited, so the dialog closes at once while the save goes on.
    void this.enemyEditor?.saveEnemyGroup(this.mapEnemyInfo);
    this.close();
  }
}
register('EditorEnemyGroupForm', EditorEnemyGroupForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_ENEMY_GROUP_FORM]: EditorEnemyGroupForm;
  }
}
