/*
 * Builds the dish panel from the shared dish board parts, whose bound fields `CookeryCardInfo`
 * inherits from `DishBoard`.
 */
import { prefab } from '../../engine';
import { DishBoard } from '../cookery/DishBoard';
import { dishBoardParts } from '../cookery/look';
import { CookeryCardInfo } from './CookeryCardInfo';

export default prefab(CookeryCardInfo, { name: 'cookeryCardInfo' }, (ui) => dishBoardParts(ui.for(DishBoard)));
