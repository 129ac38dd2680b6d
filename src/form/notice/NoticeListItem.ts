import { register } from '../../engine';
import { ParagraphItem } from '../base/rows/ParagraphItem';

/** A line of a notice. */
export class NoticeListItem extends ParagraphItem {}
register('NoticeListItem', NoticeListItem);
