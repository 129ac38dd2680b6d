import type { MapInfo } from '../config/records/chapter';
import type { TaskInfo } from '../config/records/task';
import { isMapOpen } from '../config/stageProgress';
import { MATCH_STATUS, MATCH_TYPE, SCENE_BATTLE_TYPE, TEAM_STATUS } from '../define';
import type { Msg } from '../protocols';
import type { MapData, SynchroBattleData, TeamData } from '../protocols/records';
import { roleServerData, roleValue } from './roleServerData';
import { mergeInto } from './store';

const MIN_TOP_SPEED = 2;

/** Battles that begin and play themselves, one after the other. */
export interface AutoRun {
  /** The stage that is played, or comes next. */
  mapId: number;
  /** What the run is for: with the stage that fulfils it, it is over. */
  task?: TaskInfo | null;
}

/** Map results, teams, the lock-step queue, and what town and battle hand over to each other. */
export class BattleServerData {
  distMapDatas: Record<number, MapData> = {};
  teamData: TeamData | null = null;
  distTeamDataList: Record<number, TeamData> = {};
  /** The server's last word about the player's own place in a queue. */
  teamMatchMember: Msg<'team/notify/NotifyTeamMatchMember'> | null = null;
  /** One batch for each lock-step turn; battles take them from the head. */
  readonly arrSynchroBattleDataList: SynchroBattleData[][] = [];
  speedValue = 1;
  /** SCENE_BATTLE_TYPE of the latest battle. */
  battleType = 0;
  /** 0 outside battles. */
  battleCurrentMapId = 0;
  autoRun: AutoRun | null = null;
  /** Ends when the server has what the latest battle leaves for the next: its deck, cards and field. */
  handover: Promise<unknown> = Promise.resolve();

  /** An editor tries out a map: it is no stage of the player's, and leads back to the editor. */
  get isMapTest(): boolean {
    return this.battleType === SCENE_BATTLE_TYPE.EDITOR;
  }

  /** The player is in a battle of his own: no team and no queue may call him out of it. */
  get isFightingAlone(): boolean {
    return this.battleCurrentMapId !== 0 && this.battleType === SCENE_BATTLE_TYPE.SINGLE;
  }

  /** The map of the automatic run; 0 for none, which ends it. */
  get autoBattleMapId(): number {
    return this.autoRun?.mapId ?? 0;
  }

  set autoBattleMapId(mapId: number) {
    this.autoRun = mapId ? { ...this.autoRun, mapId } : null;
  }

  /** The task that the automatic run is for. */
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

  /** Adopts a team that the player belongs to. Those of matches come with the battle's own messages. */
  updateCurrentTeamData(uin: number, teamData: TeamData): void {
    if (teamData.matchType !== MATCH_TYPE.NONE && teamData.matchType !== MATCH_TYPE.FOUR_PASS) return;
    if (teamData.status === TEAM_STATUS.IDLE) this.deleteTeamDataById(teamData.teamId);
    if (teamData.arrTeamStatusList.some((member) => member.uin === uin)) this.teamData = teamData;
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

  getTeamMatchMember(): Msg<'team/notify/NotifyTeamMatchMember'> | null {
    return this.teamMatchMember;
  }

  /** The match that the player waits for, if any; he can be in one queue at a time. */
  get awaitedMatch(): MATCH_TYPE {
    const { matchType = MATCH_TYPE.NONE, matchStatus = MATCH_STATUS.NONE } = this.teamMatchMember ?? {};
    const isWaiting = matchStatus === MATCH_STATUS.IDLE || matchStatus === MATCH_STATUS.MATCHING;
    return isWaiting ? matchType : MATCH_TYPE.NONE;
  }

  /** How the player stands with a queue. */
  matchStatusIn(matchType: MATCH_TYPE): MATCH_STATUS {
    return this.teamMatchMember?.matchType === matchType ? this.teamMatchMember.matchStatus : MATCH_STATUS.NONE;
  }

  initSynchroBattleDataList(): void {
    this.arrSynchroBattleDataList.length = 0;
  }

  /** Adds one batch, which may be empty. */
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

  /** Gives up a chosen speed that is no longer allowed. */
  setMaxBattleSpeedTime(maxSpeed: number): void {
    if (this.speedValue > Math.max(MIN_TOP_SPEED, maxSpeed)) this.speedValue = 1;
  }
}

export const battleServerData = new BattleServerData();
