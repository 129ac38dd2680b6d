// biome-ignore-all format: a drawing reads best with one shape a line
/** The mail box: its paper, its postman and the stamp. */
import { food } from '../art/figures';
import { glint, large } from '../art/focal';
import { icon } from '../art/icons';
import { at, box, C, dot, edge, FLAT, flame, ink, line, oval, shape, times, turned, turnedAt } from '../art/shapes';
import { STAMP } from '../tables/mail';
import { mark } from './marks';
import type { PictureSource } from './picture';


const stripe = (x: number, y: number, i: number) => shape(`M${x + 8},${y} h22 l-8,10 h-22z`, i % 2 ? C.rim : C.chilli);

/** A sheet with the stripes of a fast letter along its upper and lower edge. */
const paper = (width: number, height: number) => {
  const count = Math.floor((width - 20) / 40);
  const left = (width - count * 40 + 10) / 2;
  return box(2, 2, width - 4, height - 4, 14, '#FFFDF6', edge(2, C.crust))
    + times(count, (i) => stripe(left + i * 40, 10, i) + stripe(left + i * 40, height - 20, i));
};

const tooth = (x: number, y: number) => dot(x, y, 4, C.enamel);
const teeth = times(5, (i) => tooth(i * 8 - 16, -20) + tooth(i * 8 - 16, 20)) + times(4, (i) => tooth(-17, i * 8 - 12) + tooth(17, i * 8 - 12));
const stamp = turned(-8, ink(teeth, 4) + teeth + box(-17, -20, 34, 40, 0, C.enamel) + box(-13, -16, 26, 32, 2, C.rim) + ink(flame(0, 2, 0.8), 2));

/** The dumpling who brings the letters. */
const postman = at(-8, 56, large(food('xiaolong'), 1.35)) + turnedAt(46, 24, 14, icon('mail', 1.05));

/** A tea caddy on a pole, with nothing in its slot. */
const letterBox = oval(0, 150, 150, 14, C.ink, 'opacity=".18"') + ink(
  box(-62, 10, 24, 140, 10, C.wood)
  + box(-130, -110, 160, 136, 22, C.rim) + shape('M4,-108 h4 q20,2 20,22 v90 q0,20 -24,20z', C.rimDark, FLAT)
  + box(-140, -132, 180, 34, 14, C.chilli) + dot(-50, -140, 12, C.yolk)
  + box(-102, -76, 104, 18, 9, C.ink) + line('M-116,-84 v40', 5, C.mint), 4)
  + at(-50, -16, icon('mail', 1.3)) + at(78, 148, large(food('xiaolong', { mood: 'sleepy' }), 1.7)) + glint(120, -40, 10);

export const mailPictures: PictureSource[] = [
  { path: 'image/form/mail/letter', size: [664, 520], svg: paper(664, 520) },
    { path: 'image/form/mail/draft', size: [776, 520], svg: paper(776, 520) },
    mark('image/form/mail/postman', [160, 140], postman),
    mark('image/form/mail/empty', [340, 340], letterBox),
    mark('image/form/mail/chosen', [64, 64], box(-29, -29, 58, 58, 13, 'none', edge(5, C.yolk)), { border: 22 }),
    mark('image/form/mail/unread', [60, 30], box(-28, -13, 56, 26, 13, C.chilli, edge(2, C.enamel))),
    mark('image/form/mail/read', [26, 26], dot(0, 0, 11, C.scallion) + line('M-5,0 l4,4 7,-8', 3, '#FFF')),
  mark(`image/props/${STAMP}`, [56, 56], stamp),
];
