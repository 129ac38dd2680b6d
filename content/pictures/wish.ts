/** The wheels of wishes. */
import { WISH_TYPE } from '../../src/define';
import { C, dot, edge, flame, mix, shape, times } from '../art/shapes';
import { series } from './marks';
import { onPage } from './picture';

const wheel = (colour: string) => {
  const sector = (i: number) => {
    // Angles run clockwise from the top, hence sine for x and minus cosine for y. Sector 0 goes
    // from 0.0,-200.0 to 173.2,-100.0.
    const [a, b] = [(i * Math.PI) / 3, ((i + 1) * Math.PI) / 3].map(
      (turn) => `${(200 * Math.sin(turn)).toFixed(1)},${(-200 * Math.cos(turn)).toFixed(1)}`,
    );
    return shape(`M0,0 L${a} A200,200 0 0 1 ${b}Z`, i % 2 ? C.dough : mix(colour, C.enamel, 0.55), edge(4));
  };
  const stud = (i: number) =>
    dot(207 * Math.sin((i * Math.PI) / 6), -207 * Math.cos((i * Math.PI) / 6), 6, C.yolk, edge(2.4));
  // The hub is painted after the sectors to hide the point where they meet. The studs, 6 in radius
  // at 207, stay between the sectors' edge at 200 and the rim at 216.
  return (
    dot(0, 0, 216, colour, edge(4)) +
    times(6, sector) +
    times(12, stud) +
    dot(0, 0, 40, colour, edge(4)) +
    flame(0, 2, 1.6)
  );
};

export const wishPictures = onPage('wish', [
  ...series(
    'award/round',
    { [WISH_TYPE.GENERAL]: C.rim, [WISH_TYPE.HIGH]: C.porcelain, [WISH_TYPE.DEVOUT]: C.chilli },
    [440, 440],
    wheel,
  ),
]);
