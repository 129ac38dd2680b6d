import type { ChapterIndexInfo } from '../config/analysesChapterConfig';
import { analysesRoleConfig } from '../config/analysesRoleConfig';
import { passedMap } from '../config/stageProgress';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { TimeUtil } from '../core/timeUtil';
import {
  DIST_MONTH_CARD_LEVEL,
  FRIEND_TYPE,
  GAME_CODE,
  GODDESS_MAX_ACTIVITY_INDEX,
  GODDESS_MAX_PASS_INDEX,
  MAP_TYPE,
  ROLE_BASE_ID,
  ROLE_PRIVILEGE_TYPE,
  TASK_STATUS,
} from '../define';
import { CHAPTER_MAP_TYPES, ROLE_TEMP_DATA_ID } from '../define/client';
import type {
  FriendData,
  RankAwardData,
  RankData,
  RoleBaseValue,
  RoleData,
  RolePrivilegeData,
  RoleSkillData,
  RoomRoleData,
  TrainSkillData,
} from '../protocols/records';
import { accountServerData } from './accountServerData';
import { mergeInto, replaceOrAppend } from './lists';
import { systemPrivileges } from './systemPrivileges';

/** The battle speed that every player may choose. Privileges allow more. */
export const FREE_BATTLE_SPEED = 2;

const byValue = (a: RolePrivilegeData, b: RolePrivilegeData) => a.value - b.value;

/** The player's role: its record, counters, skills, friends and privileges, and all players in the town. */
export class RoleServerData {
  currentUin = 0;
  roleData: RoleData | null = null;
  /** The role's counters, by ROLE_BASE_ID. */
  distRoleBaseValues: Record<number, number> = {};
  /** Progress on the chapter maps. The array is changed in place and never replaced, so callers may keep it. */
  readonly arrChapterIndexInfoList: ChapterIndexInfo[] = [];
  /** VIP points before their last change: the VIP screens animate their bars from here. */
  upVipExp = 0;
  currentRoleLevel = 0;
  /** The last level that the player has been told of by a level-up screen. */
  upRoleLevel = 0;
  distTrainSkillDatas: Record<number, TrainSkillData> = {};
  arrRoleSkillDataList: RoleSkillData[] = [];
  distFriendDatas: Record<number, FriendData> = {};
  distRoomRoleDatas: Record<number, RoomRoleData> = {};
  /** Players in the town whose records have not been fetched yet. */
  arrRoomRoleUinList: number[] = [];
  arrRolePrivilegeDataList: RolePrivilegeData[] = [];
  arrRankAwardDataList: RankAwardData[] = [];
  distRankDatas: Record<number, RankData> = {};
  /** By ROLE_TEMP_DATA_ID. */
  distRoleTempDataList: Record<number, string> = {};
  /** Whether the server's texts have arrived. Before that, a list must not be saved over the stored one. */
  hasTempData = false;
  phoneNumber: string | null = null;
  /** Whether the server has asked for a code from the player's phone, and no screen has told him yet. */
  isCodeAsked = false;

  logout(): void {
    const { arrChapterIndexInfoList } = this;
    arrChapterIndexInfoList.length = 0;
    Object.assign(this, new RoleServerData(), { arrChapterIndexInfoList });
  }

  /** What the player has chosen before the texts arrived stays. */
  setTempData(distRoleTempDataList: Record<number, string>): void {
    this.distRoleTempDataList = { ...distRoleTempDataList, ...this.distRoleTempDataList };
    this.hasTempData = true;
  }

  setRoleData(roleData: RoleData): void {
    this.roleData = roleData;
    this.currentUin = roleData.uin;
  }

  getRoleData(): RoleData | null {
    return this.roleData;
  }

  getCurrentUin(): number {
    return this.currentUin;
  }

  setRoleBaseData(distRoleBaseDatas: Record<number, RoleBaseValue>): void {
    for (const [id, { value }] of Object.entries(distRoleBaseDatas)) this.distRoleBaseValues[Number(id)] = value;
    if (ROLE_BASE_ID.VIP in distRoleBaseDatas) this.upVipExp = this.getRoleBaseValueById(ROLE_BASE_ID.VIP);
    this.updateChapterIndexInfoList();
  }

  updateRoleBaseValue(distUpdateRoleBaseValue: Record<number, number>): void {
    if (ROLE_BASE_ID.VIP in distUpdateRoleBaseValue) this.upVipExp = this.getRoleBaseValueById(ROLE_BASE_ID.VIP);
    Object.assign(this.distRoleBaseValues, distUpdateRoleBaseValue);
    this.updateChapterIndexInfoList();
  }

  getRoleBaseValues(): Record<number, number> {
    return this.distRoleBaseValues;
  }

  getRoleBaseValueById(baseId: number): number {
    return this.distRoleBaseValues[baseId] ?? 0;
  }

  get beginnerGuideProgress(): number {
    return this.getRoleBaseValueById(ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS);
  }

  set beginnerGuideProgress(progress: number) {
    this.distRoleBaseValues[ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS] = progress;
  }

  getChapterIndexInfoList(): ChapterIndexInfo[] {
    return this.arrChapterIndexInfoList;
  }

