import type { SpriteFrame } from '../assets/kinds';
import type { DrawRole } from '../core/component';
import { register } from '../core/registry';
import { UIRenderer } from './renderer';

export class Sprite extends UIRenderer {
  grey = false;
  /** Warm lines on paper: what the player does not have yet. */
  sketched = false;
  /** Sliced pictures keep their borders when the node is larger than they are. */
  kind: 'plain' | 'sliced' = 'plain';
  /** Whether the picture hides the whole screen. What lies behind is not drawn then, and needs no memory. */
  isCover = false;
  /** Whether the node keeps its size when the picture changes. */
  customSize = false;

  /** Shows only a sector about the centre: from `fillStart`, in turns counter-clockwise from the right, on. */
  fillStart = 0;
  /** Size of the sector, 0 to 1; null shows the whole picture. */
  fillShare: number | null = null;

  private _frame: SpriteFrame | null = null;

  override get drawRole(): DrawRole {
    return this.isCover && this._frame && this.node._drawnOpacity === 1 ? 'cover' : 'item';
  }

  get frame(): SpriteFrame | null {
    return this._frame;
  }

  /** Null draws nothing and keeps the size. */
  set frame(frame: SpriteFrame | null) {
    if (frame === this._frame) return;
    this._frame = frame;
    if (frame && !this.customSize) this.node.setSize(frame.width, frame.height);
  }
}

register('Sprite', Sprite);
