// Spare: `EquipTips` shows the tips of weapons.

import type { ItemRecord } from '../../data/items';
import { register } from '../../engine';
import { TipPanel } from './TipPanel';

/** An empty panel for a weapon. */
export class GunTips extends TipPanel {
  gunData: ItemRecord | null = null;

  async updateData(record: ItemRecord): Promise<void> {
    this.gunData = record;
  }
}
register('GunTips', GunTips);
