/** The chapters, the signs on them, and the stage start's podium. */
import { CHAPTER_ID, MAP_TYPE } from '../../src/define';
import { counterFront } from '../art/beyond';
import {
  basket,
  basketJungle,
  basketLid,
  cover,
  eggTimer,
  ovenHeights,
  pot,
  riceBowl,
  riceMountain,
  signpost,
  stoveCity,
  teaPlain,
  wall,
} from '../art/chapter';
import { food } from '../art/figures';
import { glint, large, RIM } from '../art/focal';
import { type IconName, icon } from '../art/icons';
import { backdrop, plate } from '../art/kit';
import { label } from '../art/lettering';
import { at, box, C, dot, each, edge, line, oval, shape, star, times } from '../art/shapes';
import { CHAPTER_SIZE, ROADS } from '../tables/chapter';
import { mark, numbered, type Size, series, shield, upTo } from './marks';
import { beyond, type PictureSource } from './picture';

/**
 * Turns the chapters' drawings into pictures of several sizes, next to the signs, medals and walls
 * around them. `CHAPTERS` draws each chapter once with its roads, and that same text serves the
 * full picture and both covers. `MAPS` gives each map type an icon and a colour: the pots take the
 * colour, the shields both. Ids and type numbers become parts of the paths, so changing a number
 * in an enum renames its pictures.
 */
const MAPS: Record<string, [icon: IconName, colour: string]> = {
  [MAP_TYPE.BASE]: ['stage', C.rim],
  [MAP_TYPE.ELITE]: ['rank', C.yolkDark],
  [MAP_TYPE.DEMONIC]: ['coin', C.porcelain],
  [MAP_TYPE.NIGHTMARE]: ['cat', C.taro],
  [MAP_TYPE.HELL]: ['chilli', C.chilli],
};
/**
 * Object keys are strings, so the id is turned back into a number to find its roads. Every chapter
 * listed here needs an entry in `ROADS`, since `draw` is given it unchecked.
 */
const CHAPTERS = Object.entries({
  [CHAPTER_ID.COCOA_CITY]: stoveCity,
  [CHAPTER_ID.TOAST_CONTINENT]: ovenHeights,
  [CHAPTER_ID.EGG_TART_PLAIN]: teaPlain,
  [CHAPTER_ID.SUSHI_JUNGLE]: basketJungle,
  [CHAPTER_ID.MOUNTAIN]: riceMountain,
}).map(([id, draw]) => ({ id, svg: draw(ROADS[Number(id)]!) }));
/** From this x on, the picture of a chapter shows the mice's keep. */
const keepX = (id: string) => (Number(id) === CHAPTER_ID.SUSHI_JUNGLE ? 632 : 888);
/**
 * Elite and demonic maps have no wall in this table, so no wall picture is made for them. The base
 * wall also stands behind the chapters on their covers.
 */
const WALLS = {
  [MAP_TYPE.BASE]: wall('#3A7F78', ['#46918A', '#529E95']),
  [MAP_TYPE.NIGHTMARE]: wall('#34284F', ['#46376A', '#524178']),
  [MAP_TYPE.HELL]: wall('#6E1F1C', ['#8E2C24', '#A2382A']),
};
/**
 * The order is the order of the places, best first. The length also sets the height of the stands,
 * so a fourth medal would make each of the others one steamer taller.
 */
const MEDALS = [C.yolk, C.steel, '#D08D4E'];

const sign = (name: string, size: Size, svg: string, more?: Partial<PictureSource>) =>
  mark(`image/form/chapter/${name}`, size, svg, more);

/** A place on the podium: the better it is, the more steamers it has. */
function stand(medal: string, i: number): PictureSource {
  // With three medals, the first place (i = 0) gets 3 steamers and the last (i = 2) gets 1.
  const baskets = MEDALS.length - i;
  const badge = dot(0, 0, 16, medal, edge()) + label(i + 1, 0, 0, { size: 20, fill: C.ink });
  // Steamers are stacked upwards, 44 apart. The badge lies in the middle of the top one: for
  // three, 22 - 132 = -110, halfway between -88 and -132.
  const svg = times(baskets, (k) => at(0, -44 * k, basket())) + at(0, 22 - 44 * baskets, badge);
  // The height grows with the stack and leaves 4 free above and below. Three steamers need 140,
  // with the foot at y 136.
  return sign(`stand_${i + 1}`, [128, 44 * baskets + 8], svg, { origin: [64, 44 * baskets + 4] });
}

