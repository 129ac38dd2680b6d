/** Helpers for the tables of small pictures. */
import { type IconName, icon } from '../art/icons';
import { feature } from '../art/kit';
import { label } from '../art/lettering';
import { C, edge, shape } from '../art/shapes';
import type { PictureSource } from './picture';

/**
 * Turns drawings, given as SVG text, into picture records and builds the tables that name them. A
 * table goes through series, which draws one value at a time and hands the text to mark; there the
 * origin is the middle of the size unless the extra fields override it. Folder and key are joined
 * without a separator, so the folder text must end in its own slash or name prefix.
 */
export type Size = readonly [width: number, height: number];
/** A picture that is drawn around its middle. */
export const mark = (
  path: string,
  [width, height]: Size,
  svg: string,
  more: Partial<PictureSource> = {},
): PictureSource => ({
  path,
  size: [width, height],
  origin: [width / 2, height / 2],
  svg,
  ...more,
});
/** One picture for each entry of a table, named by its key. */
export const series = <T>(
  folder: string,
  table: Record<string, T>,
  size: Size,
  draw: (value: T, key: string) => string,
) => Object.entries(table).map(([key, value]) => mark(`image/form/${folder}${key}`, size, draw(value, key)));
/**
 * Keys are the position plus first: two values get 1 and 2 by default, 0 and 1 with first = 0.
 */
export const numbered = <T>(values: readonly T[], first = 1) =>
  Object.fromEntries(values.map((value, i) => [i + first, value]));

export const small = (name: IconName) => icon(name, 0.72);
export const lid = (name: IconName) => feature(name, '', { size: 58 });
export const shield = (colour: string) => shape('M-20,-22 Q0,-30 20,-22 V2 Q18,18 0,26 Q-18,18 -20,2Z', colour, edge());
export const digit = (text: string | number, size = 22) => label(text, 0, 0, { size, fill: C.enamel, outline: C.ink });

export const upTo = (count: number, first = 1) => Array.from({ length: count }, (_, i) => i + first);
/**
 * A numeric enum also maps its numbers back to names at run time; the filter drops those strings.
 */
export const values = (table: object) =>
  Object.values(table).filter((value): value is number => typeof value === 'number');
export const lids = (folder: string, table: Record<string, IconName>) =>
  Object.entries(table).map(([name, picture]) => mark(`texture/form/${folder}/${name}`, [64, 68], lid(picture)));
