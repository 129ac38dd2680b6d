import { Texture } from 'pixi.js';
import type { TextStyle } from '../backend';
import type { Outline } from '../ui/text';
import { PAUSES_MS, persist } from './files';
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
let usesSpareFont = false;

/** Loads the list of the spare font's files, but only on a device that has no Chinese font. */
export async function ensureChineseFont(): Promise<void> {
  ruler ??= makeCanvas(1, 1);
  ruler.font = fontOf({ fontSize: 100, bold: false });
  // This character is one flat stroke at half height. A missing character shows as a tall box or as nothing, so the
  // upper edge tells which it is. The lower edge does not help, since some browsers always report the baseline.
  const { actualBoundingBoxAscent } = ruler.measureText('一');
  usesSpareFont = actualBoundingBoxAscent <= 0 || actualBoundingBoxAscent > 55;
  if (usesSpareFont) await persist(() => import('./spareFont'));
}

const pauses = [...PAUSES_MS];

/** Adds the list of the spare font's files again. Without this, a browser never repeats a failed download of a font. */
export function refetchFont(onList: () => void): void {
  const list = document.querySelector('link[href*="/spareFont"]');
  const pause = pauses.shift();
  if (!list || !pause) return;
  setTimeout(() => {
    const newList = list.cloneNode() as Element;
    newList.addEventListener('load', () => {
      // A browser takes in the new fonts with its next layout. Texts that are drawn before it would not ask for them.
      document.body.getBoundingClientRect();
      onList();
    });
    list.replaceWith(newList);
  }, pause);
}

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
  const measured = usesSpareFont ? text.replace(SQUARE, '') : text;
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
  if (outline?.width) {
    context.lineJoin = 'round';
    context.lineWidth = outline.width * 2;
    context.strokeStyle = outline.color;
    context.strokeText(run.text, run.x, baseline);
  }
  context.fillStyle = run.color;
  context.fillText(run.text, run.x, baseline);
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
