import { ScrollListItem } from '../../components/list';
import { type RichText, register } from '../../engine';

/** A line of an agreement. */
export class ProtocolListItem extends ScrollListItem<string> {
  descRichText: RichText | null = null;

  override updateItem(line: string, index: number): void {
    super.updateItem(line, index);
    this.descRichText!.text = line;
  }
}
register('ProtocolListItem', ProtocolListItem);
