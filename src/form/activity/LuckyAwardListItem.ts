// Spare: a row of `LuckyCatItem`.

import { ScrollListItem } from '../../components/list';
import { MathUtil } from '../../core/mathUtil';
import { type ItemRecord, propNameOf } from '../../data/items';
import { DIST_BASE_ID_NAME } from '../../define';
import { type Label, register } from '../../engine';

/** One item that the lucky cat has given to the player. */
export class LuckyAwardListItem extends ScrollListItem<ItemRecord> {
  awardDescLabel!: Label;

  override updateItem(item: ItemRecord, index: number): void {
    super.updateItem(item, index);
    const { propsId = 0, propsCount, baseId, value } = item;
    this.awardDescLabel.text = baseId
      ? `${DIST_BASE_ID_NAME[baseId]}x${value}`
      : `${propNameOf(propsId) || MathUtil.dec2hex(propsId)}x${propsCount}`;
  }
}
register('LuckyAwardListItem', LuckyAwardListItem);
