import { BinderForm, binder, follow, isDoubleTap, newestRequest, onTap, setShown } from '../../../components/base';
import { inOrderOf, type ScrollList, setUpList } from '../../../components/list';
import { formMgr } from '../../../core/formMgr';
import { plainName } from '../../../core/words';
import { guildServerData } from '../../../data/guildServerData';
import { roleServerData } from '../../../data/roleServerData';
import { FRIEND_TYPE } from '../../../define';
import { FormPath } from '../../../define/client';
import { askBeforeLoss } from '../../../dialog/ask';
import { baseTips } from '../../../dialog/messageBox';
import { type Call, type Reply, request } from '../../../dialog/request';
import { type Button, type Node, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildMember } from '../../../protocols/records';
import { fetchTotals } from '../memberTotals';
import { ownPost, type PostAction, postActions, sortMembers } from '../rules';
import { GuildMemberListItem } from './GuildMemberListItem';

const isSelf = ({ roleUin }: GuildMember) => roleUin === roleServerData.getCurrentUin();

/** What the player may do to a member. The list may be old: posts may have changed, or the member may have left. */
function actionsOn(member: GuildMember): PostAction[] {
  const now = guildServerData.getGuildMemberByUin(member.roleUin);
  return now && !isSelf(now) ? postActions(ownPost() ?? 0, now.post) : [];
}

/** The guild's members, with buttons for what the player's post allows him to do to the selected one. */
export class GuildMemberItem extends BinderForm {
  upPostBtn!: Button;
  downPostBtn!: Button;
  expelGuildBtn!: Button;
  transferGuildBtn!: Button;
  addFriendBtn!: Button;
  memberBtn!: Button;
  guildButtonNode!: Node;
  memberListNode!: Node;
  memberList!: ScrollList<GuildMember>;
  guildMember: GuildMember | null = null;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.onAction(this.upPostBtn, '提升职位成功', (m) => logicClient.ApiUpdateMemberPost(m.roleUin, m.post - 1));
    this.onAction(this.downPostBtn, '降低职位成功', (m) => logicClient.ApiUpdateMemberPost(m.roleUin, m.post + 1));
    this.onAction(this.expelGuildBtn, '踢出公会成功', (m) => logicClient.ApiExpelGuild(m.roleUin));
    this.onAction(this.addFriendBtn, '添加好友成功', befriend);
    onTap(this.transferGuildBtn, () => this.onClickTransferGuild());
    onTap(this.memberBtn, () => this.onClickMemberInfo());
    this.selectGuildMemberData(null);
    this.memberList = await setUpList(this.memberListNode, GuildMemberListItem, {
      itemSpaceY: 2,
      callBack: (row) => this.select(row.scrollItemIdx),
    });
  }

  async updateGuildMember(): Promise<void> {
    const isNewest = newestRequest(this);
    await fetchTotals();
    if (!isNewest()) return;
    this.memberList.updateListData(sortMembers(guildServerData.getGuildMemberList()));
    this.select(0);
    await follow(this, this.notifyUpdateGuildMember);
  }

  /** Rows keep their order and the selected member stays selected, so that the player doesn't tap the wrong one. */
  notifyUpdateGuildMember(): void {
    const list = this.memberList;
    const uinOf = ({ roleUin }: GuildMember) => roleUin;
    const members = inOrderOf(list.arrItemGridDatas, guildServerData.getGuildMemberList(), uinOf);
    list.replaceListData(members);
    this.select(Math.max(0, members.map(uinOf).indexOf(this.guildMember?.roleUin ?? 0)));
  }

  private select(index: number): void {
    this.memberList.selectOnly(index);
    this.selectGuildMemberData(this.memberList.arrItemGridDatas[index] ?? null);
  }

  selectGuildMemberData(member: GuildMember | null): void {
    this.guildMember = member;
    const actions = member ? actionsOn(member) : [];
    const isStranger = !!member && !isSelf(member) && !roleServerData.getFriendDataByUin(member.roleUin);
    setShown(member !== null, this.memberBtn);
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

  /** Connects a button that does something to the selected member, and then shows `success` in the message box. */
  private onAction<R extends Reply>(
    button: Button,
    success: string,
    send: (member: GuildMember) => Call<R> | undefined,
  ): void {
    onTap(button, () => {
      const member = this.guildMember;
      // After a promotion the same button may stay for the next post, so a double tap would promote twice.
      if (!member || isDoubleTap(this.guildButtonNode)) return;
      return request(button, () => send(member), {
        as: 'toast',
        lost: null,
        granted: () => baseTips.openView(success),
      });
    });
  }

  /** Asks first, since only the new chief could give the guild back. */
  private onClickTransferGuild(): unknown {
    const member = this.guildMember;
    if (!member) return;
    const transfer = () =>
      request(this.transferGuildBtn, () => logicClient.ApiTransferGuild(member.roleUin), {
        as: 'toast',
        lost: null,
        granted() {
          formMgr.closeFormPath(FormPath.GUILD_FORM);
          void baseTips.openView('移交公会成功');
        },
      });
    return askBeforeLoss(`转让后你不再是会长，是否将会长转让给${plainName(member.roleName)}？`, transfer, () =>
      actionsOn(member).includes('transfer'),
    );
  }
}
register('GuildMemberItem', GuildMemberItem);

function befriend({ roleUin }: GuildMember) {
  const guild = guildServerData.getGuildData();
  return guild ? logicClient.ApiAddFriendData(roleUin, FRIEND_TYPE.WHITE, guild.server) : undefined;
}
