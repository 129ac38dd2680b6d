import { register } from '../../engine';
import type { ItemRecord } from '../base/items';
import { TipPanel } from './TipPanel';

/** An empty panel that nothing uses yet. The tips of weapons are shown by `EquipTips`. */
export class GunTips extends TipPanel {
  gunData: ItemRecord | null = null;

  async updateData(record: ItemRecord): Promise<void> {
    this.gunData = record;
  }
}
register('GunTips', GunTips);
