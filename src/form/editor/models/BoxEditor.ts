import { BinderForm, binder, hide, onTap, setShown, show } from '../../../components/base';
import { askBeforeLoss } from '../../../dialog/ask';
import { baseTips } from '../../../dialog/messageBox';
import { type Button, type Label, type Node, register } from '../../../engine';
import type { BoxColliderData } from '../../../protocols/records';
import { FieldTable, mayDrop, settle } from '../kit';
import { BOX_KIND, BOX_TEXTS, boxRowText } from './boxes';
import { BOX_FIELDS, COORDINATE_FIELDS } from './fields';
import type { ModelPreview } from './ModelPreview';

/** The screen that the collision boxes belong to. It edits a model or one of its actions. */
interface BoxOwner {
  preview: ModelPreview;
  /** Called when the row of a box was tapped. The screen then calls `open`. */
  onOpen(kind: BOX_KIND): unknown;
  /** Called when a new box was asked for. The screen then calls `open`. */
  onAdd(kind: BOX_KIND): unknown;
  onSave(kind: BOX_KIND, box: BoxColliderData): Promise<unknown>;
  onDelete(kind: BOX_KIND): unknown;
}

/** A row for the defence box and one for the attack box, and below them a panel that edits a copy of one box. */
export class BoxEditor extends BinderForm {
  defenseCollisionCubeNode!: Node;
  defenseCollisionCubeLabel!: Label;
  addDefenseCollisionBtn!: Button;
  attackCollisionCubeNode!: Node;
  attackCollisionCubeLabel!: Label;
  addAttackCollisionBtn!: Button;
  editorCollisionCubeNode!: Node;
  boxFieldsNode!: Node;
  saveCollisionBtn!: Button;
  deleteCollisionBtn!: Button;

  selectBoxColliderDataType = BOX_KIND.DEFENSE;
  private owner!: BoxOwner;
  private fields!: FieldTable<BoxColliderData>;

  get boxColliderData(): BoxColliderData | null {
    return this.fields.record;
  }

  /** The box that is being edited, so that the screen around it can ask before it is lost. */
  get drafts(): object[] {
    return this.boxColliderData ? [this.boxColliderData] : [];
  }

  setUp(owner: BoxOwner): this {
    binder.bindComponent(this);
    this.owner = owner;
    this.fields = new FieldTable(this.boxFieldsNode, BOX_FIELDS, () => this.onEditBoxCollisionChange());
    for (const { key } of COORDINATE_FIELDS) {
      this.fields.node(key).on('edit-ended', () => this.boxColliderData ?? baseTips.openView('编辑前需要先添加'));
    }
    // The save button appears with the first key, since users look for it before they leave the text box.
    for (const { key } of BOX_FIELDS)
      this.fields.node(key).on('text-changed', () => setShown(!!this.boxColliderData, this.saveCollisionBtn));
    const opens = (control: Node | Button | null, open: (kind: BOX_KIND) => unknown, kind: BOX_KIND) =>
      onTap(control, async () => (await mayDrop(...this.drafts)) && open(kind));
    opens(this.defenseCollisionCubeNode, owner.onOpen, BOX_KIND.DEFENSE);
    opens(this.attackCollisionCubeNode, owner.onOpen, BOX_KIND.ATTACK);
    opens(this.addDefenseCollisionBtn, owner.onAdd, BOX_KIND.DEFENSE);
    opens(this.addAttackCollisionBtn, owner.onAdd, BOX_KIND.ATTACK);
    onTap(this.saveCollisionBtn, () => this.onClickSaveCollisionBox());
    onTap(this.deleteCollisionBtn, () => this.onClickDeleteCollisionBox());
    return this;
  }

  updateCollisionCubeStatus(hasDefense: boolean, hasAttack: boolean, takesAttack = !hasAttack): void {
    this.defenseCollisionCubeLabel.text = boxRowText(BOX_KIND.DEFENSE, hasDefense);
    this.attackCollisionCubeLabel.text = boxRowText(BOX_KIND.ATTACK, hasAttack);
    setShown(!hasDefense, this.addDefenseCollisionBtn);
    setShown(takesAttack, this.addAttackCollisionBtn);
  }

  open(kind: BOX_KIND, box: BoxColliderData | undefined): void {
    if (!box) return void baseTips.openView('当前碰撞数据为空');
    const draft = structuredClone(box);
    settle(draft);
    this.fields.show(draft);
    this.selectBoxColliderDataType = kind;
    show(this.editorCollisionCubeNode, this.deleteCollisionBtn);
    hide(this.saveCollisionBtn);
    this.owner.preview.outline(kind, box);
  }

  close(): void {
    this.fields.show(null);
    hide(this.editorCollisionCubeNode);
  }

  /**
   * Saves the open box if it was changed. The screen's own save button calls this first, so that no box is forgotten.
   */
  saveChanged(): Promise<void> | null {
    return this.saveCollisionBtn.node.activeInHierarchy ? this.onClickSaveCollisionBox() : null;
  }

  private onEditBoxCollisionChange(): void {
    show(this.saveCollisionBtn);
    this.owner.preview.outline(this.selectBoxColliderDataType, this.boxColliderData);
  }

  private async onClickSaveCollisionBox(): Promise<void> {
    const box = this.boxColliderData;
    if (!box) return;
    // The screen gets a copy, so this box has no unsaved changes any more.
    settle(box);
    await this.owner.onSave(this.selectBoxColliderDataType, structuredClone(box));
  }

  private onClickDeleteCollisionBox(): void {
    const kind = this.selectBoxColliderDataType;
    void askBeforeLoss(BOX_TEXTS[kind].question, () => {
      this.fields.show(null);
      hide(this.saveCollisionBtn, this.deleteCollisionBtn);
      this.owner.preview.outline(kind, null);
      this.owner.onDelete(kind);
    });
  }
}
register('BoxEditor', BoxEditor);
