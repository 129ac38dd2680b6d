import { follow, onTap } from '../../components/base';
import type { Button, EditBox, Label } from '../../engine';
import { heldCount } from '../base/items';
import { ItemDialog } from './ItemDialog';

/** Reads a typed count. Anything that is not a number from 1 to `maxCount` means `maxCount`. */
export function typedCount(text: string, maxCount: number): number {
  const typed = Number.parseInt(text, 10);
  return Math.max(1, typed >= 1 && typed <= maxCount ? typed : maxCount);
}

/** Asks for a number of one prop. The server checks whether the player has, or can pay for, that many. */
export class CountPicker extends ItemDialog {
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
    onTap(this.nextBtn, () => this.setCount(Math.min(this.most, this.count + 1)), options);
    onTap(this.endBtn, () => this.setCount(this.most), options);
    const box = this.countEditBox;
    box?.node.on('text-changed', () => this.previewCount(box.text));
    box?.node.on('edit-ended', () => this.setCount(typedCount(box.text, this.maxCount)));
  }

  /** Shows a prop of the bag. The player can choose up to as many as he has. */
  protected pickOwned(title: string, propsId: number, first: 'one' | 'all'): void {
    this.formTitleLabel!.text = title;
    this.propsId = propsId;
    this.showProp(propsId);
    this.setCount(first === 'all' ? Math.max(1, this.stock) : 1);
    void follow(this, this.followStock);
  }

  /** The end of the choice. Who can have none is still shown what one would do. */
  protected get most(): number {
    return Math.max(1, this.maxCount);
  }

  /** The greatest number that the player can have now. */
  protected get stock(): number {
    return heldCount(this.propsId);
  }

  /** Called when the stock may have changed. The chosen number stays, if there are still that many. */
  private followStock(): void {
    this.maxCount = this.stock;
    if (this.count > this.most) this.setCount(this.most);
    else this.describe();
  }

  /** Updates the description while the player is typing, since he may confirm without leaving the edit box. */
  private previewCount(text: string): void {
    this.count = typedCount(text, this.maxCount);
    this.describe();
  }

  protected setCount(count: number): void {
    this.count = count;
    (this.countEditBox ?? this.countLabel)!.text = String(count);
    this.describe();
  }

  /** Called after each change of the count, to tell the player what it would do. */
  protected describe(): void {}
}
