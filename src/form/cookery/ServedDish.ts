import type { CookeryInfo } from '../../config/records/cookery';
import { register } from '../../engine';
import { CookeryGrid } from '../base/CookeryGrid';

/** The chosen dish, large and without a cell around it. It has its colours even if it isn't learnt yet. */
export class ServedDish extends CookeryGrid {
  protected override showDish({ formulaID }: CookeryInfo): void {
    this.parts.setPicture('itemIconNode', `image/form/cookery/${formulaID}`);
  }

  protected override showGround(): void {}
}
register('ServedDish', ServedDish);
