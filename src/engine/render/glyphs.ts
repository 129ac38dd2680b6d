import { ImageSource, Rectangle, Texture } from 'pixi.js';
import type { Outline } from '../ui/text';
import { makeCanvas } from './pictures';
import { type ColoredRun, marginOf, paintRun, textWidth } from './text';

const PAGE = 1024;

/** One shared picture of single characters, for texts that change many times a second. */
class GlyphAtlas {
  /** Goes up by one with each new page. All texts then have to get their characters again. */
  generation = 0;
  private context: CanvasRenderingContext2D | null = null;
  private source: ImageSource | null = null;
  /** Pages that became full in this frame. The frame still shows them. */
  private full: ImageSource[] = [];
  /** Pages that became full in the frame before. */
  private spent: ImageSource[] = [];
  private readonly glyphs = new Map<string, Texture>();
  private isStale = false;
  private x = 0;
  private y = 0;
  private rowHeight = 0;

  /** The picture of a character with a margin around it. It has `scale` pixels for each design unit. */
  get(style: ColoredRun, outline: Outline | null, scale: number): Texture {
    const { text, fontSize, bold, color } = style;
    const key = `${text}|${fontSize}|${bold}|${color}|${outline?.color}|${outline?.width}|${scale}`;
    let glyph = this.glyphs.get(key);
    if (!glyph) {
      glyph = this.add(style, outline, scale);
      this.glyphs.set(key, glyph);
    }
    return glyph;
  }

  /** Begins a new page, so that all texts draw their characters anew. */
  clear(): void {
    if (this.context) this.context = this.newPage();
  }

  /** Called once in each frame, before drawing, because each upload sends the whole page. */
  upload(): void {
    if (this.isStale) this.source?.update();
    this.isStale = false;
    for (const page of this.spent) emptyPage(page);
    this.spent = this.full;
    this.full = [];
  }

  private add(style: ColoredRun, outline: Outline | null, scale: number): Texture {
    const margin = marginOf(outline);
    const width = Math.ceil((textWidth(style.text, style) + margin * 2) * scale);
    const height = Math.ceil((style.fontSize * 1.3 + margin * 2) * scale);
    const context = this.makeRoom(width, height);
    context.setTransform(scale, 0, 0, scale, this.x, this.y);
    paintRun(context, { ...style, x: margin, y: height / scale / 2 }, outline, scale);
    const frame = new Rectangle(this.x, this.y, width, height);
    this.x += width + 1;
    this.rowHeight = Math.max(this.rowHeight, height + 1);
    this.isStale = true;
    return new Texture({ source: this.source!, frame, orig: new Rectangle(0, 0, width / scale, height / scale) });
  }

  private makeRoom(width: number, height: number): CanvasRenderingContext2D {
    if (this.x + width > PAGE) {
      this.x = 0;
      this.y += this.rowHeight;
      this.rowHeight = 0;
    }
    if (!this.context || this.y + height > PAGE) this.context = this.newPage();
    return this.context;
  }

  /** Begins a new page. Texts that are placed already keep the old one until the next frame. */
  private newPage(): CanvasRenderingContext2D {
    const context = makeCanvas(PAGE, PAGE);
    if (this.source) this.full.push(this.source);
    if (this.isStale) this.source?.update();
    this.source = new ImageSource({ resource: context.canvas });
    this.glyphs.clear();
    this.x = this.y = this.rowHeight = 0;
    this.generation++;
    return context;
  }
}

/** Frees a page's memory. Hidden texts still refer to the page, but get new characters before they are drawn. */
function emptyPage(page: ImageSource): void {
  page.unload();
  (page.resource as HTMLCanvasElement).width = 0;
}

export const glyphAtlas = new GlyphAtlas();
