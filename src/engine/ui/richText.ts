import type { SpriteAtlas } from '../assets/kinds';
import { register } from '../core/registry';
import { type Align, TextRenderer } from './text';
import { flowText, type Span } from './textFlow';

const TOKENS =
  /<color=["']?(#[\da-fA-F]{3,8})["']?>|<(\/color|b|\/b)>|<img src=["']?([\w-]+)["']?\s*\/?>|&(lt|gt|amp);|[^<&]+|[<&]/g;
const ENTITIES: Record<string, string> = { lt: '<', gt: '>', amp: '&' };

/** Text with `<color=#…>`, `<b>`, line breaks and `<img src=emoji01>`. Any other tag shows as it is written. */
export class RichText extends TextRenderer {
  protected override _align: Align = 'left';
  private _wrapWidth = 0;
  private _imageAtlas: SpriteAtlas | null = null;

  /** The width at which lines break; 0 for lines of any length. */
  get wrapWidth(): number {
    return this._wrapWidth;
  }

  set wrapWidth(value: number) {
    this.change('_wrapWidth', value);
  }

  get imageAtlas(): SpriteAtlas | null {
    return this._imageAtlas;
  }

  set imageAtlas(value: SpriteAtlas | null) {
    this.change('_imageAtlas', value);
  }

  protected layOut(): void {
    const flowed = flowText(this.parse(), this, this._wrapWidth);
    this.runs = flowed.runs;
    this.node.setSize(flowed.width, flowed.height);
  }

  private parse(): Span[] {
    const spans: Span[] = [];
    const colors: string[] = [];
    let boldness = this.bold ? 1 : 0;
    for (const [token, color, tag, image, entity] of this.text.matchAll(TOKENS)) {
      if (color) colors.push(color);
      else if (tag === '/color') colors.pop();
      else if (tag) boldness += tag === 'b' ? 1 : -1;
      else {
        const frame = image ? (this._imageAtlas?.frame(image) ?? null) : null;
        const text = entity ? ENTITIES[entity]! : token;
        if (frame || !image) spans.push({ text, bold: boldness > 0, color: colors.at(-1) ?? null, image: frame });
      }
    }
    return spans;
  }
}

/** Makes a `RichText` show typed text exactly as it was typed. Only the tags in `keepTags` still work. */
export function escapeRich(text: string, keepTags: readonly string[] = []): string {
  return text.replace(/<\/?(\w+)[^<>]*>|[&<>]/g, (found, tag?: string) =>
    tag && keepTags.includes(tag)
      ? found
      : found.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;'),
  );
}

register('RichText', RichText);
