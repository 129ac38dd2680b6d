import { ScrollListItem } from '../../../components/list';
import { type Label, register } from '../../../engine';
import { plainWords } from '../../base/words';

/** More than the row has room for. */
const LONGEST_LINE = 200;

/** The server's words, with the names of members in them. */
export class GuildLogListItem extends ScrollListItem<string> {
  logLabel: Label | null = null;

  override updateItem(line: string, index: number): void {
    super.updateItem(line, index);
    this.logLabel!.text = plainWords(line, LONGEST_LINE);
  }
}
register('GuildLogListItem', GuildLogListItem);
