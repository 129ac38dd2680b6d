// Spare: no menu leads to this panel.

import { analysesActivityConfig } from '../../../config/analysesActivityConfig';
import { ACTIVITY_ID } from '../../../define';
import { register } from '../../../engine';
import { GuildRechargeItem } from './GuildRechargeItem';

/** The awards for what the player himself recharges. They are listed even while the activity isn't running. */
export class GuildRoleRechargeItem extends GuildRechargeItem {
  override async updateGuildRechargeData(): Promise<void> {
    const [info] = analysesActivityConfig.getActivityInfoByActivityId(ACTIVITY_ID.GUILD_ROLE_RECHARGE);
    this.titleLabel.text = info?.title;
    this.entryList.updateListData(info?.arrActivityAwardInfoList);
  }
}
register('GuildRoleRechargeItem', GuildRoleRechargeItem);
