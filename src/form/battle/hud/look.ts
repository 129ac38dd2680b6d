import { COLOR } from '../../../components/kit';
import type { LabelOptions } from '../../../engine';

export const hudPicture = (name: string) => `image/form/battle/${name}`;

export const NAME_SIZE = 23;

/**
 * Beside the face, in two lines if need be: still 12 px high on a phone, and where there is less room in two lines of
 * `smallestFont`. Longer names end in "…" rather than shrink.
 */
export const playerName = (charactersInLine: number, smallestFont = NAME_SIZE): LabelOptions => {
  const wrapWidth = charactersInLine * NAME_SIZE;
  const maxWidth = 2 * charactersInLine * smallestFont;
  const size = { fontSize: NAME_SIZE, smallestFont, lineHeight: smallestFont - 1 };
  return { ...size, bold: true, color: COLOR.ink, align: 'center', wrapWidth, maxWidth };
};
