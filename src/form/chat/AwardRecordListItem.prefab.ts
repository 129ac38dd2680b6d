/*
 * Lays out one row of the chat window's award record: a gift icon with a single line of text
 * beside it.
 */
import { LEFT, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { AwardRecordListItem } from './AwardRecordListItem';

export default prefab(AwardRecordListItem, { size: [608, 44], sprite: picture('section_light') }, (ui) => [
  ui.plain({ sprite: 'image/icon/gift', scale: 0.6, at: [-278, 0] }),
  label(ui, 'awardPropLabel', { ...LEFT, maxWidth: 540, at: [-252, 0] }),
]);
