import { Component, type TouchRole } from '../core/component';
import { register } from '../core/registry';
import { NodeTouchEvent } from '../input';

const PRESSED_SCALE = 1.1;

/** Raises "click" on its node, and "interactable-changed" for whatever gives it its look. */
export class Button extends Component {
  private _interactable = true;

  /** A button that is not still takes the touch, so that nothing beneath gets it. */
  get interactable(): boolean {
    return this._interactable;
  }

  set interactable(value: boolean) {
    if (value === this._interactable) return;
    this._interactable = value;
    this.node.emit('interactable-changed');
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
