// Nothing uses this yet: weapons are told by `EquipTips`.

import { register } from '../../engine';
import type { ItemRecord } from '../base/items';
import { TipPanel } from './TipPanel';

/** A panel that shows nothing of its record. */
export class GunTips extends TipPanel {
  gunData: ItemRecord | null = null;

  async updateData(record: ItemRecord): Promise<void> {
    this.gunData = record;
  }
}
register('GunTips', GunTips);
