/*
 * Draws the text of a component as textured quads. Each `sync` compares the component's runs,
 * colours and outline with those of the call before, and builds new pieces only if something
 * differs or the size on the screen has settled at another value. The pieces are pictures painted
 * for this text or characters from the shared glyph atlas, followed by the images within the text.
 * The quads are then laid out with the item's current matrix, even if no piece is new.
 */
import type { Texture } from 'pixi.js';
import { render } from '../core/loop';
import type { DrawItem } from '../drawList';
import { CacheMode, Label } from '../ui/label';
import { CHARACTER_REACH, TextRenderer, type TextRun } from '../ui/text';
import { glyphAtlas } from './glyphs';
import { type ScreenPicture, textureIdOf } from './pictures';
import { changes, Quad } from './quad';
import { marginOf, paintText, textWidth } from './text';
import { type Surface, View } from './view';

/** Texts that are higher than this, such as agreements, are drawn as several pictures. In canvas pixels. */
const TILE = 1024;

/** One picture of the text, at (x, y) from the upper left corner of the node's box. */
interface Piece {
  texture: Texture;
  x: number;
  y: number;
  width: number;
  height: number;
  /** Whether the texture was made for this text alone, and so is destroyed with it. */
  own: boolean;
}

/** The browser draws each text at the size that it has on the screen. Scaled, Chinese characters would be blurred. */
export class TextView extends View<TextRenderer> {
  /**
   * `declare` narrows the type without creating a field, so the array made by View stays in place.
   */
  declare readonly parts: Quad[];
  private pieces: Piece[] = [];
  /** Canvas pixels for each unit of the node's space when the text was last drawn. */
  private scale = 0;
  private lastScale = 0;

  private runs: readonly TextRun[] = [];
  /**
   * Renderers count up from 0, so -1 matches none of them and the first `sync` draws.
   */
  private revision = -1;
  private color = '';
  private outlineColor = '';
  private outlineWidth = 0;
  private generation = 0;

  sync(item: DrawItem, surface: Surface): void {
    const { matrix } = item;
    const seen = surface.density * Math.sqrt(Math.abs(matrix.a * matrix.d - matrix.b * matrix.c));
    // While a text grows or shrinks, its picture is stretched. It is drawn anew when the size stays the same.
    const isAtRest = seen === this.lastScale;
    this.lastScale = seen;
    // With a scale of 2, a settled 2.01 is off by 0.5% and keeps its picture; 2.03 is off by 1.5%
    // and is drawn anew.
    const isBlurred = isAtRest && seen > 0 && Math.abs(seen / this.scale - 1) > 0.01;
    // `noteChanges` must come first: it also stores the runs that `redraw` reads, and `||` would
    // skip it.
    if (this.noteChanges() || isBlurred) {
      // A text in motion is drawn at no less than the canvas density, even if it starts from
      // nothing. At density 2 and half size it is first painted at 2, then at 1 once it rests.
      this.scale = isAtRest && seen > 0 ? seen : Math.max(seen, surface.density);
      this.redraw();
    }
    this.lay(item, surface);
  }

  override destroy(): void {
    this.dropPictures();
  }

  /**
   * Runs are compared by identity, so a list changed in place goes unnoticed unless `revision`
   * rises too. The outline is compared by its values.
   */
  private noteChanges(): boolean {
    const { runs, revision, color, outline } = this.component;
    const outlineColor = outline?.color ?? '';
    const outlineWidth = outline?.width ?? 0;
    const isSame =
      runs === this.runs &&
      revision === this.revision &&
      color === this.color &&
      outlineColor === this.outlineColor &&
      outlineWidth === this.outlineWidth &&
      (!this.usesGlyphs || this.generation === glyphAtlas.generation);
    this.runs = runs;
    this.revision = revision;
    this.color = color;
    this.outlineColor = outlineColor;
    this.outlineWidth = outlineWidth;
    return !isSame;
  }

  private get usesGlyphs(): boolean {
    return render.dynamicAtlas && this.component instanceof Label && this.component.cacheMode === CacheMode.CHAR;
  }

