import { Component, type TouchRole } from '../core/component';
import { register } from '../core/registry';
import { NodeTouchEvent } from '../input';

const PRESSED_SCALE = 1.1;

/** Raises "click" on its node, and "interactable-changed" for whatever gives it its look. */
export class Button extends Component {
  private _interactable = true;
  private _isHeld = false;

  /** A button that is not still takes the touch, so that nothing beneath gets it. */
  get interactable(): boolean {
    return this._interactable && !this._isHeld;
  }

  set interactable(value: boolean) {
    this.change('_interactable', value);
  }

  /** Rests the button without touching what its screen has said about it. */
  set isHeld(value: boolean) {
    this.change('_isHeld', value);
  }

  private change(field: '_interactable' | '_isHeld', value: boolean): void {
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
