import type { ActivityWindow } from '../config/analysesActivityConfig';
import { possibleTimes } from '../core/deviceClock';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { TimeUtil } from '../core/timeUtil';
import { ACCOUNT_WHITE } from '../define';
import type { AccountData, GameGroupData, RoleGroupData, SetupData, WxSessionInfo } from '../protocols/records';

/** Players of these channels are shown the contact details of the channel `pc`. */
const PC_CHANNELS = ['VexaGameCenter_Monopoly', 'h5quo', 'qq', 'qq_ios', 'wap_ios', 'weixin', 'weixin_ios'];

/** A range of server groups, which the player chooses from. For the town's lines, `groupIds` holds the lines' ids. */
export interface AreaGroup {
  areaId: number;
  areaName: string;
  groupIds: number[];
}

export function isInMaintenance({ maintainStartTime, maintainCompleteTime }: RoleGroupData): boolean {
  return possibleTimes().every((now) => maintainStartTime <= now && now <= maintainCompleteTime);
}

/** The first second of all. */
const LONG_AGO = 1;
const GROUPS_PER_AREA = 10;
const DEFAULT_VOLUME = 0.5;

/** The switches of the settings screen, by their keys in the account's settings. A switch is on if its value is 1. */
export enum SETUP_SWITCH {
  NO_INVITES_OF_FRIENDS = 1,
  NO_PRIVATE_CHAT = 2,
  NO_GUILD_TEAM_INVITES = 3,
  HIDE_OTHER_PLAYERS = 4,
  NO_INVITES_OF_STRANGERS = 5,
  /** In battles that the player fights alone. */
  HIDE_BULLETS = 6,
  HIDE_TEAM_BULLETS = 7,
}

/** The account that is logged in at the hall server, the server groups that it can enter, and its settings. */
export class AccountServerData {
  platformId = 1;
  /** Sorted by `groupId`, the highest first. */
  arrRoleGroupDataList: RoleGroupData[] = [];
  arrAreaGroupOpenList: AreaGroup[] = [];
  /** The selected server group; 0 while none is selected. */
  groupId = 0;
  /** Where the player came from: shell, SDK or web portal. */
  channel = '';
  accountData: AccountData | null = null;
  accountId = '';
  accountToken = '';
  /** The token of this window's login. The stored token may belong to another account, from another window. */
  loginToken = '';
  /** The token of the latest login that a host has made. */
  hostLogin = '';
  wxSessionInfo: WxSessionInfo | null = null;
  setupData: SetupData = { music: 0, sound: 0 };
  /** Whether the account's saved settings have arrived. Until then nothing is saved, since that would replace them. */
  hasSetupData = false;

  /** Keeps channel, account id and the account's settings for the next login. */
  logout(): void {
    const { channel, accountId, wxSessionInfo, setupData, hasSetupData } = this;
    const kept = { channel, accountId, wxSessionInfo, setupData, hasSetupData };
    Object.assign(this, new AccountServerData(), { platformId: 0, ...kept });
  }

  /** Stores the server groups that a login returned, and selects the one that the server proposes. */
  setGroupOpenList(groups: RoleGroupData[]): void {
    for (const group of groups) {
      if (group.groupId && group.groupId === group.default) this.setGroupId(group.groupId);
    }
    this.arrRoleGroupDataList = structuredClone(groups).sort((a, b) => b.groupId - a.groupId);
    const recent = groups.filter((group) => group.loginTime > 0).map((group) => group.groupId);
    this.arrAreaGroupOpenList = [{ areaId: 0, areaName: '最近登录', groupIds: recent }];
    const ascending = this.arrRoleGroupDataList.map((group) => group.groupId).reverse();
    for (let i = 0; i < ascending.length; i += GROUPS_PER_AREA) {
      this.arrAreaGroupOpenList.push({
        areaId: i / GROUPS_PER_AREA + 1,
        areaName: `${i + 1}-${i + GROUPS_PER_AREA}服`,
        groupIds: ascending.slice(i, i + GROUPS_PER_AREA),
      });
    }
  }

  getGroupOpenList(): RoleGroupData[] {
    return this.arrRoleGroupDataList;
  }

  getAreaGroupOpenList(): AreaGroup[] {
    return this.arrAreaGroupOpenList;
  }

  setGroupId(groupId: number): void {
    if (groupId === 0) throw new Error('服务器ID不能为0');
    this.groupId = groupId;
  }

