/**
 * The mark with a card's star level, a figure for each level. It lies over the shoes, so that the face stays free. The
 * figure's name is the level in decimal digits.
 */
import { CARD_MAX_LEVEL } from '../../src/define';
import { starMark, starMarkWidth } from '../art/kit';
import { at } from '../art/shapes';
import type { FigureSource } from './figure';
import { still } from './motions';

export const stars = Array.from({ length: CARD_MAX_LEVEL }, (_, i): FigureSource => {
  const level = i + 1;
  return {
    path: `star/0x${String(level).padStart(8, '0')}`,
    parts: { body: at(-starMarkWidth(level) / 2, -10, starMark(level)) },
    motions: { IDLE1: still(15) },
  };
});
