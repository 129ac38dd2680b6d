import { Component, type TouchRole } from '../core/component';
import { register } from '../core/registry';
import { NodeTouchEvent } from '../input';

const PRESSED_SCALE = 1.1;

/** Sends "click" to its node, and "interactable-changed" so that the button's look can follow. */
export class Button extends Component {
  private _interactable = true;
  private _isBusy = false;

  /** Whether the button can be clicked. If not, it still takes touches, so that nothing behind it gets them. */
  get interactable(): boolean {
    return this._interactable && !this._isBusy;
  }

  set interactable(value: boolean) {
    this.change('_interactable', value);
  }

  /** Makes the button take no clicks while what it began is under way. This does not change the `interactable` that its screen has set. */
  set isBusy(value: boolean) {
    this.change('_isBusy', value);
  }

  private change(field: '_interactable' | '_isBusy', value: boolean): void {
    const before = this.interactable;
    this[field] = value;
    if (this.interactable !== before) this.node.emit('interactable-changed');
  }

  override get touchRole(): TouchRole {
    return 'control';
  }

  override onTouch({ type, touch }: NodeTouchEvent): void {
    if (type === 'touch-move') return;
    this.node.drawScale = type === 'touch-start' && this.interactable ? PRESSED_SCALE : 1;
    if (type === 'touch-end' && this.interactable)
      this.node.emit('click', new NodeTouchEvent('click', touch, this.node));
  }

  override onDisable(): void {
    this.node.drawScale = 1;
  }
}

register('Button', Button);
