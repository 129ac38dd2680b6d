import { BinderForm, binder, eachDay, follow, isDoubleTap, onTap, showAnew } from '../../components/base';
import { ObjectUtil } from '../../core/objectUtil';
import { cardServerData } from '../../data/cardServerData';
import { equipServerData } from '../../data/equipServerData';
import type { ItemRecord } from '../../data/items';
import { propServerData } from '../../data/propServerData';
import { DATA_TYPE } from '../../define';
import type { Button } from '../../engine';
import { TIP_SIZE } from './tipMeasures';

/** The base of the panels about an item, in the bag and in tip pop-ups. Most of their buttons are only for the bag. */
export abstract class TipPanel extends BinderForm {
  isBagForm = false;

  bindComponent(isBagForm = false): void {
    this.isBagForm = isBagForm;
    binder.bindComponent(this);
    this.wire();
  }

  /** Sets up the buttons. Called once, when the nodes are bound. */
  protected wire(): void {}

  /**
   * For buttons that act without asking. The second half of a double tap is ignored, because the panel may already show
   * another item by then.
   */
  protected onSingleTap(button: Button | null, act: () => unknown): void {
    onTap(button, () => isDoubleTap(this.node.parent!) || act());
  }

  /** Shows an item. Draws it again when it changes, and every day, since the text tells how long it lasts. */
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

  /**
   * The player's own record of the item. Null for props outside the bag: there the tip may show the count of an award,
   * which the player's own count must not replace.
   */
  private held({ dataType, uniqueId = '', propsId = 0 }: ItemRecord): ItemRecord | null {
    const card = dataType === DATA_TYPE.CARD && cardServerData.getCardDataByUID(uniqueId);
    const equip = dataType === DATA_TYPE.EQUIP && equipServerData.getEquipDataByUniqueId(uniqueId);
    if (card || equip) return { ...(card || equip), dataType };
    return dataType === DATA_TYPE.PROP && this.isBagForm ? { ...propServerData.getPropDataById(propsId) } : null;
  }

  /** Returns the height (y) at which the content ends. Outside the bag, the panel is only as high as its content. */
  fit(): number {
    return -TIP_SIZE[1] / 2;
  }

  /** If called again while loading, only the last call counts. */
  abstract updateData(record: ItemRecord): Promise<void>;
}
