import { onTap } from '../../components/base';
import type { ItemRecord } from '../../data/items';
import { type Button, type Label, register } from '../../engine';
import { PropPanel } from './PropPanel';
import { hasWorkplace, openWorkplace } from './propKinds';

/** The tip of a currency or counter, which can't be sold or used. Its texts come from a prop that stands for it. */
export class RoleBaseTips extends PropPanel {
  propCountLabel!: Label;
  propDescLabel!: Label;
  gotoBtn!: Button;

  protected override wire(): void {
    onTap(this.gotoBtn, () => openWorkplace(this.propInfo!));
  }

  async updateData(record: ItemRecord): Promise<void> {
    const info = this.showHead(record, record.baseId);
    this.propCountLabel.text = `数量:x${record.value}`;
    this.gotoBtn.node.active = info !== undefined && hasWorkplace(info);
    if (!info) return;
    this.propDescLabel.text = info.propDesc;
    await this.showSources(info);
  }
}
register('RoleBaseTips', RoleBaseTips);
