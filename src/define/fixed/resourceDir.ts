import { MODEL_TYPE } from '../enum/model';

/** The folder with the models of each type. Star badges have none. */
export const modelResourceDir: Record<number, string> = {
  [MODEL_TYPE.CARD]: 'cards',
  [MODEL_TYPE.ENEMY]: 'enemies',
  [MODEL_TYPE.BULLET]: 'bullets',
  [MODEL_TYPE.FIRE]: 'fires',
  [MODEL_TYPE.SPECIAL]: 'specials',
  [MODEL_TYPE.EQUIP]: 'equips',
  [MODEL_TYPE.SKILL]: 'skills',
  [MODEL_TYPE.PET]: 'pets',
  [MODEL_TYPE.GRID]: 'grids',
  [MODEL_TYPE.SCENE]: 'scenes',
};
