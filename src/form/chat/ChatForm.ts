import { BaseForm, follow, hide, listen, loadPrefab, onTap, playTap, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { formMgr } from '../../core/formMgr';
import { plainName } from '../../core/words';
import type { AwardRecord } from '../../data/awardRecord';
import { baseData } from '../../data/baseData';
import { gameServerData } from '../../data/gameServerData';
import { propRecord } from '../../data/items';
import { propServerData } from '../../data/propServerData';
import { roleServerData } from '../../data/roleServerData';
import { COMM_CANNEL, COST_TYPE, GAME_PROP_ID, MESSAGE_TYPE } from '../../define';
import {
  BUY_TYPE,
  FORM_EVENT,
  FormPath,
  SERVER_NOTIFY_CLIENT_FROM as NOTIFY,
  OFFSET_DIRECTION,
} from '../../define/client';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Label, type Node, register, type ScrollView } from '../../engine';
import { host } from '../../hosts';
import type { ChatMessageData, RoomRoleData } from '../../protocols/records';
import { showItem } from '../base/PropGrid';
import { AwardRecordListItem } from './AwardRecordListItem';
import { ChatLog } from './ChatLog';
import { composeLine, isForHimself, LOUDSPEAKER, sendLine } from './sendLine';

const { HALL, GUILD, TEAM, SINGLE } = COMM_CANNEL;
/** The channel of each tab. The tab after these, with the award record, doesn't change the channel. */
const CHANNELS: string[] = [HALL, GUILD, TEAM, SINGLE];
/** The text of each tab while it is empty. The last one is for the award record. */
const SILENCE = [
  '还没有人说话',
  '公会的人说的话，都在这里',
  '组好队，就在这里商量怎么守',
  '选一位玩家，说句悄悄话',
  '这次登录还没有获得物品',
];

/** The channel whose list shows this message; undefined if the window doesn't show it. */
function channelOf({ messageType, channel, message }: ChatMessageData): string | undefined {
  if (messageType === MESSAGE_TYPE.HALL || messageType === MESSAGE_TYPE.AUDIO) return channel;
  const isNotice = messageType === MESSAGE_TYPE.NOTICE || messageType === MESSAGE_TYPE.ROLE_LOGIN;
  return isNotice && !(host.forbidsGroupAds && message.includes('官方群')) ? HALL : undefined;
}

/** The chat window: a list of messages for each of four channels, and a record of what the player has received. */
export class ChatForm extends BaseForm {
  static override prefabPath = FormPath.CHAT_FORM;
  override isAboutOne = true;

  drawerNode!: Node;
  hideViewBtn!: Button;
  baseMenuNode!: Node;
  hallScrollViewNode!: ScrollView;
  guildScrollViewNode!: ScrollView;
  teamScrollViewNode!: ScrollView;
  singleScrollViewNode!: ScrollView;
  awardScrollViewNode!: Node;
  emptyNode!: Node;
  emptyLabel!: Label;
  loudspeakerBgNode!: Node;
  loudspeakerNode!: Node;
  loudspeakerBtn!: Button;
  singleNode!: Node;
  singleRoleUinLabel!: Label;
  selectRoleBtn!: Button;
  inputText!: EditBox;
  /** Always disabled, since there is no voice chat. */
  startRecordAudioNode!: Button;
  sendBtn!: Button;

  baseMenu!: BaseMenu;
  awardScrollList!: ScrollList<AwardRecord>;
  commChannel: string = HALL;
  /** The partner of the private chat. */
  roomRoleData: RoomRoleData | null = null;

  /** The lists of messages, by tab. */
  private logs: ChatLog[] = [];
  private readonly placed = new WeakSet<ChatMessageData>();

  override async loadForm(): Promise<void> {
    formMgr.updateOffsetX(this.drawerNode, OFFSET_DIRECTION.LEFT, 6);
    this.closeWith(this.hideViewBtn);
    onTap(this.sendBtn, () => void this.onClickSendMessage());
    this.inputText.node.on('edit-return', () => this.onClickSendMessage());
    onTap(this.selectRoleBtn, () => formMgr.openFormPath(FormPath.CHAT_SELECT_ROLE_FORM));
    onTap(this.loudspeakerBtn, () =>
      formMgr.openFormPath(FormPath.BUY_TIP_FORM, BUY_TYPE.QUICK, COST_TYPE.MONEY, LOUDSPEAKER),
    );

    const views = [
      this.hallScrollViewNode,
      this.guildScrollViewNode,
      this.teamScrollViewNode,
      this.singleScrollViewNode,
    ];
    this.logs = await Promise.all(views.map((scrollView) => ChatLog.on(scrollView)));
    this.awardScrollList = await setUpList(this.awardScrollViewNode, AwardRecordListItem, { itemSpaceY: 2 });
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    await this.baseMenu.init({
      direction: 'vertical',
      menuNode: await loadPrefab(this.node, 'ChatMenuGrid'),
      arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('chat') ?? [],
      callBack: (tab) => this.onClickMenuItem(tab),
    });
  }

