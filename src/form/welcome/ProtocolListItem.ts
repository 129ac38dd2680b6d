import { register } from '../../engine';
import { ParagraphItem } from '../base/rows/ParagraphItem';

/** A line of an agreement. */
export class ProtocolListItem extends ParagraphItem {}
register('ProtocolListItem', ProtocolListItem);
