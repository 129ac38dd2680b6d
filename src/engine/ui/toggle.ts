import { Component, type TouchRole } from '../core/component';
import type { Node } from '../core/node';
import { register } from '../core/registry';
import type { NodeTouchEvent } from '../input';

/** A check box. It sends "toggle" to its node when the player changes it, but not when code does. */
export class Toggle extends Component {
  interactable = true;

  private _checked = false;
  private _mark: Node | null = null;

  get checked(): boolean {
    return this._checked;
  }

  set checked(value: boolean) {
    this._checked = value;
    if (this._mark) this._mark.active = value;
  }

  /** The node that shows while the box is checked. */
  get mark(): Node | null {
    return this._mark;
  }

  set mark(mark: Node | null) {
    this._mark = mark;
    if (mark) mark.active = this._checked;
  }

  override get touchRole(): TouchRole {
    return 'control';
  }

  override onTouch({ type }: NodeTouchEvent): void {
    if (type !== 'touch-end' || !this.interactable) return;
    this.checked = !this.checked;
    this.node.emit('toggle', this);
  }
}

register('Toggle', Toggle);
