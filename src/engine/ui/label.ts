import { register } from '../core/registry';
import { TextRenderer } from './text';
import { fitLines, flowText, SMALLEST_FONT } from './textFlow';

export const CacheMode = { NONE: 0, BITMAP: 1, CHAR: 2 } as const;
export type CacheMode = (typeof CacheMode)[keyof typeof CacheMode];

/** A text, which gives the node its size. With a `wrapWidth` lines break there, and only the height changes. */
export class Label extends TextRenderer {
  /** CHAR draws single characters from a shared picture, for texts that change many times a second. */
  cacheMode: CacheMode = CacheMode.NONE;
  /** Texture and font with which the text was last drawn. The code that saves draw calls sorts texts by these. */
  textureId = '';
  fontId = 'default';

  private _wrapWidth = 0;
  private _maxWidth = 0;
  private _smallestFont = SMALLEST_FONT;

  /** A wider text shrinks, and at its smallest size it is cut off with "…". 0 sets no limit. */
  get maxWidth(): number {
    return this._maxWidth;
  }

  set maxWidth(value: number) {
    this.change('_maxWidth', value);
  }

  /** The smallest font size to which `maxWidth` shrinks the text. Set more for texts that must be easy to read. */
  get smallestFont(): number {
    return this._smallestFont;
  }

  set smallestFont(value: number) {
    this.change('_smallestFont', value);
  }

  get wrapWidth(): number {
    return this._wrapWidth;
  }

  set wrapWidth(value: number) {
    this.change('_wrapWidth', value);
  }

  protected layOut(): void {
    const { bold, lineHeight, align } = this;
    const { text, fontSize } = this._maxWidth > 0 ? fitLines(this, this._maxWidth, this._smallestFont) : this;
    const flowed = flowText(
      [{ text, bold, color: null, image: null }],
      { fontSize, lineHeight, align },
      this._wrapWidth,
    );
    this.runs = flowed.runs;
    this.node.setSize(flowed.width, flowed.height);
  }
}

register('Label', Label);
