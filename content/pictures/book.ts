/** The collection book, cookery and training. */
import { DISHES, SKILL_BOOKS } from '../art/dishes';
import { large } from '../art/focal';
import { box, C, edge } from '../art/shapes';
import { crockery, firstStory, openBook, servingCounter, spices, trainingYard } from '../art/study';
import { DISH_NAMES, formulaID } from '../tables/cookery';
import { SCHOOLS } from '../tables/training';
import { mark, type Size } from './marks';
import type { PictureSource } from './picture';

/**
 * Lists the pictures of the book, cookery and training, whose drawings mostly come ready from the
 * art modules. Each dish is used twice under the same formula id: as a prop of 56 x 56, and three
 * times larger for the menu, where 3 x 56 gives 168. A change to a dish therefore shows in both.
 */
const prop = (propID: string, svg: string) => mark(`image/props/${propID}`, [56, 56], svg);

const cookery = (name: string, size: Size, svg: string) => mark(`image/form/cookery/${name}`, size, svg);
/**
 * The box of 100 leaves 2 on each side of its picture of 104, room for half the outline.
 */
const place = (fill: string, outline: string) => box(-50, -50, 100, 100, 17, fill, outline);

/** The menu, and each dish as large as it is served. */
const cookeryPictures: PictureSource[] = [
  ...DISH_NAMES.map((dish) => cookery(formulaID(dish), [168, 168], large(DISHES[dish], 3))),
  cookery('place', [104, 104], place('#F7E2B8', edge(2, C.crust))),
  cookery('place_taken', [104, 104], place('#FFFFFF', edge(2.5))),
  cookery('chosen', [118, 118], box(-54, -54, 108, 108, 20, 'none', edge(6, C.yolk))),
  cookery('shelf', [368, 12], box(-182, -4, 364, 8, 4, '#D9A566')),
  { path: 'image/form/cookery/crockery', size: [360, 112], svg: crockery },
  { path: 'image/form/cookery/spices', size: [360, 112], svg: spices },
];

/**
 * Books are matched to schools by position, so `SKILL_BOOKS` must keep the order of `SCHOOLS` and
 * have an entry for each one.
 */
export const bookPictures: PictureSource[] = [
  ...cookeryPictures,
  ...DISH_NAMES.map((dish) => prop(formulaID(dish), DISHES[dish])),
  ...Object.values(SCHOOLS).map(({ propID }, i) => prop(propID, SKILL_BOOKS[i]!)),
  { path: 'image/form/skill/yard', size: [760, 392], svg: trainingYard },
  { path: 'image/form/cookery/counter', size: [552, 292], svg: servingCounter },
  { path: 'image/form/collect/open_book', size: [684, 236], svg: openBook },
  { path: 'image/story/1', size: [1300, 540], svg: firstStory },
];
