import { Component, type TouchRole } from '../core/component';
import { register } from '../core/registry';
import { NodeTouchEvent } from '../input';

const PRESSED_SCALE = 1.1;

/** Raises "click" on its node. */
export class Button extends Component {
  /** A button that is not still takes the touch, so that nothing beneath gets it. */
  interactable = true;

  override get touchRole(): TouchRole {
    return 'keep';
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
