// biome-ignore-all format: a drawing reads best with one shape a line
/** Equipment of cooks, and the things that improve it, 48 x 48 about the middle. */
import { blowpipe, garment, medal, ring, wings } from './props';
import { stick } from './result';
import { at, box, C, dot, each, edge, ink, line, mix, shape, turned } from './shapes';

export const potLid = ink(dot(0, 0, 20, C.mint) + dot(0, 0, 13, 'none', edge(2.2, mix(C.mint, C.ink, 0.3))) + dot(0, 0, 5.5, C.chilli));
export const kettle = ink(line('M-11,-6 Q-2,-30 9,-6', 4) + shape('M12,8 L18,-8 l6,2 L17,14z', '#D8AE4A') + shape('M-19,18 Q-21,-9 -1,-9 Q18,-9 16,18Z', '#D8AE4A') + dot(-1, -10, 3.5, C.chilli));
export const necklace = ink(line('M-16,-18 Q-18,6 0,6 Q18,6 16,-18', 3) + each([-1, 1], (s) => dot(s * 16, -10, 4.5, C.chilli) + dot(s * 12, 1, 4.5, C.chilli))
  + shape('M0,0 q2,6 7,9 q6,10 -7,12 q-13,-2 -7,-12 q5,-3 7,-9z', '#F7EFE6'));
export const banner = ink(shape('M-23,-6 h46 l-5,8 l5,8 h-46 l5,-8z', C.chilliDark) + box(-15, -11, 30, 18, 4, C.chilli) + line('M-8,-2 h16', 3, C.enamel));

/** A sign for each place where equipment is worn, in the order of the places' numbers. */
export const POSITION_SIGNS = [blowpipe(C.wood, C.wood), garment(C.crust, ''), potLid, at(0, 9, wings(7), 0.34), kettle, necklace, medal(), ring, banner];

export const crystal = (colour: string) => ink(shape('M-4,20 L-20,2 L-18,-8 L-9,-6Z M4,20 L20,4 L19,-6 L10,-4Z', colour) + shape('M0,-23 L11,-11 L7,21 H-7 L-11,-11Z', colour) + line('M-3,-10 L-2,8', 2.5, '#FFF'));
export const awl = turned(40, stick('M0,-2 V22', 3, C.steel, 2.5) + ink(box(-8, -24, 16, 24, 7, C.chilli)));
export const tongs = stick('M-13,20 L0,-18 L13,20', 5, C.steel, 2.5) + ink(dot(0, -17, 6, C.rim) + dot(0, 15, 6, C.taro), 2.5);
