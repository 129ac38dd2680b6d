import { BinderForm, listen, loadPrefab, makePart, onTap } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { accountServerData } from '../../data/accountServerData';
import { MESSAGE_TYPE } from '../../define';
import { FormPath, SERVER_NOTIFY_CLIENT_FROM } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { COMMUNITY_GROUPS } from '../../env';
import type { ChatMessageData } from '../../protocols/records';
import { SystemMessagesItem } from '../chat/SystemMessagesItem';

const MAX_LINES = 5;
/** The strip's least height, in pixels. It is low, so that a few lines cover little of the street. */
const LEAST_HEIGHT = 76;
const PADDING = 10;
const PUBLIC_TYPES: number[] = [MESSAGE_TYPE.NOTICE, MESSAGE_TYPE.HALL];

/** Shows the last public lines of the chat over the town. */
export class ChatStrip extends BinderForm {
  chatBtn!: Button;
  hallChatViewNode!: Node;
  /** A hint to tap here and chat, shown until the first line comes. */
  silenceNode!: Node;

  override onLoad(): void {
    for (const target of [this.node, this.chatBtn]) onTap(target, () => formMgr.openFormPath(FormPath.CHAT_FORM));
  }

  override onEnable(): void {
    listen(this, { [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_MESSAGE_DATA]: this.addChatMessage });
  }

  async inviteToCommunity(): Promise<void> {
    const group = ['pc', 'wap'].includes(accountServerData.getChannel())
      ? COMMUNITY_GROUPS.web
      : COMMUNITY_GROUPS.other;
    if (group) await this.addChatMessage({ messageType: MESSAGE_TYPE.HALL, message: `官方QQ总群:${group},加入领福利` });
  }

  async addChatMessage(message: ChatMessageData): Promise<void> {
    if (!PUBLIC_TYPES.includes(message.messageType)) return;
    const template = await loadPrefab(this.node, SystemMessagesItem);
    if (!template || !this.isValid) return;
    const line = makePart(template, SystemMessagesItem);
    line.updateItem(message);
    const lines = this.hallChatViewNode;
    if (lines.children.length >= MAX_LINES) lines.children[0]!.destroy();
    lines.addChild(line.node);
    this.silenceNode.active = false;
    this.node.setSize(this.node.width, Math.max(LEAST_HEIGHT, lines.height + PADDING));
    lines.y = this.node.height / 2;
  }
}
register('ChatStrip', ChatStrip);
