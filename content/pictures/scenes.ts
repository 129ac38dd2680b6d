/** Grounds and title pictures: large, each a texture of its own. */
import { aroundCityWall } from '../art/beyond';
import { avatar, food, mouse, PARTS } from '../art/figures';
import { icon } from '../art/icons';
import { plate } from '../art/kit';
import { at, box, C, dot, edge, line, oval, turned } from '../art/shapes';
import { loginMap, logo } from '../art/title';
import { beyond, type PictureSource } from './picture';

const LOOK = { rim: true };
const ON_AIR = { ...LOOK, only: PARTS.slice(1) };

/** The figures on the welcome screen. `side` and `up` are how far each reaches to the sides and above its feet. */
const crowd: [name: string, svg: string, scale: number, side: number, up: number][] = [
  ...(['pepper', 'mooncake', 'stove', 'xiaolong', 'ice', 'teapot'] as const).map((name): (typeof crowd)[number] => [
    name,
    food(name, LOOK),
    1.5,
    82,
    134,
  ]),
  ['zongzi', food('zongzi', LOOK), 1.7, 76, 136],
  ['girl', avatar('girl', LOOK), 1.3, 96, 252],
  ['boy', avatar('boy', LOOK), 1.3, 98, 256],
  ['umbrella', mouse('umbrella', ON_AIR), 1.5, 70, 176],
  ['king', mouse('king', LOOK), 1.55, 136, 244],
  ['scout', mouse('scout', LOOK), 1.55, 76, 144],
  ['thimble', mouse('thimble', LOOK), 1.55, 72, 154],
  ['yarn', mouse('yarn', LOOK), 1.5, 74, 140],
];
const figures = crowd.map(
  ([name, svg, scale, side, up]): PictureSource => ({
    path: `image/form/welcome/${name}`,
    size: [2 * side, up + 20],
    origin: [side, up],
    svg: at(0, 0, svg, scale),
  }),
);

/** Who can't tell grey from green sees the cross. */
const CLOSED = line('M-4,-4 L4,4 M-4,4 L4,-4', 3, C.offText);
/** The lamps that tell how busy a server group is. */
const lamps = Object.entries({ grey: C.off, green: C.scallion, yellow: C.yolk }).map(
  ([name, colour]): PictureSource => ({
    path: `image/form/base/lamp_${name}`,
    size: [22, 22],
    origin: [11, 11],
    svg: dot(0, 0, 9, colour, edge(2.5, C.enamel)) + (name === 'grey' ? CLOSED : ''),
  }),
);

/** A mechanic who turns the big wheels. He is seen while a new version is installed. */
const mechanic =
  oval(75, 76, 75, 70, '#F5DDB0') +
  at(112, 48, turned(12, icon('gear', 1.7))) +
  at(118, 108, turned(-10, icon('gear', 1.2))) +
  at(58, 138, food('chestnut', LOOK), 1.4);

const cityWall: PictureSource = { path: 'image/form/welcome/background', size: [1600, 720], svg: loginMap() };

export const scenePictures: PictureSource[] = [
  cityWall,
  ...beyond(cityWall, aroundCityWall()),
  { path: 'image/form/welcome/logo', size: [760, 218], origin: [24, 12], svg: logo() },
  {
    path: 'image/form/welcome/motto',
    size: [324, 42],
    origin: [2, 3],
    svg: box(0, 0, 320, 36, 18, C.chilliDark, edge()),
  },
  { path: 'image/form/welcome/server', size: [380, 62], svg: plate(380, 62, 31) },
  { path: 'image/form/welcome/more', size: [12, 16], svg: line('M3,3 L9,8 L3,13', 3, C.yolk) },
  {
    path: 'image/form/welcome/steam',
    size: [64, 64],
    origin: [32, 32],
    svg: dot(0, 0, 30, '#FFF4DC'),
  },
  { path: 'image/form/welcome/update', size: [150, 150], svg: mechanic },
  ...figures,
  ...lamps,
];
