import { Texture } from 'pixi.js';
import type { TextStyle } from '../backend';
import type { Outline } from '../ui/text';
import { makeCanvas } from './pictures';
import { PassingSource } from './pixels';

/** "Noto Sans SC" comes with the game, see `ensureChineseFont`. */
export const FONT_FAMILY = '"PingFang SC","Microsoft YaHei","Noto Sans CJK SC","Noto Sans SC",sans-serif';

/** From the middle of a line down to the baseline, in font sizes. It centres Chinese characters in all these fonts. */
const BASELINE = 0.37;

/** A piece of text in one style, with its final colour. */
export interface ColoredRun extends TextStyle {
  text: string;
  x: number;
  y: number;
  color: string;
}

function fontOf({ fontSize, bold }: TextStyle): string {
  return `${bold ? 'bold ' : ''}${fontSize}px ${FONT_FAMILY}`;
}

let ruler: CanvasRenderingContext2D | null = null;
/** Widths of single characters at font size 100: line breaking asks for them one by one. */
const widths = { regular: new Map<string, number>(), bold: new Map<string, number>() };

/** Characters that are as wide as the font size in every font. */
const SQUARE = /[\u3000-\u3011\u4e00-\u9fff\uff01-\uff5e]/g;
/** As wide as they are. */
const BLANK = '\u2003';
let spareFont: typeof import('./spareFont') | null = null;

/** Loads what knows the spare font, but only on a device that has no Chinese font. */
export async function ensureChineseFont(): Promise<void> {
  ruler ??= makeCanvas(1, 1);
  ruler.font = fontOf({ fontSize: 100, bold: false });
  // This character is one flat stroke at half height. A missing character shows as a tall box or as nothing, so the
  // upper edge tells which it is. The lower edge does not help, since some browsers always report the baseline.
  const { actualBoundingBoxAscent } = ruler.measureText('一');
  if (actualBoundingBoxAscent <= 0 || actualBoundingBoxAscent > 55) spareFont = await import('./spareFont');
}

/** Whether all texts have to be drawn anew. */
export const hasNewFont = (): boolean => spareFont?.takeNews() ?? false;

export function forgetWidths(): void {
  widths.regular.clear();
  widths.bold.clear();
}

export function textWidth(text: string, style: TextStyle): number {
  const known = style.bold ? widths.bold : widths.regular;
  const single = text.length === 1;
  const cached = single ? known.get(text) : undefined;
  if (cached !== undefined) return (cached * style.fontSize) / 100;
  ruler ??= makeCanvas(1, 1);
  const font = fontOf({ fontSize: 100, bold: style.bold });
  if (ruler.font !== font) ruler.font = font;
  // Screens need the widths before the spare font is loaded, so these characters are not measured but counted.
  const measured = spareFont ? text.replace(SQUARE, '') : text;
  const width = ruler.measureText(measured).width + (text.length - measured.length) * 100;
  if (single) known.set(text, width);
  return (width * style.fontSize) / 100;
}

/** How much lower the browser's own text fields draw a line of text than the game does, in font sizes. */
export function fieldOffset(): number {
  ruler ??= makeCanvas(1, 1);
  ruler.font = fontOf({ fontSize: 100, bold: false });
  const { fontBoundingBoxAscent, fontBoundingBoxDescent } = ruler.measureText('字');
  return (fontBoundingBoxAscent - fontBoundingBoxDescent) / 200 - BASELINE;
}

/** Room around the text for its outline and for strokes that leave their box. */
export function marginOf(outline: Outline | null): number {
  return Math.ceil(outline?.width ?? 0) + 2;
}

/** Chinese characters stay blank until their file of the spare font has come. */
function drawable({ text, bold }: ColoredRun): string {
  const awaited = spareFont?.awaited(text, bold);
  return awaited?.size ? text.replace(SQUARE, (character) => (awaited.has(character) ? BLANK : character)) : text;
}

/** Draws one run at (x, y) of a canvas that has `scale` pixels for each design unit. */
export function paintRun(
  context: CanvasRenderingContext2D,
  run: ColoredRun,
  outline: Outline | null,
  scale: number,
): void {
  context.font = fontOf(run);
  // The baseline lies on whole pixels, or horizontal strokes would be blurred.
  const baseline = Math.round((run.y + run.fontSize * BASELINE) * scale) / scale;
  const text = drawable(run);
  if (outline?.width) {
    context.lineJoin = 'round';
    context.lineWidth = outline.width * 2;
    context.strokeStyle = outline.color;
    context.strokeText(text, run.x, baseline);
  }
  context.fillStyle = run.color;
  context.fillText(text, run.x, baseline);
}

/** Draws the runs as one picture. It shows the given box, whose upper left corner has to lie on whole pixels. */
export function paintText(
  runs: ColoredRun[],
  outline: Outline | null,
  left: number,
  top: number,
  width: number,
  height: number,
  scale: number,
): Texture {
  const [canvasWidth, canvasHeight] = [Math.ceil(width * scale), Math.ceil(height * scale)];
  const paint = () => {
    const context = makeCanvas(canvasWidth, canvasHeight);
    context.setTransform(scale, 0, 0, scale, -left * scale, -top * scale);
    for (const run of runs) paintRun(context, run, outline, scale);
    return context.canvas;
  };
  return new Texture({ source: new PassingSource(canvasWidth, canvasHeight, scale, paint) });
}
