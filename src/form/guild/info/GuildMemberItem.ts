import { BinderForm, binder, newestRequest, onTap, setShown } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { formMgr } from '../../../core/formMgr';
import { guildServerData } from '../../../data/guildServerData';
import { roleServerData } from '../../../data/roleServerData';
import { FRIEND_TYPE } from '../../../define';
import { FormPath } from '../../../define/constant';
import { type Button, type Node, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildMember } from '../../../protocols/records';
import { baseTips } from '../../tips/BaseTips';
import { type Call, onRequest, type Reply } from '../../tips/request';
import { fetchTotals } from '../memberTotals';
import { ownPost, postActions, sortMembers } from '../rules';
import { GuildMemberListItem } from './GuildMemberListItem';

/** The members, and what the player's post lets him do to the selected one. */
export class GuildMemberItem extends BinderForm {
  upPostBtn: Button | null = null;
  downPostBtn: Button | null = null;
  expelGuildBtn: Button | null = null;
  transferGuildBtn: Button | null = null;
  addFriendBtn: Button | null = null;
  memberBtn: Button | null = null;
  guildButtonNode: Node | null = null;
  memberListNode: Node | null = null;
  memberList: ScrollList<GuildMember> | null = null;
  guildMember: GuildMember | null = null;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.onAction(this.upPostBtn, '提升职位成功', (m) => logicClient.ApiUpdateMemberPost(m.roleUin, m.post - 1));
    this.onAction(this.downPostBtn, '降低职位成功', (m) => logicClient.ApiUpdateMemberPost(m.roleUin, m.post + 1));
    this.onAction(this.expelGuildBtn, '踢出公会成功', (m) => logicClient.ApiExpelGuild(m.roleUin));
    this.onAction(this.transferGuildBtn, '移交公会成功', (m) => logicClient.ApiTransferGuild(m.roleUin), closeWindow);
    this.onAction(this.addFriendBtn, '添加好友成功', befriend, ({ friendData }) => {
      if (friendData) roleServerData.updateFriendData(friendData);
    });
    onTap(this.memberBtn, () => this.onClickMemberInfo());
    this.selectGuildMemberData(null);
    this.memberList = await setUpList(this.memberListNode, GuildMemberListItem, {
      itemSpaceY: 2,
      callBack: (row, member) => this.onClickGuildMemberListItem(row, member),
    });
  }

  async updateGuildMember(): Promise<void> {
    const isNewest = newestRequest(this);
    await fetchTotals();
    if (!isNewest()) return;
    const members = sortMembers(guildServerData.getGuildMemberList());
    this.memberList!.updateListData(members);
    this.memberList!.selectOnly(0);
    this.selectGuildMemberData(members[0] ?? null);
  }

  /** The member keeps his place; who comes or goes shows at the next fill. */
  notifyUpdateGuildMember(member: GuildMember | null): void {
    const members = this.memberList!.arrItemGridDatas;
    const index = members.findIndex(({ roleUin }) => roleUin === member?.roleUin);
    if (!member || index < 0) return;
    const slot = this.memberList!.findItemGridIndex(members[index]);
    members[index] = member;
    this.memberList!.refreshCurrentItem(member, slot);
  }

  onClickGuildMemberListItem(row: GuildMemberListItem, member: GuildMember): void {
    this.memberList!.selectOnly(row.scrollItemIdx);
    this.selectGuildMemberData(member);
  }

  selectGuildMemberData(member: GuildMember | null): void {
    this.guildMember = member;
    const other = member?.roleUin === roleServerData.getCurrentUin() ? null : member;
    const actions = other && guildServerData.getGuildData() ? postActions(ownPost() ?? 0, other.post) : [];
    const isStranger = !!other && !roleServerData.getFriendDataByUin(other.roleUin);
    setShown(actions.includes('promote'), this.upPostBtn);
    setShown(actions.includes('demote'), this.downPostBtn);
    setShown(actions.includes('expel'), this.expelGuildBtn);
    setShown(actions.includes('transfer'), this.transferGuildBtn);
    setShown(isStranger, this.addFriendBtn);
    setShown(isStranger || actions.length > 0, this.guildButtonNode);
  }

  private onClickMemberInfo(): unknown {
    return this.guildMember && formMgr.openFormPath(FormPath.ROLE_INFO_FORM, this.guildMember.roleUin);
  }

  /** A button that does something to the selected member, and says `success` in a box. */
  private onAction<R extends Reply>(
    button: Button | null,
    success: string,
    send: (member: GuildMember) => Call<R> | undefined,
    first?: (res: R) => void,
  ): void {
    onRequest(button, () => (this.guildMember ? send(this.guildMember) : undefined), {
      as: 'toast',
      granted: (res) => {
        first?.(res);
        void baseTips.openView(success);
      },
    });
  }
}
register('GuildMemberItem', GuildMemberItem);

function closeWindow(): void {
  formMgr.closeFormPath(FormPath.GUILD_FORM);
}

function befriend({ roleUin }: GuildMember) {
  const guild = guildServerData.getGuildData();
  return guild ? logicClient.ApiAddFriendData(roleUin, FRIEND_TYPE.WHITE, guild.server) : undefined;
}
