/*
 * A row of the editor's action list, captioned with the action's name and its ID in brackets.
 */
import { register } from '../../engine';
import type { ActionData } from '../../protocols/records';
import { EditorRow } from './kit';

export class EditorActionListItem extends EditorRow<ActionData> {
  override refreshItem(action: ActionData, index: number, field: string): void {
    // A refresh for another index than the one this row shows is ignored.
    if (index === this.scrollItemIdx) this.updateItem(action, index, field);
  }

  protected override captionOf({ actionName, actionID }: ActionData): string {
    return `${actionName}[${actionID}]`;
  }
}
register('EditorActionListItem', EditorActionListItem);
