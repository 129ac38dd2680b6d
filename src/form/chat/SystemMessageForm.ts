import { BaseForm, binder, listen, setShown } from '../../components/base';
import { plainName } from '../../core/words';
import type { AwardRecord } from '../../data/awardRecord';
import { baseData } from '../../data/baseData';
import { battleServerData } from '../../data/battleServerData';
import { propRecord, recordAwards } from '../../data/items';
import { BATTLE_TYPE, COMM_CANNEL, MESSAGE_TYPE } from '../../define';
import { BATTLE_EVENT } from '../../define/battle';
import {
  CLIENT_MESSAGE_FORM_TYPE,
  FORM_EVENT,
  FORM_TYPE,
  FormPath,
  SERVER_NOTIFY_CLIENT_FROM as NOTIFY,
} from '../../define/client';
import { type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { BattleGameResultData, ChatMessageData } from '../../protocols/records';
import { currentAnnouncement } from '../../scene/town/closingTime';
import { Invitations } from './Invitations';
import { Marquee } from './notice/Marquee';
import { TitleBanner } from './notice/TitleBanner';
import { titleAmong } from './roleRecords';

/**
 * Shows notices and invitations from the servers, above the town and above battles. It takes no touches. Problems with
 * the connection are shown by `src/dialog/connection.ts`, because they can happen before there is a town.
 */
export class SystemMessageForm extends BaseForm {
  static override prefabPath = FormPath.SYSTEM_MESSAGE_FROM;
  override formType = FORM_TYPE.UI_FIXED;

  marqueeNode!: Node;
  messageNodeView!: Node;
  systemGroupMaintainNode!: Node;
  systemGroupMaintainLabel!: Label;

  private marquee!: Marquee;
  private banner!: TitleBanner;
  /** The last battle result whose drops were added to the chat's award record. */
  private recordedResult: BattleGameResultData | null = null;

  /** Whether a message is visible on one of the strips. */
  get isTelling(): boolean {
    return this.marqueeNode.active || this.systemGroupMaintainNode.active;
  }

  override loadForm(): void {
    this.banner = this.node.findComponent(TitleBanner)!;
    binder.bindComponent(this.banner);
    this.marquee = new Marquee(this.marqueeNode, this.messageNodeView);
  }

  override initForm(): void {
    // It may have been announced while the game was loading.
    this.announceMaintenance(currentAnnouncement());
  }

  override onEnable(): void {
    const invitations = new Invitations(this.node);
    listen(this, {
      [NOTIFY.NOTIFY_ROLE_LOGIN]: this.notifyRoleLogin,
      [NOTIFY.NOTIFY_SYSTEM_MESSAGE]: this.addSystemMessageData,
      [NOTIFY.NOTIFY_MESSAGE_DATA]: this.addChatMessage,
      [NOTIFY.NOTIFY_GUILD_INVITE_DATA]: invitations.notifyGuildInviteData,
      [NOTIFY.NOTIFY_TEAM_INVITE_DATA]: invitations.notifyTeamInviteData,
      [NOTIFY.NOTIFY_MARRY_INVITE_DATA]: invitations.notifyMarryInviteData,
      [FORM_EVENT.CHAT_RESUMED]: invitations.catchUp,
      [FORM_EVENT.CLIENT_MESSAGE_INFO]: this.clientMessageInfo,
      [FORM_EVENT.SYSTEM_GROUP_MAINTAIN]: this.systemsGroupMaintain,
      [BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA]: this.notifyBattleGameResultData,
    });
  }

  /** Stays open when the player is led to another screen, since it doesn't hide any. */
  override leave(): true {
    return true;
  }

  addSystemMessageData(record: ChatMessageData): void {
    this.marquee.add(record);
  }

  /** Spare, since no screen listens to `BATTLE_DROP_PROP_RECORD`: tells about each drop during the battle. */
  battleDropPropRecord(kind: number, record: AwardRecord, drops: AwardRecord[]): void {
    if (kind !== CLIENT_MESSAGE_FORM_TYPE.DROP_PROP) return;
    baseData.arrBattleDropDataList = drops;
    this.tell(baseData.formatAwardRecordData(record));
  }

  /** Adds a stage's drops to the award record. A result is reported again if its screen could not be loaded. */
  private notifyBattleGameResultData(result: BattleGameResultData): void {
    baseData.arrBattleDropDataList = [];
    if (result.battleType !== BATTLE_TYPE.PASS || result === this.recordedResult) return;
    this.recordedResult = result;
    recordAwards(Object.entries(result.distDropPropCount).map(([propID, count]) => propRecord(propID, count)));
  }

  private addChatMessage(line: ChatMessageData): void {
    if (line.channel === COMM_CANNEL.HALL) this.addSystemMessageData(line);
  }

  private clientMessageInfo(kind: number, message: string): void {
    // A dialog already tells that the connection is lost. The strip could still show it when all is well again.
    if (kind === CLIENT_MESSAGE_FORM_TYPE.ERROR && !logicClient.connected) return;
    this.tell(message);
  }

  private tell(message: string): void {
    this.addSystemMessageData({ messageType: MESSAGE_TYPE.CLIENT, message });
  }

  private notifyRoleLogin({ equipIds, roleName }: ChatMessageData): void {
    const title = !battleServerData.getTeamData() && titleAmong(equipIds);
    if (title) this.banner.add({ resourceID: title.resourceID, roleName: plainName(roleName) });
  }

  private systemsGroupMaintain({ message }: ChatMessageData): void {
    this.announceMaintenance(message ?? '');
  }

  /** It stays until the player logs out, or until the server calls the maintenance off by an empty message. */
  private announceMaintenance(message: string): void {
    this.systemGroupMaintainLabel.text = message;
    setShown(message !== '', this.systemGroupMaintainNode);
  }
}
register('SystemMessageForm', SystemMessageForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.SYSTEM_MESSAGE_FROM]: SystemMessageForm;
  }
}
