/** What the beginner guide points with. */
import { box, C, dot, edge } from '../art/shapes';
import { mark } from './marks';
import type { PictureSource } from './picture';

/**
 * Both strokes run along one outline: the yolk one, 4 wide, covers the middle of the 8 below it
 * and leaves 2 on either side. With the stroke, 40 + 8 fills the 48 of the picture.
 */
const ringBox = box(-20, -20, 40, 40, 7, 'none', edge(8)) + box(-20, -20, 40, 40, 7, 'none', edge(4, C.yolk));
const ringRound = dot(0, 0, 77, 'none', edge(8)) + dot(0, 0, 77, 'none', edge(4, C.yolk));
const prompt = box(-30, -24, 60, 48, 14, C.enamel, edge(3));

export const guidePictures: PictureSource[] = [
  mark('image/form/guide/ring_box', [48, 48], ringBox, { border: 14 }),
  mark('image/form/guide/ring_round', [162, 162], ringRound),
  mark('image/form/guide/prompt', [64, 52], prompt, { border: 20 }),
];
