import { Component } from '../core/component';
import { register } from '../core/registry';
import type { Sprite } from './sprite';

/** A bar that grows from its left or lower end or, in the filled mode, around its centre. */
export class ProgressBar extends Component {
  /** Set this before `bar`. */
  mode: 'horizontal' | 'vertical' | 'filled' = 'horizontal';
  /** Where the filled mode begins, in turns: 0.25 is the top. */
  fillStart = 0;

  private _bar: Sprite | null = null;
  private _totalLength = 0;
  private _progress = 0;

  get progress(): number {
    return this._progress;
  }

  set progress(value: number) {
    this._progress = value > 0 ? Math.min(1, value) : 0;
    this.apply();
  }

  /** The part that grows. */
  get bar(): Sprite | null {
    return this._bar;
  }

  set bar(bar: Sprite | null) {
    this._bar = bar;
    if (bar) this._totalLength ||= this.mode === 'vertical' ? bar.node.height : bar.node.width;
    this.apply();
  }

  /** Length of the full bar; by default the one that the sprite of `bar` has at first. */
  get totalLength(): number {
    return this._totalLength;
  }

  set totalLength(value: number) {
    this._totalLength = value;
    this.apply();
  }

  private apply(): void {
    const { _bar: bar, mode } = this;
    if (!bar) return;
    const { node } = bar;
    const length = this._totalLength * this._progress;
    if (mode === 'filled') {
      bar.fillStart = this.fillStart;
      bar.fillShare = this._progress;
      return;
    }
    // A picture that comes later must not undo the length.
    bar.customSize = true;
    if (mode === 'horizontal') {
      node.setAnchor(0, node.anchorY);
      node.width = length;
    } else {
      node.setAnchor(node.anchorX, 0);
      node.height = length;
    }
  }
}

register('ProgressBar', ProgressBar);
