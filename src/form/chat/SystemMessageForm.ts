import { BaseForm, binder, hide, listen, setShown } from '../../components/base';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { plainName } from '../../core/words';
import type { AwardRecord } from '../../data/awardRecord';
import { baseData } from '../../data/baseData';
import { battleServerData } from '../../data/battleServerData';
import { guildServerData } from '../../data/guildServerData';
import { propRecord, recordAwards } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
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
import type { BattleGameResultData, ChatMessageData, GuildData } from '../../protocols/records';
import { currentAnnouncement, hasMaintenanceEnded } from '../../scene/town/closingTime';
import { Invitations } from './Invitations';
import { Marquee } from './notice/Marquee';
import { TitleBanner } from './notice/TitleBanner';
import { titleAmong } from './roleRecords';

/** The most greetings in a row while a notice waits. */
const MOST_GREETINGS = 3;
/** Seconds for which the announcement of a maintenance can be read before players' talk moves over its place. */
const TIME_TO_READ = 5;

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

  /** The announcement that the server is going to close. It is shown until that is over, or called off. */
  private maintenance = '';
  /** When it was announced, by the server's time. */
  private announcedAt = 0;
  /** The seconds since it has appeared; 0 while something else is shown in its place. */
  private readableFor = 0;
  private marquee!: Marquee;
  private banner!: TitleBanner;
  /** How many greetings have been shown since the last notice. */
  private greetings = 0;
  /** The player's guild, according to the last message about it. */
  private guild: GuildData | null = null;
  /** The last battle result whose drops were added to the chat's award record. */
  private recordedResult: BattleGameResultData | null = null;

  /** Notices wait for a few greetings, but not for those of a player who logs in again and again. */
  private get isTurnOfNotices(): boolean {
    return this.greetings >= MOST_GREETINGS;
  }

  /** Whether a message is visible on one of the strips. */
  get isTelling(): boolean {
    return this.marqueeNode.active || this.systemGroupMaintainNode.active;
  }

  override loadForm(): void {
    const banner = this.node.findComponent(TitleBanner)!;
    binder.bindComponent(banner);
    this.banner = banner;
    this.marquee = new Marquee(
      this.marqueeNode,
      this.messageNodeView,
      () => banner.isFlying || (banner.isWanted && !this.isTurnOfNotices),
    );
  }

  override initForm(): void {
    hide(this.systemGroupMaintainNode);
    // The notice may have come while the game was loading.
    this.announceMaintenance(currentAnnouncement());
  }

  /** Shows one thing at a time: greetings take turns with the moving notices, and the maintenance strip waits for both. */
  override update(seconds: number): void {
    if (this.marqueeNode.active) this.greetings = 0;
    else if (!(this.isTurnOfNotices && this.marquee.isWanted) && this.banner.flyNext()) this.greetings += 1;
    if (this.maintenance && hasMaintenanceEnded(this.announcedAt)) this.announceMaintenance('');
    const isFree = !this.marquee.isWanted && !this.banner.isWanted;
    setShown(isFree && this.maintenance !== '', this.systemGroupMaintainNode);
    this.readableFor = this.systemGroupMaintainNode.active ? this.readableFor + seconds : 0;
  }

  override onEnable(): void {
    this.guild = guildServerData.getGuildData();
    const invitations = new Invitations(this.node);
    listen(this, {
      [NOTIFY.NOTIFY_ROLE_LOGIN]: this.notifyRoleLogin,
      [NOTIFY.NOTIFY_SYSTEM_MESSAGE]: this.addSystemMessageData,
      [NOTIFY.NOTIFY_MESSAGE_DATA]: this.addChatMessage,
      [NOTIFY.NOTIFY_GUILD_INVITE_DATA]: invitations.notifyGuildInviteData,
      [NOTIFY.NOTIFY_UPDATE_GUILD_DATA]: this.notifyUpdateGuildData,
      [NOTIFY.NOTIFY_TEAM_INVITE_DATA]: invitations.notifyTeamInviteData,
      [NOTIFY.NOTIFY_MARRY_INVITE_DATA]: invitations.notifyMarryInviteData,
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

  /** In a busy town, talk would hide the announcement of a maintenance for ever. The chat shows all that is left out. */
  private addChatMessage(line: ChatMessageData): void {
    const isFree = !this.maintenance || this.readableFor > TIME_TO_READ;
    if (line.channel === COMM_CANNEL.HALL && isFree) this.addSystemMessageData(line);
  }

  private clientMessageInfo(kind: number, message: string): void {
    // A dialog already tells that the connection is lost. The strip could still show it when all is well again.
    if (kind === CLIENT_MESSAGE_FORM_TYPE.ERROR && !logicClient.connected) return;
    this.tell(message);
  }

  private tell(message: string): void {
    this.addSystemMessageData({ messageType: MESSAGE_TYPE.CLIENT, message });
  }

  /** Tells the player that he has joined or left a guild, which others may have decided. Founders know it already. */
  private notifyUpdateGuildData(guild: GuildData | null): void {
    const [before, isFounder] = [this.guild, guild?.chiefMan === roleServerData.getCurrentUin()];
    this.guild = guild;
    if (guild && !before && !isFounder) this.tell(`你已加入公会“${plainName(guild.guildName)}”`);
    if (!guild && before) this.tell(`你已离开公会“${plainName(before.guildName)}”`);
  }

  private notifyRoleLogin({ equipIds, roleName }: ChatMessageData): void {
    const title = !battleServerData.getTeamData() && titleAmong(equipIds);
    if (title) this.banner.add({ resourceID: title.resourceID, roleName: plainName(roleName) });
  }

  private systemsGroupMaintain({ message }: ChatMessageData): void {
    this.announceMaintenance(message ?? '');
  }

  private announceMaintenance(message: string): void {
    this.maintenance = message;
    this.announcedAt = systemTimeMgr.systemTime;
    this.systemGroupMaintainLabel.text = message;
  }
}
register('SystemMessageForm', SystemMessageForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.SYSTEM_MESSAGE_FROM]: SystemMessageForm;
  }
}
