import { Component } from '../core/component';
import { register } from '../core/registry';
import type { Sprite } from './sprite';

export class ProgressBar extends Component {
  private _mode: 'horizontal' | 'vertical' | 'filled' = 'horizontal';
  private _bar: Sprite | null = null;
  private _totalLength = 0;
  private _fillStart = 0;
  private _progress = 0;

  get progress(): number {
    return this._progress;
  }

  set progress(value: number) {
    this._progress = value;
  }

  get bar(): Sprite | null {
    return this._bar;
  }

  /** The part that grows. It is anchored at its left or lower end, without being moved. */
  set bar(bar: Sprite | null) {
    this._bar = bar;
  }

  get mode(): 'horizontal' | 'vertical' | 'filled' {
    return this._mode;
  }

  set mode(value: 'horizontal' | 'vertical' | 'filled') {
    this._mode = value;
  }

  /** Length of the full bar; 0 takes the one it was given with. */
  get totalLength(): number {
    return this._totalLength;
  }

  set totalLength(value: number) {
    this._totalLength = value;
  }

  /** Where the filled mode begins, in turns: 0.25 is the top. */
  get fillStart(): number {
    return this._fillStart;
  }

  set fillStart(value: number) {
    this._fillStart = value;
  }
}

register('ProgressBar', ProgressBar);
