import type { GuildBuilding, GuildData, GuildMember, GuildRechargeData } from '../protocols/records';
import { removeBy, replaceOrAppend, sum } from './lists';

/** The value of `change` for a member who has left the guild. */
const MEMBER_LEFT = 2;

/** The player's guild. */
export class GuildServerData {
  /** Null for a player without a guild. */
  guildData: GuildData | null = null;
  arrGuildMemberList: GuildMember[] = [];
  arrGuildBuildingList: GuildBuilding[] = [];
  arrGuildRechargeDataList: GuildRechargeData[] = [];
  /** How many bosses are left, by the activity's `uniqueId`. */
  distGuildBossCount: Record<number, number> = {};

  logout(): void {
    Object.assign(this, new GuildServerData());
  }

  setGuildData(guildData: GuildData | null): void {
    this.guildData = guildData;
  }

  /** Stores the player's guild. Clears everything that belonged to another one, which he has left. */
  updateGuildData(guildData: GuildData | null): void {
    if (this.guildData && this.guildData.guildId !== guildData?.guildId) this.logout();
    this.guildData = guildData;
  }

  getGuildData(): GuildData | null {
    return this.guildData;
  }

  setGuildMemberList(list: GuildMember[]): void {
    this.arrGuildMemberList = list;
  }

  updateGuildMember(guildMember: GuildMember | null, change: number): void {
    if (!guildMember) return;
    if (change === MEMBER_LEFT) removeBy(this.arrGuildMemberList, [guildMember], 'roleUin');
    else replaceOrAppend(this.arrGuildMemberList, guildMember, 'roleUin');
  }

  getGuildMemberList(): GuildMember[] {
    return this.arrGuildMemberList;
  }

  getGuildMemberByUin(roleUin: number): GuildMember | undefined {
    return this.arrGuildMemberList.find((member) => member.roleUin === roleUin);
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

  /** The number of bosses left; -1 until the server has sent it. */
  getGuildBossCountById(uniqueId: number): number {
    return this.distGuildBossCount[uniqueId] ?? -1;
  }
}

export const guildServerData = new GuildServerData();
