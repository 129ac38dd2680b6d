/*
 * Writes the caption and the count into a row each time updateItem is called.
 */
import { BinderForm } from '../../components/base';
import { fixed } from '../../define/fixed';
import { type Label, register } from '../../engine';

/** How many maps of one type a chapter has. */
export class EditorMapCountItem extends BinderForm {
  mapCountText!: Label;
  mapCountLabel!: Label;

  updateItem(mapType: number, count: number): void {
    // A type without an entry in the table is shown by its number: 9 would give 类型9关卡数量:
    this.mapCountText.text = `${fixed.distMapTypeData[mapType]?.mapTypeName ?? `类型${mapType}`}关卡数量:`;
    this.mapCountLabel.text = count;
  }
}
register('EditorMapCountItem', EditorMapCountItem);
