import { ScrollListItem } from '../../../components/list';
import { type Label, register } from '../../../engine';

export class GuildLogListItem extends ScrollListItem<string> {
  logLabel: Label | null = null;

  override updateItem(line: string, index: number): void {
    super.updateItem(line, index);
    this.logLabel!.text = line;
  }
}
register('GuildLogListItem', GuildLogListItem);
