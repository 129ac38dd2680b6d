import type { CookeryInfo } from '../../config/records/cookery';
import { register } from '../../engine';
import { CookeryGrid } from '../base/CookeryGrid';

/** The chosen dish on the plate of honour: large, without a cell around it, and in its colours whether learnt or not. */
export class ServedDish extends CookeryGrid {
  static override readonly prefabPath = 'prefabs/form/cookery/ServedDish';

  protected override showDish({ formulaID }: CookeryInfo): void {
    this.parts.setPicture('itemIconNode', `image/form/cookery/${formulaID}`);
  }

  protected override showGround(): void {}
}
register('ServedDish', ServedDish);
