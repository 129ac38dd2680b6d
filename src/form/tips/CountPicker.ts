import { follow, onTap } from '../../components/base';
import type { Button, EditBox, Label } from '../../engine';
import { heldCount } from '../base/items';
import { ItemDialog } from './ItemDialog';

/** Whatever is no count within the bound means "all of them". */
export function typedCount(text: string, maxCount: number): number {
  const typed = Number.parseInt(text, 10);
  return Math.max(1, typed >= 1 && typed <= maxCount ? typed : maxCount);
}

/** Asks how many of one prop. Whether the player has or can pay that many is for the server to say. */
export class CountPicker extends ItemDialog {
  startBtn!: Button;
  prevBtn!: Button;
  nextBtn!: Button;
  endBtn!: Button;
  /** A picker has one of these two. */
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
    const box = this.countEditBox;
    box?.node.on('text-changed', () => this.previewCount(box.text));
    box?.node.on('edit-ended', () => this.setCount(typedCount(box.text, this.maxCount)));
  }

  /** Opens on a prop of the bag, with all that the player has of it as the bound. */
  protected pickOwned(title: string, propsId: number, first: 'one' | 'all'): void {
    this.formTitleLabel!.text = title;
    this.propsId = propsId;
    this.showProp(propsId);
    this.setCount(first === 'all' ? this.stock : 1);
    void follow(this, this.followStock);
  }

  /** How many the player could pick now. */
  protected get stock(): number {
    return heldCount(this.propsId);
  }

  /** The count that he has chosen or is typing stays, as far as the stock reaches. */
  private followStock(): void {
    this.maxCount = this.stock;
    if (this.count > Math.max(1, this.maxCount)) this.setCount(Math.max(1, this.maxCount));
    else this.describe();
  }

  /** The player may confirm straight from the box: what he reads beside it is what he would get then. */
  private previewCount(text: string): void {
    this.count = typedCount(text, this.maxCount);
    this.describe();
  }

  protected setCount(count: number): void {
    this.count = count;
    (this.countEditBox ?? this.countLabel)!.text = String(count);
    this.describe();
  }

  /** Says what the count would do; runs after each of its changes. */
  protected describe(): void {}
}