  /** The chapter that the player has reached, and the last map won in it (0 for none). */
  getPassedMap(mapType: number): ChapterIndexInfo {
    return { mapType, ...passedMap(mapType, (baseId) => this.getRoleBaseValueById(baseId)) };
  }

  /** The progress that unlocks features. In a chapter where nothing is won yet, the first map counts as won. */
  getChapterProgress(mapType: number = MAP_TYPE.BASE): { chapterId: number; chapterIndex: number } {
    if (mapType === MAP_TYPE.MAGIC_TOWER) {
      return { chapterId: 0, chapterIndex: this.getRoleBaseValueById(ROLE_BASE_ID.MAGIC_TOWER_CHAPTER_INDEX) };
    }
    const { chapterId, chapterIndex } = this.getPassedMap(mapType);
    return { chapterId, chapterIndex: chapterId && (chapterIndex || 1) };
  }

  /** What the chapter map shows when it opens: what the player saw last, or else the chapter reached. */
  getChosenChapter(): { mapType: number; chapterId: number } {
    const mapType = Number(this.distRoleTempDataList[ROLE_TEMP_DATA_ID.MAP_TYPE]) || MAP_TYPE.BASE;
    return { mapType, chapterId: this.getChosenChapterId() };
  }

  /** The chapter that the chapter map shows for a type of map. */
  getChosenChapterId(mapType: number = MAP_TYPE.BASE): number {
    return (
      Number(this.distRoleTempDataList[ROLE_TEMP_DATA_ID.CHAPTER_ID]) || this.getChapterProgress(mapType).chapterId
    );
  }

  setCurrentRoleLevel(level: number): void {
    this.currentRoleLevel = level;
    this.upRoleLevel = level;
  }

  updateCurrentRoleLevel(level: number): void {
    if (this.upRoleLevel < level) this.currentRoleLevel = level;
  }

  getCurrentRoleLevel(): number {
    return this.currentRoleLevel;
  }

  /** Whether a level-up screen is due. */
  checkRoleUpLevel(): boolean {
    return this.currentRoleLevel > this.upRoleLevel;
  }

  setTrainSkillDataList(list: TrainSkillData[]): void {
    mergeInto(this.distTrainSkillDatas, list, 'cardId');
  }

  updateTrainSkillData(trainSkillData: TrainSkillData): void {
    this.distTrainSkillDatas[trainSkillData.cardId] = trainSkillData;
  }

  /** Spare. */
  getTrainSkillData(): Record<number, TrainSkillData> {
    return this.distTrainSkillDatas;
  }

  getTrainSkillDataByID(cardId: number): TrainSkillData | undefined {
    return this.distTrainSkillDatas[cardId];
  }

  getTrainSkillPointByID(cardId: number): number {
    return this.distTrainSkillDatas[cardId]?.skillPoint ?? 0;
  }

  setRoleSkillDataList(list: RoleSkillData[]): void {
    this.arrRoleSkillDataList = list;
  }

  updateRoleSkillData(roleSkillData: RoleSkillData): void {
    replaceOrAppend(this.arrRoleSkillDataList, roleSkillData, 'skillId');
  }

  getRoleSkillDataList(): RoleSkillData[] {
    return this.arrRoleSkillDataList;
  }

  /** Returns a copy. A skill that is not learnt has level 0. */
  getRoleSkillById(skillId: number): RoleSkillData {
    const learnt = this.arrRoleSkillDataList.find((skill) => skill.skillId === skillId);
    const empty = { skillLevel: 0, skillProgress1: 0, skillProgress2: 0, skillProgress3: 0 };
    return { ...empty, ...learnt, uin: this.currentUin, skillId };
  }

  setFriendDataList(list: FriendData[]): void {
    mergeInto(this.distFriendDatas, list, 'friendUin');
  }

  updateFriendData(friendData: FriendData): void {
    this.distFriendDatas[friendData.friendUin] = friendData;
  }

  deleteFriendData(friendUin: number): void {
    delete this.distFriendDatas[friendUin];
  }

  getFriendDataByUin(friendUin: number): FriendData | undefined {
    return this.distFriendDatas[friendUin];
  }

  /** Whether the player is on the list of friends, and not on the black list, which `getFriendDataByUin` has as well. */
  isFriend(uin = 0): boolean {
    return this.getFriendDataByUin(uin)?.friendType === FRIEND_TYPE.WHITE;
  }

  getFriendDataListByType(friendType: number): FriendData[] {
    return Object.values(this.distFriendDatas).filter((friend) => friend.friendType === friendType);
  }

  updateRoomRoleData(roomRoleData: RoomRoleData): void {
    this.distRoomRoleDatas[roomRoleData.uin] = roomRoleData;
  }

  deleteRoomRoleDataByUin(uin: number): void {
    delete this.distRoomRoleDatas[uin];
  }

  getRoomRoleDataList(): RoomRoleData[] {
    return Object.values(this.distRoomRoleDatas);
  }

  getRoomRoleData(): RoomRoleData | undefined {
    return this.getRoomRoleDataByUin(this.currentUin);
  }

