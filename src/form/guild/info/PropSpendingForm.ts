import { BaseForm, follow } from '../../../components/base';
import { heldCount, propRecord } from '../../../data/items';
import type { Button, Node } from '../../../engine';
import { showItem } from '../../base/PropGrid';
import { hasGuild } from '../rules';

/** The base of the guild's screens that use up a prop. A cell shows how many of it the player has. */
export abstract class PropSpendingForm extends BaseForm {
  override onlyWhile = hasGuild;

  closeBtn!: Button;
  propNode!: Node;
  protected abstract readonly propID: string;

  override initForm(): Promise<void> {
    return follow(this, this.notifyUpdatePropData);
  }

  notifyUpdatePropData(): void {
    showItem(this.propNode, propRecord(this.propID, heldCount(this.propID)));
  }
}
