/** What cells show: props, cards, mice, what players wear, and their star marks. */
import { CARD_MAX_STAR, ROLE_BASE_ID } from '../../src/define';
import { avatar, FOODS, food, mouse, PARTS } from '../art/figures';
import { type IconName, icon, iconNames } from '../art/icons';
import { starMark } from '../art/kit';
import { at, C, dot, edge, shape, star } from '../art/shapes';
import { THING_PARTS } from '../art/things';
import { BADGES, BOSSES, FOOD_IDS, type FoodName, HIGHER_FORMS, MOUSE_IDS, type MouseName, THINGS } from '../cast';
import { CELLS, type PictureSource } from './picture';

const names = <K extends string>(table: Record<K, unknown>) => Object.keys(table) as K[];
const LOOK = { rim: true, only: PARTS.slice(1) };

/** Item cells are 68 x 68; their frame leaves 56. */
const inCell = (path: string, svg: string): PictureSource => ({
  path,
  size: [56, 56],
  origin: [28, 28],
  svg,
  page: CELLS,
});
const prop = (name: string, svg: string) => inCell(`image/props/${name}`, svg);

// ---------------------------------------------------------------- props
const CURRENCIES: Partial<Record<ROLE_BASE_ID, IconName>> = {
  [ROLE_BASE_ID.COIN]: 'coin',
  [ROLE_BASE_ID.MONEY]: 'ingot',
  [ROLE_BASE_ID.RECHARGE_POINT]: 'bag',
  [ROLE_BASE_ID.EXP]: 'book',
  [ROLE_BASE_ID.CHEESE]: 'garlic',
  [ROLE_BASE_ID.VIP]: 'rank',
  [ROLE_BASE_ID.INSURANCE]: 'gem',
};
const props = [
  ...iconNames.map((name) => prop(name, icon(name))),
  ...Object.entries(CURRENCIES).map(([id, name]) => prop(id, icon(name))),
];

// ---------------------------------------------------------------- food and mice
/** Card cells are 118 x 72, the food stands left of the middle. */
const CARD = { width: 118, height: 72 };
const inCard = (id: string, svg: string): PictureSource => ({
  path: `image/card/${id}`,
  size: [CARD.width - 8, CARD.height - 8],
  origin: [-4, -4],
  svg,
  page: CELLS,
});
const foodIDs = [
  ...names(FOOD_IDS).map((name) => [FOOD_IDS[name], name] as const),
  ...HIGHER_FORMS.map(({ modelID, base }) => [modelID, base] as const),
];
const foodIn = (name: FoodName, x: number, y: number, scale: number) =>
  at(x, y - (FOODS[name].lift ?? 0) * scale, food(name, LOOK), scale);
/** Bosses and tall hats have to bend. */
const SHRINK: Partial<Record<MouseName, number>> = {
  king: 0.6,
  general: 0.56,
  umbrella: 0.86,
  spring: 0.82,
  candle: 0.8,
};
const mouseIn = (name: MouseName, x: number, y: number, scale: number) =>
  at(x, y, mouse(name, LOOK), scale * (SHRINK[name] ?? 1));
const head = (name: MouseName) =>
  `<clipPath id="head">${dot(0, 0, 50, C.ink)}</clipPath>` +
  dot(0, 0, 52, C.chilli, edge(4)) +
  dot(0, 0, 45, C.dough, edge(2)) +
  `<g clip-path="url(#head)">${at(8, 74, mouse(name, LOOK), 0.78)}</g>`;

const fighters = [
  ...foodIDs.flatMap(([id, name]) => [prop(id, foodIn(name, -1, 25, 0.62)), inCard(id, foodIn(name, 42, 74, 0.88))]),
  ...names(MOUSE_IDS).flatMap((name) => {
    const id = MOUSE_IDS[name];
    const small = mouseIn(name, 2, 26, 0.52);
    return [inCell(`image/enemy/${id}`, small), prop(id, small), inCard(id, mouseIn(name, 46, 72, 0.68))];
  }),
  ...BOSSES.map(
    (name): PictureSource => ({
      path: `image/boss_head/${MOUSE_IDS[name]}`,
      size: [110, 110],
      origin: [55, 55],
      svg: head(name),
      page: CELLS,
    }),
  ),
];

// ---------------------------------------------------------------- what players wear
const coat = (outfit: Parameters<typeof avatar>[0]) =>
  at(-2, 27, avatar(outfit, { only: ['back', 'leg1', 'leg2', 'body', 'face', 'arms'], rim: true }), 0.28);
const pipe = (name: 'blowpipe' | 'iceBlowpipe') =>
  at(-31, 28, THING_PARTS[name].tool.replace(/<circle[^>]*fill="#FCD9B4"[^>]*\/>/, ''), 0.55);
const medal =
  shape('M-12,-24 H12 L6,2 H-6Z', C.chilli, edge()) +
  dot(0, 8, 16, C.yolk, edge()) +
  dot(0, 8, 11, '#FFE2A0', edge(2)) +
  star(0, 8, 8, C.chilli, edge(2));
const equipment = [
  prop(THINGS.boyApron.modelID, coat('boy')),
  prop(THINGS.girlApron.modelID, coat('girl')),
  prop(THINGS.winterCoat.modelID, coat('winter')),
  prop(THINGS.blowpipe.modelID, pipe('blowpipe')),
  prop(THINGS.iceBlowpipe.modelID, pipe('iceBlowpipe')),
  ...BADGES.map(({ modelID }) => prop(modelID, medal)),
  prop(THINGS.catGem.modelID, icon('cat')),
];

// ---------------------------------------------------------------- star marks
const stars = Array.from({ length: CARD_MAX_STAR }, (_, i) => i + 1).flatMap((level) =>
  ['image/star', 'image/form/card'].map(
    (folder): PictureSource => ({
      path: `${folder}/${level}`,
      size: [level > 9 ? 45 : 36, 20],
      origin: [1, 2],
      svg: starMark(level),
      page: CELLS,
    }),
  ),
);

export const cellPictures: PictureSource[] = [...props, ...fighters, ...equipment, ...stars];
