// biome-ignore-all format: a drawing reads best with one shape a line
/** Voting: players put a stick of bamboo into the cup of whoever wrote the best advice. */
import { label } from './lettering';
import { at, box, C, dot, each, edge, line, star, turned } from './shapes';

/** A voting stick with its foot at (0, 6). */
export const stick = (angle: number, colour: string) =>
  turned(angle, box(-7, -44, 14, 50, 4, C.wood, edge(2.5)) + dot(0, -40, 11, colour, edge(2.5)) + star(0, -40, 6.5, C.enamel));

/** A voting cup, 104 high, on (0, 0). Its sticks lean by their `angles`. */
export const cup = (angles: readonly number[]) =>
  each(angles, (angle, i) => at(angle, -98, stick(angle, [C.rim, C.chilli, C.yolk][i % 3]!), 1.6))
  + box(-48, -104, 96, 104, 12, '#8DB84E', edge()) + line('M-48,-78 h96 M-48,-24 h96', 3)
  + at(0, -51, label('票', 0, 0, { size: 36, fill: C.enamel, outline: C.ink }));
