/*
 * Shows chat lines as they come in and sends the player's own to the guild, beside a list of the
 * members who are online. Lines from notifications and from sending all reach the log through
 * addLine. The member list is filled from the guild data by showMembers, which follow is given.
 * Both need what bindComponent sets up after its await.
 */
import { BinderForm, binder, follow, hide, isDoubleTap, listen, onTap } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { formMgr } from '../../../core/formMgr';
import { guildServerData } from '../../../data/guildServerData';
import { COMM_CANNEL, MESSAGE_TYPE } from '../../../define';
import { FORM_EVENT, FormPath, SERVER_NOTIFY_CLIENT_FROM as NOTIFY } from '../../../define/client';
import { type Button, type EditBox, type Node, register, type ScrollView } from '../../../engine';
import type { ChatMessageData, GuildMember } from '../../../protocols/records';
import { ChatLog } from '../../chat/ChatLog';
import { composeLine, sendLine } from '../../chat/sendLine';
import { isOnline } from '../rules';
import { GuildChatMemberListItem } from './GuildChatMemberListItem';

/** The guild's chat. It shows messages of all channels, but only those that arrive while it is open. */
export class GuildChatItem extends BinderForm {
  sendBtn!: Button;
  recruitBtn!: Button;
  chatEditBox!: EditBox;
  chatScrollView!: ScrollView;
  emptyNode!: Node;
  memberListNode!: Node;

  private log!: ChatLog;
  private memberList!: ScrollList<GuildMember>;
  /** Whether the text in the box was sent. It stays there until the player types his next line. */
  private isSent = false;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.sendBtn, () => this.onClickSend());
    // A sent line is selected when the player returns to the box, so typing replaces it. A line
    // that was not sent is left alone, so that he can go on with it.
    this.chatEditBox.node.on('edit-began', () => this.isSent && this.chatEditBox.selectAll());
    this.chatEditBox.node.on('text-changed', () => (this.isSent = false));
    onTap(this.recruitBtn, () => formMgr.openFormPath(FormPath.GUILD_BULLETIN_FORM));
    // Both are prepared at the same time, and neither field is set until both are ready.
    [this.log, this.memberList] = await Promise.all([
      ChatLog.on(this.chatScrollView),
      setUpList(this.memberListNode, GuildChatMemberListItem, { itemSpaceY: 5 }),
    ]);
  }

  override onEnable(): void {
    listen(this, {
      [NOTIFY.NOTIFY_MESSAGE_DATA]: this.addLine,
      [NOTIFY.NOTIFY_ROLE_LOGIN]: this.addLine,
      [NOTIFY.NOTIFY_SYSTEM_MESSAGE]: this.addLine,
      // This event brings a bare string, which is wrapped as a client message so that addLine can
      // take it like the others.
      [FORM_EVENT.HUAWEI_SDK_MESSAGE]: (message: string) => this.addLine({ message, messageType: MESSAGE_TYPE.CLIENT }),
    });
  }

  updateGuildChatData(): Promise<void> {
    return follow(this, this.showMembers);
  }

  private showMembers(): void {
    this.memberList.replaceListData(guildServerData.getGuildMemberList().filter(isOnline));
  }

  private addLine(line: ChatMessageData): void {
    // Nothing here brings the hint back, since lines are added to the log and not taken away.
    hide(this.emptyNode);
    this.log.add(line);
  }

  /** The text stays in the box, so a double tap would send it twice. */
  private onClickSend(): unknown {
    const line = composeLine(COMM_CANNEL.GUILD, this.chatEditBox.text);
    if (!line || isDoubleTap(this.sendBtn.node)) return;
    // Set before the reply, so that the player can type over the line at once. If sending fails,
    // it is taken back, and the text is not selected when he returns to it.
    this.isSent = true;
    return sendLine(this.sendBtn, line, {
      show: (shown) => this.addLine(shown),
      failed: () => {
        this.isSent = false;
      },
    });
  }
}
register('GuildChatItem', GuildChatItem);
