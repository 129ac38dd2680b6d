/*
 * Fills one row of the recalled players' table from a server record. Whether the player is found
 * among the room's roles decides between the invite button and the offline text, and a tap on the
 * button goes through inviteOrFindTeam.
 */
import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { dateText } from '../../core/timeUtil';
import { plainName } from '../../core/words';
import { roleServerData } from '../../data/roleServerData';
import { type Button, type Label, register } from '../../engine';
import type { RecallRoleData } from '../../protocols/records';
import { inviteOrFindTeam } from './recall';

/** A player who was called back. While he is in town, he can be invited to a team. */
export class RecallRoleListGrid extends ScrollListItem<RecallRoleData> {
  roleNameLabel!: Label;
  uinLabel!: Label;
  dateLabel!: Label;
  teamCountLabel!: Label;
  statusLabel!: Label;
  inviteBtn!: Button;

  /**
   * Presence is looked up at this moment, so a row shows a later change only when it is updated
   * again.
   */
  override updateItem(record: RecallRoleData, index: number): void {
    super.updateItem(record, index);
    const { uin, roleName = '', lastLoginTime, teamCount } = record;
    const isInTown = roleServerData.getRoomRoleDataByUin(uin) !== undefined;
    this.roleNameLabel.text = plainName(roleName);
    this.uinLabel.text = uin;
    // A missing or zero time leaves the cell blank instead of showing a date made from 0.
    this.dateLabel.text = lastLoginTime ? dateText(lastLoginTime) : '';
    this.teamCountLabel.text = teamCount;
    this.statusLabel.text = isInTown ? '' : '未在线';
    this.inviteBtn.node.active = isInTown;
    // Set with each record, since the handler holds that record's uin and roleName. The invitation
    // gets the raw name, not the plainName text of the label.
    onTap(this.inviteBtn, () => inviteOrFindTeam(this.inviteBtn, uin, roleName));
  }
}
register('RecallRoleListGrid', RecallRoleListGrid);
