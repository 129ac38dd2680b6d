/** The look of screens where players draw prizes: a picture at the left, draw props and buttons at the right. */
import { COLOR, HEADING, label, picture, plate } from '../../../components/kit';
import type { Bound, Button, Entry, Label, Ui } from '../../../engine';

type Pair = readonly [x: number, y: number];

export const DRAW_PANEL = { size: [1180, 640], at: [0, -26] } as const;
export const SCENE = { size: [680, 568], at: [-220, -8] } as const;
/** The middle of the right side, which is 424 wide. */
export const SIDE_X = 348;

export const drawPicture = (name: string) => `image/form/draw/${name}`;

/** Places for cells on a circle, clockwise from the top. */
export const ring = <C>(ui: Ui<C>, count: number, radius: number): Entry[] =>
  Array.from({ length: count }, (_, i) => {
    const turn = (2 * Math.PI * i) / count;
    return ui.plain({
      name: `slot${i}`,
      at: [Math.round(radius * Math.sin(turn)), Math.round(radius * Math.cos(turn))],
    });
  });

/** How many draw props the player holds, and the plus that sells more. */
export const purse = <C>(ui: Ui<C>, icon: Entry, count: Bound<C, Label>, buy: Bound<C, Button>, at: Pair): Entry =>
  plate(ui, { size: [168, 38], at }, [
    ui.plain({ at: [-66, 0] }, [icon]),
    label(ui, count, { ...HEADING, color: COLOR.enamel, maxWidth: 90 }),
    ui.button(buy, { sprite: picture('plus'), at: [66, 0] }),
  ]);