  getRoomRoleDataByUin(uin: number): RoomRoleData | undefined {
    return this.distRoomRoleDatas[uin];
  }

  /** The highest month card that is valid now, as a key of DIST_MONTH_CARD_LEVEL; 0 without one. */
  getMonthLevel(): number {
    const isRunning = ({ baseId }: { baseId: number }) => this.getRoleBaseValueById(baseId) > systemTimeMgr.systemTime;
    return Object.values(DIST_MONTH_CARD_LEVEL).findLast(isRunning)?.monthLevel ?? 0;
  }

  /** The highest stage won in a goddess activity. `progressBits` has six bits for each activity. */
  getGoddessProgress(progressBits: number, activityIndex: number): number {
    if (activityIndex >= GODDESS_MAX_ACTIVITY_INDEX) return GAME_CODE.ERROR;
    let stage = GODDESS_MAX_PASS_INDEX;
    while (stage > 0 && !(progressBits & (1 << (stage + GODDESS_MAX_PASS_INDEX * activityIndex)))) stage--;
    return stage;
  }

  checkAchieveStatus(achieveId: number): TASK_STATUS {
    const bits = this.getRoleBaseValueById(ROLE_BASE_ID.ACHIEVE_STATUS);
    return bits & (1 << achieveId) ? TASK_STATUS.AWARDED : TASK_STATUS.ACCEPT;
  }

  /** Returns the award's bit: 0 until the award is taken. */
  checkBeginnerGuideAward(awardIndex: number): number {
    return this.getRoleBaseValueById(ROLE_BASE_ID.BEGINNER_GUIDE_AWARD) & (1 << awardIndex);
  }

  setRolePrivilegeDataList(list: RolePrivilegeData[]): void {
    this.arrRolePrivilegeDataList = list;
  }

  updateRolePrivilegeData(rolePrivilegeData: RolePrivilegeData): void {
    replaceOrAppend(this.arrRolePrivilegeDataList, rolePrivilegeData, 'privilegeType', 'value');
  }

  /** The weakest active privilege of a type. */
  getRolePrivilegeDataByType(privilegeType: number): RolePrivilegeData | undefined {
    return this.activePrivileges(privilegeType).sort(byValue)[0];
  }

  /** The strongest active privilege of a type. */
  getPrivilegeRatioDataByType(privilegeType: number): RolePrivilegeData | undefined {
    return this.activePrivileges(privilegeType).sort((a, b) => byValue(b, a))[0];
  }

  getMaxBattleSpeedTime(): RolePrivilegeData | undefined {
    return this.getPrivilegeRatioDataByType(ROLE_PRIVILEGE_TYPE.BATTLE_SPEED);
  }

  /** The highest battle speed that the player may choose. */
  getMaxBattleSpeedValue(): number {
    const granted = systemPrivileges.holdingNow(
      accountServerData.getCurrentLogicGroupId(),
      ROLE_PRIVILEGE_TYPE.BATTLE_SPEED,
    );
    const own = this.getMaxBattleSpeedTime()?.value ?? 0;
    return Math.max(FREE_BATTLE_SPEED, own, ...granted.map((privilege) => privilege.privilegeValue));
  }

  setRankAwardDataList(list: RankAwardData[]): void {
    this.arrRankAwardDataList = list;
  }

  updateRankAwardData(rankAwardData: RankAwardData): void {
    const place = this.arrRankAwardDataList.findIndex((award) => award.id === rankAwardData.id);
    if (place >= 0) this.arrRankAwardDataList[place] = rankAwardData;
  }

  getRankAwardDataList(): RankAwardData[] {
    return this.arrRankAwardDataList;
  }

  setRankData(rankData: RankData): void {
    this.distRankDatas[rankData.uin] = rankData;
  }

  /** Uses the server's clock, since the device's clock may be hours wrong. */
  private activePrivileges(privilegeType: number): RolePrivilegeData[] {
    const now = TimeUtil.systemTime(0, systemTimeMgr.systemTime);
    return this.arrRolePrivilegeDataList.filter(
      (privilege) => privilege.privilegeType === privilegeType && privilege.privilegeTime >= now,
    );
  }

  private updateChapterIndexInfoList(): void {
    const progress = CHAPTER_MAP_TYPES.map((mapType) => this.getPassedMap(mapType));
    this.arrChapterIndexInfoList.splice(0, Infinity, ...progress);
  }
}

export const roleServerData = new RoleServerData();

/** Numbers up to this one belong to the servers. */
const LAST_RESERVED_UIN = 10000;

/** Whether a record that names this number as its sender comes from a player, whatever else it says of itself. */
export const isPlayer = (uin = 0): boolean => uin > LAST_RESERVED_UIN;

/** One of the role's counters, by ROLE_BASE_ID; 0 until the server has sent it. */
export const roleValue = (baseId: number): number => roleServerData.getRoleBaseValueById(baseId);

export const roleLevel = (): number => analysesRoleConfig.getRoleLevelByExp(roleValue(ROLE_BASE_ID.EXP));
export const vipLevel = (): number => analysesRoleConfig.getRoleVipLevel(roleValue(ROLE_BASE_ID.VIP));
