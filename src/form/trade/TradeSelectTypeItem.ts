/*
 * Holds one choice of a filter and shows its label. The row doesn't handle taps itself;
 * TradeGoodsListItem makes the rows and attaches the handlers.
 */
import { BinderForm, binder } from '../../components/base';
import { type Label, register } from '../../engine';

export interface SelectType {
  type: number;
  label: string;
}

/** One choice of a filter's drop-down. */
export class TradeSelectTypeItem extends BinderForm {
  typeLabel!: Label;
  selectType: SelectType | null = null;

  bindComponent(): void {
    binder.bindComponent(this);
  }

  updateSelectTypeItem(choice: SelectType): void {
    this.selectType = choice;
    this.typeLabel.text = choice.label;
  }
}
register('TradeSelectTypeItem', TradeSelectTypeItem);
