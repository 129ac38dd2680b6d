import { BinderForm, binder, isDoubleTap, onTap } from '../../components/base';
import type { Button } from '../../engine';
import type { ItemRecord } from '../base/items';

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

  /** Of several calls the last one wins. */
  abstract updateData(record: ItemRecord): Promise<void>;
}
