import { TimeUtil } from '../../../core/timeUtil';
import { register } from '../../../engine';
import type { GuildApply } from '../../../protocols/records';
import { GuildRoleRow } from '../GuildRoleRow';

export class GuildApplyListItem extends GuildRoleRow<GuildApply> {
  override updateItem(apply: GuildApply, index: number): Promise<void> {
    super.updateItem(apply, index);
    return this.showPlayer(apply, `申请时间:${TimeUtil.formatDate(apply.applyTime * 1000)}`);
  }
}
register('GuildApplyListItem', GuildApplyListItem);