  private redraw(): void {
    this.dropPictures();
    const texts = this.runs.filter((run) => !run.image && run.text.trim());
    this.pieces = this.usesGlyphs ? this.spell(texts) : this.paint(texts);
    // Images come last and so lie above the text. Each is a square of the font size, centred on
    // the run's y.
    for (const { image, x, y, fontSize } of this.runs) {
      if (!image) continue;
      const { texture } = image.picture.handle as ScreenPicture;
      this.pieces.push({ texture, x, y: y - fontSize / 2, width: fontSize, height: fontSize, own: false });
    }
    this.count = this.pieces.length;
    if (this.component instanceof Label) this.component.textureId = textureIdOf(this.pieces[0]?.texture);
    this.pieces.forEach((piece, i) => {
      this.parts[i] ??= new Quad();
      this.parts[i].show(piece.texture);
    });
  }

  private paint(texts: TextRun[]): Piece[] {
    const tiles = new Map<number, TextRun[]>();
    for (const run of texts) {
      // A run goes whole into the tile that holds its middle, so no line is cut. At scale 2, y =
      // 600 gives 1200 / 1024, tile 1.
      const tile = Math.floor((run.y * this.scale) / TILE);
      const runs = tiles.get(tile);
      if (runs) runs.push(run);
      else tiles.set(tile, [run]);
    }
    return [...tiles.values()].map((runs) => this.paintTile(runs));
  }

  private inkOf(run: TextRun): string {
    return TextRenderer.inkFor(run.color ?? this.color);
  }

  private paintTile(texts: TextRun[]): Piece {
    const { outline } = this.component;
    const margin = marginOf(outline);
    // Rounds down to a whole canvas pixel: at scale 2, 3.7 becomes 3.5.
    const wholePixel = (at: number) => Math.floor(at * this.scale) / this.scale;
    const left = wholePixel(Math.min(...texts.map((run) => run.x)) - margin);
    const right = Math.max(...texts.map((run) => run.x + run.width)) + margin;
    const top = wholePixel(Math.min(...texts.map((run) => run.y - run.fontSize * CHARACTER_REACH)) - margin);
    const bottom = Math.max(...texts.map((run) => run.y + run.fontSize * CHARACTER_REACH)) + margin;
    const runs = texts.map((run) => ({ ...run, color: this.inkOf(run) }));
    const texture = paintText(runs, outline, left, top, right - left, bottom - top, this.scale);
    return { texture, x: left, y: top, width: texture.width, height: texture.height, own: true };
  }

  /** One piece for each character. */
  private spell(texts: TextRun[]): Piece[] {
    const { outline } = this.component;
    const margin = marginOf(outline);
    const pieces: Piece[] = [];
    for (const run of texts) {
      let { x } = run;
      // Iterates by code point, so a surrogate pair stays one character.
      for (const text of run.text) {
        const texture = glyphAtlas.get({ ...run, text, color: this.inkOf(run) }, outline, this.scale);
        const { width, height } = texture;
        pieces.push({ texture, x: x - margin, y: run.y - height / 2, width, height, own: false });
        x += textWidth(text, run);
      }
    }
    this.generation = glyphAtlas.generation;
    return pieces;
  }

  private lay(item: DrawItem, surface: Surface): void {
    const { node } = this.component;
    const { matrix } = item;
    // The box's upper left corner, with y upwards: a centred 100 by 40 node gives (-50, 20).
    const left = -node.anchorX * node.width;
    const top = (1 - node.anchorY) * node.height;
    const isSharp = matrix.b === 0 && matrix.c === 0 && matrix.a > 0 && this.lastScale === this.scale;
    for (let i = 0; i < this.count; i++) {
      const { x, y, width, height } = this.pieces[i]!;
      const part = this.parts[i]!;
      part.dye(0xffffff, item.opacity);
      if (isSharp) {
        // Characters that lie between two pixels would be blurred.
        const px = Math.round((matrix.a * (left + x) + matrix.tx) * surface.density) / surface.density;
        const py = Math.round((surface.height - matrix.d * (top - y) - matrix.ty) * surface.density) / surface.density;
        part.set(matrix.a * width, 0, 0, matrix.d * height, px, py);
      } else {
        part.place(matrix, left + x, top - y, width, height, surface.height);
      }
    }
  }

  private dropPictures(): void {
    // Glyphs and images are shared with others, so only own textures are destroyed.
    for (const { texture, own } of this.pieces) {
      if (!own) continue;
      texture.destroy(true);
      changes.regroup = true;
    }
    this.pieces = [];
  }
}
