import { DIST_GUILD_BUILDING_NAME } from '../define';
import type { GuildAwardData, GuildBuilding, GuildData, GuildMember, GuildRechargeData } from '../protocols/records';
import { removeBy, replaceOrAppend, sum } from './lists';

/** How many buildings each guild has. */
const BUILDINGS = Object.keys(DIST_GUILD_BUILDING_NAME).length;
/** Values of `change`: a member has left the guild, or something else has become of him. */
const [MEMBER_LEFT, MEMBER_CHANGED] = [2, 3];

/** The player's guild. */
export class GuildServerData {
  /** Null for a player without a guild. */
  guildData: GuildData | null = null;
  arrGuildMemberList: GuildMember[] = [];
  arrGuildBuildingList: GuildBuilding[] = [];
  arrGuildRechargeDataList: GuildRechargeData[] = [];
  /** The player's awards from the guild's rankings. */
  arrGuildAwardDataList: GuildAwardData[] = [];
  /** How many bosses are left, by the activity's `uniqueId`. */
  distGuildBossCount: Record<number, number> = {};
  /** When a message has told last that no boss is left, by the same ids, in seconds. */
  private bossesGoneAt: Record<number, number> = {};
  /** Players whom this player has just taken into the guild, until the list of members has them. */
  private newcomers = new Set<number>();

  logout(): void {
    Object.assign(this, new GuildServerData());
  }

  setGuildData(guildData: GuildData | null): void {
    this.guildData = guildData;
  }

  /** Stores the player's guild. Clears everything that belonged to another one, which he has left. */
  updateGuildData(guildData: GuildData | null): void {
    if (this.guildData?.guildId !== guildData?.guildId && (this.guildData || !guildData)) this.logout();
    this.guildData = guildData;
  }

  /** Whether members and buildings are known too. A server may tell only that the player has a guild now. */
  get isComplete(): boolean {
    const memberCount = Math.max(1, this.guildData?.memberCount ?? 0);
    return this.arrGuildBuildingList.length >= BUILDINGS && this.arrGuildMemberList.length >= memberCount;
  }

  getGuildData(): GuildData | null {
    return this.guildData;
  }

  setGuildMemberList(list: GuildMember[]): void {
    this.newcomers.clear();
    this.arrGuildMemberList = list;
  }

  updateGuildMember(guildMember: GuildMember | null, change: number): void {
    if (!guildMember) return;
    this.newcomers.delete(guildMember.roleUin);
    if (change === MEMBER_LEFT) removeBy(this.arrGuildMemberList, [guildMember], 'roleUin');
    else replaceOrAppend(this.arrGuildMemberList, guildMember, 'roleUin');
  }

  /** Stores members from a list that need not have all. */
  addGuildMembers(list: readonly GuildMember[]): void {
    for (const member of list) this.updateGuildMember(member, MEMBER_CHANGED);
    const memberCount = this.arrGuildMemberList.length;
    if (this.guildData && this.guildData.memberCount < memberCount) this.guildData = { ...this.guildData, memberCount };
  }

  /** Members who are not in the list have contributed nothing this month. */
  updateMonthContributes(list: GuildMember[]): void {
    for (const member of this.arrGuildMemberList) {
      member.monthContribute = list.find(({ roleUin }) => roleUin === member.roleUin)?.monthContribute ?? 0;
    }
  }

  getGuildMemberList(): GuildMember[] {
    return this.arrGuildMemberList;
  }

  getGuildMemberByUin(roleUin: number): GuildMember | undefined {
    return this.arrGuildMemberList.find((member) => member.roleUin === roleUin);
  }

  noteNewcomer(roleUin: number): void {
    if (!this.getGuildMemberByUin(roleUin)) this.newcomers.add(roleUin);
  }

  /** Whether the player belongs to the guild, also before his record as a member is there. */
  hasMember(roleUin: number): boolean {
    return this.newcomers.has(roleUin) || this.getGuildMemberByUin(roleUin) !== undefined;
  }

  setGuildBuildingList(list: GuildBuilding[]): void {
    this.arrGuildBuildingList = list;
  }

  updateGuildBuilding(guildBuilding: GuildBuilding | null): void {
    if (guildBuilding) replaceOrAppend(this.arrGuildBuildingList, guildBuilding, 'buildingId');
  }

  getGuildBuildingById(buildingId: number): GuildBuilding | undefined {
    return this.arrGuildBuildingList.find((building) => building.buildingId === buildingId);
  }

  updateGuildRechargeDataList(list: GuildRechargeData[]): void {
    this.arrGuildRechargeDataList = list;
  }

  getGuildRechargeValue(begin: number, end: number): number {
    const inWindow = this.arrGuildRechargeDataList.filter(({ updateTime }) => begin <= updateTime && updateTime <= end);
    return sum(inWindow.map((recharge) => recharge.money));
  }

  updateGuildBossCount(uniqueId: number, bossCount: number): void {
    this.distGuildBossCount[uniqueId] = bossCount;
  }

  /** Stores what a message has told at this time. One without a count only says that there is another one now. */
  hearGuildBossCount(uniqueId: number, bossCount: number | undefined, now: number): void {
    this.updateGuildBossCount(uniqueId, bossCount ?? 0);
    this.bossesGoneAt[uniqueId] = bossCount === 0 ? now : 0;
  }

  /** Whether a message has told since then that no boss is left. */
  areGuildBossesGone(uniqueId: number, since: number): boolean {
    return (this.bossesGoneAt[uniqueId] ?? 0) > since;
  }

  /** The number of bosses left; -1 until the server has sent it. */
  getGuildBossCountById(uniqueId: number): number {
    return this.distGuildBossCount[uniqueId] ?? -1;
  }
}

export const guildServerData = new GuildServerData();
