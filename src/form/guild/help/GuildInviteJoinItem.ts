/*
 * Offers players of the town who have no guild, up to ten at a time, to be invited singly or by
 * the page. updateGuildInviteJoinList fills a queue, and each refresh moves the next players from
 * it to the page that the base class shows. Invitations go to the server, but paging does not.
 */
import { onTap } from '../../../components/base';
import { guildOf } from '../../../data/guildOf';
import { guildServerData } from '../../../data/guildServerData';
import { roleServerData } from '../../../data/roleServerData';
import { onRequest, request } from '../../../dialog/request';
import { slideTips } from '../../../dialog/slideTips';
import { type Button, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { RoomRoleData } from '../../../protocols/records';
import { CandidatePanel } from './CandidatePanel';
import { GuildInviteJoinListItem } from './GuildInviteJoinListItem';

const PAGE_SIZE = 10;

/**
 * Undefined without a guild, or without a selected player, as on an empty page. Nothing is sent
 * then.
 */
function invite(role: RoomRoleData | undefined) {
  const guild = guildServerData.getGuildData();
  return guild && role ? logicClient.ApiInviteJoinGuild(guild.guildId, role.uin) : undefined;
}

/** The players in the town who have no guild. They can be invited, a page at a time. */
export class GuildInviteJoinItem extends CandidatePanel<RoomRoleData> {
  inviteAllBtn!: Button;
  inviteJoinBtn!: Button;
  refreshBtn!: Button;
  /** The players for the next pages. */
  arrRoomRoleDataList: RoomRoleData[] = [];

  protected get buttons() {
    return [this.inviteAllBtn, this.inviteJoinBtn, this.refreshBtn];
  }

  async bindComponent(): Promise<void> {
    await this.bindList(GuildInviteJoinListItem);
    onRequest(this.inviteJoinBtn, () => invite(this.selected), {
      as: 'toast',
      lost: null,
      granted: () => slideTips.addTips('邀请成功'),
    });
    onTap(this.inviteAllBtn, () => this.onClickInviteAllJoin());
    onTap(this.refreshBtn, () => this.refreshRoomRoleDataList());
  }

  updateGuildInviteJoinList(): void {
    // filter makes a new array, so taking pages out of it leaves the town's own list untouched.
    this.arrRoomRoleDataList = roleServerData.getRoomRoleDataList().filter((role) => !guildOf(role).guildId);
    this.refreshRoomRoleDataList();
  }

  refreshRoomRoleDataList(): void {
    // splice removes what it returns, so a player is not offered twice from one queue. 23 players
    // make pages of 10, 10 and 3; the next page is empty, which switches the buttons off.
    this.showPage(this.arrRoomRoleDataList.splice(0, PAGE_SIZE));
  }

  private async onClickInviteAllJoin(): Promise<void> {
    const isEmptied = await this.dealWithAll((role) => request(null, () => invite(role), { refusal: '' }));
    // The empty page has switched off all three buttons, but more players may be waiting in the
    // queue.
    if (isEmptied) this.refreshBtn.interactable = true;
  }
}
register('GuildInviteJoinItem', GuildInviteJoinItem);
