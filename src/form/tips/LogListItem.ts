/*
 * Writes one line of the log into the label of its row; the index just goes on to the base class.
 */
import { ScrollListItem } from '../../components/list';
import { type Label, register } from '../../engine';

export class LogListItem extends ScrollListItem<string> {
  logLabel!: Label;

  override updateItem(line: string, index: number): void {
    super.updateItem(line, index);
    this.logLabel.text = line;
  }
}
register('LogListItem', LogListItem);
