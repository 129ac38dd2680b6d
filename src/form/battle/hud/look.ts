import { COLOR } from '../../../components/kit';
import type { LabelOptions } from '../../../engine';

export const hudPicture = (name: string) => `image/form/battle/${name}`;

export const NAME_SIZE = 23;

/**
 * A player's name beside his face, on one or two lines. On a phone the letters are still 12 px high. Where two such
 * lines have no room, a name that needs both is written in `smallestFont`. Longer names end in "…".
 */
export const playerName = (charactersInLine: number, smallestFont = NAME_SIZE): LabelOptions => {
  const wrapWidth = charactersInLine * NAME_SIZE;
  const maxWidth = 2 * charactersInLine * smallestFont;
  const size = { fontSize: NAME_SIZE, smallestFont, lineHeight: smallestFont };
  return { ...size, bold: true, color: COLOR.ink, align: 'center', wrapWidth, maxWidth };
};
