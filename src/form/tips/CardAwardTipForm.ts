/*
 * Shows a list of cards under a title, with the layout and behaviour of `PrizeForm`. `loadForm`
 * sets up the grid that `initForm` then fills.
 */
import type { ItemRecord } from '../../data/items';
import { FormPath } from '../../define/client';
import { register } from '../../engine';
import { CardPrizeGrid } from './moment/CardPrizeGrid';
import { type ItemClick, PrizeForm } from './moment/PrizeForm';

/** Lists cards, such as those that the automatic upgrade has raised. */
export class CardAwardTipForm extends PrizeForm {
  static override prefabPath = FormPath.CARD_AWARD_TIP_FORM;

  override loadForm(): Promise<void> {
    // The grid for cards is what sets this screen apart from `AwardTipForm`, which uses
    // `PrizeGrid`.
    return this.setUp(CardPrizeGrid);
  }

  override initForm(cards: readonly ItemRecord[], title: string, onClick?: ItemClick): Promise<void> {
    // Unlike `AwardTipForm`, it doesn't add the items to the player's history.
    return this.showItems(cards, title, onClick);
  }
}
register('CardCardAwardTipForm', CardAwardTipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CARD_AWARD_TIP_FORM]: CardAwardTipForm;
  }
}
