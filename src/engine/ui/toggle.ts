import type { Node } from '../core/node';
import { register } from '../core/registry';
import { Touchable } from './touchable';

/** Raises "toggle" on its node when the player changes it, not when code does. */
export class Toggle extends Touchable {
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

  /** Shown while checked. */
  get mark(): Node | null {
    return this._mark;
  }

  set mark(mark: Node | null) {
    this._mark = mark;
    if (mark) mark.active = this._checked;
  }
}

register('Toggle', Toggle);
