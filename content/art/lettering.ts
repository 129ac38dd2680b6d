/** Text as outlines, so that pictures come out the same on every machine, whatever fonts it has. */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { create, type Font, type Glyph } from 'fontkit';
import { C, edge, FLAT, shape } from './shapes';

const { resolve } = createRequire(import.meta.url);
const read = (file: string) => readFileSync(resolve(`@fontsource/noto-sans-sc/${file}`));

/** The font's units in one font size. */
const EM = 1000;
/** From the middle of a line down to its baseline, in font sizes. */
const BASELINE = 0.36;
/** How much of the text lies left of its x. */
const ANCHORS = { start: 0, middle: 0.5, end: 1 };
export type Anchor = keyof typeof ANCHORS;

/** The font comes in a hundred subsets, each with a list of its characters: "U+4e00,U+4e09-4e0b". */
const SUBSETS = Object.entries<string>(JSON.parse(read('unicode.json').toString())).map(([name, list]) => ({
  name: name.replace(/[[\]]/g, ''),
  ranges: list.split(',').map((range) => range.match(/[\da-f]+/gi)!.map((hex) => Number.parseInt(hex, 16))),
}));
const opened = new Map<string, Font>();

function open(subset: string, isBold: boolean): Font {
  const file = `files/noto-sans-sc-${subset}-${isBold ? 700 : 400}-normal.woff2`;
  if (!opened.has(file)) opened.set(file, create(read(file)) as Font);
  return opened.get(file)!;
}

function glyphOf(character: string, isBold: boolean): Glyph {
  const code = character.codePointAt(0)!;
  const font = SUBSETS.filter(({ ranges }) => ranges.some((range) => range[0]! <= code && code <= range.at(-1)!))
    .map(({ name }) => open(name, isBold))
    .find((one) => one.hasGlyphForCodePoint(code));
  if (!font) throw new Error(`the font has no "${character}": draw it as a shape`);
  return font.glyphForCodePoint(code);
}

/** The path of one line of text whose middle is at the height y. */
export function lettering(text: string, x: number, y: number, size: number, anchor: Anchor, isBold: boolean): string {
  const glyphs = [...text].map((character) => glyphOf(character, isBold));
  const scale = size / EM;
  const width = glyphs.reduce((sum, { advanceWidth }) => sum + advanceWidth * scale, 0);
  let left = x - width * ANCHORS[anchor];
  let outlines = '';
  for (const { path, advanceWidth } of glyphs) {
    outlines += path.transform(scale, 0, 0, -scale, left, y + size * BASELINE).toSVG();
    left += advanceWidth * scale;
  }
  return outlines;
}

/** Text centred on the height y. Screens use engine labels; this one is for sheets and fixed pictures. */
export const label = (
  text: string | number,
  x: number,
  y: number,
  { size = 20, fill = C.text, anchor = 'middle' as Anchor, outline = '', bold = true } = {},
) =>
  shape(
    lettering(String(text), x, y, size, anchor, bold),
    fill,
    `paint-order="stroke" ${outline ? edge(size / 5, outline) : FLAT}`,
  );
