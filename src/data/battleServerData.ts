import type { MapInfo } from '../config/records/chapter';
import type { TaskInfo } from '../config/records/task';
import { isMapOpen } from '../config/stageProgress';
import { MATCH_STATUS, MATCH_TYPE, SCENE_BATTLE_TYPE, TEAM_STATUS } from '../define';
import type { Msg } from '../protocols';
import type { MapData, SynchroBattleData, TeamData } from '../protocols/records';
import { mergeInto } from './lists';
import { FREE_BATTLE_SPEED, roleServerData, roleValue } from './roleServerData';

/** An automatic run: battles that start and play by themselves, one after another. */
export interface AutoRun {
  /** The stage that is being played, or the next one. */
  mapId: number;
  /** The task that the run is for; the run ends when the task is fulfilled. */
  task?: TaskInfo | null;
}

/** A team as it was when its battle was announced, and who has left it since. */
export interface TeamBattle {
  readonly team: TeamData;
  readonly leavers: Msg<'team/notify/NotifyLeaveTeam'>[];
}

/** Map results, teams, the queue of lock-step turns, and what the town and a battle pass to each other. */
export class BattleServerData {
  distMapDatas: Record<number, MapData> = {};
  teamData: TeamData | null = null;
  distTeamDataList: Record<number, TeamData> = {};
  /** The battle into which the player was called with a team, until the team server knows that he is back. */
  teamBattle: TeamBattle | null = null;
  /** The server's latest message about the player's own place in a match queue. */
  teamMatchMember: Msg<'team/notify/NotifyTeamMatchMember'> | null = null;
  /** The players' actions, one batch for each lock-step turn; the battle takes them from the front. */
  readonly arrSynchroBattleDataList: SynchroBattleData[][] = [];
  speedValue = 1;
  /** SCENE_BATTLE_TYPE of the latest battle. */
  battleType = 0;
  /** The map of the current battle; 0 outside battles. */
  battleCurrentMapId = 0;
  autoRun: AutoRun | null = null;
  /** Settles when the server has saved the latest battle's deck, cards and field, which the next battle starts with. */
  handover: Promise<unknown> = Promise.resolve();

  /** Whether the latest battle tests a map of the map editor. Such a battle leads back to the editor. */
  get isMapTest(): boolean {
    return this.battleType === SCENE_BATTLE_TYPE.EDITOR;
  }

  /** Whether the player is in a single-player battle, which no team and no match queue may interrupt. */
  get isFightingAlone(): boolean {
    return this.battleCurrentMapId !== 0 && this.battleType === SCENE_BATTLE_TYPE.SINGLE;
  }

  /** The map of the automatic run; 0 without one. Setting 0 ends the run. */
  get autoBattleMapId(): number {
    return this.autoRun?.mapId ?? 0;
  }

  set autoBattleMapId(mapId: number) {
    this.autoRun = mapId ? { ...this.autoRun, mapId } : null;
  }

  /** The task of the automatic run; null without one. */
  get autoTaskInfo(): TaskInfo | null {
    return this.autoRun?.task ?? null;
  }

  set autoTaskInfo(task: TaskInfo | null) {
    const mapId = this.autoBattleMapId;
    this.autoRun = task || mapId ? { mapId, task } : null;
  }

  logout(): void {
    this.initSynchroBattleDataList();
    const { arrSynchroBattleDataList } = this;
    Object.assign(this, new BattleServerData(), { arrSynchroBattleDataList });
  }

  setMapData(distMapDatas: Record<number, MapData>): void {
    this.distMapDatas = distMapDatas;
  }

  updateMapData(mapData: MapData): void {
    this.distMapDatas[mapData.mapId] = mapData;
  }

  getMapDatas(): Record<number, MapData> {
    return this.distMapDatas;
  }

  getMapDataById(mapId: number): MapData | undefined {
    return this.distMapDatas[mapId];
  }

  getMapStarById(mapId: number): number {
    return this.distMapDatas[mapId]?.mapStar ?? 0;
  }

  /** Whether the player has ever won this map: one that he has only lost has no stars. */
  hasWonMap(mapId: number): boolean {
    return this.getMapStarById(mapId) > 0;
  }

  get hasWonAnyMap(): boolean {
    return Object.values(this.distMapDatas).some(({ mapStar }) => mapStar > 0);
  }

