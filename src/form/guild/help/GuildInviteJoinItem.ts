import { isDoubleTap, onTap } from '../../../components/base';
import { guildOf } from '../../../data/guildOf';
import { guildServerData } from '../../../data/guildServerData';
import { roleServerData } from '../../../data/roleServerData';
import { GAME_CODE } from '../../../define';
import { request } from '../../../dialog/request';
import { slideTips } from '../../../dialog/slideTips';
import { type Button, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { RoomRoleData } from '../../../protocols/records';
import { CandidatePanel } from './CandidatePanel';
import { GuildInviteJoinListItem } from './GuildInviteJoinListItem';

const PAGE_SIZE = 10;
/** Refusals that say that the player has joined a guild since he came to the town. */
const HAS_JOINED: readonly number[] = [GAME_CODE.GUILD_HAS_ALREADY, GAME_CODE.GUILD_HAS_ALREADY_GUILD];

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
    onTap(this.inviteJoinBtn, () => this.onClickInviteJoin());
    onTap(this.inviteAllBtn, () => this.onClickInviteAllJoin());
    onTap(this.refreshBtn, () => this.refreshRoomRoleDataList());
  }

  updateGuildInviteJoinList(): void {
    this.arrRoomRoleDataList = roleServerData.getRoomRoleDataList().filter((role) => !guildOf(role).guildId);
    this.refreshRoomRoleDataList();
  }

  refreshRoomRoleDataList(): void {
    this.showPage(this.arrRoomRoleDataList.splice(0, PAGE_SIZE));
  }

  /** Whoever turns out to have a guild leaves the page, and the next one is selected. */
  private async onClickInviteJoin(): Promise<void> {
    const role = this.selected;
    if (isDoubleTap(this.inviteJoinBtn.node)) return;
    let hasJoined = false;
    await request(this.inviteJoinBtn, () => invite(role), {
      as: 'toast',
      lost: null,
      granted: () => slideTips.addTips('邀请成功'),
      refused: ({ code }) => {
        hasJoined = HAS_JOINED.includes(code);
      },
    });
    if (!hasJoined) return;
    this.refreshPage(
      this.page.filter((one) => one !== role),
      ({ uin }) => uin,
    );
    this.refreshBtn.interactable = true;
  }

  private async onClickInviteAllJoin(): Promise<void> {
    const isEmptied = await this.dealWithAll(
      (role) => request(null, () => invite(role), { refusal: '' }),
      (count) => (count ? `已邀请${count}位玩家` : '邀请没有发出去'),
    );
    if (isEmptied) this.refreshBtn.interactable = true;
  }
}
register('GuildInviteJoinItem', GuildInviteJoinItem);
