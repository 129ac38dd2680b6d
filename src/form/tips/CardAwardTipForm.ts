import { FormPath } from '../../define/constant';
import { register } from '../../engine';
import { CardGrid } from '../base/CardGrid';
import type { ItemRecord } from '../base/items';
import { type ItemClick, ItemListForm } from './ItemListForm';

/** Lists cards, such as those that the automatic upgrade has raised. */
export class CardAwardTipForm extends ItemListForm {
  static override prefabPath = FormPath.CARD_AWARD_TIP_FORM;

  override loadForm(): Promise<void> {
    return this.setUp(CardGrid, 4);
  }

  override initForm(cards: readonly ItemRecord[], title: string, onClick?: ItemClick): void {
    this.showItems(cards, title, onClick);
  }
}
register('CardCardAwardTipForm', CardAwardTipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CARD_AWARD_TIP_FORM]: CardAwardTipForm;
  }
}
