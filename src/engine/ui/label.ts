import { register } from '../core/registry';
import { TextRenderer } from './text';
import { fitLine, flowText, SMALLEST_FONT } from './textFlow';

export const CacheMode = { NONE: 0, BITMAP: 1, CHAR: 2 } as const;
export type CacheMode = (typeof CacheMode)[keyof typeof CacheMode];

/** One line takes the size of its text; with a `wrapWidth` the text breaks there and the height follows. */
export class Label extends TextRenderer {
  /** CHAR draws single characters from a shared picture, for texts that change many times a second. */
  cacheMode: CacheMode = CacheMode.NONE;
  /** Names of the texture and font last drawn with, for whoever sorts by them. */
  textureId = '';
  fontId = 'default';

  private _wrapWidth = 0;
  private _maxWidth = 0;
  private _smallestFont = SMALLEST_FONT;

  /** A text that is wider, all its lines in a row, shrinks, and at the smallest size ends in "…". 0 sets no limit. */
  get maxWidth(): number {
    return this._maxWidth;
  }

  set maxWidth(value: number) {
    this.change('_maxWidth', value);
  }

  /** For what has to be read at a glance on a phone, too. */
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
    const { text, fontSize } = this._maxWidth > 0 ? fitLine(this, this._maxWidth, this._smallestFont) : this;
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
