/*
 * Places the list of offers left of the middle, with the sale's closing time centred below it.
 */
import { FONT, label, onPicture } from '../../components/kit';
import { prefab } from '../../engine';
import { FullGroupBuyItem } from './FullGroupBuyItem';

export default prefab(FullGroupBuyItem, {}, (ui) => [
  ui.scrollList('propsScrollViewNode', { size: [628, 474], at: [-118, -4] }),
  label(ui, 'endTimeLabel', { ...onPicture(FONT.note), at: [-118, -258] }),
]);
