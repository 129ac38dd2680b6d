/*
 * Shows one applicant in a row, passing the application itself as the player's data, together with
 * a text that tells when he applied.
 */
import { dateText } from '../../../core/timeUtil';
import { register } from '../../../engine';
import type { GuildApply } from '../../../protocols/records';
import { GuildRoleRow } from '../GuildRoleRow';

export class GuildApplyListItem extends GuildRoleRow<GuildApply> {
  override updateItem(apply: GuildApply, index: number): Promise<void> {
    super.updateItem(apply, index);
    return this.showPlayer(apply, `申请时间:${dateText(apply.applyTime)}`);
  }
}
register('GuildApplyListItem', GuildApplyListItem);
