/** Grounds and title pictures: large, each a texture of its own. */
import { avatar, food, mouse } from '../art/figures';
import { at } from '../art/shapes';
import { loginMap, logo } from '../art/title';
import type { PictureSource } from './picture';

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

export const scenePictures: PictureSource[] = [
  { path: 'image/form/welcome/background', size: [1600, 720], svg: loginMap() + guards + heroes + raiders },
  { path: 'image/form/welcome/logo', size: [760, 210], origin: [24, 4], svg: logo() },
];
