import type { SpriteFrame } from '../assets/kinds';
import { backend } from '../backend';
import type { Align, TextRun } from './text';

/** Text in one style, or a picture. */
export interface Span {
  text: string;
  bold: boolean;
  /** Null takes the component's colour. */
  color: string | null;
  image: SpriteFrame | null;
}

interface FlowStyle {
  fontSize: number;
  lineHeight: number;
  align: Align;
}

interface Flowed {
  runs: TextRun[];
  width: number;
  height: number;
}

const SHARE_LEFT = { left: 0, center: 0.5, right: 1 } as const;
/** The widths of a text's parts, added up, differ from the width of the whole text by less than this. */
const ROUNDING = 0.01;

/** Puts spans into lines. A `limit` above 0 is the width at which lines break. Latin words stay whole if possible. */
export function flowText(spans: readonly Span[], style: FlowStyle, limit = 0): Flowed {
  const lines = new LineBreaker(style.fontSize, limit).breakLines(spans);
  const widths = lines.map((line) => line.reduce((sum, run) => sum + run.width, 0));
  const width = limit || Math.max(0, ...widths);
  lines.forEach((line, i) => {
    let x = (width - widths[i]!) * SHARE_LEFT[style.align];
    for (const run of line) {
      run.x = x;
      run.y = (i + 0.5) * style.lineHeight;
      x += run.width;
    }
  });
  return { runs: lines.flat(), width, height: lines.length * style.lineHeight };
}

/** Smaller texts cannot be read on a phone. */
export const SMALLEST_FONT = 18;

/**
 * The largest font size at which all lines of a text fit into `limit`. If even the `smallest` is too large, its end is
 * cut off.
 */
export function fitLines(line: { text: string; fontSize: number; bold: boolean }, limit: number, smallest: number) {
  let { fontSize } = line;
  const widthOf = (text: string) => backend.textWidth(text, { fontSize, bold: line.bold });
  const fits = (text: string) => text.split('\n').every((part) => widthOf(part) <= limit + ROUNDING);
  while (fontSize > smallest && !fits(line.text)) fontSize -= 1;
  if (fits(line.text)) return { text: line.text, fontSize };
  let kept = '';
  for (const character of line.text) {
    if (!fits(`${kept}${character}…`)) break;
    kept += character;
  }
  return { text: `${kept}…`, fontSize };
}

const WHOLE_LINES = /\n|[^\n]+/g;
/** Punctuation that ends what stands before it, also after a space: "确定 ?". */
const CLOSING = /(?: ?[，。、；：！？）》”,;:!?)])*/;
/** A Latin word or another character, with the punctuation around it. */
const WORDS = new RegExp(`[（《“]*(?:[\\x21-\\x7e]+|[^\\n])${CLOSING.source}`, 'gu');
/** The last two Chinese characters of a paragraph, so that none stands alone in the last line. */
const ENDING = new RegExp(`\\p{Script=Han}{2}${CLOSING.source}(?! *[^ \\n])`, 'u');
/** Finds what no line break divides, unless it is wider than a line. */
let unbroken = new RegExp(`\n|${ENDING.source}|${WORDS.source}`, 'gu');

/** From now on, no line break divides these Chinese words either. */
export function keepWhole(words: readonly string[]): void {
  const longestFirst = [...words].sort((one, other) => other.length - one.length);
  const alone = WORDS.source.replace('(?:', `(?:${longestFirst.map((word) => `${word}|`).join('')}`);
  unbroken = new RegExp(`\n|${ENDING.source}|${alone}`, 'gu');
}

class LineBreaker {
  private line: TextRun[] = [];
  private readonly lines = [this.line];
  private x = 0;

  constructor(
    private readonly fontSize: number,
    private readonly limit: number,
  ) {}

  breakLines(spans: readonly Span[]): TextRun[][] {
    for (const span of spans) {
      if (span.image) this.put(span, '');
      else for (const piece of this.piecesOf(span.text)) this.put(span, piece);
    }
    return this.lines;
  }

  private piecesOf(text: string): string[] {
    return text.match(this.limit ? unbroken : WHOLE_LINES) ?? [];
  }

  private put(span: Span, text: string): void {
    if (text === '\n') {
      this.newLine();
      return;
    }
    const width = span.image ? this.fontSize : backend.textWidth(text, { fontSize: this.fontSize, bold: span.bold });
    const isTooWide = this.limit > 0 && this.x + width > this.limit + ROUNDING;
    if (isTooWide && width > this.limit) {
      const words = text.match(WORDS) ?? [];
      const parts = words.length < 2 && text.length > 2 ? [...text] : words;
      if (parts.length > 1) {
        for (const part of parts) this.put(span, part);
        return;
      }
    }
    if (isTooWide && this.x > 0) this.newLine();
    if (isTooWide && text === ' ') return;
    this.add(span, text, width);
  }

  private add(span: Span, text: string, width: number): void {
    const last = this.line.at(-1);
    const isSameStyle = last && !last.image && !span.image && last.bold === span.bold && last.color === span.color;
    if (isSameStyle) {
      last.text += text;
      last.width += width;
    } else {
      this.line.push({ ...span, text, x: 0, y: 0, width, fontSize: this.fontSize });
    }
    this.x += width;
  }

  private newLine(): void {
    this.line = [];
    this.lines.push(this.line);
    this.x = 0;
  }
}
