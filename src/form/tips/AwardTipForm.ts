import { onTap } from '../../components/base';
import { type ItemRecord, recordAwards } from '../../data/items';
import { FormPath } from '../../define/client';
import { input, type Node, register } from '../../engine';
import { type ItemClick, PrizeForm } from './moment/PrizeForm';
import { PrizeGrid } from './moment/PrizeGrid';

/** `isNew` is false when the player looks again at awards that he received earlier. */
type Opening = [awards: readonly ItemRecord[], title: string, onClick?: ItemClick, isNew?: boolean];

/**
 * Shows what the player has received, and adds it to his history. Awards that come while it is open follow after it.
 */
export class AwardTipForm extends PrizeForm {
  static override prefabPath = FormPath.AWARD_TIP_FORM;

  maskNode!: Node;
  private readonly waiting: Opening[] = [];

  override async loadForm(): Promise<void> {
    onTap(this.maskNode, () => this.close());
    await this.setUp(PrizeGrid);
    onTap(this.closeBtn, () => this.close());
  }

  override initForm(...opening: Opening): Promise<void> {
    this.record(opening);
    return this.showOpening(opening);
  }

  override openedAgain(...opening: Opening): void {
    this.record(opening);
    this.waiting.push(opening);
  }

  override close(): void {
    const next = this.waiting.shift();
    if (next) {
      input.renew(this.node);
      void this.showOpening(next);
    } else super.close();
  }

  private record([awards, , , isNew = true]: Opening): void {
    if (isNew) recordAwards(awards);
  }

  private showOpening([awards, title, onClick]: Opening): Promise<void> {
    return this.showItems(awards, title, onClick);
  }
}
register('AwardTipForm', AwardTipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.AWARD_TIP_FORM]: AwardTipForm;
  }
}
