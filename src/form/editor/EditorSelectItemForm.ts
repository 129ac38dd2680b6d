/*
 * Shows the rows that PICKER_KINDS supplies for a kind and reports picks to the caller's callback.
 * For most kinds one pick is reported and the window closes. For card conditions the window stays
 * open, and each tap reports the whole selection anew. The form itself doesn't change the record;
 * that is left to the callback.
 */
import { TemplateForm } from '../../components/base';
import type { ScrollList } from '../../components/list';
import { EDITOR_SELECT_ITEM_TYPE, FormPath, SELECT_STATUS } from '../../define/client';
import { type Node, register } from '../../engine';
import { EditorComboBoxItem } from './EditorComboBoxItem';
import { type EditorRow, setUpRows } from './kit';
import { PICKER_KINDS, type PickedFor } from './pickerKinds';

/** `never` allows each caller to name the type of its own rows. */
type OnPick = (cell: EditorRow, row: never, isMarked: boolean, index: number) => unknown;
/**
 * Gets the marked rows in the order of the list, not in the order in which they were tapped.
 */
type OnPickSeveral = (rows: never) => unknown;

/** Lets the user pick a row from a table of types. From the conditions of a card he can pick several. */
export class EditorSelectItemForm extends TemplateForm {
  static override prefabPath = FormPath.EDITOR_SELECT_ITEM_FORM;

  itemListNode!: Node;

  private list!: ScrollList<object>;
  private kind = EDITOR_SELECT_ITEM_TYPE.CARD_BATTLE_TYPE;
  private onPick: OnPick | OnPickSeveral | null = null;

  override async loadForm(): Promise<void> {
    super.loadForm();
    this.list = await setUpRows<object>(this.itemListNode, EditorComboBoxItem, {
      columns: 4,
      callBack: (cell, row, isMarked, index) => this.pick(cell, row, isMarked, index),
    });
  }

  /** @param draft the record whose present values are marked; by default the model's stored record */
  override initForm(kind: EDITOR_SELECT_ITEM_TYPE, modelID: string, onPick: OnPick | OnPickSeveral, draft?: PickedFor) {
    this.kind = kind;
    this.onPick = onPick;
    const shown = PICKER_KINDS[kind];
    // The caller's draft goes first, since the stored record would show values that the user has
    // already changed.
    const record = draft ?? shown?.stored(modelID);
    if (!shown || !record) return;
    const rows = shown.rows(record);
    this.formTitleLabel!.text = shown.title;
    this.list.updateListData(rows.map(({ row }) => row));
    // Unmarked rows are written as well, so a mark left at the same index by an earlier list
    // doesn't remain.
    for (const [index, { isMarked }] of rows.entries()) this.mark(index, isMarked);
  }

  private pick(cell: EditorRow, row: object, isMarked: boolean, index: number): void {
    if (this.kind !== EDITOR_SELECT_ITEM_TYPE.CARD_CONDITION_TYPE) {
      // The callback runs before the window closes, and its result isn't awaited.
      (this.onPick as OnPick)(cell, row as never, isMarked, index);
      this.close();
      return;
    }
    // The mark is set first because the selection is read from the marks just below. With rows 0
    // and 2 marked, a tap on row 3 reports 0, 2 and 3; a second tap on row 0 then reports 2 and 3.
    this.mark(index, isMarked);
    const { arrItemGridDatas, distSelectItemIdx } = this.list;
    // The filter tests for truth, so it relies on UNSELECT being falsy and SELECT truthy.
    (this.onPick as OnPickSeveral)(arrItemGridDatas.filter((_, i) => distSelectItemIdx[i]) as never);
  }

  private mark(index: number, isMarked: boolean): void {
    this.list.distSelectItemIdx[index] = isMarked ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT;
    this.list.refreshMultipleGridStatus();
  }
}
register('EditorSelectItemForm', EditorSelectItemForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_SELECT_ITEM_FORM]: EditorSelectItemForm;
  }
}
