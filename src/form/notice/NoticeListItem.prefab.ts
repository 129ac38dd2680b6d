/*
 * Gives a notice's line the layout that text pages use for their paragraphs.
 */
import { paragraphPrefab } from '../base/screens/textPage';
import { NoticeListItem } from './NoticeListItem';

export default paragraphPrefab(NoticeListItem);
