/*
 * Shows one line of the guild's log, a plain string, through the shared log row.
 */
import { register } from '../../../engine';
import { LogRow } from '../../base/rows/LogRow';

export class GuildLogListItem extends LogRow<string> {
  override updateItem(line: string, index: number): void {
    super.updateItem(line, index);
    this.showLine(line);
  }
}
register('GuildLogListItem', GuildLogListItem);
