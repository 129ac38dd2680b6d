import { COLOR } from '../../../components/kit';
import type { LabelOptions } from '../../../engine';

export const hudPicture = (name: string) => `image/form/battle/${name}`;

const NAME_SIZE = 23;

/** Beside the face, in two lines if need be: still 12 px high on a phone. Longer names end in "…" rather than shrink. */
export const playerName = (charactersInLine: number): LabelOptions => {
  const wrapWidth = charactersInLine * NAME_SIZE;
  const size = { fontSize: NAME_SIZE, smallestFont: NAME_SIZE, lineHeight: NAME_SIZE - 1 };
  return { ...size, bold: true, color: COLOR.ink, align: 'center', wrapWidth, maxWidth: 2 * wrapWidth };
};