  override initForm(tab = 0, targetUin = 0): void {
    this.inputText.text = '';
    this.showTarget(roleServerData.getRoomRoleDataByUin(targetUin) ?? null);
    this.catchUp();
    this.updateSelectMenu(tab);
    void follow(this, this.draw);
  }

  override onEnable(): void {
    this.catchUp();
    listen(this, {
      [NOTIFY.NOTIFY_MESSAGE_DATA]: this.addChatMessage,
      [NOTIFY.NOTIFY_ROLE_LOGIN]: this.addChatMessage,
      [NOTIFY.NOTIFY_SYSTEM_MESSAGE]: this.addChatMessage,
      [FORM_EVENT.CHAT_SELECT_ROLE_DATA]: this.chatSelectRoleData,
    });
  }

  private draw(): void {
    const { propsCount } = propServerData.getPropDataById(LOUDSPEAKER);
    showItem(this.loudspeakerNode, propRecord(GAME_PROP_ID.LOUDSPEAKER, propsCount));
    if (this.awardScrollViewNode.active) this.showAwardRecords();
  }

  // ---------------------------------------------------------------- the lists

  /** Adds the messages that the lists don't have yet. More can arrive even while the window opens. */
  private catchUp(): void {
    for (const record of gameServerData.getChatMessageDataList()) this.addChatMessage(record);
  }

  addChatMessage(record: ChatMessageData): void {
    const log = this.logs[CHANNELS.indexOf(channelOf(record) ?? '')];
    if (!log || !this.isValid || this.placed.has(record)) return;
    this.placed.add(record);
    log.add(record);
    if (log.node.active) hide(this.emptyNode);
  }

  onClickMenuItem(tab: number): void {
    playTap();
    this.updateSelectMenu(tab);
  }

  updateSelectMenu(tab: number): void {
    const log = this.logs[tab];
    this.baseMenu.updateMenuStatus(tab);
    this.commChannel = CHANNELS[tab] ?? this.commChannel;
    for (const each of this.logs) setShown(each === log, each);
    setShown(CHANNELS[tab] === HALL, this.loudspeakerBgNode);
    setShown(CHANNELS[tab] === SINGLE, this.singleNode);
    setShown(!log, this.awardScrollViewNode);
    this.emptyLabel.text = SILENCE[tab];
    if (log) setShown(log.isEmpty, this.emptyNode);
    else this.showAwardRecords();
  }

  private showAwardRecords(): void {
    const records = [...baseData.arrAwardRecordDataList, ...baseData.arrBattleDropDataList];
    this.awardScrollList.replaceListData(records);
    setShown(records.length === 0, this.emptyNode);
  }

  // ---------------------------------------------------------------- speaking

  private chatSelectRoleData(target: RoomRoleData): void {
    formMgr.closeFormPath(FormPath.CHAT_SELECT_ROLE_FORM);
    this.showTarget(target);
  }

  private showTarget(target: RoomRoleData | null): void {
    this.roomRoleData = target;
    this.singleRoleUinLabel.text = target ? plainName(target.name) : '未选择';
  }

  /** Empties the box at once, so that the player can go on with his next line. */
  private async onClickSendMessage(): Promise<void> {
    const box = this.inputText;
    const line = composeLine(this.commChannel, box.text, this.roomRoleData?.uin);
    if (!line || isForHimself(line)) {
      if (line) slideTips.addTips('公会无人在线');
      // A phone's keyboard would cover what the player has been told.
      if (box.text) box.finish();
      return;
    }
    box.text = '';
    const isSent = await sendLine(null, line, {
      show: (own) => this.addChatMessage(own),
      failed: () => this.giveBack(line.message),
    });
    if (isSent) slideTips.addTips('发送成功');
  }

  /** Puts a line that was not accepted into the box again, unless the player has begun another one. */
  private giveBack(text: string): void {
    const box = this.inputText;
    if (!this.isValid || !box.isBlank) return;
    box.finish();
    box.text = text;
  }
}
register('ChatForm', ChatForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CHAT_FORM]: ChatForm;
  }
}
