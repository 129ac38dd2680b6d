/*
 * Builds the row of the past-goods shop from the shared offer layout and adds a tilted discount
 * tag with fixed text.
 */
import { FONT, onPicture, text } from '../../components/kit';
import { HistoryActivityItem } from './HistoryActivityItem';
import { offerPrefab } from './offerLooks';

export default offerPrefab(HistoryActivityItem, (ui) => [
  ui.plain({ sprite: 'image/form/draw/tag', at: [-118, 56], angle: 12 }, [text(ui, '8折', onPicture(FONT.note))]),
]);
