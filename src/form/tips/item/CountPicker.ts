import { follow, onTap } from '../../../components/base';
import { heldCount } from '../../../data/items';
import type { Button, EditBox, Label } from '../../../engine';
import { fillIn, onCountTyped } from '../../base/typed';
import { ItemDialog } from './ItemDialog';

/** Asks for a number of one prop. The server checks whether the player has, or can pay for, that many. */
export class CountPicker extends ItemDialog {
  override isAboutOne = true;

  startBtn!: Button;
  prevBtn!: Button;
  nextBtn!: Button;
  endBtn!: Button;
  /** Each picker has either this edit box or `countLabel`. */
  countEditBox: EditBox | null = null;
  countLabel: Label | null = null;

  propsId = 0;
  count = 1;
  maxCount = 0;

  protected hasSilentSteps = false;

  override loadForm(): void {
    super.loadForm();
    const options = this.hasSilentSteps ? { sound: null } : {};
    onTap(this.startBtn, () => this.setCount(1), options);
    onTap(this.prevBtn, () => this.setCount(Math.max(1, this.count - 1)), options);
    onTap(this.nextBtn, () => this.setCount(Math.min(this.maxCount, this.count + 1)), options);
    onTap(this.endBtn, () => this.setCount(this.maxCount), options);
    const rules = { most: () => this.maxCount, take: (count: number) => this.setCount(count) };
    if (this.countEditBox) onCountTyped(this.countEditBox, rules);
  }

  /** Shows a prop of the bag. The player can choose up to as many as he has. */
  protected pickOwned(title: string, propsId: number, first: 'one' | 'all'): void {
    this.formTitleLabel!.text = title;
    this.propsId = propsId;
    this.showProp(propsId);
    this.setCount(first === 'all' ? this.stock : 1);
    void follow(this, this.followStock);
  }

  /** The greatest number that the player can have now. */
  protected get stock(): number {
    return heldCount(this.propsId);
  }

  /**
   * Called when the stock may have changed. The chosen number stays, if there are still that many. Who can have none is
   * shown what one would do.
   */
  private followStock(): void {
    this.maxCount = this.stock;
    if (this.count > this.maxCount) this.setCount(Math.max(1, this.maxCount));
    else this.describe();
  }

  protected setCount(count: number): void {
    this.count = count;
    if (this.countEditBox) fillIn(this.countEditBox, count);
    else this.countLabel!.text = count;
    this.describe();
  }

  /** Called after each change of the count, to tell the player what it would do. */
  protected describe(): void {}
}
