import { BinderForm, hide, newestRequest, onTap, SkeletonView, setShown } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { dateText } from '../../core/timeUtil';
import { plainName, richWords } from '../../core/words';
import { COMM_CANNEL, MESSAGE_TYPE, MODEL_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Label, type Node, type RichText, register } from '../../engine';
import type { ChatMessageData } from '../../protocols/records';
import { figurePath } from '../base/figurePaths';
import { RoleHeadView } from '../base/RoleHeadView';
import { messageWords } from './messageWords';
import { lookOfSender, titleAmong } from './roleRecords';

const { HALL, AUDIO, ROLE_LOGIN } = MESSAGE_TYPE;
const SPOKEN: number[] = [HALL, AUDIO, ROLE_LOGIN];

/** The colour of the words in the hall. On the white bubble, words need a contrast of more than 5. */
const HALL_COLOR = '#973500';
/** The colours of the words in the other channels, with enough contrast on the white bubble. */
const CHANNEL_COLORS = new Map<string | undefined, string>([
  [COMM_CANNEL.GUILD, '#0A66B5'],
  [COMM_CANNEL.TEAM, '#06727F'],
  [COMM_CANNEL.SINGLE, '#BE0098'],
]);

/** The space between the words and the edge of their bubble. */
const PADDING = { x: 16, y: 10 };
/** The width of the play button for a voice message. */
const PLAY_WIDTH = 80;
const GAP = 10;

/** One message of a chat: a player's words beside his head, or a strip with a notice. It is as wide as its node. */
export class ChatTalkItem extends BinderForm {
  chatNode!: Node;
  headNode!: Node;
  roleLevelLabel!: Label;
  roleNameLabel!: Label;
  roleTitleNode!: Node;
  chatTimeLabel!: Label;
  bubbleNode!: Node;
  talkLabel!: RichText;
  playRecordAudio!: Node;
  systemNode!: Node;
  systemMessageLabel!: RichText;
  messageData: ChatMessageData | null = null;

  private roleHeadView: RoleHeadView | null = null;
  private title: SkeletonView | null = null;

  /** Shows the words at once. `callBack` is only called when the player's head has loaded too. */
  async updateItem(record: ChatMessageData, callBack?: (record: ChatMessageData) => unknown): Promise<void> {
    this.showWords(record);
    await this.updateRoleHead(record);
    callBack?.(record);
  }

  /** Shows the words, and makes the node as high as they need. */
  showWords(record: ChatMessageData): void {
    this.messageData = record;
    const isSpoken = SPOKEN.includes(record.messageType);
    setShown(isSpoken, this.chatNode);
    setShown(!isSpoken, this.systemNode);
    this.node.height = GAP + (isSpoken ? this.showTalk(record) : this.showNotice(record));
  }

  private showTalk({ messageType, message, uin, roleName, channel, sendTime = 0 }: ChatMessageData): number {
    const [talk, bubble] = [this.talkLabel, this.bubbleNode];
    const name = plainName(roleName);
    const isLogin = messageType === ROLE_LOGIN;
    const indent = messageType === AUDIO ? PLAY_WIDTH : 0;
    this.roleNameLabel.text = isLogin ? '' : messageType === AUDIO ? `[${name}]` : name;
    const named = this.roleNameLabel.node;
    this.roleTitleNode.x = named.x + (isLogin ? 0 : named.width + GAP);
    this.chatTimeLabel.text = messageType === HALL ? dateText(sendTime, 'hh:mm:ss') : '';
    this.chatTimeLabel.node.x = this.node.width;
    setShown(indent > 0, this.playRecordAudio);

    talk.node.x = PADDING.x + indent;
    talk.color = CHANNEL_COLORS.get(channel) ?? HALL_COLOR;
    talk.wrapWidth = this.node.width - bubble.x - talk.node.x - PADDING.x;
    talk.text = richWords(isLogin ? `${name}[${uin}]登录了游戏` : message);
    const widest = Math.max(talk.fontSize, ...talk.runs.map(({ x, width }) => x + width));
    bubble.setSize(talk.node.x + widest + PADDING.x, talk.node.height + 2 * PADDING.y);
    return bubble.height - bubble.y;
  }

  private showNotice(record: ChatMessageData): number {
    const words = this.systemMessageLabel;
    words.wrapWidth = this.node.width - words.node.x - PADDING.x;
    words.text = richWords(messageWords(record));
    this.systemNode.setSize(this.node.width, words.node.height - 2 * words.node.y);
    return this.systemNode.height;
  }

  private async updateRoleHead(record: ChatMessageData): Promise<void> {
    const isNewest = newestRequest(this, 'head');
    if (!SPOKEN.includes(record.messageType)) return;
    onTap(this.headNode, () => this.onClickRoleNode());
    this.roleHeadView ??= RoleHeadView.create(this.headNode);
    this.title ??= SkeletonView.create(this.roleTitleNode.children[0]!, 'Title');
    const { roleHeadView: head, title } = this;
    // The bubble may have shown another player before.
    title.hide();
    hide(head);
    this.roleLevelLabel.text = '';

    const { sirdarId, level, equipIds } = await lookOfSender(record);
    if (!isNewest()) return;
    this.roleLevelLabel.text = level;
    head.node.active = true;
    head.updateRoleDirection(1, 0.55);
    const worn = titleAmong(equipIds);
    if (worn) void title.load(figurePath(MODEL_TYPE.SKILL, worn.resourceID)).then((isThere) => isThere && title.loop());
    await head.initRoleEquipData(null, sirdarId, equipIds, () => head.pausedAnimation(false));
  }

  private onClickRoleNode(): unknown {
    const { messageType, uin } = this.messageData!;
    return messageType !== AUDIO && uin && formMgr.openFormPath(FormPath.ROLE_INFO_FORM, uin);
  }
}
register('ChatTalkItem', ChatTalkItem);
