// biome-ignore-all format: a drawing reads best with one shape a line
/** The steamer that is opened for whoever receives something. */
import { icon } from '../art/icons';
import { at, box, C, dark, dot, each, edge, FLAT, light, line, oval, shape, star } from '../art/shapes';
import type { PictureSource } from './picture';


/**
 * Draws a single picture, an opened steamer, by joining parts from back to front. `basket` draws
 * just the front wall of a tier whose rim is at y; its rim sags, which is why the middle tag sits
 * 5 lower than the outer two. The goods are joined before the walls, so their lower parts seem to
 * be inside.
 */
const basket = (y: number) =>
  shape(`M-88,${y} v36 q88,30 176,0 v-36 q-88,30 -176,0Z`, C.wood)
  + shape(`M52,${y + 10} v33 q20,-3 34,-8 v-32 q-14,4 -34,7Z`, dark(C.wood), FLAT)
  + line(`M-88,${y + 18} q88,30 176,0`, 2.4)
  + each([-48, 0, 48], (x) => box(x - 4, y + (x ? 19 : 24), 8, 18, 3, C.chilli, edge(2.2)));

const lid = shape('M-84,0 q4,-44 84,-46 q80,2 84,46 q-84,24 -168,0Z', light(C.wood))
  + line('M-44,8 q4,-34 32,-53 M44,8 q-4,-34 -32,-53 M0,12 v-57', 2.2, dark(C.wood))
  + shape('M-84,0 v12 q84,26 168,0 v-12 q-84,24 -168,0Z', C.wood)
  + box(-17, -60, 34, 16, 8, C.chilli);

const puff = (x: number, y: number, scale: number) =>
  at(x, y, each([[-13, 3, 11], [0, -4, 14], [14, 4, 10]], ([dx, dy, r]) => dot(dx, dy, r, C.enamel, FLAT)), scale);

/**
 * The outline set on the group passes to the shapes that name none of their own. The tiers are 36
 * apart, exactly a wall's height, so the upper one's lower edge at 58 meets the lower one's rim.
 */
const steamer = `<g ${edge(3.5)}>${
  oval(0, 112, 100, 15, C.ink, `${FLAT} opacity=".25"`)
  + puff(-84, -22, 1) + puff(88, -6, 0.8)
  + oval(0, 22, 88, 19, dark(C.wood))
  + at(-48, 6, icon('coin', 1.15)) + at(50, 8, icon('ingot', 1.2)) + at(0, -4, icon('gift', 1.6))
  + basket(58) + basket(22)
  + `<g transform="translate(14 -74) rotate(13)">${lid}</g>`
}</g>${star(-88, -84, 13, C.yolk)}${star(-58, -116, 8, C.enamel)}${star(102, 46, 8, C.yolk)}`;

export const awardPictures: PictureSource[] = [
  { path: 'image/form/award/steamer', size: [232, 272], origin: [116, 140], svg: steamer },
];