  getGroupId(): number {
    return this.groupId;
  }

  getCurrentGroup(): RoleGroupData | undefined {
    return this.arrRoleGroupDataList.find((group) => group.groupId === this.groupId);
  }

  /** Whether the selected group is one where the game's makers edit maps and tables. */
  get isEditorGroup(): boolean {
    return this.getCurrentGroup()?.white === ACCOUNT_WHITE.EDITOR;
  }

  getCurrentLogicGroupId(): number {
    return this.getCurrentGroup()?.logicGroupId ?? 1;
  }

  /** How many days the selected server group has been open, today included: 1 on the day of its opening. */
  getOpenGroupDay(): number {
    const group = this.getCurrentGroup();
    if (!group) return 1;
    return TimeUtil.daysBetween(systemTimeMgr.systemTime, TimeUtil.systemZeroTime(0, group.openTime)) + 1;
  }

  /**
   * The time from the start of `startDay` to the end of `endDay`. Day 1 is the day on which the server group opened.
   */
  getOpenGroupWindow({ startDay, endDay }: { startDay: number; endDay: number }): ActivityWindow {
    const group = this.getCurrentGroup();
    if (!group) return { beginTime: 0, endTime: 0 };
    return {
      beginTime: TimeUtil.systemZeroTime(startDay - 1, group.openTime),
      endTime: TimeUtil.systemZeroTime(endDay, group.openTime),
    };
  }

  /** Stores a maintenance window in all server groups that belong to its logic group. */
  updateGameGroupData(
    window: Pick<GameGroupData, 'logicGroupId' | 'maintainStartTime' | 'maintainCompleteTime'>,
  ): void {
    const { logicGroupId, maintainStartTime, maintainCompleteTime } = window;
    for (const group of this.arrRoleGroupDataList) {
      if (group.logicGroupId === logicGroupId) Object.assign(group, { maintainStartTime, maintainCompleteTime });
    }
  }

  /**
   * Notices of a maintenance count only for a group that has had one before. Who plays in a group has to hear of its first
   * one too: from now on, the group has had one, which was over long ago.
   */
  expectMaintenance(): void {
    const group = this.getCurrentGroup();
    if (group?.maintainCompleteTime === 0) this.updateGameGroupData({ ...group, maintainCompleteTime: LONG_AGO });
  }

  setAccountData(accountData: AccountData): void {
    this.setAccountId(accountData.accountId);
    this.accountData = accountData;
  }

  getAccountData(): AccountData | null {
    return this.accountData;
  }

  /** A change of account clears the record, the settings and the chosen server group of the previous one. */
  setAccountId(accountId: string): void {
    if (accountId === this.accountId) return;
    if (this.accountId) this.groupId = 0;
    const { accountData, setupData, hasSetupData } = new AccountServerData();
    Object.assign(this, { accountId, accountData, setupData, hasSetupData });
  }

  getAccountId(): string {
    return this.accountId;
  }

  setAccountToken(accountToken: string): void {
    this.accountToken = accountToken;
  }

  getAccountToken(): string {
    return this.accountToken;
  }

  setChannel(channel: string): void {
    this.channel = channel;
  }

  getChannel(): string {
    return this.channel;
  }

  /** The channel whose contact details and notices the player is shown. */
  getContactChannel(): string {
    return PC_CHANNELS.includes(this.channel) ? 'pc' : this.channel;
  }

  setWxSessionInfo(wxSessionInfo: WxSessionInfo): void {
    this.wxSessionInfo = wxSessionInfo;
    this.setAccountId(wxSessionInfo.openid);
  }

  getWxSessionInfo(): WxSessionInfo | null {
    return this.wxSessionInfo;
  }

  getPlatformID(): number {
    return this.platformId || 1;
  }

  /** Settings without a music volume were never saved: both volumes start in the middle. */
  setSetupData(setupData: Partial<SetupData>): void {
    const { music, sound } = setupData;
    const soundOrDefault = music === undefined ? DEFAULT_VOLUME : (sound ?? DEFAULT_VOLUME);
    this.setupData = { ...(setupData as SetupData), music: music ?? DEFAULT_VOLUME, sound: soundOrDefault };
    this.hasSetupData = true;
  }

  getSetupData(): SetupData {
    return this.setupData;
  }

  setSetupDataValue(setting: string | number, value: number): void {
    this.setupData[setting] = value;
  }
}

export const accountServerData = new AccountServerData();
