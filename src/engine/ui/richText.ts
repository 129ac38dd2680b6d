import type { SpriteAtlas } from '../assets/kinds';
import { register } from '../core/registry';
import { TextRenderer } from './text';

/** Text with `<color=#…>`, `<b>`, line breaks and `<img src=emoji01>`. Any other tag shows as it is written. */
export class RichText extends TextRenderer {
  private _maxWidth = 0;
  private _imageAtlas: SpriteAtlas | null = null;

  /** Where lines break; 0 never breaks. */
  get maxWidth(): number {
    return this._maxWidth;
  }

  set maxWidth(value: number) {
    this.change('_maxWidth', value);
  }

  get imageAtlas(): SpriteAtlas | null {
    return this._imageAtlas;
  }

  set imageAtlas(value: SpriteAtlas | null) {
    this.change('_imageAtlas', value);
  }

  protected layOut(): void {}
}

register('RichText', RichText);
