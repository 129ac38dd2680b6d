import { onTap } from '../../components/base';
import { FormPath } from '../../define/constant';
import { type Node, register } from '../../engine';
import { type ItemRecord, recordAwards } from '../base/items';
import { PropGrid } from '../base/PropGrid';
import { type ItemClick, ItemListForm } from './ItemListForm';

/** `isNew` is false for a look back at what was received before. */
type Opening = [awards: readonly ItemRecord[], title: string, onClick?: ItemClick, isNew?: boolean];

/** Shows what the player has received, and writes it into his history. A list that comes meanwhile waits its turn. */
export class AwardTipForm extends ItemListForm {
  static override prefabPath = FormPath.AWARD_TIP_FORM;

  maskNode: Node | null = null;
  private readonly waiting: Opening[] = [];

  override loadForm(): Promise<void> {
    onTap(this.maskNode, () => this.close());
    return this.setUp(PropGrid, 6);
  }

  override initForm(...opening: Opening): void {
    this.record(opening);
    this.showOpening(opening);
  }

  override openedAgain(...opening: Opening): void {
    this.record(opening);
    this.waiting.push(opening);
  }

  override close(): void {
    const next = this.waiting.shift();
    if (next) this.showOpening(next);
    else super.close();
  }

  private record([awards, , , isNew = true]: Opening): void {
    if (isNew) recordAwards(awards);
  }

  private showOpening([awards, title, onClick]: Opening): void {
    this.showItems(awards, title, onClick);
  }
}
register('AwardTipForm', AwardTipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.AWARD_TIP_FORM]: AwardTipForm;
  }
}
