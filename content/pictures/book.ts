/** The collection book, cookery and training. */
import { DISHES, SKILL_BOOKS } from '../art/dishes';
import { firstStory, openBook, servingCounter, trainingYard } from '../art/study';
import { DISH_NAMES, formulaID } from '../tables/cookery';
import { SCHOOLS } from '../tables/training';
import { mark } from './marks';
import { onPage } from './picture';

const prop = (propID: string, svg: string) => mark(`image/props/${propID}`, [56, 56], svg);

export const bookPictures = onPage('book', [
  ...DISH_NAMES.map((dish) => prop(formulaID(dish), DISHES[dish])),
  ...Object.values(SCHOOLS).map(({ propID }, i) => prop(propID, SKILL_BOOKS[i]!)),
  { path: 'image/form/skill/yard', size: [760, 392], svg: trainingYard },
  { path: 'image/form/cookery/counter', size: [760, 392], svg: servingCounter },
  { path: 'image/form/collect/open_book', size: [684, 236], svg: openBook },
  { path: 'image/story/1', size: [1300, 540], svg: firstStory },
]);
