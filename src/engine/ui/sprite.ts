import type { SpriteFrame } from '../assets/kinds';
import type { DrawRole } from '../core/component';
import { register } from '../core/registry';
import { UIRenderer } from './renderer';

export class Sprite extends UIRenderer {
  grey = false;
  /** Whether the picture is drawn as brown lines on paper, as for things that the player does not have yet. */
  sketched = false;
  /** A sliced picture keeps the size of its borders when the node is larger than the picture. */
  kind: 'plain' | 'sliced' = 'plain';
  /** Whether the picture hides the whole screen. What lies behind is not drawn then, and needs no memory. */
  isCover = false;
  /** Whether the node keeps its size when the picture changes. */
  customSize = false;

  /** Where the visible sector of the picture begins: in turns, counter-clockwise from the right. See `fillShare`. */
  fillStart = 0;
  /** Size of the visible sector, 0 to 1; null shows the whole picture. */
  fillShare: number | null = null;

  private _frame: SpriteFrame | null = null;

  override get drawRole(): DrawRole {
    return this.isCover && this._frame && this.node._drawnOpacity === 1 ? 'cover' : 'item';
  }

  get frame(): SpriteFrame | null {
    return this._frame;
  }

  /** Null draws nothing, and the node keeps its size. */
  set frame(frame: SpriteFrame | null) {
    if (frame === this._frame) return;
    this._frame = frame;
    if (frame && !this.customSize) this.node.setSize(frame.width, frame.height);
  }
}

register('Sprite', Sprite);
