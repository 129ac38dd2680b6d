import { Texture } from 'pixi.js';
import type { TextStyle } from '../backend';
import type { Outline } from '../ui/text';
import { PAUSES_MS, persist } from './files';
import { makeCanvas } from './pictures';
import { PassingSource } from './pixels';

/** The last named one comes with the game, see `ensureChineseFont`. */
export const FONT_FAMILY = '"PingFang SC","Microsoft YaHei","Noto Sans CJK SC","Noto Sans SC",sans-serif';

/** From the middle of a line down to the baseline, in font sizes: centres Chinese characters in every font of the stack. */
const BASELINE = 0.37;

/** A run with its colour known. */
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

/** One font size wide in every font. */
const SQUARE = /[\u3000-\u3011\u4e00-\u9fff\uff01-\uff5e]/g;
let usesSpareFont = false;

/** Only a device that cannot write Chinese by itself gets to know of the spare font. */
export async function ensureChineseFont(): Promise<void> {
  ruler ??= makeCanvas(1, 1);
  ruler.font = fontOf({ fontSize: 100, bold: false });
  // One flat stroke at half height; what stands in for a missing character is a tall box, or nothing at all. Where the
  // stroke ends is no help: some browsers let everything reach down to the baseline.
  const { actualBoundingBoxAscent } = ruler.measureText('一');
  usesSpareFont = actualBoundingBoxAscent <= 0 || actualBoundingBoxAscent > 55;
  if (usesSpareFont) await persist(() => import('./spareFont'));
}

const pauses = [...PAUSES_MS];

/** A browser asks again for subsets that failed only when their list is new to it. */
export function refetchFont(onList: () => void): void {
  const list = document.querySelector('link[href*="/spareFont"]');
  const pause = pauses.shift();
  if (!list || !pause) return;
  setTimeout(() => {
    const newList = list.cloneNode() as Element;
    newList.addEventListener('load', onList);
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
  // Screens are laid out around their texts before the spare font's subsets are here.
  const measured = usesSpareFont ? text.replace(SQUARE, '') : text;
  const width = ruler.measureText(measured).width + (text.length - measured.length) * 100;
  if (single) known.set(text, width);
  return (width * style.fontSize) / 100;
}

/** How much lower, in font sizes, the browser itself sets a line of text: it goes by the font's own height and depth. */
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
  // On whole pixels, or level strokes blur.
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

/** A picture of the runs that lie in the given box, which begins on whole pixels. */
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
