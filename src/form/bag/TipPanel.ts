import { BinderForm, binder, eachDay, follow, isDoubleTap, onTap, showAnew } from '../../components/base';
import { ObjectUtil } from '../../core/objectUtil';
import { cardServerData } from '../../data/cardServerData';
import { equipServerData } from '../../data/equipServerData';
import { propServerData } from '../../data/propServerData';
import { DATA_TYPE } from '../../define';
import type { Button } from '../../engine';
import type { ItemRecord } from '../base/items';
import { TIP_SIZE } from './places';

/** All about one item. The bag and the tip pop-ups host the same panels; in the bag they offer their actions. */
export abstract class TipPanel extends BinderForm {
  isBagForm = false;

  bindComponent(isBagForm = false): void {
    this.isBagForm = isBagForm;
    binder.bindComponent(this);
    this.wire();
  }

  /** Once, when the nodes are bound. */
  protected wire(): void {}

  /** For what acts without asking. By the second tap another item, in another panel, may lie under the finger. */
  protected onSingleTap(button: Button | null, act: () => unknown): void {
    onTap(button, () => isDoubleTap(this.node.parent!) || act());
  }

  /** Tells of the item, again whenever that has changed in the player's hands, and on each day how long it stays. */
  async show(record: ItemRecord): Promise<void> {
    let latest = record;
    let known = this.held(record);
    const update = () => {
      const held = this.held(record);
      if (!held || ObjectUtil.isEqual(held, known)) return;
      known = latest = held;
      showAnew(this);
      return this.updateData(held);
    };
    await Promise.all([eachDay(this, () => this.updateData(latest)), follow(this, update)]);
  }

  /** Outside the bag a prop's count is not that of the player's own. */
  private held({ dataType, uniqueId = '', propsId = 0 }: ItemRecord): ItemRecord | null {
    const card = dataType === DATA_TYPE.CARD && cardServerData.getCardDataByUID(uniqueId);
    const equip = dataType === DATA_TYPE.EQUIP && equipServerData.getEquipDataByUniqueId(uniqueId);
    if (card || equip) return { ...(card || equip), dataType };
    return dataType === DATA_TYPE.PROP && this.isBagForm ? { ...propServerData.getPropDataById(propsId) } : null;
  }

  /** Outside the bag its tray is as high as what it tells. Gives where that ends, from the middle of the panel. */
  fit(): number {
    return -TIP_SIZE[1] / 2;
  }

  /** Of several calls the last one wins. */
  abstract updateData(record: ItemRecord): Promise<void>;
}
