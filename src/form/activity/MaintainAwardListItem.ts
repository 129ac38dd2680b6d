import { dateText } from '../../core/timeUtil';
import { type ItemRecord, itemsInText } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { DATA_TYPE, ROLE_BASE_ID } from '../../define';
import { register } from '../../engine';
import type { MaintainAwardData } from '../../protocols/records';
import { AwardRow } from '../base/rows/AwardRow';

/** The end of the last maintenance that the player was compensated for; 0 before the first. */
export const compensatedUntil = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.MAINTAIN_AWARD_TIME);

/** The operators type this list in by hand. If it can't be read, it has no goods. */
const goodsOf = ({ awardData }: MaintainAwardData): ItemRecord[] =>
  itemsInText(awardData, ({ propsId, propsCount }: ItemRecord) => ({ dataType: DATA_TYPE.PROP, propsId, propsCount }));

/** One compensation. The row has no button, because the panel's button claims all of them at once. */
export class MaintainAwardListItem extends AwardRow<MaintainAwardData> {
  override updateItem(record: MaintainAwardData, index: number): Promise<void> {
    super.updateItem(record, index);
    return this.refreshItem(record);
  }

  override refreshItem(record: MaintainAwardData): Promise<void> {
    return this.showAward({
      state: record.maintainCompleteTime <= compensatedUntil() ? 'done' : 'unmet',
      text: `领取截止时间:\n${dateText(record.awardCompleteTime)} `,
      action: '',
      goods: goodsOf(record),
    });
  }
}
register('MaintainAwardListItem', MaintainAwardListItem);