  checkMapOpenStatus(map: Pick<MapInfo, 'mapType' | 'chapterId' | 'index'>): boolean {
    return isMapOpen(map, roleValue);
  }

  getMapChapterInfo(mapType: number): { chapterId: number; chapterIndex: number } {
    const { chapterId, chapterIndex } = roleServerData.getPassedMap(mapType);
    return { chapterId, chapterIndex };
  }

  setTeamData(teamData: TeamData | null): void {
    this.teamData = teamData;
  }

  getTeamData(): TeamData | null {
    return this.teamData;
  }

  setTeamDataList(list: TeamData[]): void {
    this.distTeamDataList = {};
    mergeInto(this.distTeamDataList, list, 'teamId');
  }

  getTeamDatas(): Record<number, TeamData> {
    return this.distTeamDataList;
  }

  /** The teams that anybody can join. */
  getTeamDataList(): TeamData[] {
    return Object.values(this.distTeamDataList).filter((team) => team.matchType === MATCH_TYPE.NONE);
  }

  deleteTeamDataById(teamId: number): void {
    delete this.distTeamDataList[teamId];
    if (this.teamData?.teamId === teamId) this.teamData = null;
  }

  /**
   * Stores the team if the player is in it. Does nothing for teams of `SINGLE_MATCH` and `DOUBLE_MATCH`: the messages
   * of the match itself set these.
   */
  updateCurrentTeamData(uin: number, teamData: TeamData): void {
    if (teamData.matchType !== MATCH_TYPE.NONE && teamData.matchType !== MATCH_TYPE.FOUR_PASS) return;
    if (teamData.status === TEAM_STATUS.IDLE) this.deleteTeamDataById(teamData.teamId);
    if (teamData.arrTeamStatusList.some((member) => member.uin === uin)) this.setTeamData(teamData);
  }

  updateTeamListData(teamId: number, teamData: TeamData): void {
    if (teamData.status === TEAM_STATUS.IDLE) this.deleteTeamDataById(teamId);
    else this.distTeamDataList[teamData.teamId] = teamData;
  }

  updateLeaveTeamData(_uin: number, teamData: TeamData): void {
    this.updateTeamListData(teamData.teamId, teamData);
    if (this.teamData?.teamId === teamData.teamId) this.teamData = teamData;
  }

  checkUinIsCaptain(uin: number): boolean {
    return this.teamData?.arrTeamStatusList.find((member) => member.uin === uin)?.isCaptain ?? false;
  }

  setTeamMatchMember(teamMatchMember: Msg<'team/notify/NotifyTeamMatchMember'> | null): void {
    this.teamMatchMember = teamMatchMember;
  }

  /** Spare. */
  getTeamMatchMember(): Msg<'team/notify/NotifyTeamMatchMember'> | null {
    return this.teamMatchMember;
  }

  /** The match that the player is waiting for, if any. A player can be in only one queue at a time. */
  get awaitedMatch(): MATCH_TYPE {
    const { matchType = MATCH_TYPE.NONE, matchStatus = MATCH_STATUS.NONE } = this.teamMatchMember ?? {};
    const isWaiting = matchStatus === MATCH_STATUS.IDLE || matchStatus === MATCH_STATUS.MATCHING;
    return isWaiting ? matchType : MATCH_TYPE.NONE;
  }

  /** The player's status in the queue for this type of match. */
  matchStatusIn(matchType: MATCH_TYPE): MATCH_STATUS {
    return this.teamMatchMember?.matchType === matchType ? this.teamMatchMember.matchStatus : MATCH_STATUS.NONE;
  }

  initSynchroBattleDataList(): void {
    this.arrSynchroBattleDataList.length = 0;
  }

  /** Adds the actions of one turn, which may be empty. */
  setSynchroBattleDataList(batch: SynchroBattleData[]): void {
    this.arrSynchroBattleDataList.push(batch);
  }

  getSynchroBattleDataList(): SynchroBattleData[][] {
    return this.arrSynchroBattleDataList;
  }

  setBattleSpeedValue(speedValue: number): void {
    this.speedValue = speedValue;
  }

  getBattleSpeedValue(): number {
    return this.speedValue;
  }

  /** Goes back to normal speed when the chosen one is no longer allowed. */
  setMaxBattleSpeedTime(maxSpeed: number): void {
    if (this.speedValue > Math.max(FREE_BATTLE_SPEED, maxSpeed)) this.speedValue = 1;
  }
}

export const battleServerData = new BattleServerData();
