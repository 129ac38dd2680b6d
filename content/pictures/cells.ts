/** What cells show: cards and mice, and their star marks. */
import { CARD_MAX_STAR, DIST_CURRENCY_PROP } from '../../src/define';
import { FOOD_LOOKS, food, mouse, PARTS } from '../art/figures';
import { starMark, starMarkWidth } from '../art/kit';
import { at, C, dot, edge } from '../art/shapes';
import { BOSSES, FOOD_FORMS, FOOD_IDS, MOUSE_IDS, type MouseName } from '../cast';
import type { PictureSource } from './picture';

const names = <K extends string>(table: Record<K, unknown>) => Object.keys(table) as K[];
const LOOK = { rim: true, only: PARTS.slice(1) };

/** Item cells are 68 x 68; their frame leaves 56. */
const inCell = (path: string, svg: string): PictureSource => ({
  path,
  size: [56, 56],
  origin: [28, 28],
  svg,
});
const prop = (name: string, svg: string) => inCell(`image/props/${name}`, svg);

// ---------------------------------------------------------------- food and mice
/** Card cells are 118 x 72, the food stands left of the middle. */
const CARD = { width: 118, height: 72 };
const inCard = (id: string, svg: string): PictureSource => ({
  path: `image/card/${id}`,
  size: [CARD.width - 8, CARD.height - 8],
  origin: [-4, -4],
  svg,
});
type FoodLook = keyof typeof FOOD_LOOKS;
/** Tall foods are drawn smaller, so that their hats fit into the card. */
const TALL: Partial<Record<FoodLook, number>> = { crabXiaolong: 0.74, soupXiaolong: 0.73, lolita: 0.94 };
/** How far from the card's left edge a food stands, so that the price doesn't cover what it holds. */
const PLACE: Partial<Record<FoodLook, number>> = { crabXiaolong: 32 };
const foodIn = (look: FoodLook, x: number, y: number, usual: number) => {
  const scale = usual * (TALL[look] ?? 1);
  return at(x, y - (FOOD_LOOKS[look].lift ?? 0) * scale, food(look, LOOK), scale);
};
/** Bosses and mice with tall hats are drawn smaller, so that they fit into the cell. */
const SHRINK: Partial<Record<MouseName, number>> = {
  king: 0.6,
  general: 0.56,
  baron: 0.54,
  empress: 0.6,
  marshal: 0.52,
  umbrella: 0.86,
  spring: 0.82,
  candle: 0.8,
  cracker: 0.85,
  ladder: 0.88,
};
const mouseIn = (name: MouseName, x: number, y: number, scale: number) =>
  at(x, y, mouse(name, LOOK), scale * (SHRINK[name] ?? 1));
const head = (name: MouseName) =>
  `<clipPath id="head">${dot(0, 0, 50, C.ink)}</clipPath>` +
  dot(0, 0, 52, C.chilli, edge(4)) +
  dot(0, 0, 45, C.dough, edge(2)) +
  `<g clip-path="url(#head)">${at(8, 74, mouse(name, LOOK), 0.78)}</g>`;

const fighters = [
  ...FOOD_FORMS.flatMap(({ modelID, look }) => [
    prop(modelID, foodIn(look, -1, 25, 0.62)),
    inCard(modelID, foodIn(look, PLACE[look] ?? 42, 74, 0.88)),
  ]),
  ...names(FOOD_IDS).map((name) => inCell(`image/train/${FOOD_IDS[name]}`, foodIn(name, -1, 25, 0.62))),
  ...names(MOUSE_IDS).flatMap((name) => {
    const id = MOUSE_IDS[name];
    const small = mouseIn(name, 2, 26, 0.52);
    // Some mice have the number of a currency. Among the props, that number's picture is the currency.
    const asProp = id in DIST_CURRENCY_PROP ? [] : [prop(id, small)];
    return [inCell(`image/enemy/${id}`, small), ...asProp, inCard(id, mouseIn(name, 46, 72, 0.68))];
  }),
  ...BOSSES.map(
    (name): PictureSource => ({
      path: `image/boss_head/${MOUSE_IDS[name]}`,
      size: [110, 110],
      origin: [55, 55],
      svg: head(name),
    }),
  ),
];

// ---------------------------------------------------------------- star marks
const stars = Array.from({ length: CARD_MAX_STAR }, (_, i) => i + 1).flatMap((level) =>
  ['image/star', 'image/form/card'].map(
    (folder): PictureSource => ({
      path: `${folder}/${level}`,
      size: [starMarkWidth(level) + 2, 24],
      origin: [1, 2],
      svg: starMark(level),
    }),
  ),
);

export const cellPictures: PictureSource[] = [...fighters, ...stars];
