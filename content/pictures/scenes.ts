/** Grounds and title pictures: large, each a texture of its own. */
import { avatar, food, mouse } from '../art/figures';
import { plate } from '../art/kit';
import { at, box, C, dot, edge, line } from '../art/shapes';
import { loginMap, logo } from '../art/title';
import { type PictureSource, UI } from './picture';

const RIM = { rim: true };
const guards = (
  [
    ['pepper', 70],
    ['mooncake', 210],
    ['yam', 350],
    ['haw', 480],
    ['ice', 1120],
    ['teapot', 1250],
  ] as const
)
  .map(([kind, x]) => at(x, 450, food(kind, RIM), 1.5))
  .join('');
const heroes =
  at(130, 690, avatar('girl', RIM), 1.3) +
  at(310, 700, avatar('boy', RIM), 1.3) +
  at(480, 704, food('zongzi', RIM), 1.7);
const raiders =
  at(1390, 330, mouse('umbrella', RIM), 1.5) +
  at(1462, 694, mouse('king', RIM), 1.55) +
  at(1090, 690, mouse('scout', RIM), 1.55) +
  at(1200, 704, mouse('thimble', RIM), 1.55) +
  at(1316, 710, mouse('yarn', RIM), 1.5);

/** How busy a server group is. */
const lamps = Object.entries({ grey: C.off, green: C.scallion, yellow: C.yolk }).map(
  ([name, colour]): PictureSource => ({
    path: `image/form/base/lamp_${name}`,
    size: [22, 22],
    origin: [11, 11],
    svg: dot(0, 0, 9, colour, edge(2.5, C.enamel)),
    page: UI,
  }),
);

export const scenePictures: PictureSource[] = [
  { path: 'image/form/welcome/background', size: [1600, 720], svg: loginMap() + guards + heroes + raiders },
  { path: 'image/form/welcome/logo', size: [760, 210], origin: [24, 4], svg: logo() },
  {
    path: 'image/form/welcome/motto',
    size: [324, 42],
    origin: [2, 3],
    svg: box(0, 0, 320, 36, 18, C.chilliDark, edge()),
    page: UI,
  },
  { path: 'image/form/welcome/server', size: [380, 62], svg: plate(380, 62, 31), page: UI },
  { path: 'image/form/welcome/more', size: [12, 16], svg: line('M3,3 L9,8 L3,13', 3, C.yolk), page: UI },
  ...lamps,
];