export const chapterPictures: PictureSource[] = [
  ...CHAPTERS.map(({ id, svg }) => ({ path: `image/chapter/chapter_${id}`, size: CHAPTER_SIZE, svg })),
  ...Object.entries(WALLS).flatMap(([type, svg]) => {
    const seen: PictureSource = { path: `image/chapter/map_type_${type}`, size: [1800, 200], svg };
    // Takes the first of the pictures that `beyond` gives for a wall, while the counter below
    // leaves out the first and takes the rest. The counter's own source is empty and isn't listed.
    return [seen, ...beyond(seen, svg).slice(0, 1)];
  }),
  ...beyond({ path: 'image/chapter/counter', size: [1800, 720], svg: '' }, counterFront()).slice(1),

  // The tiles of all pages, at half their density: players see them only while they pull the strip beyond its ends.
  sign('ground', [900, 360], at(0, 0, backdrop(1800, 720), 0.5), { origin: [0, 0] }),

  ...series('chapter/map_type_', MAPS, [50, 48], ([, colour]) => pot(colour)),
  ...series('chapter/model_', MAPS, [48, 56], ([name, colour]) => shield(colour) + icon(name, 0.62)),
  // A chapter has ten stages, and as many again may come from the editor.
  ...series('chapter/', numbered(upTo(20)), [32, 32], (index) => label(index, 0, 2, { size: 22, fill: C.enamel })),
  sign(
    'select',
    [120, 84],
    oval(2, 13, 55, 26, C.yolk, edge()) + oval(2, 13, 42, 17, '#FFF3C9', edge(2.5, C.yolkDark)),
  ),
  sign('small_star', [32, 32], star(0, 1, 14, C.yolk, edge(2.6))),
  sign('small_star_bg', [32, 32], star(0, 1, 14, C.off, edge(2.6))),
  sign('hint', [144, 52], at(-72, -25, plate(144, 34)) + shape('M-9,9 h18 l-9,16z', C.ink, 'opacity=".82"')),
  sign('unfold', [28, 20], line('M-10,-5 l10,10 l10,-10', 4, C.enamel)),
  sign('vitality', [46, 46], at(0, 0, riceBowl(), 0.9)),

  ...MEDALS.map(stand),
  sign('lid', [108, 50], basketLid()),
  sign('shelf', [48, 48], box(-24, -24, 48, 48, 11, '#A06238') + box(-24, -24, 48, 12, 0, '#E0B278'), { border: 16 }),
  sign('timer', [48, 48], eggTimer()),
  sign('more', [36, 36], dot(0, 0, 15, C.rim, edge(2.5)) + line('M-7,0 h14 M0,-7 v14', 3.5, C.enamel)),

  ...CHAPTERS.flatMap(({ id, svg }) => {
    // The wall comes first, so the chapter is drawn over it. The jungle is cut from x 632, the
    // other chapters from 888.
    const seen = cover(WALLS[MAP_TYPE.BASE] + svg, keepX(id));
    // Covers are drawn from their top left corner, hence the origin of [0, 0]. The small one
    // shrinks the same drawing by 72 / 256, about 0.28.
    return [
      sign(`cover_${id}`, [256, 256], seen, { origin: [0, 0] }),
      // A picture of its own, since a large one would lose most of its dots when it is shown so small.
      sign(`small_cover_${id}`, [72, 72], at(0, 0, seen, 72 / 256), { origin: [0, 0] }),
    ];
  }),
  sign('type_row', [48, 48], box(-22, -22, 44, 44, 14, C.rim, edge(2, C.rimDark)), { border: 20 }),
  sign(
    'chosen',
    [48, 48],
    box(-22, -22, 44, 44, 14, 'none', edge()) + box(-18, -18, 36, 36, 10, 'none', edge(5, C.yolk)),
    { border: 20 },
  ),
  sign('signpost', [220, 176], signpost()),
  sign(
    'cheer',
    [256, 200],
    each(
      [
        ['egg', -78, 1.25],
        ['bun', 78, 1.25],
        ['xiaolong', 0, 1.7],
      ] as const,
      ([name, x, scale]) => at(x, 88, large(food(name, { ...RIM, mood: 'shout' }), scale)),
    ) +
      glint(-98, -60) +
      glint(92, -70, 12),
  ),
];
