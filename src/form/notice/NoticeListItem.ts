import { register } from '../../engine';
import { ProtocolListItem } from '../welcome/ProtocolListItem';

/** A line of a notice. */
export class NoticeListItem extends ProtocolListItem {}
register('NoticeListItem', NoticeListItem);
